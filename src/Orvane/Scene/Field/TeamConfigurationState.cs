using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>The looks of the user's teams, and which of them are worn and played on. Teams are shared by all copies of this slice.</summary>
public sealed class TeamConfigurationState : BaseStateContainer
{
    /// <summary>Holds the court and jerseys that a session's host sends.</summary>
    public const string DefaultTeamId = "DefaultTeam";

    public readonly List<Team> Teams = [];

    /// <summary>-1 = none.</summary>
    public int ActiveTeamIndex = -1;

    /// <summary>-1 = none, 0 = the team's own, n = its custom court n - 1.</summary>
    public int ActiveCourtIndex = -1;

    /// <summary>0 = none, n = custom jersey n - 1 of all teams.</summary>
    public int ActiveOffenseJerseyIndex;
    public int ActiveDefenseJerseyIndex;

    public bool HasCustomCourt => Teams.Exists(team => team.HasCustomCourt);
    public bool HasCustomJersey => Teams.Exists(team => team.AvailableJerseys.Count > 0);
    public List<Jersey> AllCustomJerseys => [.. Teams.SelectMany(team => team.AvailableJerseys)];
    public Jersey? ActiveOffenseJersey => JerseyAt(ActiveOffenseJerseyIndex);
    public Jersey? ActiveDefenseJersey => JerseyAt(ActiveDefenseJerseyIndex);
    public string ActiveTeamId => ActiveTeamIndex == -1 ? "" : Teams[ActiveTeamIndex].Id;

    public Court? GetActiveCourt() => GetCourtAtIndex(ActiveCourtIndex);
    public Court? GetCourtAtIndex(int index) => index == -1 || ActiveTeamIndex == -1 ? null : GetCourtAtIndex(ActiveTeamIndex, index);

    public Court? GetCourtAtIndex(int teamIndex, int courtIndex)
    {
        Team team = Teams[teamIndex];
        return courtIndex == 0 ? team.DefaultCourt : team.AvailableCourts[courtIndex - 1];
    }

    Jersey? JerseyAt(int index) => index == 0 ? null : AllCustomJerseys[index - 1];

    public sealed class Team(string id)
    {
        public string Id { get; } = id;
        public PixelImage? LogoImage { get; init; }
        public Color PrimaryColor { get; init; } = Color.Clear;
        public Court? DefaultCourt { get; init; }

        /// <summary>Sorted by label, which is unique among them.</summary>
        public IReadOnlyList<Court> AvailableCourts { get; private set; } = [];
        public IReadOnlyList<Jersey> AvailableJerseys { get; private set; } = [];

        public bool HasCustomCourt => AvailableCourts.Count > 0;

        public bool AddCourt(Court court)
        {
            if (AvailableCourts.Any(each => each.Label == court.Label)) return false;
            AvailableCourts = [.. AvailableCourts.Append(court).OrderBy(each => each.Label)];
            return true;
        }

        public bool AddJersey(Jersey jersey)
        {
            if (AvailableJerseys.Any(each => each.Label == jersey.Label)) return false;
            AvailableJerseys = [.. AvailableJerseys.Append(jersey).OrderBy(each => each.Label)];
            return true;
        }
    }

    /// <summary>The picture holds the lines.</summary>
    public sealed record Court(string? Label, PixelImage? Image, Color OutlineColor);

    public sealed record Jersey(string? Label, Jersey.JerseyColorSet JerseyColors)
    {
        public readonly record struct JerseyColorSet(Color Primary, Color Secondary, Color NumberOutline, Color NumberFill);
    }
}
