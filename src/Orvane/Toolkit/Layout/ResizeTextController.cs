using Engine;
using Engine.Ui;

namespace Orvane;

public static class ResizeTextController
{
    /// <summary>A size that is less than this much smaller than the next one looks like a mistake.</summary>
    const float Distinct = 0.85f;

    /// <summary>Lets texts shrink until they fit, then gives them as few different sizes as possible, or one and the same.</summary>
    public static IEnumerator<Wait> ResizeTexts(IReadOnlyList<Label> labels, bool forceSameSize)
    {
        foreach (Label label in labels) label.SmallestSize = label.SmallestSize > 0 ? label.SmallestSize : 1;
        yield return Wait.EndOfFrame;

        float[] settled = [.. labels.Select(label => label.SettledSize(label.Object.Get<UiRect>()!.Size))];
        List<float> kept = Keep(settled);
        for (int i = 0; i < labels.Count; i++)
        {
            labels[i].SmallestSize = 0;
            labels[i].FontSize = forceSameSize ? kept[0] : kept.Last(size => size <= settled[i]);
            labels[i].Color = labels[i].Color.WithAlpha(1);
        }
    }

    /// <summary>The sizes from the smallest on, without those that come too near to the one before.</summary>
    public static List<float> Keep(IEnumerable<float> sizes)
    {
        var kept = new List<float>();
        foreach (float size in sizes.Order())
            if (kept.Count == 0 || kept[^1] / size <= Distinct) kept.Add(size);
        return kept;
    }
}
