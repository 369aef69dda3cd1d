using Engine;

namespace Orvane;

public enum TransitionState { Off, WillTurnOn, On, WillTurnOff }

/// <summary>
/// Takes a value from a start to an end over a time and says how far the transition is. It ends with its owner; a second one of
/// the same owner does not end the first.
/// </summary>
/// <param name="reverse">Turns something off: the value goes from <paramref name="to"/> to <paramref name="from"/>.</param>
/// <param name="duration">In seconds, like the delay.</param>
public sealed class TransitionDriver(
    IMortal owner, float from, float to, float duration, bool reverse = false, Func<float, float>? timingCurve = null, float initialDelay = 0)
{
    /// <summary>Of its callbacks. Once in a while they may fail, and the transition comes to its end all the same.</summary>
    const int MostFailures = 10;

    readonly float duration = Mocks.IsTesting ? Mocks.TransitionDriverDuration : duration;
    readonly Func<float, float> timingCurve = timingCurve ?? TimingCurves.EaseInOut;
    double startTime;
    int failures;

    public static bool AnyActiveTransitions => World.Current.Find<Runner>() is { IsEmpty: false };

    /// <summary>From <see cref="Run"/> until the end is reached.</summary>
    public bool IsRunning { get; private set; }

    public Action<float>? OnUpdate { get; init; }
    public Action<TransitionState>? OnStateChange { get; init; }

    /// <summary>Starts the transition; without a delay the first value has been delivered when this returns.</summary>
    public TransitionDriver Run()
    {
        startTime = World.Current.Clock.Seconds + initialDelay;
        IsRunning = true;
        Runner.Current.Add(this);
        OnStateChange?.Invoke(reverse ? TransitionState.WillTurnOff : TransitionState.WillTurnOn);
        Advance();
        return this;
    }

    void Advance()
    {
        double now = World.Current.Clock.Seconds;
        if (owner.IsDestroyed) IsRunning = false;
        if (!IsRunning || now < startTime) return;

        float progress = duration > 0 ? Math.Min((float)(now - startTime) / duration, 1) : 1;
        float way = Math.Clamp(timingCurve(progress), 0, 1);
        OnUpdate?.Invoke(Blend.Lerp(from, to, reverse ? 1 - way : way));
        if (progress < 1) return;
        IsRunning = false;
        try
        {
            OnStateChange?.Invoke(reverse ? TransitionState.Off : TransitionState.On);
        }
        catch
        {
            // Whoever waits for the end hears of it in the next frame.
            IsRunning = true;
            throw;
        }
    }

    /// <summary>Steps the running transitions every frame, across all scenes, in the order in which they were started.</summary>
    sealed class Runner : Component
    {
        readonly List<TransitionDriver> drivers = [];

        public static Runner Current => World.Current.Find<Runner>() ?? Create(World.Current);

        public bool IsEmpty => !drivers.Exists(driver => driver.IsRunning);

        public void Add(TransitionDriver driver) => drivers.Add(driver);

        protected override void OnFrame()
        {
            int count = drivers.Count;
            for (int i = 0; i < count; i++)
            {
                try
                {
                    drivers[i].Advance();
                }
                catch (Exception exception)
                {
                    if (++drivers[i].failures == MostFailures) drivers[i].IsRunning = false;
                    World.Log.Exception(exception, "transition");
                }
            }

            drivers.RemoveAll(driver => !driver.IsRunning);
        }

        static Runner Create(World world)
        {
            var runner = new Runner();
            world.Set(runner);
            var home = new SceneObject("Update Sender");
            home.Add(runner);
            world.Scenes.Permanent.Add(home);
            return runner;
        }
    }
}
