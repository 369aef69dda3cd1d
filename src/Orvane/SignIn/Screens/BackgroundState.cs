/*
 * Holds the fixed layouts that BackgroundResizerComponent applies: one for the ring per screen
 * shape, and two for the logo, with and without registration.
 */
namespace Orvane;

/// <summary>Where the sign-in's logo and ring of dots lie on upright and on wide screens.</summary>
public static class BackgroundState
{
    public static readonly UIRectResizeData BackgroundAccentRect_forLandscapeScreens = new((1, 1), (1, 1), (50, -50), (50, -50), (0.5f, 0.5f));
    public static readonly UIRectResizeData BackgroundAccentRect_forPortraitScreens = new((0, 0), (0, 0), (-200, 420), (-200, 420), (0.5f, 0.5f));
    public static readonly UIRectResizeData LogoRect_forLandscapeScreens = new((0, 0.4f), (0.5f, 0.8f), (70, 0), (-320, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData LogoRect_forPortraitScreens = new((0.35f, 0.73f), (0.65f, 0.93f), (0, 0), (0, 0), (0.5f, 0.5f));
    /// <summary>
    /// Against the usual wide layout, the first two pairs shrink from 0–0.5 to 0.05–0.15 across and
    /// keep 0.4–0.8.
    /// </summary>
    public static readonly UIRectResizeData LogoDuringRegisterRect_forLandscapeScreens = new((0.05f, 0.4f), (0.15f, 0.8f), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData LogoDuringRegisterRect_forPortraitScreens = new((0.35f, 0.85f), (0.65f, 0.975f), (0, 0), (0, 0), (0.5f, 0.5f));
}
