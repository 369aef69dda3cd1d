using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Gallery.Pages;
using Xunit.Abstractions;

namespace Orvane.Tests;

public sealed class FramingTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(SPORTS.ULTIMATE)]
    [InlineData(SPORTS.BASKETBALL)]
    [InlineData(SPORTS.SOCCER)]
    public void Measure(SPORTS sport)
    {
        foreach (CAMERA_VIEWS view in (CAMERA_VIEWS[])[CAMERA_VIEWS.DRIVE, CAMERA_VIEWS.BROADSIDE])
            foreach (Vector2 size in (Vector2[])[new(1280, 720), new(640, 360), new(720, 1280)])
            {
                var shares = new List<float>();
                var worst = new List<(float, string)>();
                int balls = 0, lost = 0, own = 0;
                using var field = new PracticeField(sport, 0);
                World.Current.Scenes.Permanent.Add(CameraController.InGameShared());
                World.Current.Screen.Resize(size, 1);
                foreach (PlayerData role in field.Play.Players.GetPlayers().Where(player => field.Play.PlayTiming.PlayerTimings.GetActionsForPlayer(player.Id).Count > 0))
                {
                    field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, view);
                    var legs = new Follower(field.Store);
                    string result = field.Practise(role, () =>
                    {
                        legs.Steer();
                        OrvaneState state = field.Store.appState;
                        if (state.TimeState.AnimationTime < 1 || state.CameraState.MainCamera is not { } camera) return;
                        if (state.ControlledPlayersState.CurrentFocusedPlayer is not { } user) return;
                        Vector3 seen = camera.ToScreen(user.Transform.Position);
                        float share = 1.8f * camera.PixelsPerMetre(seen.Z) / size.Y;
                        shares.Add(share);
                        worst.Add((share, $"{role.Label} {state.TimeState.AnimationTime:0.0} at {user.Transform.Position:0} lens {camera.FieldOfView:0} eye {camera.Transform.Position:0}"));
                        if (!Inside(seen)) own++;
                        if (state.WorldObjectsState.BallTransformForType.GetValueOrDefault(BallType.Controllable).Live() is not { } ball) return;
                        balls++;
                        if (!Inside(camera.ToScreen(ball.Position))) lost++;
                    });
                    if (result != "") output.WriteLine($"{role.Label}: {result}");
                }

                shares.Sort();
                output.WriteLine($"{view} {size}: share min {shares[0]:0.000} 10% {shares[shares.Count / 10]:0.000} median {shares[shares.Count / 2]:0.000} max {shares[^1]:0.000}; own out {own}, ball out {lost} of {balls}; worst {worst.MinBy(each => each.Item1).Item2}");
                bool Inside(Vector3 seen) => seen.Z > 0 && seen.X > 0 && seen.X < size.X && seen.Y > 0 && seen.Y < size.Y;
            }
    }
}
