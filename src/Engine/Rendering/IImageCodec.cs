namespace Engine.Rendering;

/// <summary>Turns picture files into pixels and back. A world that shows pictures from files has one: <c>World.Find&lt;IImageCodec&gt;()</c>.</summary>
public interface IImageCodec
{
    /// <summary>Fails with <see cref="InvalidDataException"/> when the bytes are no picture.</summary>
    PixelImage Decode(ReadOnlySpan<byte> file);

    /// <summary>Draws an SVG file from outside, on another thread, so large that its longer side has that many pixels. Fails likewise.</summary>
    Task<PixelImage> Draw(byte[] svg, int longestSide, CancellationToken cancel = default);

    byte[] EncodePng(PixelImage image);
}
