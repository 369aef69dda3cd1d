using Engine.Rendering;

namespace Engine.Assets;

/// <summary>The models of a world by address, each read once: <c>World.Current.Get&lt;ModelSet&gt;().Get("venues/models/disc.glb")</c>.</summary>
public sealed class ModelSet
{
    readonly Dictionary<string, Task<Model>> models = [];

    /// <summary>The model, read now if nobody asked for it before.</summary>
    public Model Get(string address)
    {
        if (!models.TryGetValue(address, out Task<Model>? known)) models.Add(address, known = Task.FromResult(Reader(address)()));

        // One that is being read beside the frames needs no frame to be done.
        return known.GetAwaiter().GetResult();
    }

    /// <summary>The same, read beside the frames.</summary>
    public Task<Model> Load(string address)
    {
        if (!models.TryGetValue(address, out Task<Model>? known)) models.Add(address, known = Task.Run(Reader(address)));
        return known.IsCompleted ? known : World.Current.Jobs.Await(known);
    }

    static Func<Model> Reader(string address)
    {
        IFileStore assets = World.Current.Outside.Assets;
        var codec = World.Current.Find<IImageCodec>();
        return () => ModelFile.Read(
            address, assets.Read(address) ?? throw new FileNotFoundException($"There is no model at the address \"{address}\".", address), codec);
    }
}
