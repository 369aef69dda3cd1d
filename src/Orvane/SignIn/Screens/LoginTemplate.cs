/*
 * Builds the login form and hands its parts to a LoginPanelComponent, which fills and arranges
 * them from then on. The fields and buttons are tied to actions here, so what the user does goes
 * out as dispatches and comes back to the component as props.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class LoginTemplate
{
    public static SceneObject Build()
    {
        SceneObject email = Row("Email", ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, out TextField emailField);
        SceneObject password = Row("Password", ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED, out TextField passwordField, isPassword: true);
        SceneObject logIn = Button("Log In", ButtonLook.Primary).Named("LogInButton").Sends(ACTIONS.LOGIN_SUBMIT_LOGIN).PressedByEnter();
        // Two buttons of 244 with 12 between them fill the width of 500, and 49 + 56 gives the
        // height of 105 that LoginPanelComponent sets for the footer.
        SceneObject footer = Box(
            Text("", Theme.Compact with { Wraps = true, MaxLines = 2 }, Theme.Error).Named("ErrorText").At(0, 0, 500, 44)
                .Set<Label>(label => label.Vertical = TextVertical.Top).Out(out Label error),
            Button("Sign Up", ButtonLook.Secondary).Named("SignUpButton").Sends(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.REGISTER_ROLE_SELECT).At(0, 49, 244, 56),
            DemoButton().At(256, 49, 244, 56));

        var panel = new LoginPanelComponent
        {
            EmailInputField = emailField,
            PasswordInputField = passwordField,
            ErrorMessageText = error,
            LoginButton = logIn.Get<UiRect>()!,
            EmailForm_UiRect = email.Get<UiRect>()!,
            PasswordForm_UiRect = password.Get<UiRect>()!,
            Footer = footer.Get<UiRect>()!,
        };
        SceneObject built = new SceneObject("LoginPanel", new UiRect(), panel).FocusedFirst().Holding(
            Text("Sign in to your team", Theme.Title).At(0, -64, 500, 34), email, password, logIn, footer);
        // The two rows, the login button and the footer have been given no place so far; this call
        // gives them one. It must follow the creation of the object, because the method reaches
        // for the component's own UiRect.
        panel.setScreenForLandscape();
        return built;
    }

    /// <summary>
    /// Also used by NoConnectionTemplate, so the place and size are left to the caller.
    /// </summary>
    public static SceneObject DemoButton() => Button("Try the Demo", ButtonLook.Secondary, "play").Named("DemoButton").Sends(ACTIONS.LOGIN_OPEN_DEMO);

    /// <summary>
    /// A caption with its input below, from 24 to 84. The row itself gets no place here, as that
    /// depends on the shape of the screen.
    /// </summary>
    static SceneObject Row(string name, ACTIONS entered, out TextField field, bool isPassword = false) => Box(
        Text(name, Theme.Caption, Theme.Text2).At(0, 0, 500, 18),
        TextField(name, isPassword).Named(name).Out(out field).With(new UIVanillaInputHandler { InputEndEditAction = entered, Option_OnValueChanged = true })
            .At(0, 24, 500, 60));
}
