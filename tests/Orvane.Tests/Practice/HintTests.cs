using System.Numerics;
using Engine;
using Gallery.Pages;

namespace Orvane.Tests;

/// <summary>What leads a practising user on while they run.</summary>
public sealed class HintTests
{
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
