using System.Reflection;

namespace Kelvo;

/// <summary>
/// A record of the state tree. Reducers change only a <see cref="StateContainerExtensions.Clone"/> of it, so whoever selected it
/// sees from <see cref="Dirty"/> alone whether anything in it may have changed.
/// </summary>
/// <remarks>
/// A copy has fields of its own, but shares the lists, maps and objects in them, and reducers may change those in place: a copy costs the
/// same however long they are, and some slices are copied in every frame. So an old record tells from its plain values what was, while its
/// lists already show what is. Whoever wants to know what came of an action reads the new state. Whoever has to compare a list with its old
/// self needs a reducer that replaces it: <c>next.Edit.Ids = [.. old.Ids, id]</c>.
/// </remarks>
public abstract class BaseStateContainer
{
    IReadOnlyList<BaseStateContainer>? immediateChildren;

    /// <param name="initStateContainers">False where a reducer fills in the children itself.</param>
    protected BaseStateContainer(bool initStateContainers = true)
    {
        if (initStateContainers) initializeStateContainers();
    }

    /// <summary>Made or copied since the store last told its subscribers.</summary>
    public bool Dirty { get; private set; } = true;

    /// <summary>The containers directly below this one, gathered when first asked for; they are not replaced after that.</summary>
    public IReadOnlyList<BaseStateContainer> ImmediateChildren => immediateChildren ??= getChildBaseStateContainers();

    /// <summary>Makes the children that the very first state starts with.</summary>
    protected virtual void initializeStateContainers() { }

    protected virtual IReadOnlyList<BaseStateContainer> getChildBaseStateContainers() => [];

    public BaseStateContainer CloneAndMarkDirty()
    {
        var copy = (BaseStateContainer)MemberwiseClone();
        copy.Dirty = true;
        copy.immediateChildren = null;
        return copy;
    }

    public void UnsetDirtyRecursively()
    {
        Dirty = false;
        IReadOnlyList<BaseStateContainer> below = ImmediateChildren;
        for (int i = 0; i < below.Count; i++) below[i].UnsetDirtyRecursively();
    }

    /// <summary>Every container below this one by the type of its field, which may come only once.</summary>
    public IReadOnlyDictionary<Type, BaseStateContainer> GetAllDescendants()
    {
        var found = new Dictionary<Type, BaseStateContainer>();
        AddTo(found);
        return found;
    }

    public override string ToString() => formatStateToPrint(0);

    /// <summary>The tree as indented text: the children's texts, or the fields of a container that has none.</summary>
    public string formatStateToPrint(int nestedLevel)
    {
        if (ImmediateChildren.Count == 0) return this.Dump(nestedLevel);
        return $"{new string(' ', 2 * nestedLevel)}{GetType().Name}:\n"
            + string.Join("\n", ImmediateChildren.Select(child => child.formatStateToPrint(nestedLevel + 1)));
    }

    void AddTo(Dictionary<Type, BaseStateContainer> found)
    {
        foreach (FieldInfo field in GetType().GetFields())
        {
            if (found.ContainsKey(field.FieldType))
                throw new InvalidOperationException("Looks like you called GetFieldsRecursively on a recursive type. Halting to avoid infinite loop.");
            if (field.GetValue(this) is not BaseStateContainer below) continue;
            found.Add(field.FieldType, below);
            below.AddTo(found);
        }
    }
}

public static class StateContainerExtensions
{
    /// <summary>What a reducer takes before its first change to a slice.</summary>
    public static T Clone<T>(this T container) where T : BaseStateContainer => (T)container.CloneAndMarkDirty();
}
