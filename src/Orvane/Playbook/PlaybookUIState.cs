using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>The select-play screen: which panel, playlist and quiz it shows.</summary>
public sealed class PlaybookUIState : BaseStateContainer
{
    public enum PLAYBOOK_VIEW { TEAM_INFO, ROSTERS, PLAYER_GROUPS, PLAYLISTS }

    public enum PLAYS_VIEW { GRID, LIST }

    /// <summary>Twice what the widest window shows. Each takes 700 kB.</summary>
    public const int MostPreviews = 80;

    public enum ROSTER_VIEW { ROSTER, PLAYER_DETAILS }

    public enum QUIZ_VIEW { OFF, VISIBLE, ACTIVE, RESULTS }

    public static readonly UIRectResizeData MenuRect_Standard = UIRectResizeData.Whole;
    public static readonly UIRectResizeData MenuRect_Whiteboard = new((0.8f, 0), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlaylistDropdown_Standard = new((0, 1), (0.45f, 1), (20, -75), (-10, -15), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlaylistDropdown_Whiteboard = new((0, 1), (1, 1), (10, -80), (-10, -20), (0.5f, 0.5f));

    public PLAYBOOK_VIEW PlaybookView = PLAYBOOK_VIEW.PLAYLISTS;
    public string? ActivePlaylistID;

    /// <summary>The latest pictures of plays, as many as <see cref="MostPreviews"/>.</summary>
    public readonly OrderedDictionary<string, PixelImage> PlayPreviewsByPlayId = new();
    public PLAYS_VIEW PlaysView = PLAYS_VIEW.GRID;

    public bool HasScoutingReport;
    public ROSTER_VIEW RosterView = ROSTER_VIEW.ROSTER;
    public string? FocusedPlayerId;

    /// <summary>One for each slide of the scouting quiz; null where nothing was answered yet.</summary>
    public GradedAnswer?[]? QuizAnswers;
    public string? QuizSubject;
    public DateTime QuizStartTime = DateTime.MinValue;
    public QUIZ_VIEW QuizView = QUIZ_VIEW.OFF;

    /// <summary>Each slide offers three options, or the least and the greatest value of a slider.</summary>
    public object[][]? QuestionSlides;
    public int QuestionSlideIndex;

    /// <summary>The index of the chosen option, or the slider's value.</summary>
    public object? QuestionAnswer;
    public bool QuestionIsRevealed;

    public VISIBILITY OptionQuizMenuVisible = VISIBILITY.HIDDEN;
    public readonly HashSet<int> OptionQuizOptions = [];
    public bool ErrorBuildingQuestion;
}
