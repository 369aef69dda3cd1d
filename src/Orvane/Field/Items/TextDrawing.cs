using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A coach's words: on a signpost, or in a bubble that goes with a player. Seen from above they lie over the field.</summary>
public sealed class TextDrawing : CourtItem
{
    const float SIGNPOST_HEIGHT = 2;
    const float SPEECH_BUBBLE_TRANSPARENCY = 200 / 255f;

    const float SPEECH_TEXT_MIN_SIZE = 16, SPEECH_TEXT_MAX_SIZE = 36, SIGN_TEXT_SIZE = 32;

    /// <summary>Characters after which a text no longer shrinks.</summary>
    const int LongText = 35;

    /// <summary>Metres between a player's place, seen from above, and the stem's tip.</summary>
    const float AbovePlace = 0.8f;

    /// <summary>Metres by which the plate has to be out of place before it is painted anew; units of the canvases that stay free around it.</summary>
    const float Patience = 0.02f, Air = 8;

    /// <summary>Frames between two looks at which controls there are.</summary>
    const int Glance = 10;

    // The template sets these.
    public CanvasVisual bubble { get; init; } = null!;
    public SceneObject noFocusSignpost { get; init; } = null!;

    /// <summary>Where the plate has its usual place, and how far it has left it, in metres.</summary>
    Rect plate;
    Vector2 slide;

    Rect[]? controls;
    Transform? followPlayer;
    FieldLabel? playerLabel
    {
        get;
        set
        {
            if (field == value) return;
            field?.HasSpeech = false;
            field = value;
            field?.HasSpeech = true;
        }
    }

    bool HasFocus => Item.Focus.Length > 0;

    /// <summary>Of a sign's plate, on top of its post.</summary>
    Vector3 UsualPlace => Item.Location + Vector3.UnitY * (Is2D ? 0.1f : SIGNPOST_HEIGHT - bubble.Size.Y / 2);

    protected override void Place()
    {
        noFocusSignpost.SetActive(!HasFocus && !Is2D);
        Paint(default);
        (followPlayer, playerLabel) = (null, null);
        Transform.Position = Item.Location;
        bubble.Transform.Position = UsualPlace;
        noFocusSignpost.Transform.LocalScale = new Vector3(1, (SIGNPOST_HEIGHT - bubble.Size.Y / 2) / SIGNPOST_HEIGHT, 1);
        // What somebody says lies over others' labels; seen from above, under the ball. A sign hides no name, and from above no player.
        bubble.SortingOrder = (HasFocus, Is2D) switch
        {
            (true, false) => (int)Marks.Order.Label + 2,
            (true, true) => (int)Marks.Order.Label + Marks.OverInk,
            (false, false) => (int)Marks.Order.Label - 1,
            (false, true) => (int)Marks.Order.Path + 1,
        };
        if (Is2D && !HasFocus) bubble.Pivot = new Vector2(0.5f);
    }

    void Paint(Vector2 to)
    {
        slide = to;
        float size = HasFocus ? SpeechSize(Item.Text) : SIGN_TEXT_SIZE, clearance = HasFocus && !Is2D ? LabelPictures.PlateHeight : 0;
        Color ground = Color.White.WithAlpha(HasFocus ? 1 : SPEECH_BUBBLE_TRANSPARENCY);
        plate = TextBubble.Show(bubble, TextBubble.BreakLines(Item.Text), size, ground, HasFocus, clearance, slide);
        // Seen from above a sign fills the place that the coach gave it.
        if (!Is2D || HasFocus || Item is not { Width: > 0, Height: > 0 }) return;
        bubble.Size *= MathF.Min(Item.Width / bubble.Size.X, Item.Height / bubble.Size.Y);
        bubble.LargestHeight = float.MaxValue;
    }

    protected override IReadOnlyList<Element> Render()
    {
        base.Render();
        if (HasFocus) followPlayer = followPlayer.Live() ?? props.WorldObjects.PlayerTransformForId.GetValueOrDefault(Item.Focus).Live();
        bubble.IsEnabled = !HasFocus || followPlayer != null;
        return NoChildren;
    }

    /// <summary>The stem's tip stays over the player, also while the play stands and the camera moves.</summary>
    protected override void OnAfterFrame()
    {
        Camera? camera = World.Get<CameraSet>().OfWindow;
        if (!HasFocus && !Is2D && camera != null)
        {
            bubble.Transform.Position = UsualPlace;
            // From afar the plate is larger than it would be there.
            float growth = bubble.Growth(camera.PixelsPerMetre(camera.ToScreen(UsualPlace).Z));
            Vector2 way = (WayClear(camera) ?? default) * growth;
            bubble.Transform.Position += Vector3.Transform(new Vector3(way, 0), camera.Transform.Rotation);
        }

        if (!HasFocus || followPlayer.Live() is not { } player) return;
        playerLabel = playerLabel.Live() ?? player.Object.GetBelow<FieldLabel>();
        Vector3 up = Vector3.Transform(Vector3.UnitY, Angles.FromEuler(props.CameraValues.CameraRotation));
        bubble.Transform.Position = player.Position + (Is2D
            ? up * AbovePlace + new Vector3(0, 0.1f, 0)
            : Vector3.UnitY * ((player.Object.Get<IPlayerFigure>()?.GetHeight() ?? 0) + PlayerOverlays.LabelAboveHead) + (playerLabel?.Lift ?? Vector3.Zero));
        if (camera != null && WayClear(camera) is { } wanted && Vector2.Distance(wanted, slide) > Patience) Paint(wanted);
    }

    protected override void OnDisabled() => playerLabel = null;

    /// <summary>
    /// At the window's edge, and where a control is, the plate slides over its stem or post, in its own metres. Out of the picture there is no way.
    /// </summary>
    Vector2? WayClear(Camera camera)
    {
        Vector3 tip = camera.ToScreen(bubble.Transform.Position);
        float scale = camera.PixelsPerMetre(tip.Z), air = Air * World.Get<CanvasSet>().FieldScale;
        scale *= bubble.Growth(scale);
        var usual = new Rect(tip.X + plate.X * scale, tip.Y + plate.Y * scale, plate.Width * scale, plate.Height * scale);
        if (tip.Z <= 0 || usual.Intersect(camera.PixelRect).IsEmpty) return null;
        if (controls == null || World.Clock.Frame % Glance == 0)
            controls = [.. ShownControls.AreasOf(ShownControls.In(World), ShownControls.IsSeen).Select(each => each.Grow(air))];

        Rect label = playerLabel?.AreaIn(camera)?.Grow(air / 2) ?? default;
        return TextBubble.WayClear(usual, label, camera.PixelRect.Grow(-air), controls) / scale;
    }

    static float SpeechSize(string text) => text.Length > LongText
        ? SPEECH_TEXT_MIN_SIZE
        : Blend.Lerp(SPEECH_TEXT_MAX_SIZE, SPEECH_TEXT_MIN_SIZE, text.Length / (LongText + 1f));
}
