namespace Kelvo;

/// <summary>
/// Stands before a kind of action, a member of an enumeration, and says what such an action carries. Without one it carries nothing.
/// With several it carries one of them. Whoever sends or reads something else is told while compiling.
/// </summary>
/// <example><code>
/// [Carries&lt;int&gt;] LAMP_SET_BRIGHTNESS = 12,
/// </code></example>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class CarriesAttribute<T> : Attribute;

/// <summary>Like <see cref="CarriesAttribute{T}"/>, for actions that are also sent without it.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class MayCarryAttribute<T> : Attribute;
