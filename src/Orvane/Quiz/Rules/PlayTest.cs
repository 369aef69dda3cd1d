namespace Orvane;

public sealed partial class QuestionsUIState
{
    /// <summary>Quizzes that are taken one after the other.</summary>
    public sealed class PlayTest(PlayTest.QUIZ_SOURCE source, string subject)
    {
        public enum QUIZ_SOURCE { PLAYLIST_QUIZ, PLAY_QUIZ, OPTION_QUIZ, PRACTICE, SCOUTING_REPORT }

        readonly List<PlayQuiz> testQueue = [];

        /// <summary>Those that have begun.</summary>
        public List<PlayQuiz> TestList { get; } = [];
        public QUIZ_SOURCE QuizSource { get; } = source;
        public string QuizSubHeader { get; } = subject;

        /// <summary>0 to 100 for all questions of the quizzes that have begun.</summary>
        public int Grade => PlayQuiz.GradeOf([.. TestList.SelectMany(quiz => quiz.Questions)]);

        public string? QuizHeader => QuizSource switch
        {
            QUIZ_SOURCE.PLAYLIST_QUIZ => "Playlist Quiz",
            QUIZ_SOURCE.PLAY_QUIZ => "In-Play Quiz",
            QUIZ_SOURCE.PRACTICE => "Play Practice",
            QUIZ_SOURCE.SCOUTING_REPORT => "Scouting Report Quiz",
            _ => null,
        };

        public void AddQuiz(PlayData play) => testQueue.Add(new PlayQuiz(play));

        /// <summary>A refresh may take plays or their questions out of the playbook before their turn comes: they are passed over.</summary>
        public PlayQuiz? PeekNextQuiz(Config playbook) => testQueue.Find(quiz => quiz.IsIn(playbook));

        public PlayQuiz GetNextQuiz(Config playbook)
        {
            PlayQuiz next = PeekNextQuiz(playbook)!;
            testQueue.Remove(next);
            // The questions of an earlier version would not fit the play that has been opened for them.
            if (playbook.GetPlayWithId(next.PlayId) is { } play && play.LastModified != next.PlayLastModified) next = new PlayQuiz(play);
            TestList.Add(next);
            return next;
        }

        /// <summary>Queues all quizzes anew, in the order in which they first were.</summary>
        public void ResetTest()
        {
            testQueue.InsertRange(0, TestList);
            TestList.Clear();
            foreach (PlayQuiz quiz in testQueue) quiz.Reset();
        }

        public bool CanBeRetried(Config playbook) => TestList.Concat(testQueue).Any(quiz => quiz.IsIn(playbook));
    }
}
