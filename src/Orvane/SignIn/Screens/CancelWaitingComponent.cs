using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Lets a user who has waited for the service for a while go on without it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class CancelWaitingComponent : OrvaneComponent<CancelWaitingComponent.Props>
{
    /// <summary>In seconds. Most answers come sooner, and a button that flashes up only disturbs.</summary>
    const double Patience = 2;

    double? waitingSince;

    /// <summary>Keeps keys from what lies behind the loading wheel.</summary>
    public required SceneObject Waiting { get; init; }
    public required SceneObject CancelButton { get; init; }

    public struct Props
    {
        public LoadingState LoadingState;
        public LoginActivePageState ActivePage;
        public SceneState SceneState;
    }

    protected override void DidAwake() => Waiting.Get<Modal>()!.Cancelled.AddLasting(() => CancelButton.Get<Button>()!.Click());

    protected override IReadOnlyList<Element> Render()
    {
        bool isWaiting = props.LoadingState.IsLoading && props.SceneState.ActiveScene == SCENES.LOGIN;
        waitingSince = isWaiting ? waitingSince ?? World.Clock.UnscaledSeconds : null;
        Waiting.SetActive(isWaiting);
        if (!isWaiting) CancelButton.SetActive(false);
        // Whoever turns to a page, be it the one on show, no longer waits.
        CancelButton.Get<UIButtonHandler>()!.SetData(props.ActivePage.ActivePage);
        return NoChildren;
    }

    protected override void OnFrame()
    {
        if (World.Clock.UnscaledSeconds > waitingSince + Patience) CancelButton.SetActive(true);
    }

    [SceneContent(SceneState.LoginSceneName, order: 40)]
    public static SceneObject Screen()
    {
        SceneObject cancel = Button("Cancel", ButtonLook.Secondary).Named("CancelButton").SendsWhatIsSet(ACTIONS.LOGIN_CHANGE_PAGE)
            .Pin(Side.Center, 0, 170, 140, 48).Off();
        SceneObject waiting = new SceneObject("Cover", new UiRect(), new Modal()).Fill().Holding(cancel);
        return new SceneObject("Waiting",
            new Canvas { Order = ScreenOrder.Loading + 1 },
            new CancelWaitingComponent { Waiting = waiting, CancelButton = cancel })
            .Holding(waiting.Off());
    }
}
