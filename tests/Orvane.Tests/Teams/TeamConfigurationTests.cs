/*
 * Checks the reducer that keeps the teams, their courts and jerseys, and which of these are
 * chosen. Most tests send a list of actions through Reduce, which starts from an empty state, and
 * look at the state that comes out; TeamWith builds the teams they store. Courts are chosen by
 * number, where 0 is the default court and added ones count from 1. The last test checks how a
 * jersey reads its colours.
 */
using Engine;
using static Orvane.NetworkState.NetworkStatus;
using Court = Orvane.TeamConfigurationState.Court;
using Jersey = Orvane.TeamConfigurationState.Jersey;
using Team = Orvane.TeamConfigurationState.Team;

namespace Orvane.Tests;

public class TeamConfigurationTests
{
    static TeamConfigurationState Reduce(params ReadOnlySpan<(ACTIONS Action, object Data)> actions)
    {
        var state = new TeamConfigurationState();
        foreach ((ACTIONS action, object data) in actions)
            state = TeamConfigurationReducer.Reduce(state, new OrvaneAction(action, data));
        return state;
    }

    static Team TeamWith(string id, string[] courts, string[] jerseys, bool hasDefault = true)
    {
        var team = new Team(id) { DefaultCourt = hasDefault ? new Court { Label = "Default" } : null };
        foreach (string label in courts) team.AddCourt(new Court { Label = label });
        foreach (string label in jerseys) team.AddJersey(new Jersey { Label = label });
        return team;
    }

    [Fact]
    public void TheFirstTeamStaysActiveAndEachNewDefaultCourtIsChosen()
    {
        TeamConfigurationState state = Reduce(
            (ACTIONS.STORE_TEAM_CONFIG, TeamWith("A", ["X", "Y"], [])), (ACTIONS.SET_TEAM_COURT, 2), (ACTIONS.STORE_TEAM_CONFIG, TeamWith("B", [], [])));
        Assert.Equal(("A", 0, "Default"), (state.ActiveTeamId, state.ActiveCourtIndex, state.GetActiveCourt()!.Label));

        // The mark is cleared first so that the later check can tell whether storing B again sets
        // it. That B is a new object with a known id, and the very same state comes back.
        state.UnsetDirtyRecursively();
        Assert.Same(state, TeamConfigurationReducer.Reduce(state, new OrvaneAction(ACTIONS.STORE_TEAM_CONFIG, TeamWith("B", [], []))));
        Assert.False(state.Dirty);
        Assert.Empty(TeamConfigurationReducer.Reduce(state, new OrvaneAction(ACTIONS.GAME_REFRESH_STORE)).Teams);
    }

    [Fact]
    public void TheFirstCourtOfATeamWithoutOneBecomesActive()
    {
        TeamConfigurationState state = Reduce((ACTIONS.STORE_TEAM_CONFIG, TeamWith("A", [], [], hasDefault: false)));
        Assert.Null(state.GetActiveCourt());
        state = TeamConfigurationReducer.Reduce(state, new OrvaneAction(ACTIONS.ADD_COURT_TO_TEAM, ("A", new Court { Label = "M" })));
        // Place 0 belongs to the default court even when there is none, so the first added court
        // gets 1.
        Assert.Equal((1, "M"), (state.ActiveCourtIndex, state.GetActiveCourt()!.Label));
    }

    [Fact]
    public void WhatSortsBeforeTheChosenOneDoesNotChangeTheChoice()
    {
        TeamConfigurationState state = Reduce(
            (ACTIONS.STORE_TEAM_CONFIG, TeamWith("A", ["M"], ["M"])), (ACTIONS.STORE_TEAM_CONFIG, TeamWith("B", [], ["Z"])),
            (ACTIONS.SET_TEAM_COURT_BY_LABEL, "M"), (ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL, "M"), (ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL, "Z"),
            (ACTIONS.ADD_COURT_TO_TEAM, ("A", new Court { Label = "C" })), (ACTIONS.ADD_JERSEY_TO_TEAM, ("A", new Jersey { Label = "C" })));
        // Adding C moves M from place 1 to 2, and the chosen number moves with it. Jerseys are
        // numbered through both teams, C, M, Z, so the Z of team B is 3.
        Assert.Equal((2, "M"), (state.ActiveCourtIndex, state.GetActiveCourt()!.Label));
        Assert.Equal(("M", "Z"), (state.ActiveOffenseJersey!.Label, state.ActiveDefenseJersey!.Label));
        Assert.Equal(3, state.ActiveDefenseJerseyIndex);

        // The search by label passes over the default court, so asking for its label leaves the
        // state as it was.
        Assert.Same(state, TeamConfigurationReducer.Reduce(state, new OrvaneAction(ACTIONS.SET_TEAM_COURT_BY_LABEL, "Default")));
    }

    [Fact]
    public void AfterEachSessionOneWearsWhatOneHadChosenBeforeIt()
    {
        (ACTIONS, object) joins = (ACTIONS.NETWORK_STATUS, IS_CONNECTED_CLIENT), leaves = (ACTIONS.NETWORK_STATUS, NONE);
        (ACTIONS, object) coachs = (ACTIONS.SET_JERSEY_OFFENSE, 0);
        // Leaving the first session brings back Away (1), then Home (2) is picked. If the second
        // join did not save the choice anew, leaving would bring back Away.
        TeamConfigurationState state = Reduce(
            (ACTIONS.STORE_TEAM_CONFIG, TeamWith("A", [], ["Away", "Home"])), (ACTIONS.SET_JERSEY_OFFENSE, 1), joins, coachs, leaves,
            (ACTIONS.SET_JERSEY_OFFENSE, 2), joins, coachs, leaves);
        Assert.Equal("Home", state.ActiveOffenseJersey?.Label);
    }

    [Fact]
    public void ColoursComeFromTextsAndTheNumbersOutlineStays()
    {
        using World.Scope scope = new World().Enter();
        var jersey = new Jersey();
        jersey.SetColors("#FF8000", "00FF00", "0000FF");
        // The texts fill the first, second and fourth colours, with or without a leading #; the
        // third keeps its default.
        Assert.Equal(new(new Color(1, 128 / 255f, 0), new Color(0, 1, 0), default, new Color(0, 0, 1)), jersey.JerseyColors);
    }
}
