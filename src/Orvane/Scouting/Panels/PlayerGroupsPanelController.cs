/*
 * Turns each player group of the opponent into a sortable table with a row for each player.
 * TablesPanel does the rendering and hands TablesOf to StatTables, which calls it only when
 * another report arrives.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The opponent's players whom one has to know, sorted by what they do best or worst.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class PlayerGroupsPanelController : TablesPanel
{
    /// <summary>
    /// A label of 11 characters keeps a share of 1 and one of 12 gets 1.25, as does a shorter one
    /// with a percent sign.
    /// </summary>
    const int LongestNarrowLabel = 11;

    static string TemplatePath(Props props) => "PlayerGroupsPanel";

    [Template("PlayerGroupsPanel")]
    public static SceneObject Build() =>
        StatTables.Build(PlaybookScreen.Message("player-groups", "No groups yet", "This report compares no players."))
            .Named("PlayerGroupsPanel").With(new PlayerGroupsPanelController());

    protected override IEnumerable<StatTableContent> TablesOf(ScoutingReportOpponent opponent) => opponent.PlayerGroups.Select(TableOf);

    /// <summary>Shares have longer names than counts, as a rule.</summary>
    static bool IsWide(string label) => label.Contains('%') || label.Length > LongestNarrowLabel;

    static StatTableContent TableOf(PlayerGroup group)
    {
        TableColumn[] columns =
        [
            new("Player", 3),
            .. group.Labels.Select(label => StatTableContent.Figures(label, IsWide(label) ? 1.25f : 1)),
        ];
        (QUESTION_SUBJECT, string) about = (QUESTION_SUBJECT.PLAYER_STAT_GROUP, group.Id);
        return new StatTableContent(group.Name, columns, [.. group.Players.Select(Row)], about) { CanSort = true };

        // Cells follow the order of group.Keys while the headings follow group.Labels, so the two
        // must run in step for figures to stand under their own names.
        string[] Row(PlayerGroupPlayer player) =>
            [player.PlayerName, .. group.Keys.Select(player.DataByKey).Select(StatTableContent.Figure)];
    }
}
