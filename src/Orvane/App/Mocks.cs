using Engine;

namespace Orvane;

/// <summary>Answers a web request that a test took over. Without a text there was no answer.</summary>
public delegate void MockRequestCallback(int statusCode, string? responseText);

/// <summary>What scripted runs change so that they need not wait.</summary>
public static class Mocks
{
    public static bool IsTesting { get => Values.IsTesting; set => Values.IsTesting = value; }
    public static bool FastTesting => IsTesting;

    /// <summary>Takes the place of the network when it is set.</summary>
    public static Action<WebRequest, MockRequestCallback>? HTTPRequestSend { get => Values.HTTPRequestSend; set => Values.HTTPRequestSend = value; }

    /// <summary>In seconds, like all times here.</summary>
    public static float QuestionTimeToAnswer { get => Values.QuestionTimeToAnswer; set => Values.QuestionTimeToAnswer = value; }
    public static float PlaybackSpeed { get => Values.PlaybackSpeed; set => Values.PlaybackSpeed = value; }
    public static float TransitionDriverDuration { get => Values.TransitionDriverDuration; set => Values.TransitionDriverDuration = value; }
    public static float TutorialDelay { get => Values.TutorialDelay; set => Values.TutorialDelay = value; }

    static Switches Values => World.Current.Get<Switches>();

    sealed class Switches
    {
        public bool IsTesting;
        public Action<WebRequest, MockRequestCallback>? HTTPRequestSend;
        public float QuestionTimeToAnswer = 0.5f;
        public float PlaybackSpeed = 10;
        public float TransitionDriverDuration = 0.1f;
        public float TutorialDelay = 0.1f;
    }
}
