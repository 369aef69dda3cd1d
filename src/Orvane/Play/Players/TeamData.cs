/*
 * Reads one team from a play's JSON and turns its listed player ids into the prefixed form that
 * PlayerData.Id has, so that the two can be matched.
 */
using System.Text.Json;
using Engine;

namespace Orvane;

public enum TEAM_ICON { CIRCLE, LINE }

/// <summary>One of the two sides of a play.</summary>
public sealed class TeamData
{
    /// <summary>
    /// PlayerData compares the team's name with this exact text to set TeamIsOffense; any other
    /// name, even "offense", gives false.
    /// </summary>
    public const string Offense = "Offense";
    public const string Defense = "Defense";

    public TeamData(JsonElement team)
    {
        TeamId = team.RequiredText("id");
        TeamName = team.Text("name");
        TeamJerseyColor = Colors.UnparsedHexStringToColor(team.RequiredText("color"));
        // IconStyle names TeamId in its error message, so TeamId has to be set before this call.
        TeamPlayerIconStyle = IconStyle(team.Text("playerIconStyle"));
        // The JSON holds bare ids: "7" becomes "aut:7".
        PlayerIds = [.. team.Array("playerIds").Select(id => PlayerIdUtils.AutonomousPrefix + id)];
    }

    public string TeamId { get; }

    /// <summary><see cref="Offense"/> or <see cref="Defense"/>.</summary>
    public string TeamName { get; }
    public Color TeamJerseyColor { get; }

    /// <summary>How the team's players are drawn in a play's preview.</summary>
    public TEAM_ICON TeamPlayerIconStyle { get; }
    public string[] PlayerIds { get; }

    public bool IsDefensiveTeam() => TeamName == Defense;

    public override string ToString() => $"{TeamName} (Id: {TeamId})";

    TEAM_ICON IconStyle(string text)
    {
        if (text == "Line") return TEAM_ICON.LINE;
        // The match is case-sensitive: "line" is logged as an error and drawn as a circle.
        if (text != "Circle") World.Current.Log.Error($"Unrecognized Team Icon format of {text} sent to TeamData for id {TeamId}");
        return TEAM_ICON.CIRCLE;
    }
}
