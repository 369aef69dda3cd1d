using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows what is posted, where a toast does not disturb.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ToastMessageUIController : OrvaneComponent<ToastMessageUIController.Props>
{
    /// <summary>Beside the whiteboard's panel, or in the middle.</summary>
    const float OnWhiteboard = 0.4f, OnField = 0.5f;

    /// <summary>Below the play's name; or above the play bar, while the place below the name is for questions.</summary>
    const float FromTop = 96, FromBottom = 120, Height = 44;

    /// <summary>From the bottom: the menu of a session stays open while people come and go.</summary>
    const float BelowMenu = 14;

    public required SceneObject ToastMessageCanvas { get; init; }
    public required ToastMessage AlertMessage { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ActivePlayState ActivePlayState;
        public ToastMessageUIState ToastMessageState;
        public RouteState RouteState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool isShown = ShowsToasts();
        if (props.ToastMessageState.VisibilityOverride is { } visibility) isShown = visibility.IsVisible();
        ToastMessageCanvas.SetActive(isShown);

        if (props.ToastMessageState.ToastMessage is { Length: > 0 } text)
        {
            AlertMessage.PostMessage(text);
            Dispatch(ACTIONS.TOAST_RESET_STATE);
        }

        return NoChildren;
    }

    /// <summary>Ends a running toast on the way into a screen that it does not belong to.</summary>
    bool ShowsToasts()
    {
        switch (props.ActiveModeState.ActiveMode)
        {
            case ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE:
                Place(props.ActiveModeState.PlayMode, props.ActivePlayState.ShowQuestions);
                return true;
            case ACTIVE_MODES.SETTINGS_MENU_ACTIVE:
                if (oldProps.ActiveModeState.ActiveMode != ACTIVE_MODES.SETTINGS_MENU_ACTIVE) AlertMessage.EndMessage();
                return true;
            default:
                AlertMessage.EndMessage();
                return false;
        }
    }

    void Place(PLAY_MODE_VIEWS view, bool isQuiz)
    {
        UiRect rect = AlertMessage.Object.Get<UiRect>()!;
        float? fromBottom = props.RouteState.CurrentRoute.Equals(Routes.Networking.Menu) ? BelowMenu : isQuiz ? FromBottom : null;
        rect.AnchorMin = rect.AnchorMax = new Vector2(view == PLAY_MODE_VIEWS.WHITEBOARD ? OnWhiteboard : OnField, fromBottom == null ? 1 : 0);
        rect.AnchoredPosition = new Vector2(0, fromBottom + Height ?? -FromTop);
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen()
    {
        SceneObject toast = Pill(Theme.Glass, Theme.Low).Named("Toast")
            .With(new HorizontalLayout { Padding = new Padding(24, 0, 24, 0), Vertical = TextVertical.Middle }).Fitted(width: true, height: false)
            .Holding(Text("", Theme.Control).Out(out Label text))
            .Pin(Side.Top, 0, FromTop, 200, Height).With(new FadeGroup { BlocksPointer = false }).Out(out FadeGroup fade);
        toast.Add(new ToastMessage { ToastText = text, Fade = fade });

        SceneObject canvas = new SceneObject("ToastMessage", new Canvas { Order = ScreenOrder.Toast, Room = NarrowWindow.Room }).Holding(toast);
        return new SceneObject("Toasts", new ToastMessageUIController { ToastMessageCanvas = canvas, AlertMessage = toast.Get<ToastMessage>()! }).Holding(canvas);
    }
}
