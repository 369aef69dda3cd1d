using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>What the fingers on the field have done since the frame before, all at once: they may move, spread and turn together.</summary>
/// <param name="Focus">The middle between them, in pixels.</param>
/// <param name="Scale">Above 1 they spread.</param>
/// <param name="Degrees">Positive against the clock.</param>
public readonly record struct FingerStep(int Count, Vector2 Focus, Vector2 Delta, float Scale, float Degrees);

/// <summary>Follows the fingers that were put on the field. A finger that hardly moves is a tap and moves nothing.</summary>
public sealed class FingerGesture
{
    /// <summary>In canvas units.</summary>
    const float TapTolerance = 8;

    readonly SortedDictionary<int, (Vector2 Start, Vector2 Before, Vector2 Now)> fingers = [];

    /// <summary>Some finger has moved far enough to mean it.</summary>
    public bool IsExecuting { get; private set; }

    public int Count => fingers.Count;

    public void Down(int finger, Vector2 at) => fingers[finger] = (at, at, at);

    public void Move(int finger, Vector2 to, float pixelsPerUnit)
    {
        if (!fingers.TryGetValue(finger, out var known)) return;
        fingers[finger] = known with { Now = to };
        if (IsExecuting || Vector2.Distance(known.Start, to) <= TapTolerance * pixelsPerUnit) return;

        // What it took to tell this from a tap is not made up for, or the view would jump.
        IsExecuting = true;
        foreach (int each in fingers.Keys.ToArray()) fingers[each] = fingers[each] with { Before = fingers[each].Now };
    }

    /// <summary>True when the finger was only put down and lifted again.</summary>
    public bool Up(int finger)
    {
        bool wasTap = fingers.Remove(finger) && !IsExecuting && fingers.Count == 0;
        if (fingers.Count == 0) IsExecuting = false;
        return wasTap;
    }

    public void Clear()
    {
        fingers.Clear();
        IsExecuting = false;
    }

    public FingerStep Step()
    {
        Vector2 before = Middle(finger => finger.Before), now = Middle(finger => finger.Now);
        float spreadBefore = fingers.Values.Sum(finger => Vector2.Distance(finger.Before, before));
        float spreadNow = fingers.Values.Sum(finger => Vector2.Distance(finger.Now, now));
        float degrees = 0;
        if (fingers.Count > 1)
        {
            var first = fingers.Values.First();
            degrees = -Angles.Difference(Heading(first.Now - now), Heading(first.Before - before));
        }

        foreach (int each in fingers.Keys.ToArray()) fingers[each] = fingers[each] with { Before = fingers[each].Now };
        return new FingerStep(fingers.Count, now, now - before, spreadBefore > 1 && spreadNow > 1 ? spreadNow / spreadBefore : 1, degrees);
    }

    Vector2 Middle(Func<(Vector2 Start, Vector2 Before, Vector2 Now), Vector2> place) =>
        fingers.Values.Aggregate(Vector2.Zero, (sum, finger) => sum + place(finger)) / Math.Max(fingers.Count, 1);

    static float Heading(Vector2 v) => MathF.Atan2(v.Y, v.X) * Angles.ToDegrees;
}
