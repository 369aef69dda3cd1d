using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Fetches each picture once and keeps those that were wanted last. Without a connection it has those that came before.</summary>
public sealed class WebPictures : IWorldPart
{
    const int Most = 100;

    readonly OrderedDictionary<string, Task<PixelImage?>> known = [];
    World world = null!; // set right after making

    void IWorldPart.Join(World world) => this.world = world;

    /// <summary>Null when the picture could not be had; the log says why, and the next one who asks tries again.</summary>
    public async Task<PixelImage?> Get(string address)
    {
        Task<PixelImage?> task = known.TryGetValue(address, out Task<PixelImage?>? found) ? found : Fetch(address);
        known.Remove(address);
        known.Add(address, task);
        if (known.Count > Most) known.RemoveAt(0);
        PixelImage? picture = await task;
        if (picture == null && known.TryGetValue(address, out found) && found == task) known.Remove(address);
        return picture;
    }

    async Task<PixelImage?> Fetch(string address)
    {
        if (world.Find<IImageCodec>() is not { } codec) return null;
        try
        {
            return await Load(address, codec);
        }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException or InvalidDataException)
        {
            world.Log.Message($"No picture from {address}: {exception.Message}");
            return null;
        }
    }

    async Task<PixelImage> Load(string address, IImageCodec codec)
    {
        string kept = $"pictures/{FileStores.NameFor(address)}";
        IFileStore cache = world.Outside.Cache;
        try
        {
            byte[] file = await APIUtil.DownloadFileFromUrlAsync(address);
            PixelImage picture = await world.Jobs.Run(() => codec.Decode(file));
            world.Jobs.Forget(world.Jobs.Run(() => cache.Write(kept, file)), "keeping a picture");
            return picture;
        }
        catch (NoResponseException) when (cache.Exists(kept))
        {
            return await world.Jobs.Run(() => codec.Decode(cache.Read(kept)!));
        }
    }
}
