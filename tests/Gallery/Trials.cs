using System.Collections.Concurrent;
using System.Globalization;
using Gallery.Pages;
using Orvane;

namespace Gallery;

/// <summary>
/// Lets somebody who has never seen them practise every role of every demo play in all views, and says how many get an A and for how much
/// of the time the ball was out of the picture. The roles that went worst are named.
/// </summary>
static class Trials
{
    /// <summary>Roles named for each view, and the share of a run for which the ball may be out of sight without a word.</summary>
    const int Named = 8;
    const float Lost = 0.02f;

    sealed record Trial(string Role, int Grade, int Steps, int Lost)
    {
        public float ShareLost => (float)Lost / Steps;
    }

    /// <param name="tier">The difficulty, from 1 on.</param>
    /// <param name="only">Part of "Basketball, Drive, Horns Lob"; nothing stands for all.</param>
    public static void Run(int tier, string only)
    {
        foreach (SPORTS sport in (SPORTS[])[SPORTS.ULTIMATE, SPORTS.BASKETBALL, SPORTS.SOCCER])
            foreach (CAMERA_VIEWS view in CameraViewExtensions.PracticeViews)
                if (PractiseAll(sport, view, tier, only) is { Count: > 0 } trials) Tell(sport, view, trials);
    }

    static void Tell(SPORTS sport, CAMERA_VIEWS view, List<Trial> trials)
    {
        int good = trials.Count(each => each.Grade >= PlayerTestPerformance.BEST_GRADE_CUTOFF);
        Say($"{sport}, {view.ViewToString()}: {good} of {trials.Count} with an A; ball out of sight {trials.Average(each => each.ShareLost):0.0%}");
        foreach (Trial each in trials.Where(each => each.Grade < PlayerTestPerformance.BEST_GRADE_CUTOFF).OrderBy(each => each.Grade).Take(Named))
            Say($"  {each.Grade} {each.Role}");
        if (view == CAMERA_VIEWS.PRACTICE_FIRST) return;
        foreach (Trial each in trials.Where(each => each.ShareLost > Lost).OrderByDescending(each => each.ShareLost).Take(Named))
            Say($"  ball out of sight {each.ShareLost:0%} {each.Role}");
    }

    static List<Trial> PractiseAll(SPORTS sport, CAMERA_VIEWS view, int tier, string only)
    {
        var trials = new ConcurrentBag<Trial>();
        int count;
        using (var field = new PracticeField(sport, 0)) count = field.Store.appState.ConfigState.Config.PlaysById.Count;
        Parallel.For(0, count, number =>
        {
            using var field = new PracticeField(sport, number);
            if (!$"{sport}, {view.ViewToString()}, {field.Play.Name}".Contains(only, StringComparison.OrdinalIgnoreCase)) return;
            Engine.SceneObject hints = field.OpenWindow();
            field.Store.Dispatch(ACTIONS.PRACTICE_MODE_CHOOSE_PERSPECTIVE, view);
            foreach (PlayerData role in field.Play.Players.GetPlayers())
            {
                var athlete = new Newcomer(field.Store, hints);
                int steps = 0, lost = 0;
                string fault = field.Practise(role, () =>
                {
                    athlete.Steer();
                    OrvaneState state = field.Store.appState;
                    if (state.PracticeModeState.PracticeModeSubState != PRACTICE_MODE_SUB_STATE.PLAYING) return;
                    steps++;
                    if (state.WorldObjectsState.BallTransformForType.GetValueOrDefault(BallType.Controllable) is not { } ball || !Newcomer.IsSeen(ball.Position)) lost++;
                }, tier);
                string team = role.TeamIsOffense ? "offence" : "defence";
                trials.Add(new($"{field.Play.Name}, {role.Label} of the {team} {fault}", field.Grades().PerformanceMetric, steps, lost));
            }
        });
        return [.. trials];
    }

    static void Say(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));
}
