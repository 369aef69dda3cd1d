namespace Orvane;

/// <summary>The labels that can be seen over the field at this moment.</summary>
sealed class LabelSet
{
    readonly List<FieldLabel> labels = [];

    public IReadOnlyList<FieldLabel> All => labels;

    /// <summary>Points at the practising user's own player, who has no label; the others keep clear of it.</summary>
    public OverheadArrow? OwnPointer { get; set; }

    public void Add(FieldLabel label) => labels.Add(label);
    public void Remove(FieldLabel label) => labels.Remove(label);
}
