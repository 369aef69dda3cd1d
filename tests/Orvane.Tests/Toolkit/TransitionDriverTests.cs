/*
 * Runs a TransitionDriver on a clock that advances by a counted step and compares the exact order
 * of values and states it reports. Make builds a driver from 0 to 10 that writes into heard, and
 * Step moves the world on by frames. The world is entered in the constructor and left in Dispose,
 * so each test has its own.
 */
using Engine;

namespace Orvane.Tests;

public sealed class TransitionDriverTests : IDisposable
{
    /// <summary>
    /// One frame lasts an eighth of a second, so a duration of 0.25 takes two frames and passes
    /// through 5 exactly.
    /// </summary>
    readonly World world = new(new Outside { Time = new CountedTime(0.125) });
    readonly World.Scope scope;
    readonly SceneObject owner = new("owner");
    readonly List<string> heard = [];

    public TransitionDriverTests() => scope = world.Enter();

    public void Dispose() => scope.Dispose();

    TransitionDriver Make(float duration, bool reverse = false, float delay = 0) => new(owner, 0, 10, duration, reverse, null, delay)
    {
        OnUpdate = value => heard.Add($"{value:0.##}"),
        OnStateChange = state => heard.Add(state.ToString()),
    };

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++) world.Frames.Step();
    }

    [Theory]
    [InlineData(0.25f, false, 0, "WillTurnOn 0 5 10 On")]
    [InlineData(0.25f, true, 0, "WillTurnOff 10 5 0 Off")]
    [InlineData(0, false, 0, "WillTurnOn 10 On")]
    [InlineData(0.125f, false, 0.25f, "WillTurnOn 0 10 On")]
    public void ValuesComeBetweenTheFirstAndTheLastState(float duration, bool reverse, float delay, string expected)
    {
        Make(duration, reverse, delay).Run();
        // A transition without duration is finished before Run returns; the others must still be
        // active here.
        Assert.Equal(duration > 0, TransitionDriver.AnyActiveTransitions);
        Step(6);
        Assert.Equal(expected, string.Join(' ', heard));
        Assert.False(TransitionDriver.AnyActiveTransitions);
    }

    /// <summary>
    /// A failure at 5 is not repeated. A failure at the last value repeats that value, and a
    /// failure at On repeats the last value and On. A callback that fails without end must still
    /// not keep the transition alive.
    /// </summary>
    [Theory]
    [InlineData("5", 1, "WillTurnOn 0 5 10 On")]
    [InlineData("10", 1, "WillTurnOn 0 5 10 10 On")]
    [InlineData("On", 1, "WillTurnOn 0 5 10 On 10 On")]
    [InlineData("On", 1000, null)]
    public void ATransitionWhoseCallbackFailsComesToItsEnd(string failing, int times, string? expected)
    {
        new TransitionDriver(owner, 0, 10, 0.25f) { OnUpdate = value => Hear($"{value:0.##}"), OnStateChange = state => Hear(state.ToString()) }.Run();
        Step(20);
        if (expected != null) Assert.Equal(expected, string.Join(' ', heard));
        Assert.False(TransitionDriver.AnyActiveTransitions);

        void Hear(string what)
        {
            // The entry is written before the throw, so failed calls appear in the expected text
            // as well.
            heard.Add(what);
            if (what == failing && times-- > 0) throw new InvalidOperationException("once");
        }
    }

    [Fact]
    public void ATransitionEndsWithItsOwner()
    {
        Make(1).Run();
        owner.Destroy();
        Step(3);
        Assert.Equal(["WillTurnOn", "0"], heard);
        Assert.False(TransitionDriver.AnyActiveTransitions);
    }
}
