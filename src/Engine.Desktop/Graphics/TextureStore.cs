/*
 * Keeps one texture for each image or canvas bitmap and returns its name, uploading only when the
 * source's Version differs from the one last sent. A changed PixelImage gets a whole new texture
 * with multiplied colours and mipmaps, while a CanvasBitmap keeps its texture and receives just
 * the changed rectangles. Find notes each use, and EndPicture, to be called once a picture, frees
 * what has gone unused too long. A name may thus be replaced or freed, so it should be asked for
 * anew in each picture.
 */
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Pictures and painted bitmaps on the graphics side; each is sent again only where it changed.</summary>
sealed class TextureStore(GraphicsMemory memory, bool isSoftware)
{
    readonly GL gl = memory.GL;
    /// <summary>
    /// So many pictures a texture outlasts its last one. Canvases come in a new size with each step in which somebody drags the window's edge,
    /// and thousands would fill the memory.
    /// </summary>
    const int KeptPictures = 600, KeptCanvases = 1;

    sealed class Entry
    {
        public uint Texture;
        /// <summary>
        /// The source's version at the last upload. It means nothing while Texture is 0, since a
        /// new entry starts at 0 and could match by chance.
        /// </summary>
        public int Version;
        public int LastUse;
        /// <summary>
        /// Stays null until PaintedAreasOf is asked; from then on Get keeps it up to date.
        /// </summary>
        public PaintedAreas? Painted;
    }

    readonly Dictionary<object, Entry> entries = [];
    readonly List<object> old = [];
    readonly List<PixelArea> changes = [];
    readonly Mipmaps mipmaps = new(memory.GL, isSoftware);
    /// <summary>
    /// Shared by all uploads and only ever grown, so its content lasts until the next Multiply.
    /// </summary>
    byte[] multiplied = [];
    int picture;
    /// <summary>
    /// Lies outside entries, so EndPicture does not free it.
    /// </summary>
    uint? white;

    /// <summary>Stands in where a material has no picture.</summary>
    public uint White => white ??= Make(new PixelImage(1, 1, [255, 255, 255, 255]));

    public uint Get(PixelImage image)
    {
        Entry entry = Find(image);
        if (entry.Texture == 0 || entry.Version != image.Version)
        {
            memory.Free(Kept.Texture, entry.Texture);
            entry.Texture = Make(image);
            entry.Version = image.Version;
        }

        return entry.Texture;
    }

    /// <summary>A bitmap as it was painted; with mipmaps when it stands in the scene.</summary>
    public unsafe uint Get(CanvasBitmap bitmap, bool hasMipmaps)
    {
        Entry entry = Find(bitmap);
        if (entry.Texture != 0 && entry.Version == bitmap.Version) return entry.Texture;

        changes.Clear();
        if (entry.Texture == 0)
        {
            entry.Texture = memory.Make(Kept.Texture);
            gl.BindTexture(TextureTarget.Texture2D, entry.Texture);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)bitmap.Width, (uint)bitmap.Height, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
            // Filters are set only here, from the hasMipmaps of the call that makes the texture.
            Smooth(hasMipmaps, repeats: false);
            changes.Add(bitmap.Whole);
        }
        else
        {
            gl.BindTexture(TextureTarget.Texture2D, entry.Texture);
            bitmap.CollectChanges(entry.Version, changes);
        }

        // Tells OpenGL how long a full row is in memory, so that a narrow area can be read
        // straight out of the bitmap.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, bitmap.Width);
        foreach (PixelArea area in changes)
        {
            // Four bytes a pixel, rows without gaps: in a bitmap 100 wide, the area at X 3, Y 2
            // starts at byte (2 * 100 + 3) * 4 = 812.
            nint first = bitmap.Address + (area.Y * bitmap.Width + area.X) * 4;
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, area.X, area.Y, (uint)area.Width, (uint)area.Height,
                PixelFormat.Rgba, PixelType.UnsignedByte, (void*)first);
            entry.Painted?.Update(area);
        }

        // The setting is global, and Make relies on tightly packed rows.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        // Takes the whole bitmap, even if only a small area changed.
        if (hasMipmaps) mipmaps.Make(new ReadOnlySpan<byte>((void*)bitmap.Address, bitmap.Width * bitmap.Height * 4), bitmap.Width, bitmap.Height);
        entry.Version = bitmap.Version;
        return entry.Texture;
    }

    /// <summary>Where a bitmap is not clear.</summary>
    public List<PixelArea> PaintedAreasOf(CanvasBitmap bitmap)
    {
        Entry entry = Find(bitmap);
        if (entry.Painted == null)
        {
            entry.Painted = new PaintedAreas(bitmap);
            // Later changes arrive only through Get, so call that first in a picture to have the
            // areas match the bitmap.
            entry.Painted.Update(bitmap.Whole);
        }

        return entry.Painted.All;
    }

    public void EndPicture()
    {
        picture++;
        // The count has gone up already, so what was used in this picture has a difference of 1. A
        // canvas last used in picture 5 is kept at the end of 5 (6 - 5 = 1) and dropped at the end
        // of 6 (7 - 5 = 2).
        foreach ((object source, Entry entry) in entries)
            if (picture - entry.LastUse > (source is CanvasBitmap ? KeptCanvases : KeptPictures)) old.Add(source);
        foreach (object source in old)
        {
            memory.Free(Kept.Texture, entries[source].Texture);
            entries.Remove(source);
        }

        old.Clear();
    }

    Entry Find(object source)
    {
        if (!entries.TryGetValue(source, out Entry? entry)) entries.Add(source, entry = new Entry());
        // Asking for painted areas counts as a use too, and keeps the texture alive.
        entry.LastUse = picture;
        return entry;
    }

    uint Make(PixelImage image)
    {
        uint texture = memory.Make(Kept.Texture);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        ReadOnlySpan<byte> pixels = Multiply(image.Pixels);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)image.Width, (uint)image.Height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        mipmaps.Make(pixels, image.Width, image.Height);
        Smooth(hasMipmaps: true, image.Repeats);
        return texture;
    }

    /// <summary>Without this the colour of clear pixels would bleed into the edges.</summary>
    ReadOnlySpan<byte> Multiply(byte[] pixels)
    {
        // May be longer than this image needs, hence the slice at the end.
        if (multiplied.Length < pixels.Length) multiplied = new byte[pixels.Length];
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int opacity = pixels[i + 3];
            // Adding 127 rounds to the nearest: 200 at opacity 128 gives (25600 + 127) / 255 =
            // 100. Opacity 255 leaves a colour as it is, and 0 makes it black.
            for (int channel = 0; channel < 3; channel++) multiplied[i + channel] = (byte)((pixels[i + channel] * opacity + 127) / 255);
            multiplied[i + 3] = (byte)opacity;
        }

        return multiplied.AsSpan(0, pixels.Length);
    }

    /// <summary>What has no mipmaps is a screen that lies pixel on pixel, and there is nothing between two pixels.</summary>
    void Smooth(bool hasMipmaps, bool repeats)
    {
        // Applies to the texture bound at the moment, so the callers bind theirs first.
        var wrap = repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge;
        (TextureMinFilter smaller, TextureMagFilter larger) =
            hasMipmaps ? (TextureMinFilter.LinearMipmapLinear, TextureMagFilter.Linear) : (TextureMinFilter.Nearest, TextureMagFilter.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)larger);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
    }
}
