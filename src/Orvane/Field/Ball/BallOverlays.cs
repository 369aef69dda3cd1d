/*
 * Draws the path of the play's ball and, in the flat view, a marker that stands in for its mesh.
 * Render first chooses the overlays flags from the active mode, then feeds the path from the
 * current pass or shot, and last switches the two drawings on or off by those flags. The flags
 * live on between renders. After each frame OnAfterFrame sets the marker's size and place again
 * and undoes the turn that the ball gives to both drawings.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Shows where the play's ball flies, and a flat marker in its place when it is seen from above.</summary>
[AutoGenerateComponentMethods]
[MountMethod_EnableBehaviour]
public sealed partial class BallOverlays : OrvaneComponent<BallOverlays.Props>
{
    [Flags]
    public enum OVERLAYS { NONE = 0, BALL = 1, PATH = 2 }

    /// <summary>
    /// Ball.Follow hands in Instant, BallPass and BallShoot; the latter two are null when its role
    /// finds no flight for the instant.
    /// </summary>
    public struct Props
    {
        public BallInstantData? Instant;
        public TimeBasedPass? BallPass;
        public TimeBasedShoot? BallShoot;
        public ActiveModeState ModeState;
        public ActivePlayState PlayState;
        public PracticeModeState PracticeState;
        public CameraState CameraState;
    }

    const float BALL_GROUND = 0.03f;

    /// <summary>In metres, and in units of the window's canvases.</summary>
    const float Radius = 0.27f, SmallestRadius = 7;

    /// <summary>The marker's place among the flat marks; its outline lies one below.</summary>
    const int BALL_DEFAULT_LAYER = 17, BALL_SHOOT_LAYER = 25;

    // The template sets all of these.
    SceneObject BallDrawing = null!, BallPath = null!;
    Visual BallCenter = null!, BallOutline = null!;
    PathDrawing path = null!;
    MeshVisual? mesh;

    /// <summary>
    /// A mode that Render's switch doesn't name leaves this as the mode before set it.
    /// </summary>
    OVERLAYS overlays = OVERLAYS.PATH;

    public static BallOverlays Build(out SceneObject drawing, out SceneObject pathLines)
    {
        // The center's 0.2 on the outline's 0.27 leaves a rim of 0.07.
        SceneObject center = Marks.Disc("center", 0.2f, BallTemplates.ColorFor(Configurator.Sport)),
            outline = Marks.Disc("outline", Radius, Engine.Ui.Theme.Ink1);
        drawing = new SceneObject("BallDrawing").Add(outline, center);
        pathLines = PathLines.Build("BallPath", Engine.Ui.Theme.Guide);
        PathLines lines = pathLines.Get<PathLines>()!;
        return new BallOverlays
        {
            BallDrawing = drawing,
            BallPath = pathLines,
            BallCenter = center.Get<Visual>()!,
            BallOutline = outline.Get<Visual>()!,
            path = new PathDrawing(lines.Foreground, lines.Background),
        };
    }

    protected override void OnCreated()
    {
        // Until this has run, or if there is no mesh below, mesh is null and ShowMesh does
        // nothing.
        mesh = Object.GetBelow<MeshVisual>();
        updateOverlays();
    }

    protected override IReadOnlyList<Element> Render()
    {
        switch (props.ModeState.ActiveMode)
        {
            case ACTIVE_MODES.PLAY_MODE:
                setDrawingVisibilityFromCameraState(props.CameraState);
                // Must follow the call above, which assigns the flags anew. In the flat view BALL
                // | PATH is 3, and without PATH 1 remains: the marker alone.
                if (!props.PlayState.OverlaysSettings.PathsAreVisible) overlays &= ~OVERLAYS.PATH;
                break;
            case ACTIVE_MODES.PRACTICE_MODE_SETUP:
                overlays = OVERLAYS.NONE;
                ShowMesh(true);
                break;
            case ACTIVE_MODES.PRACTICE_MODE:
                overlays = props.PracticeState.GetPathDrawingVisibility() ? OVERLAYS.PATH : OVERLAYS.NONE;
                break;
        }

        updateTimeBasedDrawings(props.Instant, props.BallPass, props.BallShoot);
        updateOverlays();
        return NoChildren;
    }

    /// <summary>The marker stays under the ball and flat, and the path where it is, however the ball turns.</summary>
    protected override void OnAfterFrame()
    {
        // Stands before the early return because the path can be visible while the marker is not.
        BallDrawing.Transform.Rotation = BallPath.Transform.Rotation = Quaternion.Identity;
        if (!BallDrawing.IsActive) return;
        float growth = Marks.Growth(Radius, SmallestRadius);
        BallDrawing.Transform.LocalScale = new Vector3(growth, 1, growth);
        BallDrawing.Transform.Position = BesideHolder(Transform.Position) with { Y = BALL_GROUND };
    }

    /// <summary>In the hand the ball would hide the letters on its holder's token.</summary>
    Vector3 BesideHolder(Vector3 ball)
    {
        const float FromNeighbours = 4;
        string? id = BallInstantDataUtils.GetCarrierId(props.Instant);
        // Without a carrier, a live holder or a token there is nothing to avoid, and the marker
        // stays at the ball.
        if (id == null || GetStore().appState.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(id).Live() is not { } holder
            || holder.Object.GetBelow<PlayerOverlays>() is not { } token) return ball;
        Vector3 away = (ball - holder.Position).Flat();
        // A token size of 0.5 gives an edge of 0.635: a ball 0.7 from the holder stays, one at 0.3
        // is moved out to the edge.
        float edge = token.TokenSize + Radius / 2;
        if (away.Length() >= edge) return ball;
        // Where the token gives way to another, the ball would lie on that one.
        Vector3 side = away + FromNeighbours * (token.TokenPlace - holder.Position).Flat();
        // The token's shift counts four times as much as the ball's own offset. With the ball 0.3
        // along X and the token shifted 0.2 along Z, side is (0.3, 0, 0.8), mostly the way the
        // token went. If side is 0.1 long or less it gives no dependable direction, and the
        // holder's right is taken.
        return token.TokenPlace + (side.LengthSquared() > 0.01f ? side.Direction() : holder.Right) * edge;
    }

    /// <summary>
    /// Only switches the component off; the ball and the drawings are not destroyed here.
    /// </summary>
    protected override void Unmount() => IsEnabled = false;

    void setDrawingVisibilityFromCameraState(CameraState camera)
    {
        bool isFlat = camera.CameraView == CAMERA_VIEWS.TWO_D;
        // Sets all flags afresh, so a path hidden by an earlier render comes back unless Render
        // removes it again.
        overlays = isFlat ? OVERLAYS.BALL | OVERLAYS.PATH : OVERLAYS.PATH;
        ShowMesh(!isFlat);
    }

    void updateTimeBasedDrawings(BallInstantData? instant, TimeBasedPass? pass, TimeBasedShoot? shoot)
    {
        // The instant's type is checked along with the path, so a line is drawn only during the
        // flight it belongs to. A pass bends by its control point; a shot hands over null for it.
        if (instant is BallPassFlightInstantData && pass != null) path.UpdatePath(instant.PercentDone, pass.GetFrom(), pass.GetControl(), pass.GetTo());
        else if (instant is BallShootFlightInstantData && shoot != null) path.UpdatePath(instant.PercentDone, shoot.GetFrom(), null, shoot.GetTo());
        else path.ClearPath();
        setBallLayer(instant is BallShootFlightInstantData);
    }

    void setBallLayer(bool shootLayer)
    {
        // The center lies at OverInk + 17 and the outline at + 16; a shot lifts them to + 25 and +
        // 24, over marks sorted in between.
        BallCenter.SortingOrder = Marks.OverInk + (shootLayer ? BALL_SHOOT_LAYER : BALL_DEFAULT_LAYER);
        BallOutline.SortingOrder = BallCenter.SortingOrder - 1;
    }

    void updateOverlays()
    {
        BallDrawing.SetActive(overlays.HasOverlay(OVERLAYS.BALL));
        BallPath.SetActive(overlays.HasOverlay(OVERLAYS.PATH));
    }

    void ShowMesh(bool show)
    {
        if (mesh != null) mesh.IsEnabled = show;
    }
}

public static class OverlaysExtensions
{
    /// <summary>
    /// True if the two share a bit: 3 &amp; 2 is 2, so PATH is found in BALL | PATH. Asking for
    /// NONE gives false for any flags.
    /// </summary>
    public static bool HasOverlay(this BallOverlays.OVERLAYS flags, BallOverlays.OVERLAYS overlay) => (flags & overlay) != 0;
}
