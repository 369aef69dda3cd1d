using System.Numerics;
using Engine;
using Engine.Ui;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>What leads a practising user on while they run.</summary>
public sealed class HintTests
{
    /// <summary>Who is sent to the ring while the ghost curls around a screen loses the way, and the grade.</summary>
    [Theory]
    [InlineData(3, "2", "A pass comes to you: stay with the ghost", "The play waits for you: run to the ring", "A pass comes to you: stay in the ring")]
    [InlineData(0, "1", "A pass comes to you: be in the ring", "A pass comes to you: stay in the ring")]
    public void The_ring_is_spoken_of_when_the_way_leads_straight_there(int play, string role, params string[] expected)
    {
        using var field = new PracticeField(SPORTS.BASKETBALL, play);
        SceneObject screen = PracticeHint.Screen();
        World.Current.Scenes.Permanent.Add(screen);
        SceneObject plate = screen.Children[0];
        Label line = plate.GetBelow<Label>(alsoInactive: true)!;
        var said = new List<string>();
        var athlete = new Follower(field.Store);
        Assert.Equal("", field.Practise(Role(field, role), () =>
        {
            athlete.Steer();
            if (plate.IsActive && !said.Contains(line.Text)) said.Add(line.Text);
        }));
        Assert.Equal(expected, said.Take(expected.Length));
    }

    [Fact]
    public void Only_the_users_hand_turns_their_own_eyes()
    {
        using var field = new PracticeField(SPORTS.SOCCER, 0);
        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, CAMERA_VIEWS.PRACTICE_FIRST);
        var athlete = new Follower(field.Store);
        var headings = new HashSet<int>();
        Assert.Equal("", field.Practise(Role(field, "RCM"), () =>
        {
            athlete.Steer();
            if (field.Store.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING) headings.Add(Heading());
        }));
        int before = Assert.Single(headings);

        field.Store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        World.Current.Frames.Step();
        for (int i = 0; i < 10; i++)
        {
            field.Store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2.UnitY);
            field.Store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, Vector2.UnitX);
            World.Current.Frames.Step();
        }

        Assert.InRange(Angles.Difference(before, Heading()), 5, 175);

        int Heading() => (int)MathF.Round(field.Store.appState.ControlledPlayersState.CurrentFocusedPlayer!.Transform.Euler.Y);
    }

    static PlayerData Role(PracticeField field, string label) =>
        field.Play.Players.GetPlayers().First(player => player.TeamIsOffense && player.Label == label);
}
