/*
 * Turns the toast slice of the state into calls on one ToastMessage. Each Render first lets
 * PlaceFor judge the active mode, which may also move or end the toast, then switches the canvas,
 * and last posts a waiting text and dispatches the reset.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Hands posted texts to the toast and empties the slice, so that the same text can be posted again.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ToastMessageUIController : OrvaneComponent<ToastMessageUIController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ToastMessageUIState ToastMessageState;
    }

    public required SceneObject ToastMessageCanvas { get; init; }
    public required ToastMessage AlertMessage { get; init; }

    protected override IReadOnlyList<Element> Render()
    {
        VISIBILITY visibility = PlaceFor(props.ActiveModeState);
        // The override wins when it is set, but PlaceFor has already run, so its effects on the
        // toast do not depend on the override.
        ToastMessageCanvas.SetActive((props.ToastMessageState.VisibilityOverride ?? visibility).IsVisible());
        if (props.ToastMessageState.ToastMessage is { Length: > 0 } text)
        {
            AlertMessage.PostMessage(text);
            Dispatch(ACTIONS.TOAST_RESET_STATE);
        }

        return NoChildren;
    }

    VISIBILITY PlaceFor(ActiveModeState mode)
    {
        switch (mode.ActiveMode)
        {
            case ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE:
                UiRect rect = AlertMessage.Object.Get<UiRect>()!;
                // Both anchors take this same X, so the toast hangs from one vertical line of its
                // parent instead of stretching between two.
                float middle = mode.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD ? 0.4f : 0.5f;
                rect.AnchorMin = rect.AnchorMin with { X = middle };
                rect.AnchorMax = rect.AnchorMax with { X = middle };
                return VISIBILITY.VISIBLE;
            case ACTIVE_MODES.SETTINGS_MENU_ACTIVE:
                // Ends the toast only on the change into the settings menu; one posted while the
                // menu is open survives later renders.
                if (oldProps.ActiveModeState.ActiveMode != mode.ActiveMode) AlertMessage.EndMessage();
                return VISIBILITY.VISIBLE;
            default:
                // Unlike in the settings menu, this runs on each render in the remaining modes,
                // not just on entry.
                AlertMessage.EndMessage();
                return VISIBILITY.HIDDEN;
        }
    }
}
