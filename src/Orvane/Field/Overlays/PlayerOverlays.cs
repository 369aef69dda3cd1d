using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>The marks that travel with one player. Which of them show is decided by whoever renders the player.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PlayerOverlays : OrvaneComponent<PlayerOverlays.Props>
{
    public struct Props
    {
        public PlayerDisplaySettings Display;
        public PlayerData PlayerData;

        /// <summary>In metres.</summary>
        public float Height;
        public Transform Head;
    }

    /// <summary>The ring's radius in metres for each metre between the player and the ball.</summary>
    const float InfluenceForDistance = 0.25f;

    /// <summary>Of a token and of the ring around whom the user minds, in units of the window's canvases.</summary>
    const float SmallestRadius = 15, SmallestFocus = 26;

    /// <summary>How many times its size that ring may have.</summary>
    const float LargestFocus = 2.5f;

    /// <summary>Metres between the head's point and its top.</summary>
    const float TopAboveHead = 0.12f;

    /// <summary>Metres between a player's head and the tail of the label.</summary>
    public const float LabelAboveHead = 0.24f;

    /// <summary>In radii of the token: so high, the ground does not cut the name of whoever is seen from the side.</summary>
    const float LabelAboveToken = 0.6f;

    // The template sets all of these.

    /// <summary>Stands for the player when seen from above.</summary>
    public SceneObject CircleOverlay { get; init; } = null!;
    public Visual circleColor { get; init; } = null!;
    public Visual CircleEdge { get; init; } = null!;

    /// <summary>Shows where the player faces, as the overlays turn with the player.</summary>
    public Visual CircleDirectionArrow { get; init; } = null!;
    public SceneObject PlayerShadow { get; init; } = null!;
    public FieldLabel PlayerLabelRichText { get; init; } = null!;
    public PathLines PlayerPath { get; init; } = null!;
    public SceneObject FocusRing { get; init; } = null!;
    public SceneObject ScreenActionOverlay { get; init; } = null!;
    public SceneObject InfluenceRing { get; init; } = null!;

    /// <summary>Lies under the player's feet in every view from the side.</summary>
    public SceneObject TeamRing { get; init; } = null!;

    public float TokenRadius { get; init; }

    /// <summary>Where the token is. In a crowd it gives way to its neighbours.</summary>
    public Vector3 TokenPlace => CircleOverlay.Transform.Position;

    /// <summary>The radius that the token has at this moment; from high above it is larger than its own.</summary>
    public float TokenSize => TokenRadius * CircleOverlay.Transform.LocalScale.X;

    /// <summary>Above all marks but the shadow.</summary>
    public SceneObject overlaysContainer { get; init; } = null!;

    bool followsHead;
    PathDrawing? _path;
    PathDrawing path => _path ??= new PathDrawing(PlayerPath.Foreground, PlayerPath.Background);

    static string TemplatePath(Props props) => "PlayerOverlays";

    protected override IReadOnlyList<Element> Render()
    {
        PlayerDisplaySettings display = props.Display;
        ShowMarks(display);
        if (IsFirstRender || props.PlayerData != oldProps.PlayerData || props.Height != oldProps.Height) Identify(props.PlayerData);
        else if (display.ShowCircle != oldProps.Display.ShowCircle)
        {
            PlaceLabel();
            PlayerLabelRichText.Lift = null;
        }

        Marks.Tint(CircleDirectionArrow, display.CircleArrowColor);
        Marks.Tint(CircleEdge, display.CircleArrowColor);

        path.SetPathColor(display.PathColor);
        if (display.PathData is { } move) path.UpdatePath(move.PercentDone, move.StartPoint, move.ControlPoint, move.EndPoint, move.Onward);
        else if (!path.IsEmpty) path.ClearPath();
        return NoChildren;
    }

    protected override void OnFrame()
    {
        OrvaneState state = GetStore().appState;
        // Who practises and still holds the ball has not passed it, even if the play has.
        PlayerLabelRichText.HasBall = state.BallTimeBasedState.IsPlayerCarrier(props.PlayerData.Id)
            && state.ControlledInstantsState.UserOf(state.ControlledPlayersState) is not { IsCarrier: true };
        if (props.Display.ShowFocus) KeepFocusInSight();
        if (props.Display.ShowCircle) Grow(Marks.Growth(TokenRadius, SmallestRadius));
        if (!props.Display.ShowInfluence || BallContainer.GetAutonomousBall() is not { } ball) return;
        float distance = (ball.Transform.Position - Transform.Position).Flat().Length();
        InfluenceRing.Transform.LocalScale = new Vector3(InfluenceForDistance * distance, 1, InfluenceForDistance * distance);
    }

    /// <summary>Among the players one sees who crouches, and a label at standing height would seem to be somebody else's.</summary>
    protected override void OnAfterFrame()
    {
        if (props.Display.ShowCircle) CircleOverlay.Transform.Position = Transform.Position + (PlayerLabelRichText.Lift ?? Vector3.Zero).Flat();
        bool followed = followsHead;
        followsHead = props.Display.ShowLabel && GetStore().appState.CameraState.CameraView == CAMERA_VIEWS.FIRST;
        if (followsHead) PlayerLabelRichText.Transform.Position = props.Head.Position + new Vector3(0, TopAboveHead + LabelAboveHead, 0);
        else if (followed) PlaceLabel();
    }

    /// <summary>At a head's height a name would hang over somebody else's token while the camera flies to the view from above.</summary>
    void PlaceLabel() => PlayerLabelRichText.Transform.LocalPosition =
        new Vector3(0, props.Display.ShowCircle ? LabelAboveToken * TokenRadius : props.Height + LabelAboveHead, 0);

    void KeepFocusInSight()
    {
        if (World.Get<CameraSet>().OfWindow is not { IsOrthographic: false } camera) return;
        float seen = PlayerOverlaysTemplate.FocusRadius * camera.PixelsPerMetre(Vector3.Distance(camera.Transform.Position, Transform.Position));
        float times = Math.Clamp(SmallestFocus * World.Get<Engine.Ui.CanvasSet>().FieldScale / seen, 1, LargestFocus);
        FocusRing.Transform.LocalScale = new Vector3(times, times, 1);
    }

    void Grow(float times)
    {
        CircleOverlay.Transform.LocalScale = new Vector3(times, 1, times);
        PlayerLabelRichText.TokenRadius = TokenSize;
    }

    protected override void Unmount() => Object.Destroy();

    void Identify(PlayerData player)
    {
        Marks.Tint(circleColor, player.JerseyColor);
        Marks.Recolor(TeamRing, player.JerseyColor);
        Marks.Recolor(ScreenActionOverlay, player.JerseyColor);
        Marks.Recolor(InfluenceRing, player.JerseyColor);
        PlayerLabelRichText.Text = player.Label;
        PlayerLabelRichText.Color = player.JerseyColor;
        PlaceLabel();
    }

    void ShowMarks(in PlayerDisplaySettings display)
    {
        overlaysContainer.SetActive(display.ShowOverlays);
        CircleOverlay.SetActive(display.ShowCircle);
        TeamRing.SetActive(display.ShowMeshes && !display.ShowScreen);
        PlayerPath.Object.SetActive(display.ShowPath);
        FocusRing.SetActive(display.ShowFocus);
        ScreenActionOverlay.SetActive(display.ShowScreen);
        InfluenceRing.SetActive(display.ShowInfluence);
        PlayerShadow.SetActive(display.ShowShadow);
        PlayerLabelRichText.Object.SetActive(display.ShowLabel);
        if (!display.ShowCircle) PlayerLabelRichText.TokenRadius = 0;
    }
}
