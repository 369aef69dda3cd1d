using System.Buffers.Binary;
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;

namespace Club;

/// <summary>A logo as each system wants a program's icon.</summary>
sealed class Icons(Paintbox paintbox, string logo)
{
    /// <summary>What Windows shows of an icon that is larger is packed, everything else plain: older parts of it read no other.</summary>
    const int Packed = 256;

    static readonly int[] OnWindows = [16, 24, 32, 48, 64, Packed];

    /// <summary>Some sizes have a second name on a display with twice as many pixels.</summary>
    static readonly (string Name, int Size)[] OnMac = [("icp4", 16), ("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public void WriteTo(string folder)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, "icon.png"), Png(Packed));
        File.WriteAllBytes(Path.Combine(folder, "icon.ico"), ForWindows());
        File.WriteAllBytes(Path.Combine(folder, "icon.icns"), ForMac());
    }

    PixelImage Paint(int size) =>
        paintbox.Paint(new Vector2(size), 1, painter => painter.DrawDrawing(logo, new Rect(0, 0, size, size), Color.White));

    byte[] Png(int size) => new ImageCodec().EncodePng(Paint(size));

    byte[] ForWindows()
    {
        byte[][] pictures = [.. OnWindows.Select(size => size == Packed ? Png(size) : Bitmap(Paint(size)))];
        using var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        foreach (int number in (int[])[0, 1, pictures.Length]) writer.Write((short)number);
        int place = 6 + 16 * pictures.Length;
        foreach ((int size, byte[] picture) in OnWindows.Zip(pictures))
        {
            // 256 does not fit and is written as 0.
            foreach (byte number in (byte[])[(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]) writer.Write(number);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        foreach (byte[] picture in pictures) writer.Write(picture);
        return file.ToArray();
    }

    /// <summary>From the lowest row up, blue first, and behind it a mask that nobody needs since there was transparency.</summary>
    static byte[] Bitmap(PixelImage image)
    {
        const int HeaderLength = 40;
        int maskLength = (image.Width + 31) / 32 * 4 * image.Height;
        using var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        foreach (int number in (int[])[HeaderLength, image.Width, image.Height * 2]) writer.Write(number);
        foreach (short number in (short[])[1, 32]) writer.Write(number);
        foreach (int number in (int[])[0, image.Pixels.Length + maskLength, 0, 0, 0, 0]) writer.Write(number);
        for (int i = 0; i < image.Pixels.Length; i += 4)
            foreach (int part in (int[])[2, 1, 0, 3]) writer.Write(image.Pixels[i + part]);
        writer.Write(new byte[maskLength]);
        return file.ToArray();
    }

    byte[] ForMac()
    {
        using var file = new MemoryStream();
        foreach ((string name, int size) in OnMac) Add(name, Png(size));
        byte[] content = file.ToArray();
        file.SetLength(0);
        Add("icns", content);
        return file.ToArray();

        void Add(string kind, byte[] part)
        {
            byte[] length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, part.Length + 8);
            file.Write([.. kind.Select(letter => (byte)letter), .. length, .. part]);
        }
    }
}
