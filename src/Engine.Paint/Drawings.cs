using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Engine.Paint;

/// <summary>The SVG files among the program's assets, read once each.</summary>
sealed class Drawings(IFileStore assets, Log log) : IDisposable
{
    readonly Dictionary<string, (SKPath Path, SKRect Frame)?> icons = [];
    readonly Dictionary<string, SKSvg?> drawings = [];

    /// <summary>The outline of a one-coloured icon and the square that it is drawn in.</summary>
    public (SKPath Path, SKRect Frame)? Icon(string name)
    {
        if (icons.TryGetValue(name, out var icon)) return icon;
        return icons[name] = ReadIcon($"icons/{name}.svg");
    }

    public SKPicture? Drawing(string address)
    {
        if (drawings.TryGetValue(address, out SKSvg? known)) return known?.Picture;
        SKSvg? drawing = Read(address) is { } content ? ReadDrawing(address, content) : null;
        drawings[address] = drawing;
        return drawing?.Picture;
    }

    public void Dispose()
    {
        foreach (var icon in icons.Values) icon?.Path.Dispose();
        foreach (SKSvg? drawing in drawings.Values) drawing?.Dispose();
        icons.Clear();
        drawings.Clear();
    }

    /// <summary>A club's damaged logo leaves its place empty.</summary>
    SKSvg? ReadDrawing(string address, byte[] content)
    {
        var drawing = new SKSvg();
        string problem = "It has no picture.";
        try { if (drawing.Load(new MemoryStream(content)) != null) return drawing; }
        catch (Exception exception) when (exception is XmlException or FormatException or ArgumentException) { problem = exception.Message; }
        log.Error($"The drawing \"{address}\" cannot be read: {problem}");
        drawing.Dispose();
        return null;
    }

    (SKPath, SKRect)? ReadIcon(string address)
    {
        if (Read(address) is not { } content) return null;
        try
        {
            XElement root = XElement.Load(new MemoryStream(content));
            float[] box = [.. root.Attribute("viewBox")!.Value.Split(' ').Select(XmlConvert.ToSingle)];
            using var outline = new SKPathBuilder();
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
