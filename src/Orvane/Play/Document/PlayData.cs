namespace Orvane;

public enum PLAY_STATUS { NONE, NEW, UPDATED }

public enum COURT_TYPE { NONE, BASKETBALL_NCAA, BASKETBALL_NBA, ULTIMATE_FULL, SOCCER_FULL }

/// <summary>
/// What a coach drew: variants of one play for the same players. The playbook owns it; whoever shows it shares it,
/// so that choosing an option or mirroring reaches everybody.
/// </summary>
public sealed class PlayData
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; init; } = "";
    public PlayerStorage Players { get; init; } = new();
    public PlayTimingData[] PlayOptions { get; init; } = [];

    /// <summary>The selected option.</summary>
    public PlayTimingData PlayTiming => PlayOptions[PlayOption];

    public int PlayOption { get; private set; }
    public bool IsMirrored { get; private set; }

    /// <summary>Days since midnight of 30 December 1899, like all dates of plays; 0 when the document gives none.</summary>
    public double CreatedAt { get; init; }
    public double LastModified { get; init; }

    public PLAY_STATUS Status { get; set; }
    public COURT_TYPE CourtType { get; init; }
}
