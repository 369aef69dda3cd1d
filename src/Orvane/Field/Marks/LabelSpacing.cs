using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Where players stand behind each other, the labels of those further back climb over the nearer ones. They glide there,
/// so that nothing jumps while players run past each other. From straight above tokens stand for players. They are larger,
/// and those that would hide each other move apart.
/// </summary>
public sealed class LabelSpacing : Component
{
    /// <summary>Seconds for most of the way. Labels sink slowly: who runs past several others stays up until the last one.</summary>
    const float ClimbTime = 0.15f, SinkTime = 0.45f;

    /// <summary>The shares of the shorter label's width that two may have in common: below the first it stays, from the second on it is clear of it.</summary>
    const float FreeOverlap = 0.1f, FullOverlap = 0.45f;

    /// <summary>Who is so many times further away than the one in front is hidden anyway, and the label may be too.</summary>
    const float FullDistance = 2, FreeDistance = 3;

    /// <summary>Metres by which a lifted label has to come nearer than the other before they change places.</summary>
    const float Reluctance = 0.5f;

    /// <param name="Label">None for the practising user's pointer, which stays where it is.</param>
    readonly record struct Plate(FieldLabel? Label, float Depth, float Order, float PixelsPerMetre, Vector2 Foot, Vector2 Size)
    {
        public float Top => Foot.Y + Size.Y;

        /// <summary>The way that a token is moved, in pixels.</summary>
        public Vector2 Aside { get; init; }
    }

    readonly List<Plate> plates = [];

    protected override void OnAfterFrame()
    {
        if (World.Get<CameraSet>().OfWindow is not { } camera) return;
        Collect(camera, plates);
        if (camera.IsOrthographic) PartTokens(plates);
        for (int i = 0; i < plates.Count; i++)
        {
            if (plates[i] is not { Label: { } label } plate) continue;
            float foot = camera.IsOrthographic || label.TokenRadius > 0 ? plate.Foot.Y : ClearFoot(plates, i);
            Vector3 lift = (camera.Transform.Right * plate.Aside.X + camera.Transform.Up * (plate.Aside.Y + foot - plate.Foot.Y)) / plate.PixelsPerMetre;
            Vector3 before = label.Lift ?? lift;
            float time = lift.LengthSquared() > before.LengthSquared() ? ClimbTime : SinkTime;
            label.Lift = Vector3.Lerp(before, lift, 1 - MathF.Exp(-World.Clock.FrameTime / time));
            plates[i] = plate with { Foot = plate.Foot with { Y = foot } };
        }
    }

    /// <summary>How high in the window the highest of these labels would stand, in pixels, if this camera looked at the players.</summary>
    public static float HighestTop(Camera camera, IReadOnlyCollection<FieldLabel> wanted)
    {
        var plates = new List<Plate>();
        Collect(camera, plates);
        float highest = 0;
        for (int i = 0; i < plates.Count; i++)
        {
            if (plates[i].Label is not { } label) continue;
            Plate plate = plates[i] with { Foot = plates[i].Foot with { Y = ClearFoot(plates, i) } };
            plates[i] = plate;
            if (wanted.Contains(label)) highest = MathF.Max(highest, plate.Top);
        }

        return highest;
    }

    static void Collect(Camera camera, List<Plate> plates)
    {
        plates.Clear();
        foreach (FieldLabel label in camera.World.Get<LabelSet>().All)
        {
            Vector3 foot = camera.ToScreen(label.Transform.Position);
            if (foot.Z <= camera.Near) continue;
            float pixels = camera.PixelsPerMetre(foot.Z), order = foot.Z + (label.Lift is { Y: > 0.05f } ? Reluctance : 0);
            if (label.HasSpeech) order = float.MaxValue;
            plates.Add(new Plate(label, foot.Z, order, pixels, new Vector2(foot.X, foot.Y), label.SizeAt(pixels)));
        }

        if (!camera.IsOrthographic && camera.World.Get<LabelSet>().OwnPointer is { Foot: { } tip } pointer && camera.ToScreen(tip) is var at && at.Z > camera.Near)
            plates.Add(new Plate(null, at.Z, at.Z, camera.PixelsPerMetre(at.Z), new Vector2(at.X, at.Y), pointer.Size));
        plates.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    static void PartTokens(List<Plate> plates)
    {
        // From so many radii on the letters of both can be read.
        const float Readable = 1.7f;
        const int Rounds = 4;
        for (int round = 0; round < Rounds; round++)
            for (int i = 0; i < plates.Count; i++)
                for (int k = 0; k < i; k++)
                {
                    Plate one = plates[i], other = plates[k];
                    float radius = one.Label!.TokenRadius * one.PixelsPerMetre;
                    Vector2 way = one.Foot + one.Aside - other.Foot - other.Aside;
                    float lack = Readable * radius - way.Length();
                    if (lack <= 0) continue;
                    Vector2 push = (way == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(way)) * lack / 2;
                    plates[i] = one with { Aside = Within(one.Aside + push, radius) };
                    plates[k] = other with { Aside = Within(other.Aside - push, radius) };
                }

        static Vector2 Within(Vector2 move, float longest) => move.Length() > longest ? Vector2.Normalize(move) * longest : move;
    }

    /// <summary>How high a label has to stand to be clear of the nearer ones, which have their places already.</summary>
    static float ClearFoot(List<Plate> plates, int index)
    {
        Plate plate = plates[index];
        float foot = plate.Foot.Y;
        for (int i = 0; i < index; i++)
        {
            Plate other = plates[i];
            if (foot >= other.Top || foot + plate.Size.Y <= other.Foot.Y) continue;
            float shared = (plate.Size.X + other.Size.X) / 2 - MathF.Abs(plate.Foot.X - other.Foot.X);
            float overlap = shared / MathF.Min(plate.Size.X, other.Size.X);
            float apart = MathF.Max(plate.Depth, other.Depth) / MathF.Min(plate.Depth, other.Depth);
            float need = Blend.Smooth(FreeOverlap, FullOverlap, overlap) * (1 - Blend.Smooth(FullDistance, FreeDistance, apart));
            foot += (other.Top - foot) * need;
        }

        return foot;
    }
}
