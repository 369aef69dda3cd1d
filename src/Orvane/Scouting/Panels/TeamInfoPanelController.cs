using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>In what the opponent stands out, with the ball and without it.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class TeamInfoPanelController : TablesPanel
{
    /// <summary>Under these names the service has questions about the two tables.</summary>
    public const string Offense = "significantOffensiveStats", Defense = "significantDefensiveStats";

    static string TemplatePath(Props props) => "TeamInfoPanel";

    [Template("TeamInfoPanel")]
    public static SceneObject Build() =>
        StatTables.Build(PlaybookScreen.Message("stats", "No figures yet", "This report says nothing about the team."))
            .Named("TeamInfoPanel").With(new TeamInfoPanelController());

    protected override IEnumerable<StatTableContent> TablesOf(ScoutingReportOpponent opponent)
    {
        if (HasRows(opponent.SignificantOffensiveStats)) yield return TableOf(opponent.SignificantOffensiveStats, Offense);
        if (HasRows(opponent.SignificantDefensiveStats)) yield return TableOf(opponent.SignificantDefensiveStats, Defense);

        static bool HasRows(TeamStatsGroup stats) => stats.Keys.Skip(1).Any();
    }

    /// <summary>The first key names the columns; each of the others is a row.</summary>
    static StatTableContent TableOf(TeamStatsGroup stats, string id)
    {
        string[] keys = [.. stats.Keys];
        TableColumn[] columns =
        [
            new(stats.LabelByKey(keys[0]), 0.75f),
            .. stats.DataByKey(keys[0]).Select(name => StatTableContent.Figures(name)),
        ];
        return new StatTableContent(stats.Name, columns, [.. keys.Skip(1).Select(Row)], (QUESTION_SUBJECT.TEAM_STAT_GROUP, id));

        string[] Row(string key) => [stats.LabelByKey(key), .. stats.DataByKey(key).Select(StatTableContent.Figure)];
    }
}
