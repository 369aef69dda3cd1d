using Engine;

namespace Kelvo;

/// <summary>
/// Keeps the objects of components that come and go, switched off where they are, for the next one that needs the same template.
/// </summary>
public sealed class LocalPoolManager
{
    readonly Dictionary<string, LocalPool> poolsByAddress = [];
    readonly Dictionary<SceneObject, LocalPool> poolsByChild = [];

    public static LocalPoolManager Instance => World.Current.Get<LocalPoolManager>();

    /// <summary>Gives an object back: the <c>Unmount</c> of a pooled component.</summary>
    public static void Free(SceneObject instance) => Instance.TakeBack(instance);

    /// <summary>The object that was given back last, or a new one.</summary>
    /// <param name="parent">Owns the pool that the first request for an address makes: it goes when its owner does.</param>
    public async Task<SceneObject?> Get(Func<Task<SceneObject?>> factory, string address, SceneObject parent, int maxPoolSize)
    {
        flushDestroyedKeys();
        if (!poolsByAddress.TryGetValue(address, out LocalPool? pool))
            poolsByAddress.Add(address, pool = new LocalPool(parent, maxPoolSize));

        SceneObject? instance = null;
        while (instance == null && pool.Objects.TryPop(out SceneObject? parked)) instance = parked.Live();
        instance ??= await factory();
        if (instance == null) return null;
        poolsByChild[instance] = pool;
        instance.SetActive(true);
        return instance;
    }

    void TakeBack(SceneObject instance)
    {
        if (!poolsByChild.Remove(instance, out LocalPool? pool))
        {
            World.Current.Log.Warning($"Tried to return object {instance} to its pool, but this object has no entry. "
                + "It may have been double-Freed, or it may not have been created by LocalPoolManager.Get().");
            return;
        }

        if (pool.Objects.Count >= pool.MaxPoolSize || pool.Parent.IsDestroyed) instance.Destroy();
        else
        {
            instance.SetActive(false);
            pool.Objects.Push(instance);
        }

        flushDestroyedKeys();
    }

    void flushDestroyedKeys()
    {
        foreach ((string address, LocalPool pool) in poolsByAddress)
        {
            if (!pool.Parent.IsDestroyed) continue;
            poolsByAddress.Remove(address);
            // Some may be parked in places that are still there.
            foreach (SceneObject parked in pool.Objects) parked.Destroy();
        }

        foreach (SceneObject instance in poolsByChild.Keys)
            if (instance.IsDestroyed) poolsByChild.Remove(instance);
    }

    sealed record LocalPool(SceneObject Parent, int MaxPoolSize)
    {
        public Stack<SceneObject> Objects { get; } = new();
    }
}
