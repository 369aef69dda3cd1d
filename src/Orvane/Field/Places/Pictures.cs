using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Picture files of the places. Without a codec (a run without pictures) there are none.</summary>
static class Pictures
{
    public static PixelImage? Load(World world, string address, bool repeats = false)
    {
        if (world.Find<IImageCodec>() is not { } codec || world.Outside.Assets.Read(address) is not { } file) return null;
        PixelImage image = codec.Decode(file);
        return repeats ? new PixelImage(image.Width, image.Height, image.Pixels) { Repeats = true } : image;
    }
}
