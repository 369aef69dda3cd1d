using Engine.Ui;

namespace Orvane;

/// <summary>Shows what has been done and what has not.</summary>
public sealed class BoolProgressMarker : ProgressMarker
{
    /// <summary>Lies over the marker.</summary>
    public Image? passedImage { get; init; }

    public void SetProgress(IReadOnlyCollection<bool> done) => image.FillAmount = done.Count == 0 ? 0 : done.Count(each => each) / (float)done.Count;

    public void SetProgress(bool isDone)
    {
        image.Color = isDone ? Passed : NoData;
        if (passedImage != null) passedImage.Color = isDone ? ReadableOn(image.Color) : Globals.Colors.MenuMedium;
    }

    protected override void OnCreated() => image.Color = Passed;
}
