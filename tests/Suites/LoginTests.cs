/*
 * Checks the demo, the sign-in with an account, and the registration from its first page to the
 * refused form and back. The registration scenario is one long walk: each step starts from the
 * page and the input that the step before left behind, so steps cannot be moved or dropped alone.
 * After each action the register panel's state in the store is compared with what was typed or
 * pressed. The two short scenarios end when the field is there and the sign-in scene has gone.
 */
using Engine;
using Engine.Ui;
using Orvane;
using static Orvane.APIRequest;

namespace Suites;

/// <summary>The ways in, and the pages on which a new user registers.</summary>
public sealed class LoginTests : BaseTestSuite
{
    protected override bool showStartupMenu => true;

    [Scenario]
    public void TryDemoLoadsCorrectScenes()
    {
        OpenDemo();
        WaitForField();
    }

    [Scenario]
    public void CanLogin()
    {
        LoginAsUsernamePassword(Accounts.Example);
        WaitForField();
    }

    [Scenario]
    public void RegistrationPanelsWork()
    {
        Wait.Until(() => Find.SceneObjectWithName("LoadingWheel") == null);
        PressText("Sign Up");
        AssertPage(LOGIN_PAGES.REGISTER_ROLE_SELECT, "Role Select Page");
        // Both buttons are looked up once and used on all three pages, so they have to remain the
        // same objects while the pages change.
        Button previous = Find.ButtonWithName("Previous")!, next = Find.ButtonWithName("Next")!;
        Assert.Equal((true, false), (previous.IsUsable, next.IsUsable));
        Press("PlayerOption");
        Assert.Equal(ACCOUNT_TYPES.PLAYER, Form.AccountType);
        Assert.Equal((true, true), (previous.IsUsable, next.IsUsable));

        Click(next);
        AssertPage(LOGIN_PAGES.REGISTER_TEAM_INVITE, "Team Invite Page");
        Assert.Equal((true, false), (previous.IsUsable, next.IsUsable));
        PressText("Yes");
        Assert.True(Form.TeamInviteActive);
        TextField code = Wait.ForObject(() => Find.InputWithPlaceholder("Enter Team Invite Code"));
        EnterText(code, "jvkpmzo");
        // Any change of the answer or the code shows at once in Next: "Yes" with a code opens it,
        // "Yes" with an empty code closes it, and "No" opens it without one.
        Assert.Equal(("jvkpmzo", true), (Form.TeamInviteCode, next.IsUsable));
        EnterText(code, "");
        Assert.False(next.IsUsable);
        PressText("No");
        Assert.Equal((false, true), (Form.TeamInviteActive, next.IsUsable));

        Click(next);
        AssertPage(LOGIN_PAGES.REGISTER_ACCOUNT_FORM, "Account Form Page");
        FillForm();
        // Relies on the faults FillForm leaves in the form: an email without a domain, and two
        // passwords that differ.
        AssertRefusals();

        Click(previous);
        AssertPage(LOGIN_PAGES.REGISTER_TEAM_INVITE, "Team Invite Page");
        Click(previous);
        AssertPage(LOGIN_PAGES.REGISTER_ROLE_SELECT, "Role Select Page");
        Click(previous);
        AssertPage(LOGIN_PAGES.LOGIN, null);
    }

    RegisterPanelState Form => appState.LoginState.RegisterPanel;

    /// <summary>
    /// Confirm must stay unusable before each of the five entries and become usable after the last.
    /// It asks for filled fields, not for correct ones: "blorfe" and "kzmo" differ, and the button
    /// opens all the same.
    /// </summary>
    void FillForm()
    {
        Button confirm = Find.ButtonWithName("Confirm")!;
        (string Placeholder, string Text, Func<string?> Stored)[] fields =
        [
            ("Email", "example", () => Form.Email), ("First Name", "orvane", () => Form.FirstName), ("Last Name", "orvane", () => Form.LastName),
            ("Password", "blorfe", () => Form.Password), ("Confirm Password", "kzmo", () => Form.PasswordConfirmation),
        ];
        // Stored is a function so that the value is read after the typing; a plain value in the
        // array would be the one from before.
        foreach ((string placeholder, string text, Func<string?> stored) in fields)
        {
            Assert.False(confirm.IsUsable);
            EnterText(Wait.ForObject(() => Find.InputWithPlaceholder(placeholder)), text);
            Assert.Equal(text, stored());
        }

        Assert.True(confirm.IsUsable);
    }

    /// <summary>One attempt after the other, each with the fault of the one before mended.</summary>
    void AssertRefusals()
    {
        // A refusal names one field, so the order counts. The password "blorfe" has six characters
        // from the start, yet its length is reported last, after the mismatch and both email
        // faults are gone.
        AssertRefusal(FIELD.REG_PASS_CONFIRM, "must match");
        EnterText(Find.InputWithPlaceholder("Confirm Password")!, "blorfe");
        AssertRefusal(FIELD.REG_EMAIL, "invalid format");
        EnterText(Find.InputWithPlaceholder("Email")!, Accounts.Example.Email);
        AssertRefusal(FIELD.REG_EMAIL, "already been taken");
        EnterText(Find.InputWithPlaceholder("Email")!, Accounts.Nobody.Email);
        AssertRefusal(FIELD.REG_PASS, "at least 8 char");
    }

    /// <summary>
    /// The text matters as well as the field, since two refusals in a row name REG_EMAIL and differ
    /// only in their message.
    /// </summary>
    void AssertRefusal(FIELD field, string text)
    {
        Press("Confirm");
        Wait.Until(() => Find.SceneObjectWithName("LoadingWheel") == null);
        Assert.Equal(field, Form.ErrorField);
        Assert.Contains(text, Form.ErrorMessage);
    }

    /// <summary>
    /// With null for shown no name matches, so all three registration pages must be absent, as on
    /// the sign-in page.
    /// </summary>
    void AssertPage(LOGIN_PAGES page, string? shown)
    {
        Assert.Equal(page, appState.LoginState.ActivePage.ActivePage);
        Assert.All((string[])["Role Select Page", "Team Invite Page", "Account Form Page"], name => Assert.Equal(name == shown, Find.SceneObjectWithName(name) != null));
    }

    static void WaitForField()
    {
        Wait.ForObject(Find.SportScene);
        Wait.Until(() => Find.SceneNamed(SceneState.LoginSceneName) == null);
    }
}
