/*
 * Holds one slice for each concern of the program, together a snapshot that reducers replace and
 * components read as props. RootReducer makes the next one without initial containers, so a slice
 * added here also needs a line there. It fills the first group from the old slices and the action,
 * then the second group in a fixed order from the new slices.
 */
using Kelvo;

namespace Orvane;

/// <summary>Everything that the program knows at one moment.</summary>
[AutoGenerateStateContainers]
public sealed partial class OrvaneState : BaseStateContainer
{
    // Changed by actions.
    public ARState ARState;
    public VRState VRState;
    public SettingsState SettingsState;
    public AssignedPlayerState AssignedPlayerState;
    public CameraPresetsState CameraPresetsState;
    /// <summary>
    /// Mirrored once more after its reducer whenever the play's MirrorPlay changes.
    /// </summary>
    public DrawingsState DrawingsState;
    public PracticeModeState PracticeModeState;
    public PracticePerformanceState PracticePerformanceState;
    public PlayModeStateContainer PlayModeState;
    public ControlledPlayersState ControlledPlayersState;
    public PlayerInputState PlayerInputState;
    public TeamConfigurationState TeamConfigState;
    public WorldObjectsState WorldObjectsState;
    public ActiveModeState ActiveModeState;
    public ActivePlayState ActivePlayState;
    public ConfigState ConfigState;
    public GameSpeedState GameSpeedState;
    public PlaySetupState PlaySetupState;
    public TimeState TimeState;
    /// <summary>
    /// Reduced first, then adjusted by MakeRoom and PlayFraming.Follow before the second group is
    /// worked out.
    /// </summary>
    public CameraState CameraState;
    public NetworkState NetworkState;
    public HardwareState HardwareState;
    public RouteState RouteState;
    public UIState UIState;
    public LoginState LoginState;
    public SceneState SceneState;
    public LoadingState LoadingState;

    // Worked out from the others.
    public CurrentSpeedState CurrentSpeedState;
    public BallTimeBasedState BallTimeBasedState;
    public LooksState LooksState;
    public CourtItemsState CourtItemsState;
    public PlayerTimeBasedState PlayerTimeBasedState;
    /// <summary>
    /// CameraReducer runs before this is derived, so it reads the facings from the previous action.
    /// </summary>
    public PlayerFacingsState PlayerFacingsState;
    public PlayerStanceState PlayerStanceState;
    public IKState IKState;
    public ControlledInstantsState ControlledInstantsState;
    public CameraValuesState CameraValuesState;
    public PlaylistsPanelState PlaylistsPanelState;
    public PlayerDataState PlayerDataState;
    public AllPlayerInstantsState AllPlayerInstantsState;
}
