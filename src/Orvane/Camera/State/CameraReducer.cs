/*
 * Works out the camera's next state from the one before and an action. Reduce first deals with the
 * actions that replace the whole state, then lets its switch choose view, framing and place, then
 * passes the user's input to CameraInput, and settles the follow speed last, because that depends
 * on whether the view has changed. All steps write to one draft, while the old state stays as it
 * was for comparison. Placing the camera is left to PlayFraming, WhiteboardCamera,
 * PracticeDirection and HeadsetCamera. MakeRoom is a step of its own that answers to the drawer's
 * state.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Chooses the view, keeps what the user moved and turned, and how fast the scene's camera follows.</summary>
public static class CameraReducer
{
    public static CameraState Reduce(
        CameraState old, OrvaneAction action, ActiveModeState activeMode, ActivePlayState activePlay, VRState vr, VRMenuUIState vrMenu,
        SettingsState settings, PlayDrawerUIState playDrawer, PlayerFacingsState playerFacings, HardwareState hardware)
    {
        if (action.Action is ACTIONS.GAME_REFRESH_STORE or ACTIONS.ERROR_POST_ERROR) return CameraState.New(vr.UsingVR);
        // Takes the new value from the action, as the VR state handed in still has the other one.
        // An action that repeats the current value resets nothing.
        if (action.Action == ACTIONS.VR_SET_ACTIVE && action.Get<bool>() != vr.UsingVR) return NewFor(action.Get<bool>(), activeMode.ActiveMode);

        var next = new Draft<CameraState>(old);
        // What counts as the neutral view to fall back on: with a headset it is the headset's own.
        CAMERA_VIEWS freeView = vr.UsingVR ? CAMERA_VIEWS.VR : CAMERA_VIEWS.FREE;
        switch (action.Action)
        {
            // That view is the one last picked with PRACTICE_MODE_CHOOSE_PERSPECTIVE, which stores
            // it for this.
            case ACTIONS.TOP_MENU_PRACTICE_START or ACTIONS.TOP_MENU_PRACTICE_STOP or ACTIONS.LEARN_PANEL_PRACTICE or ACTIONS.PRACTICE_MODE_GRADE_SET_UP:
                next.Edit.CameraView = old.LastPracticeCameraView;
                break;
            // Two groups with different conditions share one result. Loading or clearing a play
            // leaves a flat view as it is, but the end of practice leads from there to the free
            // view too. When a condition fails, the switch goes on to the cases below.
            case ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN or ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY or ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG
                or ACTIONS.SYSTEM_LOAD_PLAY or ACTIONS.CONFIG_CLEAR
                when old.CameraView is not (CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D or CAMERA_VIEWS.VR):
            case ACTIONS.PRACTICE_MODE_CLOSE_MENU or ACTIONS.PRACTICE_MODE_GRADE_QUIT or ACTIONS.PLAY_TEST_LOAD_DATA
                when old.CameraView != CAMERA_VIEWS.FREE:
                next.Edit.CameraView = freeView;
                break;
            case ACTIONS.INPUT_PLAYER_CLICK:
                ClickPlayer(ref next, old, activeMode, activePlay, playDrawer, vr);
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT:
                next.Edit.CameraView = action.Get<CAMERA_VIEWS>();
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_VIEW_NEXT:
                next.Edit.CameraView = Neighbour(1);
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_VIEW_PREVIOUS:
                next.Edit.CameraView = Neighbour(-1);
                break;
            case ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT:
                next.Edit.FirstPlay = false;
                next.Edit.SetFraming(old.CameraView, FRAMING.CHOSEN);
                // The view stays the same here, so the speed chosen now is not replaced at the
                // end.
                next.Edit.CameraSpeed = old.CameraView == CAMERA_VIEWS.TWO_D ? CAMERA_SPEED.FAST : CAMERA_SPEED.SLOW;
                break;
            case ACTIONS.GAME_WHITEBOARD_TOGGLE when !vr.UsingVR:
                WhiteboardCamera.Switch(next.Edit, action.Get<bool>(), activePlay.ActivePlay, keepsPlace: IsChosen(SETTINGS.CAMERA_TWO_D_PRESET));
                break;
            // Gets its turn only from the free, flat and VR views, since the case further up takes
            // this action in all others.
            case ACTIONS.SYSTEM_LOAD_PLAY when action.Data is null or "" && old is { IsFramed: true, BeforeWhiteboard: not null }:
                PlayFraming.ShowField(next.Edit);
                break;
            case ACTIONS.CAMERA_SHOW_PLAY when activePlay.ActivePlay is { } lost && !vr.UsingVR:
                // Has to come before Apply, which is to find the view that the play will be seen
                // in.
                if (old.CameraView.IsPlayerBased()) next.Edit.CameraView = CAMERA_VIEWS.FREE;
                PlayFraming.Apply(next.Edit, lost);
                next.Edit.CameraSpeed = CAMERA_SPEED.FAST;
                break;
            // Neither a new play nor a restored preset may leave the user before an empty field.
            case ACTIONS.SYSTEM_PLAY_LOADED or ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS when activePlay.ActivePlay is { } play && !vr.UsingVR:
                PlayFraming.Open(next.Edit, play);
                break;
            case ACTIONS.SYSTEM_PLAY_LOADED when activePlay.ActivePlay is { } around && vr.UsingVR:
                HeadsetCamera.Join(ref next, around.PlayTiming, hardware);
                break;
            case ACTIONS.SYSTEM_LOAD_SCENE when vr.UsingVR:
                next.Edit.CameraView = CAMERA_VIEWS.VR;
                break;
            case ACTIONS.CAMERA_MAIN:
                // Has to come before Refresh, which gets the camera only through this state.
                next.Edit.MainCamera = action.Get<Camera>();
                // It is handed in anew when its picture has another shape, and then sees less on some side.
                if (!vr.UsingVR) PlayFraming.Refresh(next.Edit, activePlay.ActivePlay);
                break;
            // When just one preset differs from its default, the other view is framed by the play:
            // a changed free preset gives CHOSEN for the free view and PLAY for the flat one. When
            // neither differs, nothing is touched.
            case ACTIONS.SETTINGS_INITIALIZED when IsChosen(SETTINGS.CAMERA_FREE_PRESET) || IsChosen(SETTINGS.CAMERA_TWO_D_PRESET):
                next.Edit.FirstPlay = false;
                next.Edit.FreeFraming = IsChosen(SETTINGS.CAMERA_FREE_PRESET) ? FRAMING.CHOSEN : FRAMING.PLAY;
                next.Edit.FlatFraming = IsChosen(SETTINGS.CAMERA_TWO_D_PRESET) ? FRAMING.CHOSEN : FRAMING.PLAY;
                break;
            // By now the play is back at its start, and so is the player.
            case ACTIONS.PRACTICE_MODE_INITIALIZED when playerFacings.AngleForPlayer.TryGetValue(activePlay.ActivePlayerId, out float heading):
                // The headset adds its own yaw to the offset, so it is taken off first: to face 90
                // with the head at 30, the offset has to be 60. Without a headset PlayAhead
                // settles the heading. Other views get their side of the play from
                // PracticeDirection.
                if (old.CameraView == CAMERA_VIEWS.PRACTICE_FIRST)
                    next.Edit.SetRotation(old.CameraView, new Vector3(0, vr.UsingVR
                        ? heading - HeadsetCamera.Yaw(hardware) : new PlayAhead(activePlay, activePlay.ActivePlayerId, 0).FirstHeading(heading), 0));
                else PracticeDirection.Choose(next.Edit, activePlay, vr.UsingVR);
                break;
            case ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE:
                next.Edit.CameraView = next.Edit.LastPracticeCameraView = action.Get<CAMERA_VIEWS>();
                break;
            case ACTIONS.GAME_SET_CAMERA_POSITION:
                (CAMERA_VIEWS movedView, Vector3 position) = action.Get<(CAMERA_VIEWS, Vector3)>();
                next.Edit.SetPosition(movedView, position);
                // The action names its view, which need not be the one in use, so the framing is
                // marked for that view. Setting a rotation leaves the framing alone.
                next.Edit.SetFraming(movedView, FRAMING.CHOSEN);
                if (movedView == CAMERA_VIEWS.FREE) next.Edit.FreeLens = CameraState.WideLens;
                break;
            case ACTIONS.GAME_SET_CAMERA_ROTATION:
                (CAMERA_VIEWS turnedView, Vector3 rotation) = action.Get<(CAMERA_VIEWS, Vector3)>();
                next.Edit.SetRotation(turnedView, rotation);
                break;
            case ACTIONS.VR_TELEPORT_TO_POSITION:
                HeadsetCamera.Put(next.Edit, action.Get<Vector3>(), hardware);
                break;
            case ACTIONS.VR_TELEPORT_WITH_ROTATION:
                HeadsetCamera.Turn(next.Edit, action.Get<Vector3>(), hardware);
                break;
        }

        // With a headset, input is held back while the pointer is on the menu, except during
        // practice, where the sticks are needed. On a screen the whiteboard holds it back.
        bool isHeld = vr.UsingVR
            ? vrMenu.PointerOnMenu && activeMode.ActiveMode != ACTIVE_MODES.PRACTICE_MODE
            : activeMode.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD;
        if (action.IsCameraInputAction() && !isHeld)
        {
            // What the hand moves is never smoothed.
            if (activeMode.ActiveMode != ACTIVE_MODES.PRACTICE_MODE_SETUP && old.CameraSpeed != CAMERA_SPEED.INSTANT)
                next.Edit.CameraSpeed = CAMERA_SPEED.INSTANT;
            (Vector3 place, Vector3 turn) = (old.UserInputPositionOffset, old.UserInputRotationOffset);
            // Place and turn were copied from the old state, so the comparison below sees what
            // this call has changed.
            CameraInput.Apply(ref next, action, settings, playDrawer.ShouldDraw, vr.UsingVR, hardware);
            // A finger that draws moves nothing.
            bool hasMoved = (place, turn) != (next.Result.UserInputPositionOffset, next.Result.UserInputRotationOffset);
            // From now on the picture is the user's. Input that changes no offset, like a finger
            // that draws, leaves the framing as it was.
            if (hasMoved && old is { IsFramed: true, CameraView: CAMERA_VIEWS.FREE or CAMERA_VIEWS.TWO_D }) next.Edit.SetFraming(old.CameraView, FRAMING.MOVED);
        }

        // This comes last so that it wins over speeds set further up. A headset must never be
        // smoothed, and a changed view brings its own speed. If the view stays, the speed from
        // above stands.
        if (vr.UsingVR)
        {
            if (next.Result.CameraSpeed != CAMERA_SPEED.INSTANT) next.Edit.CameraSpeed = CAMERA_SPEED.INSTANT;
        }
        else if (next.Result.CameraView != old.CameraView) next.Edit.CameraSpeed = SpeedInto(next.Result.CameraView, activeMode.ActiveMode);

        return next.Result;

        CAMERA_VIEWS Neighbour(int step)
        {
            CAMERA_VIEWS[] views = [.. CameraViewExtensions.OfferedViews(activePlay, activeMode, playDrawer, vr)];
            // The current view may not be on offer, like THIRD once somebody draws. Then the first
            // one is taken, and there is one in every case.
            int place = Array.IndexOf(views, old.CameraView);
            // Adding the length keeps the remainder from going negative: one step back from place
            // 0 of 4 gives (0 - 1 + 4) % 4 = 3, the last view.
            return place < 0 ? views[0] : views[(place + step + views.Length) % views.Length];
        }

        // A preset counts as chosen only when it differs from the default, so picking the default
        // itself is the same as no choice.
        bool IsChosen(SETTINGS preset) => settings.GetSetting<int>(preset) != (int)SettingsState.DefaultSettingsBySETTING[preset];
    }

    /// <summary>An open drawer covers a part of the field: a play that the camera was brought to moves beside it.</summary>
    public static CameraState MakeRoom(CameraState camera, PlayDrawerUIState drawer, ActivePlayState activePlay, bool isNewView)
    {
        // Gives back the same object when the drawer has not changed. Otherwise the change is made
        // on a clone, and the state handed in stays as it was.
        if (camera.IsBesideDrawer == drawer.PlayDrawerActive) return camera;
        CameraState next = camera.Clone();
        // Set before Refresh, which can learn of the drawer only from this state.
        next.IsBesideDrawer = drawer.PlayDrawerActive;
        PlayFraming.Refresh(next, activePlay.ActivePlay);
        // A new view keeps the speed that came with it.
        if (next.IsFramed && !isNewView) next.CameraSpeed = CAMERA_SPEED.FAST;
        return next;
    }

    /// <summary>Who loses the headset in the middle of a run goes on with it, and otherwise sees all of the play.</summary>
    static CameraState NewFor(bool usingVR, ACTIVE_MODES mode)
    {
        CameraState camera = CameraState.New(usingVR);
        if (!usingVR) (camera.FreeFraming, camera.FlatFraming) = (FRAMING.PLAY, FRAMING.PLAY);
        // The state is a fresh one, so this is the practice view that a new state starts with, not
        // the one picked before the switch.
        if (mode is ACTIVE_MODES.PRACTICE_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP) camera.CameraView = camera.LastPracticeCameraView;
        return camera;
    }

    /// <summary>
    /// Eyes jump, since gliding into a head would pass through the scene. PRACTICE_FIRST glides
    /// only during setup, and once the run goes on it has to keep up with the player. Free, flat
    /// and circling views fall to the last arm.
    /// </summary>
    static CAMERA_SPEED SpeedInto(CAMERA_VIEWS view, ACTIVE_MODES mode) => view switch
    {
        CAMERA_VIEWS.FIRST or CAMERA_VIEWS.VR => CAMERA_SPEED.INSTANT,
        CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE => CAMERA_SPEED.SLOW,
        CAMERA_VIEWS.PRACTICE_FIRST => mode == ACTIVE_MODES.PRACTICE_MODE_SETUP ? CAMERA_SPEED.SLOW : CAMERA_SPEED.INSTANT,
        _ => CAMERA_SPEED.FAST,
    };

    /// <summary>A tap on a player circles that player from now on.</summary>
    static void ClickPlayer(
        ref Draft<CameraState> next, CameraState old, ActiveModeState activeMode, ActivePlayState activePlay, PlayDrawerUIState playDrawer, VRState vr)
    {
        bool isPlaying = activeMode.ActiveMode == ACTIVE_MODES.PLAY_MODE;
        // Goes on only without a headset, and only in play mode or practice setup.
        if (vr.UsingVR || !isPlaying && activeMode.ActiveMode != ACTIVE_MODES.PRACTICE_MODE_SETUP) return;

        // If one of these conditions fails, the view stays and the tap changes just the speed. Who
        // is already in a player's view keeps it.
        if (isPlaying && activeMode.PlayMode == PLAY_MODE_VIEWS.NONE && !old.CameraView.IsPlayerBased() && !activePlay.ShowQuestions && !playDrawer.ShouldDraw)
            next.Edit.CameraView = CAMERA_VIEWS.THIRD;
        // A view that stays would otherwise keep the INSTANT of the last input, and the camera
        // would jump to the tapped player.
        CAMERA_SPEED speed = isPlaying ? CAMERA_SPEED.FAST : CAMERA_SPEED.SLOW;
        if (speed != old.CameraSpeed) next.Edit.CameraSpeed = speed;
    }
}
