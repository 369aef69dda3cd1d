using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>The picture at the top of the README, taken at 2.6 seconds: the program from among the players, with a lob in the air.</summary>
sealed class PosterPage : Page
{
    const string Play = "play/basketball/8";
    const float Start = 2.05f;

    public override IEnumerable<string> Names => ["poster"];

    public override void Open(World world, string name)
    {
        Find(Play).Open(world, Play);
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.TIME_SET_TIME, Start);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_CONTROLS, false);
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_POSITION, (CAMERA_VIEWS.FREE, new Vector3(-10, 2, 7.2f)));
        store.Dispatch(ACTIONS.GAME_SET_CAMERA_ROTATION, (CAMERA_VIEWS.FREE, new Vector3(0, 155, 0)));
    }
}
