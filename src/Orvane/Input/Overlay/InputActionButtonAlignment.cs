using System.Numerics;

namespace Orvane;

/// <summary>Where the practice buttons lie in their container, so that a thumb reaches all of them. Fractions from its lower-left corner.</summary>
static class InputActionButtonAlignment
{
    static readonly UIRectResizeData[][] Alone =
    [
        [],
        [At(0.30f, 0.20f, 0.80f, 0.70f)],
        [At(0.10f, 0.05f, 0.50f, 0.45f), At(0.30f, 0.50f, 0.70f, 0.90f)],
        [At(0.39f, 0.04f, 0.76f, 0.41f), At(0.04f, 0.37f, 0.41f, 0.74f), At(0.49f, 0.51f, 0.86f, 0.88f)],
        [At(0.00f, 0.315f, 0.37f, 0.685f), At(0.315f, 0.63f, 0.685f, 1.00f), At(0.63f, 0.315f, 1.00f, 0.685f), At(0.315f, 0.00f, 0.685f, 0.37f)],
    ];

    /// <summary>Around the right stick, which takes the middle.</summary>
    static readonly UIRectResizeData[][] BesideStick =
    [
        [],
        [At(-0.38f, 0.55f, 0.02f, 0.95f)],
        [At(-0.35f, 0.45f, 0.00f, 0.80f), At(-0.17f, 0.78f, 0.18f, 1.13f)],
        [At(-0.23f, 0.05f, 0.07f, 0.35f), At(-0.30f, 0.35f, 0.00f, 0.65f), At(-0.23f, 0.65f, 0.07f, 0.95f)],
        [At(-0.23f, 0.05f, 0.07f, 0.35f), At(-0.30f, 0.35f, 0.00f, 0.65f), At(-0.23f, 0.65f, 0.07f, 0.95f), At(0.65f, 0.93f, 0.95f, 1.22f)],
    ];

    public static IReadOnlyList<UIRectResizeData> GetButtonAlignmentForNButtons(int count, bool rightJoystickPresent) =>
        (rightJoystickPresent ? BesideStick : Alone).ElementAtOrDefault(count) ?? [];

    /// <summary>The facing stick takes the place of the pass button, which is held while one aims.</summary>
    public static UIRectResizeData GetActionJoystickAlignmentForNButtons(int count) => Alone[count][1];

    /// <summary>Leaves the facing stick more room.</summary>
    public static UIRectResizeData Shrink(UIRectResizeData slot)
    {
        Vector2 size = slot.AnchorMax - slot.AnchorMin;
        return slot with
        {
            AnchorMin = slot.AnchorMin + new Vector2(size.X * 0.1f, 0),
            AnchorMax = slot.AnchorMax - new Vector2(size.X * 0.1f, size.Y * 0.2f),
        };
    }

    static UIRectResizeData At(float left, float bottom, float right, float top) => new((left, bottom), (right, top), (0, 0), (0, 0), (0.5f, 0.5f));
}
