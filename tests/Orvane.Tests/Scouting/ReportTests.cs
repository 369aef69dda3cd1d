/*
 * Checks how scouting reports and their quiz questions are read from service answers, and how the
 * queries for them are written. One sound report serves as the sample: it is loaded as it is, then
 * again with one piece at a time replaced by something unreadable. Both go through the store, so
 * reading is tested together with the state it ends up in. The queries are compared as plain text,
 * without a service.
 */
using Xunit;

namespace Orvane.Tests;

public sealed class ReportTests : StoreFixture
{
    /// <summary>
    /// The gaps are deliberate: "ast" has a label but no value, the assists are null, and the
    /// second row of offensive figures is empty.
    /// </summary>
    const string Report = """
        {"data":{"getScoutingReport":{"id":"r1","gameDate":"2026-03-05T18:00:00Z","team":{},"opponent":{
          "name":"Gulls","players":[{"fullName":"Ann Lee","statsourceId":"p1","height":70,"jerseyNumber":7,
            "boxScore":{"data":[{"data":[{"key":"pts","value":"12"}]}],"statLabels":[{"key":"pts","label":"Points"},{"key":"ast","label":"Assists"}]},
            "currentSeasonStats":{"average":{"points":11.5,"assists":null}}}],
          "significantOffensiveStats":{"name":"Offense","data":[{"data":[{"key":"pts","value":"80"}]},{"data":[]}],
            "statLabels":[{"key":"pts","label":"Points"}]}}}}}
        """;

    [Fact]
    public void A_report_is_read_and_shown_and_gone_after_signing_out()
    {
        store.Dispatch(ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT, Report);
        ScoutingReportOpponent opponent = state.ConfigState.ScoutingReportsById[state.ConfigState.ActiveScoutingReportId].Opponent;
        ScoutingReportPlayer player = opponent.GetPlayerWithId("p1")!;
        // The jersey number is a number in the JSON but is kept as text.
        Assert.Equal(("Gulls", "Ann Lee", "7", 70), (opponent.Name, player.FullName, player.JerseyNumber, player.Height));
        // A labelled key without a value reads "N/A" for a player.
        Assert.Equal(("Points", "12", "N/A"), (player.BoxScore!.LabelByKey("pts"), player.BoxScore.DataByKey("pts"), player.BoxScore.DataByKey("ast")));
        Assert.Equal((11.5f, null), (player.CurrentSeasonStats!.Average!["points"], player.CurrentSeasonStats.Average["assists"]));
        // One entry for each row of data. The empty second row gives an empty text, so the entries
        // still line up with the rows.
        Assert.Equal(["80", ""], opponent.SignificantOffensiveStats.DataByKey("pts"));
        Assert.Null(player.LatestGamesStats);

        store.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        Assert.Empty(state.ConfigState.ScoutingReportsById);
    }

    [Theory]
    [InlineData("\"2026-03-05T18:00:00Z\"", "\"some day\"")]
    [InlineData("\"players\":[", "\"players\":[null,7,{\"fullName\":\"Bo\",\"boxScore\":[1],\"height\":\"tall\",\"jerseyNumber\":{\"a\":1}},")]
    [InlineData("\"statLabels\":[{\"key\":\"pts\"", "\"statLabels\":[5,{\"label\":\"?\"},{\"key\":\"pts\",\"label\":\"Points\"},{\"key\":\"pts\"")]
    [InlineData("{\"key\":\"pts\",\"value\":\"12\"}", "{\"key\":\"pts\",\"value\":\"12\"},{\"key\":\"pts\",\"value\":\"13\"},\"x\"")]
    [InlineData("\"name\":\"Gulls\",", "\"name\":\"Gulls\",\"playerGroups\":[{\"players\":3},[]],\"groupStats\":7,\"gameGroups\":{\"latestGames\":{\"opponent\":\"?\"}},")]
    public void A_report_does_without_what_cannot_be_read(string sound, string damaged)
    {
        // Replace does nothing when the text is not found, and the case would then pass without
        // any damage. This makes sure that the piece is there.
        Assert.Contains(sound, Report);
        store.Dispatch(ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT, Report.Replace(sound, damaged));
        ScoutingReportOpponent opponent = state.ConfigState.ActiveScoutingReport!.Opponent;
        ScoutingReportPlayer player = opponent.GetPlayerWithId("p1")!;
        // Where "pts" is given twice, as 12 and then 13, the first value stands.
        Assert.Equal(("Gulls", "Ann Lee", 70, "12"), (opponent.Name, player.FullName, player.Height, player.BoxScore!.DataByKey("pts")));
        Assert.Equal(["pts", "ast"], player.BoxScore.Keys);
        Assert.Equal(["80", ""], opponent.SignificantOffensiveStats.DataByKey("pts"));
        // Players that are null or a bare number are dropped. Bo stays, with 0 and an empty text
        // for what could not be read. In the cases without other players this checks nothing.
        Assert.All(opponent.Players.Where(other => other != player), other => Assert.Equal(("Bo", 0, ""), (other.FullName, other.Height, other.JerseyNumber)));
    }

    [Theory]
    [InlineData("""{"data":null}""", null)]
    [InlineData("""{"data":{"getScoutingReport":{"questions":[{"__typename":"SortQuestion"}]}}}""", null)]
    [InlineData("""{"data":{"getScoutingReport":{"questions":[{"__typename":"SliderQuestion","prompt":"How many?","answer":80,"errorMargin":0.1}]}}}""", "How many?")]
    public void Only_questions_that_can_be_asked_are_taken(string answer, string? prompt)
    {
        store.Dispatch(ACTIONS.LOAD_SCOUTING_REPORT_QUESTION, answer);
        // A question that cannot be used leaves no active question, so the prompt is null.
        Assert.Equal(prompt, state.ConfigState.ActiveScoutingReportQuestion?.Prompt);
    }

    [Fact]
    public void Queries_ask_for_everything_and_cannot_be_ended_from_inside()
    {
        string query = ScoutingReportGraphQLUtility.ScoutingReportQuery("abc");
        // The exact length pins the whole query: a field added or removed changes it and has to be
        // entered here. Equal counts of braces show that it is closed.
        Assert.Equal((24_013, 86, 86), (query.Length, query.Count(sign => sign == '{'), query.Count(sign => sign == '}')));
        Assert.StartsWith("""{getScoutingReport(id: "abc"){id,gameDate,""", query);

        // The quote and the backslash in the id must come out escaped, so that they stay inside
        // the quoted argument and cannot end it.
        string question = ScoutingReportGraphQLUtility.PlayerQuestionQuery("a\"b\\", "bestFreeThrowShooters");
        Assert.StartsWith(
            """{getScoutingReport(id: "a\"b\\"){questions(playerStatGroupName: "bestFreeThrowShooters"){__typename,... on SortQuestion{""", question);
        Assert.EndsWith("... on SliderQuestion{prompt,answer,errorMargin}}}}", question);
        // A null id or group name is written as an empty text.
        Assert.Equal("""{getScoutingReport(id: ""){questions(teamStatGroupName: ""){""".Length + 402 + 3,
            ScoutingReportGraphQLUtility.TeamQuestionQuery(null, null).Length);
    }
}
