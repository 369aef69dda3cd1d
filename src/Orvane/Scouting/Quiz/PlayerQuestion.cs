using System.Text.Json;

namespace Orvane;

/// <summary>Makes a question out of a player's own figures, since the service has questions about groups only.</summary>
public static class PlayerQuestion
{
    /// <summary>An estimate may be this far off, however small the figure is.</summary>
    const float LeastMargin = 1.5f, UsualMargin = 0.1f;

    /// <summary>Among so many a question is chosen: small figures are hard to set on a long scale.</summary>
    const int Highest = 4;

    public static bool CanAsk(ScoutingReportPlayer player) => Figures(player).Any();

    /// <summary>As the service would answer.</summary>
    public static string About(ScoutingReportPlayer player, Random lot)
    {
        (string label, float figure) = lot.GetItems(Figures(player).OrderByDescending(each => each.Figure).Take(Highest).ToArray(), 1)[0];
        var question = new
        {
            __typename = nameof(SliderQuestion),
            prompt = $"{player.FullName} in the latest game: {label}?",
            answer = figure,
            errorMargin = MathF.Max(UsualMargin, LeastMargin / figure),
        };
        return JsonSerializer.Serialize(new { data = new { getScoutingReport = new { questions = new[] { question } } } });
    }

    /// <summary>Those that an estimate can reach.</summary>
    static IEnumerable<(string Label, float Figure)> Figures(ScoutingReportPlayer player) =>
        from key in player.BoxScore?.Keys ?? []
        let figure = Keys.FigureOf(player.BoxScore!.DataByKey(key))
        where figure is > 0 and <= 100
        select (player.BoxScore!.LabelByKey(key), figure.Value);
}
