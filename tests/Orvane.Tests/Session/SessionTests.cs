using System.Numerics;
using Engine;
using Orvane.Service;
using Xunit;
using static Orvane.NetworkState.NetworkStatus;

namespace Orvane.Tests.Session;

/// <summary>A coach and athletes, each with the whole program, on a network without sockets.</summary>
public sealed class SessionTests : IDisposable
{
    readonly StandIn service = new();
    readonly MemoryNetwork network = new();
    readonly List<Participant> all = [];

    public void Dispose()
    {
        foreach (Participant each in all) each.Dispose();
        service.Dispose();
    }

    [Fact]
    public void The_coach_shows_a_play_to_everybody_who_joins()
    {
        Participant coach = Host(), early = Join("Milo");
        coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, coach.State.ConfigState.Config.PlaysById.Keys[3]);
        coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 1);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 1.5f);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_INCREASE);
        Draw(coach, new Vector2(1, 2));
        Step();
        AssertSame(coach, early);

        Draw(early, new Vector2(5, 5));
        Step();
        Participant late = Join("Ines");
        AssertSame(coach, early);
        AssertSame(coach, late);
        Assert.Equal(2, late.State.DrawingsState.Drawings.Count);
        Assert.All(all, each => Assert.Equal(["Dana", "Ines", "Milo"], each.Names));

        // Whoever plays, plays together.
        coach.Dispatch(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        for (int i = 0; i < 20; i++) Step();
        Assert.InRange(coach.Time, 0.5f, 1);
        Assert.All(all, each => Assert.InRange(each.Time - coach.Time, -0.1f, 0.1f));
        coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
        Step();
        AssertSame(coach, late);
    }

    void AssertSame(Participant coach, Participant player)
    {
        Assert.Equal((coach.Play?.Id, coach.Play?.PlayOption, coach.Time), (player.Play?.Id, player.Play?.PlayOption, player.Time));
        Assert.Equal((coach.State.GameSpeedState.Paused, coach.State.GameSpeedState.PlaybackSpeedIndex), (player.State.GameSpeedState.Paused, player.State.GameSpeedState.PlaybackSpeedIndex));
        Assert.Equal(coach.State.DrawingsState.Drawings.Select(Ends), player.State.DrawingsState.Drawings.Select(Ends));
    }

    /// <summary>A curve that is drawn again from its points bends a little less.</summary>
    static (Vector2, Vector2) Ends(Drawing drawing) => (drawing.LinePositions[0], drawing.LinePositions[^1]);

    static void Draw(Participant who, Vector2 from)
    {
        who.Dispatch(ACTIONS.DRAWING_DRAW_START, ("1-0", from, Color.White));
        who.Dispatch(ACTIONS.DRAWING_DRAW_CONTINUE, ("1-0", from + Vector2.One));
        who.Dispatch(ACTIONS.DRAWING_DRAW_END, ("1-0", from + Vector2.One));
    }

    Participant Add(string name)
    {
        all.Add(new Participant(service, network, name));
        return all[^1];
    }

    Participant Host()
    {
        Participant coach = Add("Dana");
        coach.Dispatch(ACTIONS.NETWORK_HOST_START);
        Until(() => service.Matches.Count == 1);
        Assert.Equal(IS_HOSTING, coach.Status);
        return coach;
    }

    Participant Join(string name)
    {
        Participant player = Add(name);
        player.Dispatch(ACTIONS.NETWORK_FETCH_MATCHES);
        Until(() => player.Network.OpenMatches.Count > 0);
        player.Dispatch(ACTIONS.NETWORK_JOIN_MATCH, player.Network.OpenMatches[0]);
        Until(() => player.Status == IS_CONNECTED_CLIENT);
        Step();
        return player;
    }

    /// <summary>A frame for everybody, and another in which everybody has the news of the first.</summary>
    void Step()
    {
        for (int i = 0; i < 2; i++)
            foreach (Participant each in all) each.Step();
    }

    void Until(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 2000, $"It never came to it. {string.Join('\n', all.SelectMany(each => each.Log).Select(entry => entry.Text))}");
            Step();
        }
    }
}
