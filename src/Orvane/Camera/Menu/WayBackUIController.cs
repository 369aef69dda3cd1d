using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Whoever follows one player, or sees little of the play, gets a button that leads back to the whole of it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class WayBackUIController : OrvaneComponent<WayBackUIController.Props>
{
    /// <summary>Seconds. A long pass may leave the picture for a moment, and a camera that flies to the next play needs one.</summary>
    const float Patience = 0.9f;

    /// <summary>In units of the window's canvases: smaller players can hardly be seen. From above a token stands for them.</summary>
    const float SmallestPlayer = 12;

    /// <summary>In the same units, from the lower edge to the top of the play's bar.</summary>
    const float Bar = 96;

    float lostFor;

    public required SceneObject BackButton { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public CameraPresetsState CameraPresetsState;
        public CameraState CameraState;
        public PlayDrawerUIState PlayDrawerState;
        public VRState VRState;
    }

    [SceneContent(SceneState.GameSharedSceneName, order: 25)]
    public static SceneObject Build()
    {
        SceneObject button = Button("Back to the Play", ButtonLook.OnField, "camera").Named("BackToPlayButton").Pin(Side.Bottom, 0, 112, 210, 48)
            .Sends(ACTIONS.CAMERA_SHOW_PLAY).Off();
        return new SceneObject("WayBack", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, new WayBackUIController { BackButton = button }).Holding(button);
    }

    protected override void OnFrame()
    {
        lostFor = MayBeLost && (props.CameraState.CameraView.IsPlayerBased() || !IsInSight()) ? lostFor + World.Clock.UnscaledFrameTime : 0;
        BackButton.SetActive(lostFor > Patience);
    }

    bool MayBeLost => props is
    {
        ActiveModeState.ActiveMode: ACTIVE_MODES.PLAY_MODE,
        ActivePlayState: { ActivePlay: not null, ShowQuestions: false },
        PlayDrawerState.PlayDrawerActive: false,
        VRState.UsingVR: false,
    } && !props.CameraPresetsState.CameraViewsMenuVisibility.IsVisible();

    /// <summary>The ball and most of those around it, or anybody where there is none.</summary>
    bool IsInSight()
    {
        if (props.CameraState.MainCamera.Live() is not { } camera) return true;
        OrvaneState state = GetStore().appState;
        Dictionary<string, PlayerInstantData> players = state.PlayerTimeBasedState.PlayerInstantsById;
        return BallInstantDataUtils.GetGroundPosition(state.BallTimeBasedState.CurBallInstant(), players) is { } ball
            ? Shows(camera, ball) && MostOf(players.Values.Select(player => player.LocationInstant.Location).Where(place => PlaceOfPlay.IsNear(place, ball)))
            : players.Count == 0 || players.Values.Any(player => Shows(camera, player.LocationInstant.Location));

        bool MostOf(IEnumerable<Vector3> places)
        {
            (int all, int seen) = (0, 0);
            foreach (Vector3 place in places) (all, seen) = (all + 1, Shows(camera, place) ? seen + 1 : seen);
            return 2 * seen >= all;
        }
    }

    bool Shows(Camera camera, Vector3 place)
    {
        Vector3 seen = camera.ToScreen(place);
        float bar = Bar * BackButton.GetAbove<Canvas>()!.Scale;
        return seen.Z > 0 && seen.Y > bar && camera.PixelRect.Contains(new Vector2(seen.X, seen.Y))
            && (camera.IsOrthographic || AthleteMeasures.PlayerHeight * camera.PixelsPerMetre(seen.Z) > SmallestPlayer * World.Get<CanvasSet>().Scale);
    }
}
