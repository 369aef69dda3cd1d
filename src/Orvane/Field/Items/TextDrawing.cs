using System.Numerics;
using Engine;
using Engine.Rendering;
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

    // The template sets these.
    public CanvasVisual bubble { get; init; } = null!;
    public SceneObject noFocusSignpost { get; init; } = null!;

    Transform? followPlayer;
    FieldLabel? playerLabel;

    bool HasFocus => Item.Focus.Length > 0;

    protected override void Place()
    {
        noFocusSignpost.SetActive(!HasFocus && !Is2D);
        float size = HasFocus ? SpeechSize(Item.Text) : SIGN_TEXT_SIZE;
        Color ground = Color.White.WithAlpha(HasFocus ? 1 : SPEECH_BUBBLE_TRANSPARENCY);
        TextBubble.Show(bubble, TextBubble.BreakLines(Item.Text), size, ground, HasFocus, clearance: HasFocus && !Is2D ? LabelPictures.PlateHeight : 0);
        (followPlayer, playerLabel) = (null, null);
        Transform.Position = Item.Location;
        bubble.Transform.LocalPosition = new Vector3(0, Is2D ? 0.1f : SIGNPOST_HEIGHT - bubble.Size.Y / 2, 0);
        bubble.Pivot = new Vector2(0.5f, Is2D && !HasFocus ? 0.5f : 0);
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
        if (!HasFocus || followPlayer.Live() is not { } player) return;
        playerLabel = playerLabel.Live() ?? player.Object.GetBelow<FieldLabel>();
        Vector3 up = Vector3.Transform(Vector3.UnitY, Angles.FromEuler(props.CameraValues.CameraRotation));
        bubble.Transform.Position = player.Position + (Is2D
            ? up * AbovePlace + new Vector3(0, 0.1f, 0)
            : Vector3.UnitY * ((player.Object.Get<IPlayerFigure>()?.GetHeight() ?? 0) + PlayerOverlays.LabelAboveHead) + (playerLabel?.Lift ?? Vector3.Zero));
    }

    static float SpeechSize(string text) => text.Length > LongText
        ? SPEECH_TEXT_MIN_SIZE
        : Blend.Lerp(SPEECH_TEXT_MAX_SIZE, SPEECH_TEXT_MIN_SIZE, text.Length / (LongText + 1f));
}
