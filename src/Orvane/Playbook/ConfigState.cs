using Engine.Rendering;
using Kelvo;

namespace Orvane;

public enum CONFIG_STATUS { NONE, LOADING, AUTHENTICATED, AUTHENTICATED_WITH_MISSING_PLAYS }

/// <summary>The playbook that the user has, and how far they have come with it.</summary>
public sealed class ConfigState : BaseStateContainer
{
    public Config Config = new();
    public CONFIG_STATUS ConfigStatus;
    public UserData? CurrentUserData;

    /// <summary>The playbook that comes with the program.</summary>
    public string DemoConfigText = "";
    public string TutorialPlayId = "";

    /// <summary>What a play's preview is drawn on.</summary>
    public Dictionary<COURT_TYPE, PixelImage> CourtImageByType = [];
    public Dictionary<string, PlayProgressionData> PlayProgressionsById = [];

    public User ScoutingReportUser = new();

    /// <summary>The report on show; empty when there is none.</summary>
    public string ActiveScoutingReportId = "";
    public Dictionary<string, ScoutingReport> ScoutingReportsById = [];
    public ScoutingReport? ActiveScoutingReport => ScoutingReportsById.GetValueOrDefault(ActiveScoutingReportId);

    /// <summary>The question about an opponent that is being asked.</summary>
    public PlaybookQuestion? ActiveScoutingReportQuestion;

    public bool IsAuthenticated => ConfigStatus is CONFIG_STATUS.AUTHENTICATED or CONFIG_STATUS.AUTHENTICATED_WITH_MISSING_PLAYS;

    /// <summary>How many plays of a playlist have questions.</summary>
    public int NumQuizzablePlays(string? playlistId) =>
        Config.GetAvailablePlayIdsForPlaylist(playlistId).Count(id => Config.PlaysById[id].NumQuizzes > 0);

    /// <summary>Takes the place of the play's earlier record; one for a play that is not there is dropped.</summary>
    public void StoreProgression(PlayProgressionData progression)
    {
        if (string.IsNullOrEmpty(progression.PlayId)) Logger.Warn("PlayProgressionData with missing Id sent to Config:\n{0}", progression.PlayId);
        if (Config.PlayWithIdExists(progression.PlayId)) PlayProgressionsById[progression.PlayId!] = progression.SetProgression();
    }
}
