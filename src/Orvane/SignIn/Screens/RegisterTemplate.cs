/*
 * Builds the registration dialog: three pages laid over each other in one content box, with a
 * progress bar above and shared navigation below. Nothing here decides what is visible. The pages
 * and the panel start off, and the RegisterWizardController made at the end receives the parts and
 * switches them by the state. The helpers return a finished object and pass out the inner part
 * that the controller needs later, such as a FormOption or a TextField.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;
using static Orvane.APIRequest;

namespace Orvane;

static class RegisterTemplate
{
    /// <summary>
    /// The size of the content box and also the ContentSize from which the controller works out the
    /// scale, so both must come from here. The places below are counted within it, with a margin of
    /// 40 at the sides.
    /// </summary>
    const float Width = 768, Height = 504;

    [SceneContent(SceneState.LoginSceneName, order: 10)]
    public static SceneObject Screen()
    {
        // The two cards fill the width between the margins: 40 + 336 = 376, a gap of 16, then 392
        // + 336 = 728, which is 768 less 40.
        SceneObject roles = Page("Role Select Page", "Who are you on the team?",
            Role("PlayerOption", "player", "Player", "Watch, practice and get quizzed on your team’s plays.",
                ACTIONS.REGISTER_PANEL_ACCOUNT_SELECT_PLAYER, out FormOption player)
                .At(40, 124, 336, 256),
            Role("CoachOption", "coach", "Coach", World.Current.Get<StartOptions>().OffersSessions
                    ? "Run a session and draw on the plays with your team." : "Draw on the plays and show them to your team.",
                ACTIONS.REGISTER_PANEL_ACCOUNT_SELECT_COACH, out FormOption coach)
                .At(392, 124, 336, 256));
        // The code field is built together with the answers but can be used after Yes alone; the
        // controller's AskForCode sees to that.
        SceneObject invitation = Page("Team Invite Page", "Do you have an invite code from your team?",
            Answer("Yes", true, out FormOption yes).At(40, 124, 336, 88),
            Answer("No", false, out FormOption no).At(392, 124, 336, 88),
            Field("Team Invite Code", "Enter Team Invite Code", ACTIONS.REGISTER_PANEL_TEAM_INVITE_CODE_ENTERED, out TextField code).At(40, 244, 688, 78),
            Text("A coach of your team can give you the code. It brings you to your team’s playbook at once.",
                Theme.Body with { Size = 17, LineHeight = 25 }, Theme.Text2).At(40, 336, 688, 50));

        // Filled by the AccountField calls below as the page is built, then given to the
        // controller, which finds through it the input to mark for an error.
        var fields = new Dictionary<FIELD, TextField>();
        SceneObject account = Page("Account Form Page", "Create your account",
            AccountField("Email", FIELD.REG_EMAIL, ACTIONS.REGISTER_PANEL_EMAIL_ENTERED, fields).At(40, 106, 688, 78),
            AccountField("First Name", FIELD.REG_FIRST_NAME, ACTIONS.REGISTER_PANEL_FIRST_NAME_ENTERED, fields).At(40, 196, 336, 78),
            AccountField("Last Name", FIELD.REG_LAST_NAME, ACTIONS.REGISTER_PANEL_LAST_NAME_ENTERED, fields).At(392, 196, 336, 78),
            AccountField("Password", FIELD.REG_PASS, ACTIONS.REGISTER_PANEL_PASSWORD_ENTERED, fields).At(40, 286, 336, 78),
            AccountField("Confirm Password", FIELD.REG_PASS_CONFIRM, ACTIONS.REGISTER_PANEL_PASSWORD_CONFIRM_ENTERED, fields).At(392, 286, 336, 78),
            Text("", Theme.Compact with { Wraps = true, MaxLines = 2 }, Theme.Error).Named("ErrorText").At(40, 376, 688, 40)
                .Set<Label>(label => label.Vertical = TextVertical.Top).Out(out Label error));

        // Next and Confirm share one place and both answer to Enter, so they must not be on
        // together. The controller turns Confirm on for the account form and Next for the other
        // pages.
        SceneObject content = Box(
            Bar(Theme.Text1, Theme.Ink4, out Image progress).At(40, 86, 688, 6), roles, invitation, account,
            Button("Previous", ButtonLook.Quiet, "back").Named("Previous").Sends(ACTIONS.REGISTER_PANEL_PREVIOUS).At(24, 416, 140, 56),
            Next().PressedByEnter().At(548, 416, 180, 56).Out(out Button next),
            Button("Confirm", ButtonLook.Primary).Named("Confirm").Sends(ACTIONS.REGISTER_PANEL_REGISTER_SUBMIT).PressedByEnter()
                .At(548, 416, 180, 56).Out(out Button confirm));
        // The content keeps its size in the middle while the panel around it changes with the
        // window.
        SceneObject panel = Panel().Holding(content.Pin(Side.Center, 0, 0, Width, Height));
        // Gives the panel a place from the start. The controller replaces it when the picture is
        // upright, and keeps it in VR.
        RegisterPanelState.RegisterPanelRect_forLandscapeScreens.SetParametersOnAssociatedTransform(panel.Get<UiRect>()!);

        // The controller sits above the panel that it turns on and off, so it goes on rendering
        // while the panel is off.
        return new SceneObject("Registration", new Canvas(), new RegisterWizardController
        {
            ContentSize = new Vector2(Width, Height),
            wizardParent = panel,
            RegisterPanelContainer_UiRect = panel.Get<UiRect>()!,
            progressSlider = progress,
            roleSelectPage = roles,
            teamInvitePage = invitation,
            accountFormPage = account,
            rightNavigation = next,
            confirmRegistration = confirm,
            playerSelect = player,
            coachSelect = coach,
            yesButton = yes,
            noButton = no,
            teamInviteInput = code,
            AccountFields = fields,
            errorText = error,
        }).Holding(panel.Off());
    }

    /// <summary>
    /// The title comes first and the content is added after it. A page starts off until ShowPage
    /// turns it on.
    /// </summary>
    static SceneObject Page(string name, string title, params ReadOnlySpan<SceneObject> content) =>
        Box(Text(title, Theme.Title).At(40, 32, 688, 34)).Named(name).FocusedFirst().Holding(content).Fill().Off();

    /// <summary>
    /// A card that can be pressed, with an icon on a disc. Pressing it sends the action; the look
    /// changes later, when the controller calls Show on the option.
    /// </summary>
    static SceneObject Role(string name, string icon, string title, string text, ACTIONS choose, out FormOption option)
    {
        SceneObject outline = Outline(FormOption.Inactive, 3, Theme.PanelRadius).Fill().Out(out RoundedImage line);
        // The disc must not catch the pointer, or a press on it would not reach the card beneath.
        SceneObject disc = Pill(FormOption.Inactive).Set<Image>(ground => ground.CatchesPointer = false).Out(out RoundedImage ground)
            .Holding(Icon(icon, Theme.Ink1).Pin(Side.Center, 0, 0, 48, 48));
        // Neither mark is a Label, so both take the outline colour when not chosen. The title and
        // text are left out and keep their colours.
        option = new FormOption { Marks = [line, ground] };
        return Pressable(ButtonLook.Secondary with { Radius = Theme.PanelRadius }).Named(name).Sends(choose).With(option).Holding(
            outline, disc.At(24, 24, 88, 88),
            Text(title, new TextStyle(24, 700, Theme.Text1)).At(24, 150, 288, 30),
            Text(text, Theme.Body with { Size = 17, LineHeight = 23 }, Theme.Text2)
                .Set<Label>(label => label.Vertical = TextVertical.Top).At(24, 186, 288, 50));
    }

    /// <summary>
    /// Like Role, but both answers send the same action and differ in the value sent with it: true
    /// for Yes, false for No.
    /// </summary>
    static SceneObject Answer(string text, bool hasCode, out FormOption option)
    {
        SceneObject outline = Outline(FormOption.Inactive, 3, Theme.PanelRadius).Fill().Out(out RoundedImage line);
        SceneObject caption = Text(text, new TextStyle(24, 700, FormOption.InactiveWords) { Align = TextAlign.Center }).Fill().Out(out Label label);
        // The caption is a mark too. As a Label it falls back to InactiveWords, the colour it is
        // built with, so the first Show causes no jump.
        option = new FormOption { Marks = [line, label] };
        return Pressable(ButtonLook.Secondary with { Radius = Theme.PanelRadius }).Named(text)
            .Sends(ACTIONS.REGISTER_PANEL_USE_TEAM_INVITE_CODE, hasCode).With(option).Holding(outline, caption);
    }

    /// <summary>
    /// Needs a different field for every call, because Add throws on a key that is already there.
    /// </summary>
    static SceneObject AccountField(string name, FIELD field, ACTIONS entered, Dictionary<FIELD, TextField> fields)
    {
        // The field decides whether the input is a password, so both password inputs are treated
        // alike without a further argument.
        SceneObject row = Field(name, name, entered, out TextField input, isPassword: field is FIELD.REG_PASS or FIELD.REG_PASS_CONFIRM);
        fields.Add(field, input);
        return row;
    }

    /// <summary>
    /// The caption takes the top 18 and the input starts at 22, so a row of 78 leaves 56 for the
    /// input. The width follows the row, which is why the same helper serves rows of 336 and of
    /// 688.
    /// </summary>
    static SceneObject Field(string name, string hint, ACTIONS entered, out TextField field, bool isPassword = false)
    {
        SceneObject input = TextField(hint, isPassword).Named(name).Out(out field)
            .With(new UIVanillaInputHandler { InputEndEditAction = entered, Option_OnValueChanged = true });
        return Box(Text(name, Theme.Caption, Theme.Text2).Pin(Side.TopLeft, 0, 0, 330, 18), input.Fill(new Padding(0, 22, 0, 0)));
    }

    static SceneObject Next() =>
        Button("Next", ButtonLook.Primary, "next").IconLast().Named("Next").Sends(ACTIONS.REGISTER_PANEL_NEXT);
}
