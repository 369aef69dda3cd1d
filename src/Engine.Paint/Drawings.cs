/*
 * Turns icon names and logo addresses into Skia objects, with the asset store as the source of the
 * bytes. An icon is reduced to one path and its frame, so that the caller chooses the colour; a
 * logo becomes a picture, whether its file holds shapes or pixels. Whatever comes out stays in a
 * dictionary until Dispose, and callers only borrow it. A missing or unreadable file is logged and
 * gives null, which is kept as well.
 */
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Engine.Paint;

/// <summary>The icons and logos among the program's assets, read once each.</summary>
sealed class Drawings(IFileStore assets, Log log) : IDisposable
{
    /// <summary>
    /// A null entry means that reading failed: it counts as found, so neither the file nor the
    /// warning comes again.
    /// </summary>
    readonly Dictionary<string, (SKPath Path, SKRect Frame)?> icons = [];
    /// <summary>
    /// Owner is what has to be disposed: the SKSvg that holds the picture of an SVG, or the picture
    /// itself.
    /// </summary>
    readonly Dictionary<string, (SKPicture Picture, IDisposable Owner)?> drawings = [];

    /// <summary>The outline of a one-coloured icon and the square that it is drawn in.</summary>
    public (SKPath Path, SKRect Frame)? Icon(string name)
    {
        if (icons.TryGetValue(name, out var icon)) return icon;
        return icons[name] = ReadIcon($"icons/{name}.svg");
    }

    public SKPicture? Drawing(string address)
    {
        if (!drawings.TryGetValue(address, out var drawing))
            drawings[address] = drawing = Read(address) is { } content ? ReadDrawing(address, content) : null;
        return drawing?.Picture;
    }

    public void Dispose()
    {
        // Entries that failed are null and are skipped; clearing afterwards keeps disposed objects
        // from being handed out.
        foreach (var icon in icons.Values) icon?.Path.Dispose();
        foreach (var drawing in drawings.Values) drawing?.Owner.Dispose();
        icons.Clear();
        drawings.Clear();
    }

    /// <summary>A club's damaged logo leaves its place empty.</summary>
    (SKPicture, IDisposable)? ReadDrawing(string address, byte[] content)
    {
        // Only the ending decides, so "a.SVG" is read as shapes. An exception of another kind
        // passes through, and nothing is stored for the address.
        try { return address.EndsWith(".svg", StringComparison.OrdinalIgnoreCase) ? ReadShapes(content) : ReadPixels(content); }
        catch (Exception problem) when (problem is XmlException or FormatException or ArgumentException or InvalidDataException)
        {
            log.Error($"The drawing \"{address}\" cannot be read: {problem.Message}");
            return null;
        }
    }

    static (SKPicture, IDisposable) ReadShapes(byte[] content)
    {
        var drawing = new SKSvg();
        try { return (drawing.Load(new MemoryStream(content)) ?? throw new InvalidDataException("It has no picture."), drawing); }
        catch
        {
            // Nobody else holds it yet when loading fails.
            drawing.Dispose();
            throw;
        }
    }

    static (SKPicture, IDisposable) ReadPixels(byte[] content)
    {
        using SKBitmap bitmap = ImageCodec.Read(content, SKAlphaType.Premul);
        // An immutable bitmap can share its pixels with the image instead of having them copied.
        bitmap.SetImmutable();
        using SKImage image = SKImage.FromBitmap(bitmap);
        using var recorder = new SKPictureRecorder();
        // The recording holds its own reference to the image, which may therefore be disposed
        // here. Its bounds are the image's size, by which the painter later fits it.
        recorder.BeginRecording(SKRect.Create(image.Width, image.Height))
            .DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        SKPicture picture = recorder.EndRecording();
        return (picture, picture);
    }

    (SKPath, SKRect)? ReadIcon(string address)
    {
        if (Read(address) is not { } content) return null;
        try
        {
            XElement root = XElement.Load(new MemoryStream(content));
            // "0 0 24 24" becomes a frame of 24 by 24 at the origin. Commas or double spaces end
            // in a FormatException, a missing attribute in a NullReferenceException, and the icon
            // is null.
            float[] box = [.. root.Attribute("viewBox")!.Value.Split(' ').Select(XmlConvert.ToSingle)];
            using var outline = new SKPathBuilder();
            // Only path elements count, at any depth; their colours and transforms are not read.
            foreach (XElement each in root.Descendants().Where(each => each.Name.LocalName == "path"))
            {
                using SKPath part = SKPath.ParseSvgPathData(each.Attribute("d")!.Value);
                outline.AddPath(part);
            }

            return (outline.Detach(), SKRect.Create(box[0], box[1], box[2], box[3]));
        }
        catch (Exception exception) when (exception is XmlException or FormatException or NullReferenceException or IndexOutOfRangeException)
        {
            log.Warning($"The icon \"{address}\" cannot be read: {exception.Message}");
            return null;
        }
    }

    byte[]? Read(string address)
    {
        byte[]? content = assets.Read(address);
        if (content == null) log.Warning($"There is no drawing \"{address}\".");
        return content;
    }
}
