namespace Orvane;

/// <summary>How far the user has come with one version of a play: an entry for each of its options.</summary>
public sealed class PlayProgressionData
{
    public string? PlayId { get; set; }

    /// <summary>Watched to its end.</summary>
    public bool[] Watched { get; set; } = [];

    /// <summary>The best grade from 0 to 100; none before the first quiz.</summary>
    public int?[] QuizScore { get; set; } = [];
    public int?[] PracticeScore { get; set; } = [];

    public bool IsNew { get; private set; } = true;

    public static PlayProgressionData For(string playId, int options) => new()
    {
        PlayId = playId,
        Watched = new bool[options],
        QuizScore = new int?[options],
        PracticeScore = new int?[options],
    };

    /// <summary>Takes over what another record of the same play has reached and this one has not.</summary>
    public PlayProgressionData MergedWith(PlayProgressionData other)
    {
        for (int i = 0; i < Watched.Length; i++)
        {
            Watched[i] |= other.Watched.ElementAtOrDefault(i);
            QuizScore[i] = Better(QuizScore[i], other.QuizScore.ElementAtOrDefault(i));
            PracticeScore[i] = Better(PracticeScore[i], other.PracticeScore.ElementAtOrDefault(i));
        }

        return this;

        static int? Better(int? one, int? another) => one > another || another == null ? one : another;
    }

    /// <returns>Whether that is news.</returns>
    public bool Watch(int option)
    {
        bool isNews = !Watched[option];
        Watched[option] = true;
        return isNews;
    }

    /// <summary>Only a better grade takes the place of an earlier one.</summary>
    /// <returns>Whether it did.</returns>
    public static bool Raise(int?[] scores, int option, int grade)
    {
        if (scores[option] >= grade) return false;
        scores[option] = grade;
        return true;
    }

    public PlayProgressionData SetProgression()
    {
        IsNew = true;
        return this;
    }
}
