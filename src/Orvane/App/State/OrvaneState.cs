using Kelvo;

namespace Orvane;

/// <summary>Everything that the program knows at one moment.</summary>
public sealed class OrvaneState(bool initStateContainers) : BaseStateContainer(initStateContainers)
{
    // Changed by actions.
    public ARState ARState = null!;
    public VRState VRState = null!;
    public SettingsState SettingsState = null!;
    public AssignedPlayerState AssignedPlayerState = null!;
    public CameraPresetsState CameraPresetsState = null!;
    public DrawingsState DrawingsState = null!;
    public PracticeModeState PracticeModeState = null!;
    public PracticePerformanceState PracticePerformanceState = null!;
    public PlayModeStateContainer PlayModeState = null!;
    public ControlledPlayersState ControlledPlayersState = null!;
    public PlayerInputState PlayerInputState = null!;
    public TeamConfigurationState TeamConfigState = null!;
    public WorldObjectsState WorldObjectsState = null!;
    public ActiveModeState ActiveModeState = null!;
    public ActivePlayState ActivePlayState = null!;
    public ConfigState ConfigState = null!;
    public GameSpeedState GameSpeedState = null!;
    public PlaySetupState PlaySetupState = null!;
    public TimeState TimeState = null!;
    public CameraState CameraState = null!;
    public NetworkState NetworkState = null!;
    public HardwareState HardwareState = null!;
    public RouteState RouteState = null!;
    public UIState UIState = null!;
    public LoginState LoginState = null!;
    public SceneState SceneState = null!;
    public LoadingState LoadingState = null!;

    // Worked out from the others.
    public CurrentSpeedState CurrentSpeedState = null!;
    public BallTimeBasedState BallTimeBasedState = null!;
    public LooksState LooksState = null!;
    public CourtItemsState CourtItemsState = null!;
    public PlayerTimeBasedState PlayerTimeBasedState = null!;
    public PlayerFacingsState PlayerFacingsState = null!;
    public PlayerStanceState PlayerStanceState = null!;
    public IKState IKState = null!;
    public ControlledInstantsState ControlledInstantsState = null!;
    public CameraValuesState CameraValuesState = null!;
    public PlaylistsPanelState PlaylistsPanelState = null!;
    public PlayerDataState PlayerDataState = null!;
    public AllPlayerInstantsState AllPlayerInstantsState = null!;

    public OrvaneState() : this(true) { }

    protected override void initializeStateContainers()
    {
        ARState = new();
        VRState = new();
        SettingsState = new();
        AssignedPlayerState = new();
        CameraPresetsState = new();
        DrawingsState = new();
        PracticeModeState = new();
        PracticePerformanceState = new();
        PlayModeState = new();
        ControlledPlayersState = new();
        PlayerInputState = new();
        TeamConfigState = new();
        WorldObjectsState = new();
        ActiveModeState = new();
        ActivePlayState = new();
        ConfigState = new();
        GameSpeedState = new();
        PlaySetupState = new();
        TimeState = new();
        CameraState = new();
        NetworkState = new();
        HardwareState = new();
        RouteState = new();
        UIState = new();
        LoginState = new();
        SceneState = new();
        LoadingState = new();
        CurrentSpeedState = new();
        BallTimeBasedState = new();
        LooksState = new();
        CourtItemsState = new();
        PlayerTimeBasedState = new();
        PlayerFacingsState = new();
        PlayerStanceState = new();
        IKState = new();
        ControlledInstantsState = new();
        CameraValuesState = new();
        PlaylistsPanelState = new();
        PlayerDataState = new();
        AllPlayerInstantsState = new();
    }

    protected override IReadOnlyList<BaseStateContainer> getChildBaseStateContainers() =>
    [
        ARState, VRState, SettingsState, AssignedPlayerState, CameraPresetsState, DrawingsState, PracticeModeState,
        PracticePerformanceState, PlayModeState, ControlledPlayersState, PlayerInputState, TeamConfigState, WorldObjectsState,
        ActiveModeState, ActivePlayState, ConfigState, GameSpeedState, PlaySetupState, TimeState, CameraState, NetworkState, HardwareState,
        RouteState, UIState, LoginState, SceneState, LoadingState, CurrentSpeedState, BallTimeBasedState, LooksState, CourtItemsState,
        PlayerTimeBasedState, PlayerFacingsState, PlayerStanceState, IKState, ControlledInstantsState, CameraValuesState,
        PlaylistsPanelState, PlayerDataState, AllPlayerInstantsState,
    ];
}
