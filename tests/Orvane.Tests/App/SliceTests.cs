/*
 * Drives single slices of the state by actions and reads them back, mostly without stepping the
 * world. The fixture is told that the user is new, so it does not call Tutored.Begin and the
 * tutorials are still on offer. Since the state is fetched from the current store at each use, a
 * test can reset the store and go on reading through the same property.
 */
using System.Numerics;
using Engine;
using Xunit;

namespace Orvane.Tests;

/// <summary>The slices that only follow actions.</summary>
public sealed class SliceTests() : StoreFixture(isNewUser: true)
{
    [Fact]
    public void The_wheel_turns_until_everybody_has_let_go()
    {
        store.Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, "One");
        store.Dispatch(ACTIONS.LOADING_WHEEL_REQUEST, "Two");
        store.Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        // Two requests and one release leave one open, and the later description stays.
        Assert.Equal((true, "Two"), (state.LoadingState.IsLoading, state.LoadingState.LoadingDescription));
        store.Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        // This release has no request left to answer; the count must stay at 0 and not become -1.
        store.Dispatch(ACTIONS.LOADING_WHEEL_RELEASE);
        Assert.Equal(0, state.LoadingState.NumLoadingPocesses);
    }

    [Fact]
    public void A_tutorial_that_was_ended_early_comes_back_and_a_finished_one_does_not()
    {
        store.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        store.Dispatch(ACTIONS.TUTORIAL_START, Tutorials.SEGMENT.PLAY_CONTROLS);
        store.Dispatch(ACTIONS.INPUT_FINGER_PAN, (Vector2.Zero, Vector2.Zero));
        Assert.Equal([ACTIONS.INPUT_FINGER_PAN], state.UIState.TutorialModeState.LastActions);
        store.Dispatch(ACTIONS.TUTORIAL_ADVANCE);
        // Advancing empties the list of what was done in the former step, so only the advance
        // itself is in it.
        Assert.Equal([ACTIONS.TUTORIAL_ADVANCE], state.UIState.TutorialModeState.LastActions);
        Assert.Equal(1, state.UIState.TutorialModeState.ActiveTutorialStepIndex);

        store.Dispatch(ACTIONS.TUTORIAL_TRIGGER_EARLY_EXIT);
        store.Dispatch(ACTIONS.TUTORIAL_START, Tutorials.SEGMENT.CAMERA_CONTROLS);
        store.Dispatch(ACTIONS.TUTORIAL_COMPLETE_BY_USER);
        // Within this run both tutorials are gone, the one that was left early as well as the
        // finished one.
        Assert.Equal([Tutorials.SEGMENT.CAMERA_VIEWS_MENU], state.UIState.TutorialModeState.AvailableTutorials);

        // A new store reads the settings again: what was finished is stored, an early exit is not,
        // so PLAY_CONTROLS returns.
        OrvaneStore.ResetStore().Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
        Assert.Equal([Tutorials.SEGMENT.PLAY_CONTROLS, Tutorials.SEGMENT.CAMERA_VIEWS_MENU], state.UIState.TutorialModeState.AvailableTutorials);
    }

    [Fact]
    public void A_session_knows_its_users_in_the_order_in_which_they_came()
    {
        // The second 5 is an update of a known user and must not add another entry or change the
        // order.
        foreach (int id in (int[])[5, 3, 5, -1]) store.Dispatch(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData(), id));
        Assert.Equal([5, 3, -1], state.NetworkState.ConnectedNetworkIds);

        // The list names who stays, so 5 and -1 go. 0 is listed although no avatar data has come
        // from it, which is why it is missing among the players.
        store.Dispatch(ACTIONS.NETWORK_PRUNE_AVATARS, new List<int> { 0, 3 });
        Assert.Equal([0, 3], state.NetworkState.ConnectedNetworkIds);
        Assert.Equal([3], state.NetworkState.ConnectedPlayersByNetId.Keys);

        store.Dispatch(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData(), 0));
        Assert.Equal([0, 3], state.NetworkState.ConnectedNetworkIds); // listed already, though without a pose until now
    }

    [Fact]
    public void Others_are_where_they_say_also_while_the_play_stands_still()
    {
        foreach (float x in (float[])[1, 2])
        {
            store.Dispatch(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData { Position = new(x, 0, 0) }, 5));
            // No frame is stepped in between, so the second round shows that the dispatch alone
            // replaces the first position.
            Assert.Equal(x, state.AllPlayerInstantsState.InstantForId["net:5"].LocationInstant.Location.X);
        }
    }

    [Theory]
    [InlineData(0, 0, 1, 30, 30)]
    [InlineData(1, 0, 0, 30, 120)]
    [InlineData(0, 9, 0, 30, 30)]
    public void A_jump_faces_away_from_where_one_stood(float x, float y, float z, float angle, float facing)
    {
        store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.FREE); // the camera has its place from the first action on
        // The preview lies relative to the camera. One metre along x is a heading of 90, and the
        // angle of 30 makes it 120. Straight up there is no heading, so 30 alone remains.
        store.Dispatch(ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_POSITION, state.CameraValuesState.CameraPosition + new Vector3(x, y, z));
        store.Dispatch(ACTIONS.VR_TELEPORT_UPDATE_PREVIEW_ROTATION, angle);
        Assert.Equal(facing, state.VRState.CurrentTeleport.Facing.Y, 3);
    }

    [Fact]
    public void What_moves_the_camera_moves_the_play_while_it_lies_over_a_picture()
    {
        SceneObject land = world.Scenes.Permanent.Add(new SceneObject("land", new HideInAR()));
        SceneObject guide = world.Scenes.Permanent.Add(new SceneObject("guide", new HideInAR { showInAR = true }));
        world.Frames.Step();
        Assert.Equal((true, false), (land.IsActive, guide.IsActive));
        // Without AR the same gesture must leave the play's zoom at 1.
        store.Dispatch(ACTIONS.INPUT_FINGER_ZOOM, 0.1f);
        Assert.Equal(1, state.ARState.Zoom);
        store.Dispatch(ACTIONS.AR_START);
        Assert.Equal((true, false), (state.ARState.IntroVisible, state.ARState.Active));
        // The first start shows only the introduction; the second one ends it and exchanges what
        // is visible.
        store.Dispatch(ACTIONS.AR_START);
        Assert.Equal((false, true), (land.IsActive, guide.IsActive));
        store.Dispatch(ACTIONS.INPUT_FINGER_ZOOM, 0.1f);
        store.Dispatch(ACTIONS.INPUT_FINGER_ROTATE, -15f);
        // The zoom stops at its lower bound. The finger's -15 counts twice, and -30 is kept as
        // 330.
        Assert.Equal((ARState.MinZoom, 330f), (state.ARState.Zoom, state.ARState.Rotation));
    }
}
