using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Why one of the two views that the user moves about the field is where it is.</summary>
public enum FRAMING
{
    /// <summary>The user has chosen the place by its name, for all plays.</summary>
    CHOSEN,

    /// <summary>It shows all of a play, and goes on to the next one.</summary>
    PLAY,

    /// <summary>The user has moved it from there by hand.</summary>
    MOVED,
}

/// <summary>Which view is chosen and how far the user has moved and turned each of them.</summary>
public sealed class CameraState : BaseStateContainer
{
    const float None = 1e9f;

    /// <summary>After a hitch the camera must not make up for the time in one leap.</summary>
    public const float LongestMove = 0.1f;

    /// <summary>Degrees from the lower to the upper edge of the picture, for eyes among the players and for the places chosen by name.</summary>
    public const float WideLens = 60;

    /// <summary>Half of what the flat view shows at most, from the lower to the upper edge; in a picture that is higher than wide, from side to side.</summary>
    public const float WidestFlatView = 25;

    public Camera? MainCamera;
    public CAMERA_VIEWS CameraView = CAMERA_VIEWS.FREE;
    public CAMERA_SPEED CameraSpeed = CAMERA_SPEED.SLOW;

    /// <summary>The view that practice opens with.</summary>
    public CAMERA_VIEWS LastPracticeCameraView = CAMERA_VIEWS.DRIVE;

    /// <summary>Until a play has been framed or a preset chosen.</summary>
    public bool FirstPlay = true;

    public FRAMING FreeFraming, FlatFraming;

    /// <summary>For each option of the framed play; none where it is seen well enough from one place.</summary>
    public IReadOnlyList<CameraWay?> Ways = [];

    /// <summary>The drawer with the play's tools covers a part of the picture.</summary>
    public bool IsBesideDrawer;

    /// <summary>What to come back to when the whiteboard closes: the view with its place, why it was there, and for which play.</summary>
    public (CAMERA_VIEWS View, Vector3 Position, Vector3 Rotation, float Lens, FRAMING Framing, PlayData? Play)? BeforeWhiteboard;

    /// <summary>How high a flat view has to be for all of the play. It may be so high even where others end lower.</summary>
    public float HeightOfPlay;

    /// <summary>The lens of the view that is flown freely, in degrees.</summary>
    public float FreeLens = WideLens;

    readonly Dictionary<CAMERA_VIEWS, Vector3> aggregatedInputRotationOffsetsByView = [];
    readonly Dictionary<CAMERA_VIEWS, Vector3> aggregatedInputPositionOffsetsByView = [];

    public static CameraState New(bool usingVR) =>
        usingVR ? new() { CameraView = CAMERA_VIEWS.VR, LastPracticeCameraView = CAMERA_VIEWS.PRACTICE_FIRST } : new();

    public static uint DrawableMask() => SceneLayers.Mask(SceneLayers.Drawable);

    /// <summary>Degrees from the lower to the upper edge of what the current view shows. A flat one is reached and left by a flight.</summary>
    public float FieldOfView => CameraView is CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D ? FreeLens : WideLens;

    /// <summary>The present view shows all of the play and goes along with it; a player's view leads back to the free one.</summary>
    public bool IsFramed => FramingOf(CameraView) == FRAMING.PLAY;

    public FRAMING FramingOf(CAMERA_VIEWS view) => view == CAMERA_VIEWS.TWO_D ? FlatFraming : FreeFraming;

    public void SetFraming(CAMERA_VIEWS view, FRAMING framing)
    {
        if (view == CAMERA_VIEWS.FREE) FreeFraming = framing;
        else if (view == CAMERA_VIEWS.TWO_D) FlatFraming = framing;
    }

    /// <summary>The current view's own meaning: a place, or only a height.</summary>
    public Vector3 UserInputPositionOffset => PositionOf(CameraView);

    /// <summary>The current view's own meaning: pitch, yaw and roll, or azimuth, distance and polar angle.</summary>
    public Vector3 UserInputRotationOffset => RotationOf(CameraView);

    public Vector3 RotationOf(CAMERA_VIEWS view) =>
        aggregatedInputRotationOffsetsByView.TryGetValue(view, out Vector3 offset) ? offset : DefaultRotation(view);

    public Vector3 PositionOf(CAMERA_VIEWS view) =>
        aggregatedInputPositionOffsetsByView.TryGetValue(view, out Vector3 offset) ? offset : DefaultPosition(view);

    /// <summary>Stores a place within the scenery and the view's own bounds. A flat view may be higher than the scenery reaches.</summary>
    public void SetPosition(CAMERA_VIEWS view, Vector3 position) => aggregatedInputPositionOffsetsByView[view] = Bounded(view, position);

