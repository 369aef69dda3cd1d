namespace Kelvo;

/// <summary>
/// Stands before a function that works a slice out from others, and has a <c>Derive(old, next)</c> written beside it, which calls it
/// only when one of those is new. The function's parameters say what it looks at: first its own slice as it was, then slices whose
/// names begin with "new", or with "old" for what they were before the action. An old one alone is no reason to work anything out.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DerivedFromAttribute<TState> : Attribute where TState : BaseStateContainer;
