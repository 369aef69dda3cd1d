namespace Kelvo;

/// <summary>
/// A slice under the hands of a reducer. The first change makes the copy that all changes of this reduction go to;
/// without any the old slice itself is the result and stays clean.
/// </summary>
/// <example><code>
/// var next = new Draft&lt;LampState&gt;(old);
/// if (action.Action == ACTIONS.SWITCH_ON) next.Edit.IsOn = true;
/// return next.Result;
/// </code></example>
public struct Draft<T>(T old) where T : BaseStateContainer
{
    T? copy;

    public T Edit => copy ??= old.Clone();

    /// <summary>Puts a wholly new slice in place of the old one.</summary>
    public void Replace(T slice) => copy = slice;

    public readonly T Result => copy ?? old;
}
