/*
 * Defines a team and its looks as the state holds them. A team starts with only its id;
 * TeamConfigurationMiddleware fills in the rest as it loads. Courts and jerseys are told apart by
 * label within a team, and adding one can shift the positions of others, so a position is valid
 * only for the list it was taken from.
 */
using Engine;
using Engine.Rendering;

namespace Orvane;

public partial class TeamConfigurationState
{
    public sealed class Team(string id)
    {
        public string Id { get; } = id;
        public PixelImage? LogoImage { get; set; }
        public Color PrimaryColor { get; set; }
        /// <summary>
        /// Stays null when the team's court picture could not be had.
        /// </summary>
        public Court? DefaultCourt { get; set; }

        /// <summary>In the order of their labels, each label once.</summary>
        public List<Court> AvailableCourts { get; private set; } = [];

        /// <inheritdoc cref="AvailableCourts"/>
        public List<Jersey> AvailableJerseys { get; private set; } = [];

        /// <summary>
        /// The team's own DefaultCourt does not count.
        /// </summary>
        public bool HasCustomCourt => AvailableCourts.Count > 0;
        public bool HasCustomJersey => AvailableJerseys.Count > 0;

        /// <summary>False when the team has one with this label already.</summary>
        public bool AddCourt(Court court)
        {
            if (AvailableCourts.Exists(each => each.Label == court.Label)) return false;
            // Makes a new list, so a holder of the old one sees no change. Adding "A" to a list
            // with "B" moves "B" from index 0 to 1.
            AvailableCourts = [.. AvailableCourts.Append(court).OrderBy(each => each.Label, UserLanguage.ByName)];
            return true;
        }

        /// <inheritdoc cref="AddCourt"/>
        public bool AddJersey(Jersey jersey)
        {
            if (AvailableJerseys.Exists(each => each.Label == jersey.Label)) return false;
            AvailableJerseys = [.. AvailableJerseys.Append(jersey).OrderBy(each => each.Label, UserLanguage.ByName)];
            return true;
        }
    }

    /// <summary>
    /// Compared by reference: LookChoice finds a court again only if it is the same object.
    /// </summary>
    public sealed class Court
    {
        public string? Label { get; set; }

        /// <summary>The lines; none while or when they could not be loaded.</summary>
        public PixelImage? Image { get; set; }
        public Color OutlineColor { get; set; }
    }

    public sealed class Jersey
    {
        public string? Label { get; set; }
        public JerseyColorSet JerseyColors { get; set; }

        /// <summary>
        /// NumberOutline keeps its value, as it is not among the parameters.
        /// </summary>
        public void SetColors(string primary, string secondary, string fill) => JerseyColors = JerseyColors with
        {
            Primary = Colors.UnparsedHexStringToColor(primary),
            Secondary = Colors.UnparsedHexStringToColor(secondary),
            NumberFill = Colors.UnparsedHexStringToColor(fill),
        };
    }

    /// <summary>
    /// Compares by value, which lets the middleware recognise a jersey by its colours.
    /// </summary>
    public readonly record struct JerseyColorSet(Color Primary, Color Secondary, Color NumberOutline, Color NumberFill);
}
