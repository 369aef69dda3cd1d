namespace Engine;

/// <summary>How something gets from its start to its end: from 0..1 of the time to 0..1 of the way.</summary>
public static class TimingCurves
{
    public static float Linear(float x) => x;
    public static float EaseIn(float x) => x * x;
    public static float EaseOut(float x) => (2 - x) * x;
    public static float EaseInOut(float x) => x < 0.5f ? 2 * x * x : (4 - 2 * x) * x - 1;

    /// <summary>Lands on the end and bounces off it three times, each time lower.</summary>
    public static float EaseOutBounce(float x) => x switch
    {
        < 1 / 2.75f => Bounce(x, 0, 0),
        < 2 / 2.75f => Bounce(x, 1.5f, 0.75f),
        < 2.5f / 2.75f => Bounce(x, 2.25f, 0.9375f),
        _ => Bounce(x, 2.625f, 0.984375f),
    };

    static float Bounce(float x, float lowest, float height)
    {
        x -= lowest / 2.75f;
        return 7.5625f * x * x + height;
    }
}
