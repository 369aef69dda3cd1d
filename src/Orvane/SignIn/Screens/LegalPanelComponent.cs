/*
 * Shows one agreement as a dialog over the login scene and lets the user accept it or, once it is
 * accepted, close it. Screen builds the objects a single time and leaves the mask off. From then
 * on the component follows ActiveLegalPage in its props: DidAwake and Render pass the page to
 * Show, which fills the texts, chooses the button and turns the mask on or off. The buttons change
 * nothing here themselves; they dispatch actions, and the panel reacts when the state comes back
 * as new props.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows an agreement on paper: to be accepted, or only to be read.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LegalPanelComponent : OrvaneComponent<LegalPanelComponent.Props>
{
    /// <summary>
    /// Sizes that must agree with each other: the accept button stands Edge above the bottom and is
    /// 56 high, so it ends at 80 and FooterHeight leaves 16 between it and the text.
    /// </summary>
    const float Top = 100, Edge = 24, FooterHeight = 96, FadeHeight = 40;

    public required SceneObject Mask { get; init; }
    public required UiRect AgreementView { get; init; }
    public required Label Title { get; init; }
    public required Label LastUpdatedText { get; init; }
    public required Label AgreementText { get; init; }
    public required ScrollView Scroll { get; init; }
    public required SceneObject ExitButton { get; init; }
    public required SceneObject AcceptAgreementButton { get; init; }

    public struct Props
    {
        public LegalPanelState LegalPanelState;
        public SettingsState SettingsState;
        public CameraState CameraState;
        public VRState VRState;
    }

    /// <summary>
    /// Whether the exit button is on doubles as the record of whether the shown agreement is
    /// accepted. Show must therefore keep that button right, or cancelling would get past an
    /// agreement still to be accepted.
    /// </summary>
    protected override void OnCreated() => Mask.Get<Modal>()!.Cancelled.AddLasting(() =>
    {
        // There is no way round an agreement.
        if (ExitButton.IsActiveSelf) Dispatch(ACTIONS.LOGIN_LEGAL_CLOSE);
    });

    /// <summary>
    /// Render calls Show for a change of page, so the page that is active at the start is shown
    /// from here.
    /// </summary>
    protected override void DidAwake() => Show(props.LegalPanelState.ActiveLegalPage);

    protected override IReadOnlyList<Element> Render()
    {
        if (props.LegalPanelState.ActiveLegalPage != oldProps.LegalPanelState.ActiveLegalPage) Show(props.LegalPanelState.ActiveLegalPage);
        // A square window, with a ratio of exactly 1, counts as portrait. In VR no resizing child
        // is made and the view keeps the size it has.
        return props.VRState.UsingVR ? NoChildren :
        [
            UIAutoResizeComponent.Element.MainCamera(props.CameraState.MainCamera)
                .AspectRatioTests(
                [
                    new(ratio => ratio <= 1, () => AgreementView.SetSizeData(LegalPanelState.AgreementViewRect_forPortraitScreens)),
                    new(ratio => ratio > 1, () => AgreementView.SetSizeData(LegalPanelState.AgreementViewRect_forLandscapeScreens)),
                ])
                .ForceUpdateTest(() => false),
        ];
    }

    /// <summary>
    /// Reads the settings at the moment of the call, so the choice between closing and accepting is
    /// made when a page is opened.
    /// </summary>
    void Show(LEGAL_PAGE page)
    {
        Mask.SetActive(page != LEGAL_PAGE.NONE);
        // NONE has no agreement to look up, so this must come before Agreements is indexed. The
        // old texts stay behind the inactive mask.
        if (page == LEGAL_PAGE.NONE) return;

        Agreement agreement = LegalPanelState.Agreements[page];
        bool isAccepted = agreement.IsAccepted(props.SettingsState);
        ExitButton.SetActive(isAccepted);
        AcceptAgreementButton.SetActive(!isAccepted);
        // The button sends SETTINGS_SET_INT with whatever is set here: which setting to write, and
        // the version as its value. It has to be set anew for each page, or accepting one
        // agreement would record another.
        AcceptAgreementButton.Get<UIButtonHandler>()!.SetData((agreement.Accepted, agreement.Version));
        // Without the accept button the text may run down to 24 above the edge; with it, the text
        // has to end at 96.
        Scroll.Object.Fill(new Padding(40, Top, 12, isAccepted ? Edge : FooterHeight));

        Title.Text = agreement.Title;
        // An agreement without a date gets an empty line, not the prefix with nothing after it.
        LastUpdatedText.Text = agreement.LastUpdated.Length == 0 ? "" : LegalPanelState.LAST_UPDATED + agreement.LastUpdated;
        AgreementText.Text = World.Outside.Assets.ReadText($"legal/{agreement.File}.txt") ?? "";
        // Goes back to a fixed position, since the view is shared and would otherwise open where
        // the last agreement was left.
        Scroll.Position = System.Numerics.Vector2.One;
    }

    [SceneContent(SceneState.LoginSceneName, order: 30)]
    public static SceneObject Screen()
    {
        // The bottom padding equals the height of the fade, so the last lines can be scrolled
        // clear of it.
        SceneObject text = RichText("", Theme.Body with { LineHeight = 28, Color = Theme.TextPaper }).Named("Agreement").Fitted()
            .Set<Label>(label => (label.Vertical, label.Padding) = (TextVertical.Top, new Padding(0, 0, 40, FadeHeight))).Out(out Label agreement);
        // The fade lies over the text and must let the pointer through, or it would block dragging
        // there. Its anchors are spread from left to right after Pin, so the width of 0 given to
        // Pin adds nothing to the full width.
        SceneObject scroll = Scrolling(text).Out(out ScrollView view).Holding(
            new SceneObject("Fade", new UiRect(), new Fade { Color = Theme.Paper.WithAlpha(0), Bottom = Theme.Paper, CatchesPointer = false })
                .Pin(Side.Bottom, -6, 0, 0, FadeHeight).Set<UiRect>(fade => (fade.AnchorMin, fade.AnchorMax) = (default, System.Numerics.Vector2.UnitX)));
        SceneObject paper = Plate(Theme.Paper, Theme.PanelRadius, Theme.High).Named("AgreementView").Holding(
            Text("", Theme.Title, Theme.TextPaper).At(40, 22, 600, 34).Out(out Label title),
            Text("", Theme.Compact with { Weight = 400 }, Theme.TextPaper2).At(40, 57, 600, 20).Out(out Label date),
            scroll,
            IconButton("close", ButtonLook.OnPaper).Named("CloseAgreement").Sends(ACTIONS.LOGIN_LEGAL_CLOSE)
                .Pin(Side.TopRight, 12, 12, 56, 56).Out(out SceneObject exit),
            Button("Accept", ButtonLook.Primary).Named("AcceptAgreement").SendsWhatIsSet(ACTIONS.SETTINGS_SET_INT)
                .PressedByEnter().Out(out SceneObject accept));
        // Stretches with the paper: 40 in from either side, from 24 to 80 above the bottom.
        UiRect button = accept.Get<UiRect>()!;
        (button.AnchorMax, button.OffsetMin, button.OffsetMax) = (System.Numerics.Vector2.UnitX, new(40, Edge), new(-40, Edge + 56));
        SceneObject mask = new SceneObject("Mask", new UiRect(), new Modal()).Fill().Holding(Plate(Theme.Veil).Fill(), paper);

        // The component sits on the parent of the mask, so turning the mask off does not turn off
        // the code that must turn it on again.
        return new SceneObject("LegalPanel", new Canvas { Order = ScreenOrder.Dialogs, Rooms = [NarrowWindow.Room] }, new LegalPanelComponent
        {
            Mask = mask,
            AgreementView = paper.Get<UiRect>()!,
            Title = title,
            LastUpdatedText = date,
            AgreementText = agreement,
            Scroll = view,
            ExitButton = exit,
            AcceptAgreementButton = accept,
        }).Holding(mask.Off());
    }
}
