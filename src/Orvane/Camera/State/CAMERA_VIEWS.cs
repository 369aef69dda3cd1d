namespace Orvane;

public enum CAMERA_VIEWS
{
    /// <summary>Flies where the user steers it.</summary>
    FREE,
    /// <summary>Circles the active player.</summary>
    THIRD,
    /// <summary>The active player's eyes.</summary>
    FIRST,
    /// <summary>Flat, from straight above.</summary>
    TWO_D,
    VR,
    /// <summary>Practice: from behind the play, down the field.</summary>
    DRIVE,
    /// <summary>Practice: from beside the field, across it.</summary>
    BROADSIDE,
    /// <summary>Practice: the eyes of the player that the user steers.</summary>
    PRACTICE_FIRST,
}

/// <summary>How the scene's camera follows the place that was worked out for it.</summary>
public enum CAMERA_SPEED { SLOW, FAST, INSTANT }

public enum CAMERA_PROJECTION { ORTHOGRAPHIC, PERSPECTIVE }

public static class CameraViewExtensions
{
    /// <summary>What the views menu offers, in its order.</summary>
    public static readonly IReadOnlyList<CAMERA_VIEWS> StandardViews = [CAMERA_VIEWS.FREE, CAMERA_VIEWS.THIRD, CAMERA_VIEWS.FIRST, CAMERA_VIEWS.TWO_D];

    public static readonly IReadOnlyList<CAMERA_VIEWS> PracticeViews = [CAMERA_VIEWS.DRIVE, CAMERA_VIEWS.BROADSIDE, CAMERA_VIEWS.PRACTICE_FIRST];

    public static string ViewToString(this CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.FREE => "Free Camera",
        CAMERA_VIEWS.THIRD => "3rd Person",
        CAMERA_VIEWS.FIRST or CAMERA_VIEWS.PRACTICE_FIRST => "1st Person",
        CAMERA_VIEWS.TWO_D => "2D View",
        CAMERA_VIEWS.VR => "VR",
        CAMERA_VIEWS.DRIVE => "Drive",
        CAMERA_VIEWS.BROADSIDE => "Broadside",
        _ => "Undefined",
    };

    /// <summary>Whether the view follows the active player.</summary>
    public static bool IsPlayerBased(this CAMERA_VIEWS view) => view is CAMERA_VIEWS.THIRD or CAMERA_VIEWS.FIRST;

    /// <summary>The views that the user may choose from now. Those of a player need a play, and nobody drawing over it.</summary>
    public static IEnumerable<CAMERA_VIEWS> OfferedViews(ActivePlayState activePlay, ActiveModeState activeMode, PlayDrawerUIState playDrawer, VRState vr)
    {
        if (vr.UsingVR)
            return activePlay.IsPlayActive() ? [CAMERA_VIEWS.VR, CAMERA_VIEWS.FREE, CAMERA_VIEWS.FIRST] : [CAMERA_VIEWS.VR, CAMERA_VIEWS.FREE];

        bool hasPlayers = activePlay.IsPlayActive() && playDrawer.DrawingMode == DRAW_MODE.NONE && activeMode.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD;
        return StandardViews.Where(view => hasPlayers || !view.IsPlayerBased());
    }
}
