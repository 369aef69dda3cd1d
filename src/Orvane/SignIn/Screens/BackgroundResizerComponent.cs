/*
 * Builds the sign-in's background and fits its logo and ring to the window's shape and the active
 * page. Render gives UIAutoResizeComponent one layout method for upright and one for wide windows,
 * and HasRegistrationChanged as the test that forces a new layout. That test also swaps the logos
 * and updates userIsRegistering, which the layout methods read to choose the logo's place. OnFrame
 * turns the ring independently of this.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The ground under the sign-in: a ring of dots that turns slowly, and the logo, which makes room for the registration.</summary>
[AutoGenerateComponentMethods]
public sealed partial class BackgroundResizerComponent : OrvaneComponent<BackgroundResizerComponent.Props>
{
    /// <summary>Degrees a second.</summary>
    public const float ROTE_SPEED = 3;

    /// <summary>
    /// Holds both logos, so one layout serves whichever is shown.
    /// </summary>
    public required UiRect Logo_UiRect { get; init; }
    public required UiRect BackgroundAccent_UiRect { get; init; }
    public required SceneObject LogoWithName { get; init; }
    public required SceneObject LogoAlone { get; init; }

    public struct Props
    {
        public LoginState LoginState;
        public CameraState CameraState;
    }

    /// <summary>
    /// The page state last acted upon. It starts as false, which matches Screen, where LogoAlone is
    /// off; the two must agree, because the logos are switched only on a change.
    /// </summary>
    bool userIsRegistering;

    /// <summary>
    /// The two tests exclude each other and meet at 1: a square window is laid out as upright.
    /// </summary>
    protected override IReadOnlyList<Element> Render() =>
    [
        UIAutoResizeComponent.Element.MainCamera(props.CameraState.MainCamera)
            .AspectRatioTests([new(ratio => ratio <= 1, setScreenForPortrait), new(ratio => ratio > 1, setScreenForLandscape)])
            .ForceUpdateTest(HasRegistrationChanged),
    ];

    /// <summary>
    /// Scaled by the frame's time, so the speed does not depend on the frame rate: a full turn
    /// takes 360 / 3 = 120 seconds.
    /// </summary>
    protected override void OnFrame() => BackgroundAccent_UiRect.Angle += ROTE_SPEED * World.Clock.FrameTime;

    /// <summary>
    /// Not a pure test: it is true once for each change and takes note of it, so a second caller
    /// would swallow the change and the layout would not follow.
    /// </summary>
    bool HasRegistrationChanged()
    {
        if (userIsRegistering == props.LoginState.ActivePage.RegistrationIsActive) return false;
        userIsRegistering = !userIsRegistering;
        LogoAlone.SetActive(userIsRegistering);
        LogoWithName.SetActive(!userIsRegistering);
        return true;
    }

    void setScreenForLandscape() => Lay(BackgroundState.BackgroundAccentRect_forLandscapeScreens,
        userIsRegistering ? BackgroundState.LogoDuringRegisterRect_forLandscapeScreens : BackgroundState.LogoRect_forLandscapeScreens);

    void setScreenForPortrait() => Lay(BackgroundState.BackgroundAccentRect_forPortraitScreens,
        userIsRegistering ? BackgroundState.LogoDuringRegisterRect_forPortraitScreens : BackgroundState.LogoRect_forPortraitScreens);

    void Lay(UIRectResizeData accent, UIRectResizeData logo)
    {
        accent.SetParametersOnAssociatedTransform(BackgroundAccent_UiRect);
        logo.SetParametersOnAssociatedTransform(Logo_UiRect);
    }

    [SceneContent(SceneState.LoginSceneName, order: -100)]
    public static SceneObject Screen()
    {
        BrandContent brand = BrandContent.Current;
        SceneObject withName = Column(0, default,
            Drawing(brand.Login_Vertical_Logo.Address).Sized(220, 196),
            Text(Configurator.GetCurrentSportAsString(), Theme.Control with { Align = TextAlign.Center }, Theme.Text2).Sized(220, 28));
        // The maker's row needs both the brand's Features flag and a secondary logo; otherwise the
        // column ends with the sport's name.
        if (brand is { Features: true, Secondary_Logo: { } maker })
            withName.Add(Row(6, default, Text(brand.FeaturesWording, Theme.Caption, Theme.Text3), Drawing(maker.Address).Sized(60, 20)).Sized(height: 30));
        withName.Set<VerticalLayout>(column => (column.FillsAcross, column.Align, column.Vertical) = (false, TextAlign.Center, TextVertical.Middle)).Fill();
        SceneObject alone = Drawing(brand.Icons.Default.Address).Pin(Side.Center, 0, 0, 96, 96).Off();
        SceneObject logo = Box(withName, alone).Named("Logo"), ring = Box().Named("Accents");
        // 30 dots, 12 degrees apart, fill the circle: the last stands at 348, so none falls on the
        // first.
        for (int i = 0; i < 30; i++) ring.Add(Accent(i * 12));
        // Wide screens give the starting layout; setScreenForPortrait replaces it in an upright
        // window.
        BackgroundState.LogoRect_forLandscapeScreens.SetParametersOnAssociatedTransform(logo.Get<UiRect>()!);
        BackgroundState.BackgroundAccentRect_forLandscapeScreens.SetParametersOnAssociatedTransform(ring.Get<UiRect>()!);

        return new SceneObject("Background", new Canvas { Rooms = [NarrowWindow.Room] }, new BackgroundResizerComponent
        {
            Logo_UiRect = logo.Get<UiRect>()!,
            BackgroundAccent_UiRect = ring.Get<UiRect>()!,
            LogoWithName = withName,
            LogoAlone = alone,
        }).Holding(new SceneObject("Ground", new UiRect(), new Fade { Color = Color.FromRgb(0x1B1A1D), Bottom = Theme.Ink0 }), ring, logo);
    }

    static SceneObject Accent(float degrees)
    {
        // The turned arm is (250, 250), so the ring's radius is about 354, not 250. At 0 degrees
        // the dot is pinned at (250, -250), at 90 degrees at (-250, -250).
        Vector2 place = Vector2.Transform(new Vector2(250), Matrix3x2.CreateRotation(degrees * Angles.ToRadians));
        return Pill(Theme.Ink3).Named("Accent").Pin(Side.Center, place.X, -place.Y, 16, 16).Set<Image>(dot => dot.CatchesPointer = false);
    }
}
