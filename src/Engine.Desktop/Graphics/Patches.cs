using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>
/// The parts of a picture that are drawn anew. Before a resting camera most of the last picture is still right: all but where something
/// stood or stands on the field, where a strip of the scenery was drawn, and where a screen changed.
/// </summary>
sealed class Patches
{
    readonly record struct Layer(CanvasBitmap? Bitmap, Vector2 Position, float Opacity, int Version);

    readonly List<Rect> all = [], rest = [];
    readonly List<PixelArea> changes = [];
    Layer[] layers = [];
    CameraPass? pass;
    int version;
    Rect moving;

    /// <summary>In pixels from the picture's lower left. No two overlap.</summary>
    public List<Rect> All => all;

    /// <param name="isChanging">Clouds drift over the scenery.</param>
    public void Find(TargetBuffers picture, List<CameraPass> passes, ScreenLayers screens, bool isChanging)
    {
        var whole = new Rect(0, 0, picture.Width, picture.Height);
        (CameraPass? last, int lastVersion, Rect before) = (pass, version, moving);
        // A camera that draws a picture of its own says nothing about this one.
        pass = passes.Count == 1 && passes[0].Shot.Camera.Target == null ? passes[0] : null;
        (version, moving) = (picture.Version, pass?.Moving ?? default);
        all.Clear();
        bool isKept = pass != null && pass == last && version == lastVersion && pass.Shot.Camera.Viewport == Rect.Unit
            && pass.Stillness is { IsStill: true, IsFirst: false } && !screens.AreFilmed;
        // Layers are noted in any case.
        if (!AreSame(screens) || !isKept)
        {
            all.Add(whole);
            return;
        }

        Add(moving.Union(before).Intersect(whole));
        if (pass!.Stillness.Needs(isChanging))
        {
            (int from, int to) = pass.Stillness.StripBetween(0, picture.Width);
            Add(new Rect(from, 0, to - from, picture.Height));
        }

        for (int i = 0; i < layers.Length; i++)
        {
            if (layers[i].Bitmap is not { } bitmap) continue;
            changes.Clear();
            bitmap.CollectChanges(layers[i].Version, changes);
            layers[i] = layers[i] with { Version = bitmap.Version };
            foreach (PixelArea area in changes) Add(screens.All[i].PlaceOf(area, bitmap).Intersect(whole));
        }
    }

    /// <summary>Nothing about the layers changed but what is painted on them.</summary>
    bool AreSame(ScreenLayers screens)
    {
        bool areSame = screens.All.Count == layers.Length;
        if (!areSame) layers = new Layer[screens.All.Count];
        for (int i = 0; i < layers.Length; i++)
        {
            ScreenLayer screen = screens.All[i];
            var now = new Layer(screen.Bitmap, screen.Position, screen.Opacity, layers[i].Version);
            if (areSame && layers[i] == now && screen.Pictures.Count == 0) continue;
            areSame = false;
            layers[i] = now with { Version = screen.Bitmap?.Version ?? 0 };
        }

        return areSame;
    }

    /// <summary>Adds what is not yet covered.</summary>
    void Add(Rect area)
    {
        rest.Clear();
        rest.Add(area);
        foreach (Rect known in all)
        {
            for (int i = rest.Count - 1; i >= 0; i--)
            {
                Rect part = rest[i], common = part.Intersect(known);
                if (common.IsEmpty) continue;
                rest.RemoveAt(i);
                rest.Add(part with { Height = common.Y - part.Y });
                rest.Add(part with { Y = common.Top, Height = part.Top - common.Top });
                rest.Add(new Rect(part.X, common.Y, common.X - part.X, common.Height));
                rest.Add(new Rect(common.Right, common.Y, part.Right - common.Right, common.Height));
            }
        }

        foreach (Rect part in rest)
            if (!part.IsEmpty) all.Add(part);
    }
}
