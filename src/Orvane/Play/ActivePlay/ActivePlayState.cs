using Kelvo;

namespace Orvane;

/// <summary>The play that is open, and how it is shown.</summary>
public sealed class ActivePlayState : BaseStateContainer
{
    /// <summary>Stands for the selected player when a choice finds none.</summary>
    public const string NoPlayer = "No ActivePlayers In Universal Storage";

    /// <summary>The playbook's own record, or null while none is open.</summary>
    public PlayData? ActivePlay;

    /// <summary>When the present viewing began, in universal time.</summary>
    public DateTime ActivePlayStartTime;

    /// <summary>The player whose eyes the cameras take and whom practice offers.</summary>
    public string ActivePlayerId = "";
    public string ActivePlayerLabel = "";

    public bool ShowDefense = true;
    public bool MirrorPlay;

    /// <summary>One object for all copies of this state.</summary>
    public OverlaysVisibilities OverlaysSettings = new();
    public bool ShowInfluence;
    public bool ShowPassingLanes;

    /// <summary>The play is being quizzed: it stops at its questions.</summary>
    public bool ShowQuestions;

    /// <summary>What the user had switched on before the quiz, which shows everybody the same.</summary>
    public (bool Defense, bool Mirrored, bool PassingLanes, bool Influence, bool Overlays, bool Paths, bool Labels) BeforeQuiz;

    /// <summary>A whole playlist is being watched, one play after the other.</summary>
    public bool WatchPlaylist;
    public List<string>? PlaylistWatchList;
    public int PlaylistWatchIndex;

    public bool IsPlayActive() => ActivePlay != null;

    public PlayerData? GetActivePlayer() => ActivePlay?.Players.GetPlayerWithId(ActivePlayerId);

    /// <summary>A defender who is left out; whom the user has chosen stays.</summary>
    public bool Hides(PlayerData player) => !ShowDefense && !player.TeamIsOffense && player.Id != ActivePlayerId;

    public bool Hides(string playerId) => ActivePlay?.Players.GetPlayerWithId(playerId) is { } player && Hides(player);

    public sealed class OverlaysVisibilities
    {
        public bool ShowPaths = true;
        public bool ShowLabels = true;

        /// <summary>The switch above the other two.</summary>
        public bool ShowOverlays = true;

        /// <summary>The coach of the session quizzes the team about the play, and its paths would answer.</summary>
        public bool CoachQuizzes;

        public bool PathsAreVisible => ShowOverlays && ShowPaths && !CoachQuizzes;
        public bool LabelsAreVisible => ShowOverlays && ShowLabels;
    }
}
