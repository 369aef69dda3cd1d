using Engine;

namespace Kelvo;

/// <summary>Pools that outlive every scene; their objects wait below an object that is switched off.</summary>
public sealed class GlobalPoolManager
{
    readonly SceneObject root = World.Current.Scenes.Permanent.Add(new SceneObject("GlobalPools"));
    readonly Dictionary<string, (SceneObject Holder, int MaxPoolSize)> pools = [];

    public static GlobalPoolManager Instance => World.Current.Get<GlobalPoolManager>();

    /// <summary>The object that has waited longest, still in its pool, or a new one.</summary>
    public async Task<SceneObject?> Get(Func<Task<SceneObject?>> factory, string key, int maxPoolSize)
    {
        if (!pools.TryGetValue(key, out var pool)) pools.Add(key, pool = (createHolder(key), maxPoolSize));
        return pool.Holder.Children.Count > 0 ? pool.Holder.Children[0] : await factory();
    }

    public void Free(string key, SceneObject instance)
    {
        if (!pools.TryGetValue(key, out var pool))
            World.Current.Log.Warning($"Tried to return object {instance} to the pool, but no {key} pool exists.");
        else if (pool.Holder.Children.Count < pool.MaxPoolSize) instance.SetParent(pool.Holder, keepWorld: false);
        else instance.Destroy();
    }

    /// <summary>Ends a pool and everything that waits in it.</summary>
    public void FreeAll(string key)
    {
        if (pools.Remove(key, out var pool)) pool.Holder.Destroy();
        else World.Current.Log.Warning($"Tried to destroy pool with key {key}, but no such pool exists.");
    }

    SceneObject createHolder(string key)
    {
        var holder = new SceneObject(key);
        holder.SetActive(false);
        root.Add(holder);
        return holder;
    }
}
