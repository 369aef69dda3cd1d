/*
 * Drives the login form that LoginTemplate builds. Each render copies the error text, and when the
 * error has changed it marks the field at fault or leads the user to the likeliest one. A
 * remembered address is then put into the email field. Outside VR, Render also returns a child
 * that watches the shape of the camera's picture and calls one of the two setScreen methods, which
 * move the same objects instead of building a second form.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The login form: says what went wrong, marks the field, fills in the last user's address, and turns with the window.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LoginPanelComponent : OrvaneComponent<LoginPanelComponent.Props>
{
    FormMarks marks = null!; // made before the first render

    public required TextField EmailInputField { get; init; }
    public required TextField PasswordInputField { get; init; }
    public required Label ErrorMessageText { get; init; }

    /// <summary>Beside the password on wide screens, below it on upright ones.</summary>
    public required UiRect LoginButton { get; init; }
    public required UiRect EmailForm_UiRect { get; init; }
    public required UiRect PasswordForm_UiRect { get; init; }

    /// <summary>The error text and the other ways in.</summary>
    public required UiRect Footer { get; init; }

    public struct Props
    {
        public LoginPanelState LoginPanelState;
        public CameraState CameraState;
        public VRState VRState;
    }

    protected override void DidAwake()
    {
        marks = new FormMarks(new Dictionary<APIRequest.FIELD, TextField>
        {
            [APIRequest.FIELD.LOGIN_EMAIL] = EmailInputField,
            [APIRequest.FIELD.LOGIN_PASS] = PasswordInputField,
        });
        // Render marks fields when the error differs from the old props, so an error that is there
        // from the start is marked here.
        marks.Show(props.LoginPanelState.ErrorField);
    }

    protected override IReadOnlyList<Element> Render()
    {
        LoginPanelState panel = props.LoginPanelState;
        ErrorMessageText.Text = panel.ErrorMessage ?? "";
        // Compared as a pair, so a new message for the same field counts as a change. Without the
        // comparison, unrelated renders would pull the focus back while the user types.
        if ((panel.ErrorField, panel.ErrorMessage) != (oldProps.LoginPanelState.ErrorField, oldProps.LoginPanelState.ErrorMessage))
        {
            marks.Show(panel.ErrorField);
            // Whoever was refused most often mistyped what they could not see. The service names its fields as the registration does.
            bool isMarked = panel.ErrorField is APIRequest.FIELD.LOGIN_EMAIL or APIRequest.FIELD.LOGIN_PASS;
            // REG_EMAIL with a message leads to the email field; a message with no field leads to
            // the password. A null message compares as false, so nothing is moved.
            if (panel.ErrorMessage?.Length > 0 && !isMarked)
                marks.LeadTo(panel.ErrorField == APIRequest.FIELD.REG_EMAIL ? EmailInputField : PasswordInputField);
        }

        if (panel.EmailAutofill is { Length: > 0 } email)
        {
            // Read before the text is set and Ended is raised, as either may have an effect on the
            // focus.
            bool isNext = EmailInputField.HasFocus;
            EmailInputField.Text = email;
            // Raised by hand, as if the user had finished typing, so that listeners learn of an
            // address that nobody typed.
            EmailInputField.Ended.Raise(email);
            // The focus moves on just when it was in the email field; a user who is busy elsewhere
            // is not interrupted.
            if (isNext) World.Get<Focus>().Select(PasswordInputField);
        }

        // In VR nothing turns the form, so it keeps its layout, which at first is the landscape
        // one set by LoginTemplate.
        return props.VRState.UsingVR ? NoChildren :
        [
            UIAutoResizeComponent.Element.MainCamera(props.CameraState.MainCamera)
                .AspectRatioTests([new(ratio => ratio <= 1, setScreenForPortrait), new(ratio => ratio > 1, setScreenForLandscape)])
                .ForceUpdateTest(() => false),
        ];
    }

    /// <summary>
    /// Public because LoginTemplate calls it once while building, before any camera shape has been
    /// tested.
    /// </summary>
    public void setScreenForLandscape()
    {
        LoginPanelState.LoginPanelRect_forLandscapeScreens.SetParametersOnAssociatedTransform(Object.Get<UiRect>()!);
        LoginPanelState.EmailFormRect_forLandscapeScreens.SetParametersOnAssociatedTransform(EmailForm_UiRect);
        LoginPanelState.PasswordFormRect_forLandscapeScreens.SetParametersOnAssociatedTransform(PasswordForm_UiRect);
        // Placed inside the password form, while the button below is placed inside the whole
        // panel. Across, 348 for the field, a gap of 12 and 140 for the button make up the width
        // of 500.
        PasswordInputField.Object.At(0, 24, 348, 60);
        LoginButton.Object.At(360, 129, 140, 60);
        Footer.Object.At(0, 195, 500, 105);
    }

    void setScreenForPortrait()
    {
        LoginPanelState.LoginPanelRect_forPortraitScreens.SetParametersOnAssociatedTransform(Object.Get<UiRect>()!);
        LoginPanelState.EmailFormRect_forPortraitScreens.SetParametersOnAssociatedTransform(EmailForm_UiRect);
        LoginPanelState.PasswordFormRect_forPortraitScreens.SetParametersOnAssociatedTransform(PasswordForm_UiRect);
        PasswordInputField.Object.At(0, 24, 500, 60);
        // The button has its own line here, ending at 329, so the footer moves down from 195 to
        // 345.
        LoginButton.Object.At(0, 269, 500, 60);
        Footer.Object.At(0, 345, 500, 105);
    }
}
