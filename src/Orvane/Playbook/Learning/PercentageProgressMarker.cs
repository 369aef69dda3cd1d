using System.Globalization;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Shows grades.</summary>
public sealed class PercentageProgressMarker : ProgressMarker
{
    /// <summary>From this grade on an option counts as learned.</summary>
    public const int Reached = 70;

    public Label? percentageText { get; init; }

    /// <summary>One entry for each option: the bar is as long as the share that has a grade, and lower grades count as none.</summary>
    public void SetProgress(IReadOnlyCollection<int?> scores)
    {
        int graded = scores.Count(score => score != null);
        image.FillAmount = scores.Count == 0 ? 0 : graded / (float)scores.Count;
        if (graded > 0) image.Color = GetColorForGrade((int)MathF.Round(scores.Sum(score => score >= Reached ? score.Value : 0) / (float)graded));
    }

    public void SetProgress(int? score)
    {
        image.Color = score is { } grade ? GetColorForGrade(grade) : NoData;
        if (percentageText == null) return;
        percentageText.Text = score?.ToString(CultureInfo.InvariantCulture) ?? "–";
        percentageText.Color = score == null ? Globals.Colors.MenuMedium : ReadableOn(image.Color);
    }
}
