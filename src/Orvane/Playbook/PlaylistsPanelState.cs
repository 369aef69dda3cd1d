using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>Why there is nothing to list: nobody has made plays, they could not be had, only this list has none, or the user has no team.</summary>
public enum ERROR_PANEL { NONE, GOTO_ORVANE, NO_PLAYS_ERROR, NO_PLAYS, NO_TEAM }

/// <summary>The setting of the same name holds one of these numbers.</summary>
public enum SORTING { ALPHA, ALPHA_REVERSE, DATE, DATE_REVERSE, QUIZZABLE }

/// <summary>What the panel of playlists shows, in order.</summary>
public sealed class PlaylistsPanelState : BaseStateContainer
{
    public enum BUTTON_TYPE { CLEAR_PLAY = -1, PLAY = 0, PLAYLIST_WATCH = 1, PLAYLIST_QUIZ = 2 }

    public const string ClearButtonIdentifier = "clear";
    public const string WatchButtonIdentifier = "watch";
    public const string QuizButtonIdentifier = "quiz";

    public static readonly (int Left, int Right, int Top, int Bottom) CellPadding = (4, 20, 4, 20);
    public static readonly Vector2 CellSpacing = new(20, 20);
    public static readonly Vector2 PlayButtonSizeGrid = new(200, 240);
    public static readonly Vector2 PlayButtonSizeList = new(200, 50);

    public static readonly UIRectResizeData PreviewImage_grid = new((0, 0), (1, 1), (2, 103), (-2, -5), (0.5f, 1));
    public static readonly UIRectResizeData Notifications_grid = new((1, 1), (1, 1), (-125, -30), (-5, -5), (1, 1));
    public static readonly UIRectResizeData Progressions_grid = new((0, 0.5f), (1, 0.5f), (0, -40), (0, -26), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlayName_grid = new((0, 0), (1, 0.7f), (0, 0), (0, -96), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlayDate_grid = new((0, 0), (1, 0), (0, 0), (0, 10), (0.5f, 0.5f));
    public static readonly UIRectResizeData PreviewImage_list = new((0, 0), (1, 1), (0, 0), (0, 0), (0.5f, 1));
    public static readonly UIRectResizeData Notifications_list = new((1, 1), (1, 1), (-125, -30), (-5, -5), (1, 1));
    public static readonly UIRectResizeData Progressions_list = new((0, 0), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlayName_list = new((0, 0), (1, 1), (12, 0), (-12, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PlayDate_list = new((0, 0), (1, 1), (0, 0), (0, 0), (0.5f, 0.5f));
    public static readonly UIRectResizeData PreviewImage_quiz = new((0.5f, 0), (0.5f, 0), (-20, 30), (20, 70), (0.5f, 0));
    public static readonly UIRectResizeData PlayName_quiz = new((0.5f, 1), (0.5f, 1), (-80, -90), (80, -20), (0.5f, 1));
    public static readonly UIRectResizeData PlayDate_quiz = new((0.5f, 0), (0.5f, 1), (-80, 80), (80, -90), (0.5f, 1));

    /// <summary>Identifiers of the special buttons, then ids of plays; none for a play that has not been loaded.</summary>
    public readonly List<string?> CurrentDisplayedPlays = [];
    public int numQuizzablePlays;
    public ERROR_PANEL ErrorState = ERROR_PANEL.NONE;
}
