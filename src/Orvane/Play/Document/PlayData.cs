using System.Text.Json;
using Engine;

namespace Orvane;

public enum PLAY_STATUS { NONE, NEW, UPDATED }

public enum COURT_TYPE { NONE, BASKETBALL_NCAA, BASKETBALL_NBA, ULTIMATE_FULL, SOCCER_FULL }

/// <summary>
/// What a coach drew: variants of one play for the same players. The playbook owns it; whoever shows it shares it,
/// so that choosing an option or mirroring reaches everybody.
/// </summary>
public sealed class PlayData
{
    float mirrorAxis;

    public PlayData(JsonElement document)
    {
        Id = document.Text("id");
        Name = document.Text("name");
        Description = document.Text("description");
        PlayOptions = [.. document.Array("options").Select(option => new PlayTimingData(option, Name))];
        if (PlayOptions.Length == 0) throw new FormatException("A play needs at least one option.");
        Players = new PlayerStorage(document.Array("players"), document.Array("teams"));
        CreatedAt = document.Date("createdAt");
        LastModified = document.Date("lastModified");
        CourtType = document.Text("courtType") switch
        {
            // Soccer has one kind of field, and its documents write null for it.
            "" when document.Member("courtType") is { ValueKind: JsonValueKind.Null } => COURT_TYPE.SOCCER_FULL,
            "BasketballNcaaFull" => COURT_TYPE.BASKETBALL_NCAA,
            "BasketballNbaFull" => COURT_TYPE.BASKETBALL_NBA,
            "UltimateFull" => COURT_TYPE.ULTIMATE_FULL,
            _ => COURT_TYPE.NONE,
        };
    }

    public string Id { get; set; }

    /// <summary>The playlists may give the play another name than its document.</summary>
    public string Name { get; set; }
    public string Description { get; }
    public PlayerStorage Players { get; }
    public PlayTimingData[] PlayOptions { get; }

    /// <summary>The selected option.</summary>
    public PlayTimingData PlayTiming => PlayOptions[PlayOption];
    public int PlayOption { get; private set; }

    /// <summary>Whether the selected option is turned round; the others never are.</summary>
    public bool IsMirrored { get; private set; }

    /// <summary>Days since midnight of 30 December 1899, in universal time; 0 when the document gives no date.</summary>
    public double CreatedAt { get; }

    /// <inheritdoc cref="CreatedAt"/>
    public double LastModified { get; }
    public PLAY_STATUS Status { get; set; }
    public COURT_TYPE CourtType { get; }

    public string FullName => PlayOptions.Length < 2 ? Name : $"{Name} - {PlayTiming.optionName}";

    /// <summary>How many options have questions.</summary>
    public int NumQuizzes => OptionsWithQuestions().Count();

    public IEnumerable<int> OptionsWithQuestions() =>
        Enumerable.Range(0, PlayOptions.Length).Where(option => PlayOptions[option].QuestionsTimings.Count > 0);

    /// <summary>Selects an option as it was drawn. An index past the last one means any other option than the present one.</summary>
    public void SetOption(int optionIndex)
    {
        if (IsMirrored) MirrorPlay(mirrorAxis);
        PlayOption = optionIndex < PlayOptions.Length ? Math.Max(optionIndex, 0) : AnyOtherOption();
    }

    public void SetOptionFirst() => SetOption(0);

    public void SetOptionRandom() => SetOption(PlayOptions.Length);

    /// <summary>Turns the selected option round the line with this x, or back.</summary>
    public void MirrorPlay(float mirrorAxis)
    {
        this.mirrorAxis = mirrorAxis;
        IsMirrored = !IsMirrored;
        PlayTiming.Mirror(mirrorAxis, Players.playerIds);
    }

    public override string ToString() => $"{FullName} ({Id})";

    int AnyOtherOption() =>
        PlayOptions.Length == 1 ? 0 : (PlayOption + World.Current.Outside.Random.Next(1, PlayOptions.Length)) % PlayOptions.Length;
}
