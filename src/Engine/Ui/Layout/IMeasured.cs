namespace Engine.Ui;

/// <summary>
/// How much room something would like on one axis: at least <paramref name="Min"/>, well enough with
/// <paramref name="Preferred"/>, and a share of what is left over.
/// </summary>
public readonly record struct Wish(float Min, float Preferred, float Flexible = 0)
{
    public Wish Or(Wish other) =>
        new(MathF.Max(Min, other.Min), MathF.Max(Preferred, other.Preferred), MathF.Max(Flexible, other.Flexible));

    public Wish Plus(float more) => new(Min + more, Preferred + more, Flexible);
}

/// <summary>
/// A component whose content has a size of its own: texts, pictures, layout groups. When the wish changes,
/// <see cref="UiRect.NoteWish"/> tells the layout.
/// </summary>
public interface IMeasured
{
    Wish WishWidth();

    /// <summary>The height at a width that is settled by now.</summary>
    Wish WishHeight(float width);
}
