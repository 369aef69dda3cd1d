using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The bar over the field: playbook and tools on the left, the play's name, practice and settings on the right.</summary>
[AutoGenerateComponentMethods]
public sealed partial class TopMenuUIController : OrvaneComponent<TopMenuUIController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public TopMenuUIState TopMenu;
        public VRState VRState;
    }

    public required SceneObject TopLeftMenu { get; init; }
    public required SceneObject TopCenterMenu { get; init; }
    public required SceneObject TopRightMenu { get; init; }
    public required Button PlayDrawerButton { get; init; }
    public required SceneObject DemoModeLabel { get; init; }
    public required Label PlayText { get; init; }
    public required Label PlaylistText { get; init; }
    public required Button PlaybookButton { get; init; }
    public required Button PracticeModePlay { get; init; }
    public required Button PracticeModeStop { get; init; }
    public required Button SettingsButton { get; init; }
    public required Button NetworkingButton { get; init; }

    /// <summary>The button, and the sign below it.</summary>
    public required SceneObject Session { get; init; }

    /// <summary>The names can be read on any picture.</summary>
    public required RoundedImage NamePlate { get; init; }

    static bool IsBoard(in Props props) => props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VRState.UsingVR;

    /// <summary>Over a player's shoulder the goal is often right below the middle of the upper edge.</summary>
    static bool HasGoalBehindNames(in Props props) => props.CameraState.CameraView == CAMERA_VIEWS.THIRD;

    /// <summary>What the playbook's button does, and the one on a game controller that stands for it.</summary>
    public static void OpenPlaybook()
    {
        OrvaneStore store = OrvaneStore.Instance;
        // Beside the whiteboard there is only a list; the whole playbook needs the window.
        if (store.appState is { ActiveModeState.PlayMode: PLAY_MODE_VIEWS.WHITEBOARD, VRState.UsingVR: false }) store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, false);
        store.Dispatch(store.appState.UIState.TopMenuState.PlaybookButtonAction);
    }

    protected override void DidAwake()
    {
        PlaybookButton.Clicked.AddLasting(OpenPlaybook);
        NetworkingButton.Clicked.AddLasting(() => NetworkingMenuUIController.Open(Dispatch));
        NarrowWindow.Follow(Object, () => Dress(IsBoard(props)));
    }

    protected override IReadOnlyList<Element> Render()
    {
        TopMenuUIState menu = props.TopMenu;
        TopLeftMenu.SetActive(menu.TopLeftMenuVisible);
        TopCenterMenu.SetActive(menu.TopCenterMenuVisible);
        TopRightMenu.SetActive(menu.TopRightMenuVisible);
        bool isDemo = Globals.IsDemoMode();
        DemoModeLabel.SetActive(isDemo);
        // Who draws on the whiteboard still wants to know whether the team sees it: the sign stays, beside the palette.
        Session.At(isDemo ? 20 : IsBoard(props) ? 184 : 156, isDemo ? 88 : 20, 56, 56).SetActive(World.Get<StartOptions>().OffersSessions);
        NetworkingButton.Object.SetActive(!IsBoard(props));
        PlaylistText.Text = menu.PlaylistText;
        PlayText.Text = menu.PlayText;
        NamePlate.Object.SetActive(!string.IsNullOrEmpty(menu.PlaylistText + menu.PlayText));

        PlayDrawerButton.IsInteractable = menu.PlayDrawerInteractable;
        PlaybookButton.IsInteractable = menu.PlaybookInteractable;
        SettingsButton.IsInteractable = menu.SettingsInteractable;
        NetworkingButton.IsInteractable = menu.NetworkingInteractable;

        PracticeModePlay.Object.SetActive(!menu.Practicing);
        PracticeModePlay.IsInteractable = menu.PracticeButtonActive;
        PracticeModeStop.Object.SetActive(menu.Practicing);
        PracticeModeStop.IsInteractable = !menu.PracticeComplete;

        if (IsBoard(props) != IsBoard(oldProps) || HasGoalBehindNames(props) != HasGoalBehindNames(oldProps)) Dress(IsBoard(props));
        return NoChildren;
    }

    /// <summary>
    /// On the whiteboard's paper there is only the play's name, black, and narrower, as the side panel takes a fifth of the window.
    /// White below it keeps lines and players from running through the letters.
    /// </summary>
    void Dress(bool isBoard)
    {
        PlayText.Color = PlaylistText.Color = isBoard ? Color.Black : Theme.Text1;
        PlayText.Object.SetActive(!isBoard);
        NamePlate.Color = isBoard ? Color.White.WithAlpha(0.88f) : Theme.Glass;
        NamePlate.Shadow = isBoard ? default : Theme.Low;
        (isBoard ? TopMenu.DrawerOnBoard : ButtonLook.OnField).Dress(PlayDrawerButton.Object);
        (isBoard ? ButtonLook.OnBoard : ButtonLook.OnField).Dress(PlaybookButton.Object);

        UiRect center = TopCenterMenu.Get<UiRect>()!;
        // In a narrow window they get what the buttons on both sides leave.
        bool isBetween = !isBoard && NarrowWindow.Holds(Object), isAside = !isBoard && !isBetween && HasGoalBehindNames(props);
        TopCenterMenu.Get<HorizontalLayout>()!.Align = isAside ? TextAlign.Left : TextAlign.Center;
        center.AnchorMin = center.AnchorMin with { X = isBoard ? 0.15f : isBetween || isAside ? 0 : 0.25f };
        center.AnchorMax = center.AnchorMax with { X = isBoard ? 0.65f : isBetween ? 1 : isAside ? 0.45f : 0.75f };
        center.OffsetMin = center.OffsetMin with { X = isBetween || isAside ? 232 : 0 };
        center.OffsetMax = center.OffsetMax with { X = isBetween ? -245 : 0 };
        // Makes room for the option selector, which lies right below the name there.
        center.SizeDelta = center.SizeDelta with { Y = isBoard ? 28 : 60 };
        center.AnchoredPosition = center.AnchoredPosition with { Y = isBoard ? -21 : -48 };
    }
}
