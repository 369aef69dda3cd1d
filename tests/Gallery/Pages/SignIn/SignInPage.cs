/*
 * Brings the program's sign-in scene into one named state per page. Open loads the program's first
 * scene with web requests answered by a mock, steps frames until the login scene is loaded and
 * idle, accepts the legal agreements, and only then runs the state's function. Those functions
 * work mostly through store actions, and through Type where text has to stand in a field.
 */
using Engine;
using Orvane;
using static Orvane.APIRequest;

namespace Gallery.Pages;

/// <summary>The program's own sign-in scene in every state that a user can bring it into.</summary>
sealed class SignInPage : Page
{
    const string Email = "maria.lindqvist@northside-ultimate.org";

    /// <summary>
    /// The keys are also the page names, so a new entry is a new page. The functions run at the end
    /// of Open and read World.Current then, not when the dictionary is made.
    /// </summary>
    static readonly Dictionary<string, Action<OrvaneStore>> States = new()
    {
        ["sign-in"] = _ => { },
        ["sign-in/error"] = store =>
        {
            store.Dispatch(ACTIONS.LOGIN_EMAIL_AUTOFILL, Email);
            // The password is put into the field itself, while the email goes in through an
            // action.
            Type("LoginPanel", "Password", "password");
            store.Dispatch(ACTIONS.LOGIN_SHOW_ERROR, new InvalidFormInputException(FIELD.LOGIN_PASS, LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE));
        },
        ["sign-in/waiting"] = store =>
        {
            // Replaces the mock set in Open with one that never calls back, so the login stays
            // waiting. It has to be in place before the submit.
            Mocks.HTTPRequestSend = (_, _) => { };
            store.Dispatch(ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, Email);
            store.Dispatch(ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED, "password");
            store.Dispatch(ACTIONS.LOGIN_SUBMIT_LOGIN);
        },
        ["sign-in/offline"] = store => store.Dispatch(ACTIONS.LOGIN_NO_INTERNET),
        ["sign-in/offline/saved-plays"] = store =>
        {
            // The last user and a file in that user's folder must exist before the action, as they
            // are what sets this state apart from plain "sign-in/offline".
            Globals.SetLastUserId("u1");
            World.Current.Outside.Data.WriteText($"{FileUtility.FolderOf("u1")}/{UserData.FileName}", "{}");
            store.Dispatch(ACTIONS.LOGIN_NO_INTERNET);
        },
        ["sign-in/service-down"] = store => store.Dispatch(ACTIONS.LOGIN_ORVANE_SERVICE_DOWN),
        ["sign-in/update"] = _ => World.Current.Scenes.Objects().Select(each => each.Get<UpdatePanelComponent>()).First(each => each != null)!.Announce(),
        ["sign-in/accept"] = store => store.Dispatch(ACTIONS.SETTINGS_SET_INT, (SETTINGS.LEGAL_TERMS_ACCEPTED, -1)),
        ["sign-in/read"] = store => store.Dispatch(ACTIONS.LOGIN_LEGAL_SHOW, LEGAL_PAGE.PRIVACY_POLICY),
        ["register/role"] = store =>
        {
            store.Dispatch(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.REGISTER_ROLE_SELECT);
            store.Dispatch(ACTIONS.REGISTER_PANEL_ACCOUNT_SELECT_PLAYER);
        },
        ["register/invitation"] = store =>
        {
            store.Dispatch(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.REGISTER_TEAM_INVITE);
            store.Dispatch(ACTIONS.REGISTER_PANEL_USE_TEAM_INVITE_CODE, true);
        },
        ["register/account"] = store =>
        {
            store.Dispatch(ACTIONS.LOGIN_CHANGE_PAGE, LOGIN_PAGES.REGISTER_ACCOUNT_FORM);
            // The two passwords differ, in keeping with the error dispatched below. That error is
            // dispatched directly and doesn't come from a check of these fields.
            foreach ((string field, string text) in ((string, string)[])[("Email", Email), ("First Name", "Maria"), ("Last Name", "Lindqvist"),
                ("Password", "fourteen-signs"), ("Confirm Password", "these are nineteen.")]) Type("Registration", field, text);
            store.Dispatch(ACTIONS.REGISTER_SHOW_ERROR, new InvalidFormInputException(FIELD.REG_PASS_CONFIRM, "Password and confirmation must match"));
        },
    };

    public override IEnumerable<string> Names => States.Keys;
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        Orvane.Content.Register(world);
        world.Get<StartOptions>().OpensDemoPlay = false;
        // Answers each request at once with status 200 and an empty JSON object, so the scene
        // loads without a network.
        Mocks.HTTPRequestSend = (_, answer) => answer(200, "{}");
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        OrvaneStore store = OrvaneStore.Instance;
        // Acting before the scene is loaded would fail in Type and in the update state, which
        // search the scene's objects.
        world.Frames.StepUntil(() => world.Scenes.Find(SceneState.LoginSceneName) is { IsLoaded: true } && !store.appState.LoadingState.IsLoading);
        // Marks each agreement as accepted in its present version, so that the other states aren't
        // covered by the request to accept. "sign-in/accept" takes one of them back by setting it
        // to -1.
        foreach (Agreement agreement in LegalPanelState.Agreements.Values) store.Dispatch(ACTIONS.SETTINGS_SET_INT, (agreement.Accepted, agreement.Version));
        world.Frames.Step();
        // A name that isn't a key throws here.
        States[name](store);
    }

    /// <summary>
    /// Takes the first object with the screen's name and throws if there is none, or if it has no
    /// such field.
    /// </summary>
    static void Type(string screen, string field, string text) =>
        World.Current.Scenes.Objects().First(each => each.Name == screen).Find(field)!.Get<Engine.Ui.TextField>()!.Text = text;
}
