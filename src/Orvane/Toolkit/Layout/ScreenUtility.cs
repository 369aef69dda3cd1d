using Engine;

namespace Orvane;

/// <summary>Holds a device upright or on its side. A window has no orientation, so nothing is to be waited for.</summary>
public static class ScreenUtility
{
    public static IEnumerator<Wait> SwitchToLandscape() => Done();
    public static IEnumerator<Wait> SwitchToPortrait() => Done();
    public static IEnumerator<Wait> SwitchToAuto() => Done();

    static IEnumerator<Wait> Done()
    {
        yield break;
    }
}
