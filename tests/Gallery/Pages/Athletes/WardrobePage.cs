/*
 * Opens a demo play and then sends the store one change that alters how its players look. The page
 * name picks the change from a table, and a third word moves the camera up to a player. The demo
 * has to be open first, because both the changes and the close view work on the play's state in
 * the store.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Gallery.Pages.Field;
using Orvane;

namespace Gallery.Pages;

/// <summary>A demo play with its players as a setting, the whiteboard or a practice dresses them; "/close" looks at some of them.</summary>
public sealed class WardrobePage : Page
{
    /// <summary>
    /// The keys also make up the page names, so a new entry gets its two pages by itself.
    /// </summary>
    static readonly Dictionary<string, Action<OrvaneStore>> Ways = new()
    {
        ["masks"] = store => store.Dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.TOGGLE_FACE_MASKS, true)),
        ["women"] = store => store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_PLAYER_MODELS, (int)MODEL_TYPE.WOMEN)),
        ["mixed"] = store => store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.RADIO_PLAYER_MODELS, (int)MODEL_TYPE.MIXED)),
        ["whiteboard"] = store => store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true),
        ["ghosts"] = Haunt,
    };

    public override IEnumerable<string> Names => Ways.Keys.SelectMany(way => new[] { $"wardrobe/{way}", $"wardrobe/{way}/close" });

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        new DemoPage().Open(world, "demo/ultimate/1");
        OrvaneStore store = OrvaneStore.Instance;
        Ways[words[1]](store);
        if (words.Length < 3) return;

        Vector3 at = store.appState.PlayerTimeBasedState.PlayerInstantsById.Values.First().LocationInstant.Location + new Vector3(0, 1.2f, 0);
        // The eye stands 3.2 units off, 20 degrees aside from a player's facing, and looks back at
        // a point 1.2 above the ground.
        Vector3 eye = at + Angles.FromHeading(store.appState.PlayerFacingsState.AngleForPlayer.Values.First() + 20) * 3.2f;
        Transform camera = world.Scenes.Objects().Last(each => each.Get<Camera>() != null).Transform;
        (camera.Position, camera.Rotation) = (eye, Angles.Look(at - eye));
    }

    /// <summary>Somebody far away has taken every other place.</summary>
    static void Haunt(OrvaneStore store)
    {
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PRACTICE_MODE);
        int place = 0;
        // Loops over a copy, since the assignments dispatched inside may change the dictionary.
        foreach ((string id, PlayerInstantData instant) in store.appState.PlayerTimeBasedState.PlayerInstantsById.ToArray())
        {
            // Places 0, 2 and 4 are taken. The counter has already moved on when the name is made,
            // so the users are called 1, 3 and 5.
            if (place++ % 2 == 1) continue;
            string user = $"user {place}";
            var location = new PlayerWaitInstantData(user, instant.LocationInstant.Location + new Vector3(0, 0, 50), 0, 0);
            // The user's position, 50 units along z from the place, is stored before the
            // assignment that refers to that user.
            store.appState.ControlledInstantsState.PlayerInfoForId[user] =
                new ControlledPlayerInfo { Instant = new PlayerInstantData(null, null, location, user) };
            store.Dispatch(ACTIONS.ASSIGN_PLAYER, (id, user));
        }
    }
}
