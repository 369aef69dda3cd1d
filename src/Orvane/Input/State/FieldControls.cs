using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Whether keys and controllers steer what happens on the field, and not a menu over it.</summary>
static class FieldControls
{
    public static bool AreFree => World.Current.Get<Focus>() is { HasModal: false, IsAnswering: false } && AreShown;

    /// <summary>There is something on the field to be steered.</summary>
    public static bool AreShown =>
        OrvaneStore.Instance.appState is { VRState.UsingVR: false } state
        && state.ActiveModeState.ActiveMode is ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE;

    /// <summary>The screen shows keys instead of sticks. Who holds a game controller has sticks in the hand.</summary>
    public static bool AreKeys(SettingsState settings) => settings.InputControls == CONTROL_TYPES.KEYS && !World.Current.Input.UsesController;

    /// <summary>As the bar's first button does, which starts over when the play has ended.</summary>
    public static void PressPlay()
    {
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(store.appState.TimeState.PlayComplete ? ACTIONS.BOTTOM_MENU_RESTART : ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
    }
}
