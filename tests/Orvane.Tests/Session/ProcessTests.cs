/*
 * Plays one session with a coach in a second process over TlsNetwork. The two share no memory, so
 * the play time that Milo sees tells how far the coach is: CoachProcess.First once he has joined,
 * CoachProcess.Answer once his stroke has arrived there.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Orvane.Service;
using Xunit;
using static Orvane.NetworkState.NetworkStatus;

namespace Orvane.Tests;

public sealed class ProcessTests
{
    /// <summary>Far more than it takes, since the machine may be busy.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    [Fact]
    public void A_player_joins_a_coach_in_another_process_who_sees_their_stroke_answers_it_and_crashes()
    {
        using var service = new StandIn();
        using var coach = new CoachProcess(service);
        using var milo = new Participant(service, new TlsNetwork(), "Milo");
        milo.Use(hand => hand.Click("NetworkingButton"));
        Until(() => milo.Use(hand => hand.Sees("Dana Reed")));
        milo.Use(hand => hand.Click("Dana Reed"));
        Until(() => milo.Time == CoachProcess.First && milo.Names is ["Dana", "Milo"]);

        milo.Dispatch(ACTIONS.DRAWING_DRAW_START, ("1-0", Vector2.One, Color.White));
        milo.Dispatch(ACTIONS.DRAWING_DRAW_END, ("1-0", Vector2.Zero));
        Until(() => milo.Time == CoachProcess.Answer);

        coach.Crash();
        Until(() => milo.Status == RECONNECTING);
        Assert.Equal("Disconnected", milo.Toast);

        // Steps Milo alone, as the coach's process runs by itself. The limit is therefore a time
        // on the clock and not a number of frames, and the log of Milo goes into the failure.
        void Until(Func<bool> condition)
        {
            for (long start = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
            {
                Assert.True(Stopwatch.GetElapsedTime(start) < Patience, $"It never came to it. {string.Join('\n', milo.Log.Select(entry => entry.Text))}");
                milo.Step();
            }
        }
    }
}
