/*
 * Builds the scene objects of the bottom bar and wires them together. The buttons send their own
 * actions, while BottomMenuUIController gets the references with which it shows, enables and
 * places them. Play and restart lie on the same spot, restart being off at first. The bar sits in
 * a shelf that fills the canvas, and the controller hangs the camera views menu in that same
 * shelf, so both are hidden together.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class BottomMenu
{
    const float ControlSize = 56;

    static readonly ButtonLook Flat = ButtonLook.Quiet;

    [SceneContent(SceneState.GameSharedSceneName, order: 20)]
    public static SceneObject Build()
    {
        SceneObject playIcon = Sign("play"), pauseIcon = Sign("pause").Off();
        SceneObject play = Pressable(ButtonLook.Light).Named("PlayPauseButtonContainer").Pin(Side.Left, 8, 0, ControlSize, ControlSize)
            .Sends(ACTIONS.BOTTOM_MENU_PLAY_PAUSE).Out(out Button playButton).Holding(playIcon, pauseIcon);
        SceneObject restart = Pressable(ButtonLook.Light).Named("RestartButtonContainer").Pin(Side.Left, 8, 0, ControlSize, ControlSize)
            .Sends(ACTIONS.BOTTOM_MENU_RESTART).Out(out Button restartButton).Holding(Sign("restart"));

        // The padding leaves room for the buttons and a gap of 10: 8 + 56 + 10 = 74 on the left,
        // 68 + 76 + 10 = 154 on the right. The zeros are only a start; the controller's
        // updateScrubber sets range and value.
        SceneObject scrubber = Slider(0, 0, 0, SliderLook.Scrubber).Named("Scrubber").Fill(new Padding(74, 8, 154, 8)).With(new UISliderHandler
        {
            ActionType = ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME,
            SliderValueType = UISliderHandler.SLIDER_RETURN_TYPES.FLOAT,
        }).With(new ScrubberSubController()).Out(out ScrubberSubController scrubbing);
        // The track as one sees it, for who points at it; the slider can be pressed on the bar's whole height.
        scrubber.Add(Pill(Color.Clear).Named("ScrubberTrack").Fill(new Padding(0, 14, 0, 14)).Set<RoundedImage>(track => track.CatchesPointer = false));

        SceneObject speed = Button("", Flat).Named("TimeScaleButtonContainer").Hinted("Speed").Pin(Side.Right, 68, 0, 76, ControlSize)
            .Sends(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT).Out(out Button speedButton).Out(out Label speedText);
        speedText.Weight = 700;
        // EscapePresses is off until the controller turns it on, which it does while the camera
        // views menu is open.
        SceneObject camera = IconButton("camera", Flat).Named("CameraModeButton").Hinted("Camera Views").Pin(Side.Right, 8, 0, ControlSize, ControlSize)
            .Sends(ACTIONS.BOTTOM_MENU_TOGGLE_CAMERA_VIEW_MENU).With(new EscapePresses { IsEnabled = false }).Out(out Button cameraButton);

        SceneObject bar = Glass().Named("BottomControls").Holding(play, restart, scrubber, speed, camera);
        // Anchored along the bottom edge: 270 in from either side and 96 - 24 = 72 high. The
        // controller later changes the sides but not the height.
        UiRect place = bar.Get<UiRect>()!;
        (place.AnchorMin, place.AnchorMax) = (Vector2.Zero, Vector2.UnitX);
        (place.OffsetMin, place.OffsetMax) = (new Vector2(270, 24), new Vector2(-270, 96));

        SceneObject shelf = Box(bar).Named("BottomControlsShelf").Fill();
        // True shows the play sign, so the controller passes true when the clock is paused.
        var image = new ImageSwitchButton { ImageTrue = playIcon, ImageFalse = pauseIcon };
        return new SceneObject("BottomMenu", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, image, new BottomMenuUIController
        {
            BottomControlsShelfCanvas = shelf,
            BottomMenu_UiRect = place,
            PlayPauseButtonContainer = play,
            PlayPauseButton = playButton,
            PlayPauseImage = image,
            RestartButtonContainer = restart.Off(),
            RestartButton = restartButton,
            Scrubber = scrubbing,
            PlaySpeedButton = speedButton,
            PlaySpeedText = speedText,
            CameraModeButton = cameraButton,
        }).Holding(shelf);
    }

    static SceneObject Sign(string icon) => Icon(icon).With(ButtonLook.Light.ContentTint).Pin(Side.Center, 0, 0, 28, 28);
}
