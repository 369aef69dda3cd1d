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

    /// <summary>Left and right of its text.</summary>
    const float Padding = 24;

    /// <summary>Frames between two looks at whether something has come up where the toast is.</summary>
    const int Patience = 6;

    public required SceneObject ToastMessageCanvas { get; init; }
    public required ToastMessage AlertMessage { get; init; }

    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public ToastMessageUIState ToastMessageState;
        public QuestionsUIState QuestionsUIState;
        public PracticeModeUIState PracticeModeUIState;
    }

    /// <summary>A question has just come up, perhaps where the toast is, or what the toast belongs to.</summary>
    bool isInTheWay;

    protected override IReadOnlyList<Element> Render()
    {
        bool isShown = ShowsToasts();
        if (props.ToastMessageState.VisibilityOverride is { } visibility) isShown = visibility.IsVisible();
        ToastMessageCanvas.SetActive(isShown);

        // Whatever was said on the way to the grades is no part of them.
        bool hasGrades = props.PracticeModeUIState.GradeMenuVisibility.IsVisible();
        if (hasGrades && !oldProps.PracticeModeUIState.GradeMenuVisibility.IsVisible()) AlertMessage.EndMessage();

        if (props.ToastMessageState.ToastMessage is { Length: > 0 } text)
        {
            AlertMessage.PostMessage(text);
            Place();
            isInTheWay = true;
            Dispatch(ACTIONS.TOAST_RESET_STATE);
        }

        isInTheWay |= props.QuestionsUIState.Stage != oldProps.QuestionsUIState.Stage;
        return NoChildren;
    }

    /// <summary>Ends a running toast on the way into a screen that it does not belong to.</summary>
    bool ShowsToasts()
    {
        switch (props.ActiveModeState.ActiveMode)
        {
            case ACTIVE_MODES.PLAY_MODE or ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE:
                return true;
            case ACTIVE_MODES.SETTINGS_MENU_ACTIVE:
                if (oldProps.ActiveModeState.ActiveMode != ACTIVE_MODES.SETTINGS_MENU_ACTIVE) AlertMessage.EndMessage();
                return true;
            default:
                AlertMessage.EndMessage();
                return false;
        }
    }

    protected override void OnFrame()
    {
        if (AlertMessage.MessagePosted && (isInTheWay || World.Clock.Frame % Patience == 0)) Place();
        isInTheWay = false;
    }

    void Place()
    {
        float width = AlertMessage.ToastText.WishWidth().Preferred + 2 * Padding;
        float across = props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD ? OnWhiteboard : OnField;
        ToastPlace.Find(AlertMessage.Object.Get<UiRect>()!, width, across);
    }

    [SceneContent(SceneState.InitialSceneName)]
    public static SceneObject Screen()
    {
        SceneObject toast = Pill(Theme.Glass, Theme.Low).Named("Toast")
            .With(new HorizontalLayout { Padding = new Padding(Padding, 0, Padding, 0), Vertical = TextVertical.Middle }).Fitted(width: true, height: false)
            .Holding(Text("", Theme.Control).Out(out Label text))
            .Pin(Side.Top, 0, 96, 200, ToastPlace.Height).With(new FadeGroup { BlocksPointer = false }).Out(out FadeGroup fade);
        toast.Add(new ToastMessage { ToastText = text, Fade = fade });

        SceneObject canvas = new SceneObject("ToastMessage", new Canvas { Order = ScreenOrder.Toast, Rooms = NarrowWindow.FieldRooms, IsFilmed = false }).Holding(toast);
        return new SceneObject("Toasts", new ToastMessageUIController { ToastMessageCanvas = canvas, AlertMessage = toast.Get<ToastMessage>()! })
            .Holding(canvas);
    }
}
