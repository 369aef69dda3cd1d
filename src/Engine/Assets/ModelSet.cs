namespace Engine.Assets;

/// <summary>The models of a world by address, each read once: <c>World.Get&lt;ModelSet&gt;().Load("venues/models/disc.glb")</c>.</summary>
public sealed class ModelSet
{
    readonly Dictionary<string, Model> models = [];

    /// <summary>The model, read now if nobody asked for it before.</summary>
    public Model Get(string address)
    {
        if (models.TryGetValue(address, out Model? known)) return known;
        World world = World.Current;
        return models[address] = ModelFile.Read(address, Content(world, address), world.Find<Rendering.IImageCodec>());
    }

    /// <summary>The same, read beside the frames.</summary>
    public async Task<Model> Load(string address)
    {
        if (models.TryGetValue(address, out Model? known)) return known;
        World world = World.Current;
        var codec = world.Find<Rendering.IImageCodec>();
        Model read = await world.Jobs.Run(() => ModelFile.Read(address, Content(world, address), codec));

        // Two may have asked while it was read; both get the same one.
        models.TryAdd(address, read);
        return models[address];
    }

    static byte[] Content(World world, string address) =>
        world.Outside.Assets.Read(address) ?? throw new FileNotFoundException($"There is no model at the address \"{address}\".", address);
}
