using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows the login form, or what can be done without a connection, and has a saved sign-in looked for when the scene opens.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LoginActivePageComponent : OrvaneComponent<LoginActivePageComponent.Props>
{
    public required SceneObject LoginPanel { get; init; }
    public required SceneObject NoInternetPanel { get; init; }

    /// <summary>Opens the plays on the device, when there are any.</summary>
    public required SceneObject LoadSavedPlaysButtonContainer { get; init; }

    /// <summary>The agreements, to be read again.</summary>
    public required SceneObject LegalLinks { get; init; }

    public struct Props
    {
        public LoginActivePageState ActivePage;
    }

    protected override void OnCreated() => Dispatch(ACTIONS.LOGIN_CHECK_ALREADY_LOGGED_IN);

    protected override IReadOnlyList<Element> Render()
    {
        LOGIN_PAGES page = props.ActivePage.ActivePage;
        LoginPanel.SetActive(page == LOGIN_PAGES.LOGIN);
        NoInternetPanel.SetActive(page is LOGIN_PAGES.NO_INTERNET_NO_CONFIG or LOGIN_PAGES.NO_INTERNET_CACHED_CONFIG);
        LoadSavedPlaysButtonContainer.SetActive(page == LOGIN_PAGES.NO_INTERNET_CACHED_CONFIG);
        LegalLinks.SetActive(!props.ActivePage.RegistrationIsActive);
        return NoChildren;
    }

    [SceneContent(SceneState.LoginSceneName)]
    public static SceneObject Screen()
    {
        SceneObject login = LoginTemplate.Build(), offline = NoConnectionTemplate.Build(out SceneObject savedPlays), links = Links();
        return new SceneObject("SignIn", new Canvas { Rooms = [NarrowWindow.Room] }, new LoginActivePageComponent
        {
            LoginPanel = login,
            NoInternetPanel = offline,
            LoadSavedPlaysButtonContainer = savedPlays,
            LegalLinks = links,
        }).Holding(login, offline.Off(), links);
    }

    /// <summary>The texts begin where the form does; around them is room for fingers.</summary>
    static SceneObject Links()
    {
        SceneObject links = Row(4).Named("LegalLinks");
        foreach ((LEGAL_PAGE page, Agreement agreement) in LegalPanelState.Agreements)
        {
            links.Add(Pressable(ButtonLook.Quiet).Named(agreement.File).Sends(ACTIONS.LOGIN_LEGAL_SHOW, page)
                .With(new HorizontalLayout { Padding = new Padding(12, 0, 12, 0) })
                .Holding(Text(agreement.Title, Theme.Compact with { Weight = 400 }, Theme.Text2)));
        }

        return links.Pin(Side.Bottom, 0, 22, 524, 52);
    }
}
