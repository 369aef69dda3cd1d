namespace Engine.Ui;

/// <summary>Overrules what an object would ask of the layout group that holds it. What is null stays as it is.</summary>
public sealed class LayoutElement : LayoutPart
{
    float? minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight;
    bool isIgnored;

    public float? MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float? MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float? PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float? PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    /// <summary>The share of what is left over when everybody has what they prefer.</summary>
    public float? FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float? FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>Stands where its anchors say, as if there were no group.</summary>
    public bool IsIgnored { get => isIgnored; set => Set(ref isIgnored, value); }

    internal Wish Apply(Wish? own, float size, float? min, float? preferred, float? flexible)
    {
        bool isSaid = min != null || preferred != null || flexible != null;
        Wish wish = own ?? (isSaid ? default : new Wish(size, size));
        float least = min ?? MathF.Min(wish.Min, preferred ?? wish.Min);
        return new Wish(least, MathF.Max(least, preferred ?? wish.Preferred), flexible ?? wish.Flexible);
    }
}
