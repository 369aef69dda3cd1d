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

    /// <summary>Changes a field only when it has another value by now: <c>next.Set(lamp => ref lamp.IsOn, isDark)</c>.</summary>
    public void Set<TValue>(FieldOf<T, TValue> field, TValue value)
    {
        if (!EqualityComparer<TValue>.Default.Equals(field(Result), value)) field(Edit) = value;
    }

    /// <summary>Puts a wholly new slice in place of the old one.</summary>
    public void Replace(T slice) => copy = slice;

    public readonly T Result => copy ?? old;
}

public delegate ref TValue FieldOf<in T, TValue>(T slice);
