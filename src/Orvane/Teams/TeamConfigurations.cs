/*
 * Holds a team's look as nested plain data, from the outer envelope through the team's id down to
 * its courts, jerseys and appearances. Every property may be null, and nothing here checks or
 * converts the values. The ToString methods call one another from the outside in and build one
 * indented text for reading; they share the indentation between them, so a change to one has to
 * fit the others.
 */
using System.Text;

namespace Orvane;

/// <summary>How a user's team wants its court, logo and jerseys to look, as the service sends it. Colours are texts like "#C61A24".</summary>
public sealed class TeamConfigurations
{
    /// <summary>Where downloaded pictures of teams are kept.</summary>
    public const string FolderName = "TeamData";

    public TeamConfiguration? Data { get; set; }

    /// <summary>
    /// Null, not an empty text, when there is no Data.
    /// </summary>
    public override string? ToString() => Data?.ToString();
}

public sealed class TeamConfiguration
{
    public string? TeamId { get; set; }
    public TeamConfigurationData? Data { get; set; }

    /// <summary>
    /// Interpolation writes null as nothing, so without Data only the team's line is left.
    /// </summary>
    public override string ToString() => $"Team: {TeamId}\n{Data}";
}

public sealed class TeamConfigurationData
{
    public string? CourtOutlineColor { get; set; }
    public string? CourtUrl { get; set; }
    public string? LogoPngUrl { get; set; }
    public string? LogoSvgUrl { get; set; }
    public string? PrimaryColor { get; set; }
    public TeamCourt[]? AvailableCourts { get; set; }
    public TeamJersey[]? AvailableJerseys { get; set; }
    public TeamAppearance[]? AvailableTeamAppearances { get; set; }

    public override string ToString()
    {
        // The local Append below adds to this same builder, so the order of the calls is the order
        // of the sections.
        var text = new StringBuilder(
            $"\t\tCourt Outline: {CourtOutlineColor}\n\t\tPrimary Color: {PrimaryColor}\n\t\tCourt URL: {CourtUrl}\n" +
            $"\t\tLogo (PNG): {LogoPngUrl}\n\t\tLogo (SVG): {LogoSvgUrl}\n");
        Append("\t\tAvailableCourts:\n\t\t\t", AvailableCourts);
        Append("\t\tAvailableJerseys:\n\t\t\t", AvailableJerseys);
        // This heading ends without tabs, unlike the two above, because an appearance's text
        // begins with its own.
        Append("\t\tTeamAppearance:\n", AvailableTeamAppearances);
        return text.ToString();

        // One method serves the three kinds of entries because an array of a class can be passed
        // as object[]; entries turned into structs would no longer compile here. Null leaves out
        // the heading too, while an empty array still prints it.
        void Append(string heading, object[]? entries)
        {
            if (entries != null) text.Append(heading).AppendJoin("\n\t\t\t", entries);
        }
    }
}

public sealed class TeamCourt
{
    public string? Label { get; set; }
    public string? OutlineColor { get; set; }
    public string? Url { get; set; }

    /// <summary>
    /// The first line has no tabs of its own: the heading or the separator before it has already
    /// written three. The later lines bring theirs.
    /// </summary>
    public override string ToString() => $"Court Label: {Label}\n\t\t\tCourt Outline: {OutlineColor}\n\t\t\tCourt Url: {Url}\n";
}

public sealed class TeamJersey
{
    public string? Label { get; set; }
    public string? ColorPrimary { get; set; }
    public string? ColorSecondary { get; set; }
    public string? ColorNumberOutline { get; set; }
    public string? ColorNumberFill { get; set; }

    public override string ToString() =>
        $"Jersey Label: {Label}\n\t\t\tPrimary Color: {ColorPrimary}\n\t\t\tSecondary Color: {ColorSecondary}\n\t\t\tNumber Fill Color: {ColorNumberFill}\n";
}

public sealed class TeamAppearance
{
    public string? TeamName { get; set; }
    public string? TeamLocation { get; set; }
    /// <summary>
    /// A text and not a bool, so it is printed just as it was set.
    /// </summary>
    public string? MatchToTeamNameByDefault { get; set; }
    public string? JerseyColorPrimary { get; set; }
    public string? JerseyColorSecondary { get; set; }
    public string? JerseyColorNumberOutline { get; set; }
    public string? JerseyColorNumberFill { get; set; }

    /// <summary>
    /// Brings the tabs for its first line itself, as its heading ends with a line break.
    /// </summary>
    public override string ToString() =>
        $"\t\t\tTeam Name: {TeamName}\n\t\t\tTeam Location: {TeamLocation}\n\t\t\tMatch To Team Name By Default: {MatchToTeamNameByDefault}" +
        $"\n\t\t\tJersey Color Primary: {JerseyColorPrimary}\n\t\t\tJersey Color Secondary: {JerseyColorSecondary}" +
        $"\n\t\t\tJersey Color Number Outline: {JerseyColorNumberOutline}\n\t\t\tJersey Color Number Fill: {JerseyColorNumberFill}\n";
}
