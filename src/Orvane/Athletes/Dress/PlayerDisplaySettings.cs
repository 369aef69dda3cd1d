using Engine;

namespace Orvane;

/// <summary>Which parts of one player are drawn at one moment.</summary>
public readonly record struct PlayerDisplaySettings
{
    public bool ShowMeshes { get; init; }

    /// <summary>The switch above all marks but the shadow.</summary>
    public bool ShowOverlays { get; init; }
    public bool ShowShadow { get; init; }
    public bool ShowPath { get; init; }
    public bool ShowLabel { get; init; }
    public bool ShowInfluence { get; init; }
    public bool ShowFocus { get; init; }
    public bool ShowScreen { get; init; }

    /// <summary>The flat circle that stands for the player when seen from above.</summary>
    public bool ShowCircle { get; init; }

    /// <summary>The way that the route shows; none while the player waits.</summary>
    public PlayerMoveInstantData? PathData { get; init; }
    public Color PathColor { get; init; }
    public Color CircleArrowColor { get; init; }

    const float WhiteboardTint = 0.6f;

    /// <summary>What a white team is drawn with on white paper.</summary>
    public static Color OnPaper(Color team) => Colors.ContrastRatio(team, Color.White) < 1.3f ? team.Darken(0.4f) : team;

    public static PlayerDisplaySettings Calculate(
        PlayerInstantData playerInstant, PlayerData playerData, bool isGhost, ActiveModeState modeState, ActivePlayState playState,
        PracticeModeState practiceModeState, CameraState cameraState, NetworkState networkState)
    {
        if (playState.ActivePlay == null && !networkState.Status.IsClient()) throw new InvalidArgumentException("ActivePlay cannot be null");

        ACTIVE_MODES mode = modeState.ActiveMode;
        CAMERA_VIEWS view = cameraState.CameraView;
        bool isPlay = mode == ACTIVE_MODES.PLAY_MODE, isPractice = mode == ACTIVE_MODES.PRACTICE_MODE;
        bool isSelected = playerInstant.PlayerId == playState.ActivePlayerId;
        bool isControlled = playerData.playerType == PlayerIdType.CONTROLLED;
        bool isHiddenDefender = playState.Hides(playerData) && !isControlled
            && mode is ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP;
        bool isScreening = playerInstant.ActionInstant is PlayerScreenInstantData;
        bool hasRoute = practiceModeState.GetPathDrawingVisibility();
        ActivePlayState.OverlaysVisibilities overlays = playState.OverlaysSettings;

        // In practice that is the user's own player. The ghost leads the way in this view too, and fades by itself when it is near.
        bool isSeenFromInside = isPlay ? isSelected && view == CAMERA_VIEWS.FIRST
            : isPractice && view == CAMERA_VIEWS.PRACTICE_FIRST && (isControlled || (isSelected && !isGhost));
        bool isFlat = isPlay && view == CAMERA_VIEWS.TWO_D;
        bool isWhiteboard = isPlay && modeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD;
        bool hasOverlays = isPractice || overlays.ShowOverlays;
        bool hasLabels = isPractice ? !isGhost : overlays.LabelsAreVisible;
        bool showMeshes = !isSeenFromInside && !isFlat && !isHiddenDefender;
        bool showScreen = isScreening && !isControlled && ((hasOverlays && isPlay) || (isPractice && hasRoute));
        return new PlayerDisplaySettings
        {
            ShowMeshes = showMeshes,
            ShowOverlays = (hasOverlays || isFlat) && !isHiddenDefender,
            ShowShadow = (showMeshes || isSeenFromInside) && !isGhost && HasBody(playerData, networkState),
            // The practice setup says whether routes are shown, and that holds for everybody's.
            ShowPath = isPractice ? hasRoute && (isGhost || overlays.PathsAreVisible) : overlays.PathsAreVisible || (isGhost && hasRoute),
            ShowLabel = hasLabels && !string.IsNullOrEmpty(playerData.Label) && !isControlled,
            ShowInfluence = isPlay && playState.ShowInfluence && !playerData.TeamIsOffense && !isHiddenDefender,
            ShowFocus = mode switch
            {
                ACTIVE_MODES.PRACTICE_MODE => isControlled && view != CAMERA_VIEWS.PRACTICE_FIRST,
                ACTIVE_MODES.PRACTICE_MODE_SETUP => isSelected,
                _ => isSelected && view == CAMERA_VIEWS.THIRD,
            },
            ShowScreen = showScreen,
            ShowCircle = !showScreen && isFlat,
            PathData = playerInstant.LocationInstant as PlayerMoveInstantData,
            PathColor = isWhiteboard ? OnPaper(playerData.TeamJerseyColor).Lighten(WhiteboardTint) : isPractice && isGhost ? Engine.Ui.Theme.Lead : Color.White,
            CircleArrowColor = isWhiteboard ? Color.Black : Color.White,
        };
    }

    /// <summary>Somebody who only watches a session has none.</summary>
    public static bool HasBody(PlayerData player, NetworkState network) =>
        player.playerType != PlayerIdType.NETWORKED
        || (int.TryParse(PlayerIdUtils.BaseId(player.Id), out int id) && network.ConnectedPlayersByNetId.GetValueOrDefault(id).HasCourtAvatar);
}