    public float HighestFlatView => MathF.Max(
        HeightOfPlay, MainCamera.Live() is { PictureSize: { X: > 0 } size } ? WidestFlatView * MathF.Max(1, size.Y / size.X) : WidestFlatView);

    /// <summary>The nearest place that a view can have.</summary>
    public Vector3 Bounded(CAMERA_VIEWS view, Vector3 position)
    {
        Venue venue = Venue.For(Configurator.Sport);
        Vector3 inside = Vector3.Clamp(position, venue.RoomMin, venue.RoomMax);
        if (view == CAMERA_VIEWS.TWO_D) inside.Y = position.Y;
        (Vector3 lowest, Vector3 highest) = PositionBounds(view);
        return Vector3.Clamp(inside, lowest, highest);
    }

    public void SetRotation(CAMERA_VIEWS view, Vector3 rotation)
    {
        (Vector3 lowest, Vector3 highest) = RotationBounds(view);
        aggregatedInputRotationOffsetsByView[view] = Vector3.Clamp(rotation, lowest, highest);
    }

    /// <summary>Moves the current view by an offset for each sixtieth of a second.</summary>
    public void AddToPosition(Vector3 offset) => SetPosition(CameraView, UserInputPositionOffset + offset * 60 * FrameSeconds);

    public void AddToRotation(Vector3 offset) => SetRotation(CameraView, UserInputRotationOffset + offset);

    /// <summary>For sticks and keys that are held: turns by an offset for each frame that comes in time, and as much further as one is late.</summary>
    public void KeepTurning(Vector3 offset) => AddToRotation(offset * World.Current.Frames.TargetRate * FrameSeconds);

    /// <summary>Moves the current view over the ground; the offset is first turned against the clock, seen from above.</summary>
    public void PerformRelativeTranslation(float yAngleDeg, Vector2 offset)
    {
        Vector2 turned = Vector2.Transform(offset, Matrix3x2.CreateRotation(yAngleDeg * Angles.ToRadians));
        AddToPosition(new Vector3(turned.X, 0, turned.Y));
    }

    static float FrameSeconds => Math.Min(World.Current.Clock.UnscaledFrameTime, LongestMove);

    internal static Vector3 DefaultPosition(CAMERA_VIEWS view)
    {
        Vector3 center = CameraReferences.CourtCenterAxes;
        return view switch
        {
            CAMERA_VIEWS.FREE or CAMERA_VIEWS.DRIVE => center with { Y = 5 },
            CAMERA_VIEWS.TWO_D => center with { Y = 10 },
            CAMERA_VIEWS.VR => center,
            CAMERA_VIEWS.BROADSIDE => new(center.X + 5, 8, center.Z),
            _ => Vector3.Zero,
        };
    }

    static Vector3 DefaultRotation(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE => new(30, 0, 0),
        CAMERA_VIEWS.THIRD => new(90, 8, 50),
        CAMERA_VIEWS.TWO_D => new(90, 0, 0),
        CAMERA_VIEWS.VR => new(0, 180, 0),
        CAMERA_VIEWS.DRIVE => new(270, 0, 0),
        CAMERA_VIEWS.BROADSIDE => new(180, 0, 0),
        _ => Vector3.Zero,
    };

    (Vector3 Lowest, Vector3 Highest) PositionBounds(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.TWO_D => (new(-None, Configurator.Sport == SPORTS.BASKETBALL ? 5 : 10, -None), new(None, HighestFlatView, None)),
        CAMERA_VIEWS.DRIVE => (new(0, 3, 0), new(0, CameraReferences.PracticeDriveCameraMaxHeight, 0)),
        CAMERA_VIEWS.BROADSIDE => (new(0, 4, 0), new(0, CameraReferences.PracticeBroadsideCameraMaxHeight, 0)),
        _ => (new(-None), new(None)),
    };

    static (Vector3 Lowest, Vector3 Highest) RotationBounds(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE => (new(-40, -None, 0), new(65, None, 0)),
        CAMERA_VIEWS.THIRD or CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE => (new(-None, 2, 10), new(None, 10, 85)),
        CAMERA_VIEWS.FIRST => (new(-75, -135, 0), new(75, 135, 0)),
        CAMERA_VIEWS.TWO_D => (new(90, -None, 0), new(90, None, 0)),
        CAMERA_VIEWS.PRACTICE_FIRST => (new(-75, -None, -None), new(75, None, None)),
        _ => (new(-None), new(None)),
    };
}
