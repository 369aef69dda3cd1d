/*
 * Maps the enums of counted things to the fixed texts under which they are reported. Each
 * ConvertToString overload is a switch from member to text that falls back to the member's own
 * name when no arm matches. AnalyticsEvent uses the overloads for events and their properties, and
 * Analytics uses the one for user properties as the key of its set and add reports.
 */
namespace Orvane;

/// <summary>
/// AnalyticsMiddleware raises each of these in answer to an action. A new member also needs an arm
/// in ConvertToString, or it is reported under its bare enum name.
/// </summary>
public enum ANALYTICS_EVENTS { PLAY_WATCHED, PRACTICE_COMPLETE, QUIZ_TAKEN, SESSION_BEGIN, TEST_EVENT, VIEW_TUTORIAL, REGISTRATION_SUCCESS }

/// <summary>
/// The keys of an event's properties. AnalyticsEvent adds them to a dictionary, so giving the same
/// one twice to a single event throws.
/// </summary>
public enum ANALYTICS_EVENTS_PROPERTIES
{
    PRACTICE_DIFFICULTY, PRACTICE_GRADE, PRACTICE_CAMERA, PRACTICE_RANDOM_OPTION, PLAY_ID, SPORT, PLAYBOOK_PLATFORM, PLAY_MIRROR_ON,
    PLAY_INFLUENCE_REGION_ON, PLAY_PASSING_LANES, PLAY_DEFENSE_HIDDEN, PLAY_CAMERA_VIEW, PLAYER_MODELS, QUIZ_SCORE, QUIZ_EARLY_EXIT,
    QUIZ_NUM_QUESTIONS, QUIZ_HAS_TEXT_QUESTION, QUIZ_HAS_PLAYER_QUESTION, QUIZ_HAS_REGION_QUESTION, TUTORIAL_COMPLETE, TUTORIAL_SKIPPED,
    TUTORIAL_ALL_STOP,
}

/// <summary>What is known of a user: sums that grow, and how large their playbook is.</summary>
public enum USER_PROPERTIES { NUM_PLAYS_WATCHED, NUM_PRACTICE_COMPLETE, NUM_QUIZ_TAKEN, NUM_PLAYS_IN_CONFIG, NUM_PLAYLISTS_IN_CONFIG }

/// <summary>The names under which things are counted. Changing one begins a new count.</summary>
public static class AnalyticsExtensions
{
    /// <summary>
    /// The texts cannot be derived from the members: PLAY_WATCHED becomes "app-play-viewed" and
    /// REGISTRATION_SUCCESS becomes "app-register-success". Renaming a member keeps its count as
    /// long as the text in its arm stays the same.
    /// </summary>
    public static string ConvertToString(this ANALYTICS_EVENTS counted) => counted switch
    {
        ANALYTICS_EVENTS.PLAY_WATCHED => "app-play-viewed",
        ANALYTICS_EVENTS.PRACTICE_COMPLETE => "app-practice-complete",
        ANALYTICS_EVENTS.QUIZ_TAKEN => "app-quiz-taken",
        ANALYTICS_EVENTS.SESSION_BEGIN => "app-session-begin",
        ANALYTICS_EVENTS.TEST_EVENT => "app-test-event",
        ANALYTICS_EVENTS.VIEW_TUTORIAL => "app-view-tutorial",
        ANALYTICS_EVENTS.REGISTRATION_SUCCESS => "app-register-success",
        _ => counted.ToString(),
    };

    /// <summary>
    /// The three tutorial members have no arm and take the fallback, so TUTORIAL_SKIPPED is
    /// reported as "TUTORIAL_SKIPPED". For them the member name is itself the reported key, and
    /// renaming one changes it.
    /// </summary>
    public static string ConvertToString(this ANALYTICS_EVENTS_PROPERTIES property) => property switch
    {
        ANALYTICS_EVENTS_PROPERTIES.PRACTICE_DIFFICULTY => "app-practice-difficulty",
        ANALYTICS_EVENTS_PROPERTIES.PRACTICE_GRADE => "app-practice-grade",
        ANALYTICS_EVENTS_PROPERTIES.PRACTICE_CAMERA => "app-practice-camera",
        ANALYTICS_EVENTS_PROPERTIES.PRACTICE_RANDOM_OPTION => "app-practice-option-is-random",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_ID => "app-play-id",
        ANALYTICS_EVENTS_PROPERTIES.SPORT => "app-sport",
        ANALYTICS_EVENTS_PROPERTIES.PLAYBOOK_PLATFORM => "app-playbook-platform",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_MIRROR_ON => "app-play-mirror-on",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_INFLUENCE_REGION_ON => "app-play-influence-regions-on",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_PASSING_LANES => "app-play-passing-lanes-on",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_DEFENSE_HIDDEN => "app-play-defense-hidden",
        ANALYTICS_EVENTS_PROPERTIES.PLAY_CAMERA_VIEW => "app-play-camera-view",
        ANALYTICS_EVENTS_PROPERTIES.PLAYER_MODELS => "app-player-models",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_SCORE => "app-quiz-score",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_EARLY_EXIT => "app-quiz-early-exit",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_NUM_QUESTIONS => "app-quiz-num-questions",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_HAS_TEXT_QUESTION => "app-quiz-has-text-question",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_HAS_PLAYER_QUESTION => "app-quiz-has-player-question",
        ANALYTICS_EVENTS_PROPERTIES.QUIZ_HAS_REGION_QUESTION => "app-quiz-has-region-question",
        _ => property.ToString(),
    };

    /// <summary>
    /// AnalyticsMiddleware adds to the first three as running totals and overwrites the last two
    /// with the current size. Here too the wording differs from the member: NUM_PRACTICE_COMPLETE
    /// is reported as "app-total-practices-graded".
    /// </summary>
    public static string ConvertToString(this USER_PROPERTIES property) => property switch
    {
        USER_PROPERTIES.NUM_PLAYS_WATCHED => "app-total-plays-viewed",
        USER_PROPERTIES.NUM_PRACTICE_COMPLETE => "app-total-practices-graded",
        USER_PROPERTIES.NUM_QUIZ_TAKEN => "app-total-quiz-graded",
        USER_PROPERTIES.NUM_PLAYS_IN_CONFIG => "app-plays-count",
        USER_PROPERTIES.NUM_PLAYLISTS_IN_CONFIG => "app-playlists-count",
        _ => property.ToString(),
    };
}
