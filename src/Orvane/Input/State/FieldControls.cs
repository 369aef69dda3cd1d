using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Whether keys and controllers steer what happens on the field, and not a menu over it.</summary>
static class FieldControls
{
    public static bool AreFree =>
        World.Current.Get<Focus>() is { HasModal: false, IsAnswering: false }
        && OrvaneStore.Instance.appState is { VRState.UsingVR: false } state
        && state.ActiveModeState.ActiveMode is ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE;
}
