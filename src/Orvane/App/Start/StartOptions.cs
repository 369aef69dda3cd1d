namespace Orvane;

/// <summary>Ways around the sign-in, chosen before the program starts.</summary>
public sealed class StartOptions
{
    public RUN_MODES RunMode { get; set; } = RUN_MODES.NO_OVERRIDE_FROM_EDITOR;

    /// <summary>The text of a playbook to open at once. Like the mode it counts only in a development run.</summary>
    public string? Playbook { get; set; }

    /// <summary>Why this run has no folder for what the user does, if it has none.</summary>
    public string? KeepsNothingBecause { get; set; }

    /// <summary>Starts on the field with the playbook that comes along, its first play open, and knows of no sign-in.</summary>
    public bool OpensDemoPlay { get; set; } = true;

    /// <summary>The bar over the field has a button that leads to sessions. In a headset the menu always has one.</summary>
    public bool OffersSessions { get; set; } = Configurator.IsBuiltWith("Sessions");

    /// <summary>Who signs in gets reports about their team's next opponents.</summary>
    public bool OffersScouting { get; set; } = Configurator.IsBuiltWith("Scouting");
}
