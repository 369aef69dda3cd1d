/*
 * Shows the registration dialog built by RegisterTemplate as the state demands. Render turns the
 * panel on while registration is active and lets ShowPage choose the page, the lit options and the
 * usable buttons. User input does not pass through this class: the controls dispatch their own
 * actions, and the result arrives as new props. Outside VR, a child watches the shape of the
 * picture and calls Place to fit the panel to it.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Leads a new user through three pages: who they are, whether a team has invited them, and their account.</summary>
[AutoGenerateComponentMethods]
public sealed partial class RegisterWizardController : OrvaneComponent<RegisterWizardController.Props>
{
    /// <summary>
    /// Divides the number of the page to give the progress, so it must grow with any page that is
    /// added.
    /// </summary>
    const int Pages = 3;

    FormMarks marks = null!; // made before the first render

    /// <summary>The panel's content keeps this size, whatever room the panel has.</summary>
    public required Vector2 ContentSize { get; init; }
    public required SceneObject wizardParent { get; init; }
    public required UiRect RegisterPanelContainer_UiRect { get; init; }
    public required Image progressSlider { get; init; }
    public required SceneObject roleSelectPage { get; init; }
    public required SceneObject teamInvitePage { get; init; }
    public required SceneObject accountFormPage { get; init; }

    public required Button rightNavigation { get; init; }
    public required Button confirmRegistration { get; init; }

    public required FormOption playerSelect { get; init; }
    public required FormOption coachSelect { get; init; }

    public required FormOption yesButton { get; init; }
    public required FormOption noButton { get; init; }
    public required TextField teamInviteInput { get; init; }

    public required IReadOnlyDictionary<APIRequest.FIELD, TextField> AccountFields { get; init; }
    public required Label errorText { get; init; }

    public struct Props
    {
        public LoginActivePageState LoginActivePageState;
        public RegisterPanelState RegisterPanelState;
        public CameraState CameraState;
        public VRState VRState;
    }

    protected override void DidAwake()
    {
        marks = new FormMarks(AccountFields);
        // Render reacts to a changed error, so one that is present at the start is marked here.
        marks.Show(props.RegisterPanelState.ErrorField);
    }

    protected override IReadOnlyList<Element> Render()
    {
        LoginActivePageState login = props.LoginActivePageState;
        RegisterPanelState form = props.RegisterPanelState;
        wizardParent.SetActive(login.RegistrationIsActive);
        // While registration is inactive, the pages and the code field are left untouched behind
        // the hidden panel.
        if (login.RegistrationIsActive) ShowPage(login.ActivePage, form);
        // Field and message are compared together, so a second, different complaint about the same
        // field marks it again.
        if ((form.ErrorField, form.ErrorMessage) != (oldProps.RegisterPanelState.ErrorField, oldProps.RegisterPanelState.ErrorMessage))
            marks.Show(form.ErrorField);

        return props.VRState.UsingVR ? NoChildren :
        [
            UIAutoResizeComponent.Element.MainCamera(props.CameraState.MainCamera)
                .AspectRatioTests(
                [
                    new(ratio => ratio <= 1, () => Place(RegisterPanelState.RegisterPanelRect_forPortraitScreens)),
                    new(ratio => ratio > 1, () => Place(RegisterPanelState.RegisterPanelRect_forLandscapeScreens)),
                ])
                .ForceUpdateTest(() => false),
        ];
    }

    /// <summary>The panel gets a share of the window. In a small one all is drawn as large as the content then allows.</summary>
    void Place(UIRectResizeData place)
    {
        // The share of the window is the distance between the anchors. If it were 0.8 both ways,
        // the canvas would need room for 768 / 0.8 = 960 by 504 / 0.8 = 630 to hold the content at
        // full size. The anchors must lie apart on both axes, as the division has no guard.
        RegisterPanelContainer_UiRect.SetSizeData(place);
        Object.Get<Canvas>()!.Rooms = [ContentSize / (place.AnchorMax - place.AnchorMin)];
    }

    void ShowPage(LOGIN_PAGES page, RegisterPanelState form)
    {
        roleSelectPage.SetActive(page == LOGIN_PAGES.REGISTER_ROLE_SELECT);
        teamInvitePage.SetActive(page == LOGIN_PAGES.REGISTER_TEAM_INVITE);
        accountFormPage.SetActive(page == LOGIN_PAGES.REGISTER_ACCOUNT_FORM);
        // Relies on the numeric values of LOGIN_PAGES: a page with the value 1 fills a third. The
        // cast comes before the division, which would otherwise drop the fraction.
        progressSlider.FillAmount = (float)page / Pages;

        playerSelect.Show(form.AccountType == ACCOUNT_TYPES.PLAYER);
        coachSelect.Show(form.AccountType == ACCOUNT_TYPES.COACH);
        // TeamInviteActive can be null as well, before a choice is made. Comparing with true and
        // with false leaves both answers dark then.
        yesButton.Show(form.TeamInviteActive == true);
        noButton.Show(form.TeamInviteActive == false);
        AskForCode(form.TeamInviteActive == true);
        errorText.Text = form.ErrorMessage ?? "";

        rightNavigation.Object.SetActive(page != LOGIN_PAGES.REGISTER_ACCOUNT_FORM);
        // The first page needs a role. The second needs No, or Yes with a code that is not empty;
        // an unanswered question blocks it. On the account form the second rule is worked out too,
        // but the button is off there.
        rightNavigation.IsInteractable = page == LOGIN_PAGES.REGISTER_ROLE_SELECT ? form.AccountType != ACCOUNT_TYPES.NONE
            : form.TeamInviteActive == false || form.TeamInviteActive == true && !string.IsNullOrEmpty(form.TeamInviteCode);
        confirmRegistration.Object.SetActive(page == LOGIN_PAGES.REGISTER_ACCOUNT_FORM);
        confirmRegistration.IsInteractable = form.FormIsFilled;
    }

    /// <summary>
    /// Opens the code field after Yes, and empties and locks it otherwise.
    /// </summary>
    void AskForCode(bool isAsked)
    {
        // Called with every shown page, so it acts on a change alone, with the field's own
        // IsInteractable as the memory. Otherwise each render would take the focus back to the
        // code field.
        if (isAsked == teamInviteInput.IsInteractable) return;
        // Unlocked before it is selected, so the focus goes to a field that can take it.
        teamInviteInput.IsInteractable = isAsked;
        if (isAsked) World.Get<Focus>().Select(teamInviteInput);
        else teamInviteInput.Show("");
    }
}
