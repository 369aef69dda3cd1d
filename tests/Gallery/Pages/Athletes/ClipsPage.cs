/*
 * Lays moves out as still figures, each posed at a later time of the same move. A name asks for
 * all moves of a sport or for a single one. Open sets the sport, registers the content and
 * prepares the stage, in that order, before Add takes figures from the templates. Rows share one
 * place in the world; a layer and a camera for each row keep them apart in the picture.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Assets;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>Each move of a figure as a row of pictures from its start to its end, with what it throws.</summary>
sealed class ClipsPage : Page
{
    const int Moments = 9;

    /// <summary>
    /// Release is the second until which the ball is in the hand. At 0 nothing is thrown, and the
    /// ball appears in the last picture only, as with "Receive Ball".
    /// </summary>
    readonly record struct Row(int Layer, string State, float Seconds, float Release = 0, bool IsUpsideDown = false);

    static readonly Dictionary<string, (SPORTS Sport, string Ball, Row[] Rows)> Sports = new()
    {
        ["ultimate"] = (SPORTS.ULTIMATE, "disc",
        [
            new(1, "Receive Ball", 0.5f), new(1, "Pass Backhand", 1.4f, 0.667f), new(1, "Pass Forehand", 0.431f, 0.308f),
            new(2, "Pass Hammer", 1.6f, 1.081f, true), new(2, "Pass Scoober", 1.2f, 0.625f, true),
        ]),
        ["basketball"] = (SPORTS.BASKETBALL, "basketball",
        [
            new(1, "Receive Ball", 0.5f), new(1, "Pass Middle", 0.6f, 0.333f), new(1, "Pass Skip", 1.9f, 0.76f),
            new(2, "LayUp", 1.1f, 0.611f), new(2, "FreeThrow", 0.8f, 0.444f),
        ]),
        ["soccer"] = (SPORTS.SOCCER, "soccer_ball", [new(1, "Receive Ball", 0.5f), new(2, "Flat Kick", 1.2f, 0.556f)]),
    };

    /// <summary>
    /// Soccer gives "clips/soccer" for both rows, then "clips/soccer/Receive Ball" and
    /// "clips/soccer/Flat Kick".
    /// </summary>
    public override IEnumerable<string> Names =>
        Sports.SelectMany(sport => sport.Value.Rows.Select(row => $"clips/{sport.Key}/{row.State}").Prepend("clips/" + sport.Key));

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        (Configurator.Sport, string ball, Row[] rows) = Sports[words[1]];
        if (words.Length > 2) rows = [rows.First(row => row.State == words[2])];
        Orvane.Content.Register(world);
        Stage.Set(world);
        for (int i = 0; i < rows.Length; i++)
        {
            for (int moment = 0; moment < Moments; moment++) Add(world, rows[i], ball, moment, i, rows.Length == 1 ? 1.55f : 2.1f);
            // Every row stands at the same place, on a layer of its own.
            var part = new Rect(0, 1 - (i + 1f) / rows.Length, 1, 1f / rows.Length);
            // Bit 0 is common to all cameras and bit i + 1 is the row's own: the first camera has
            // mask 3, the third 9. Add has to use the same number + 1 as layer.
            Stage.AddCamera(world, new Vector3(0, 1.9f, 20), new Vector3(0, 1.15f, 0), rows.Length == 1 ? 24 : 7.2f, part, 1u | 1u << (i + 1));
        }
    }

    static void Add(World world, Row row, string ball, int moment, int number, float spacing)
    {
        // Nine pictures have eight gaps, so both ends are shown: 1.6 seconds give 0, 0.2 and so on
        // up to 1.6.
        float time = row.Seconds * moment / (Moments - 1);
        SceneObject player = world.Templates.Find(Globals.GetSportAsString(Configurator.Sport) + "-" + (number % 2 == 0 ? "man" : "woman"))!.Instantiate();
        // Centred on 0: at a spacing of 2.1 the first moment stands at 8.4, the fifth at 0 and the
        // last at -8.4.
        player.Transform.LocalPosition = new Vector3(((Moments - 1) / 2f - moment) * spacing, 0, 0);
        player.Transform.LocalEuler = new Vector3(0, -35, 0);
        PlayerTransforms points = PlayerTransforms.AddToPlayer(player.Transform, number % 2 == 0);
        Animator animator = player.GetBelow<Animator>()!;
        animator.Play(0, "Locomotion Default", 0);
        animator.Play(row.Layer, row.State, time);
        Stage.Dress(player.GetBelow<Figure>()!, 0x1F6FD0, number);

        // "Pass Backhand" advances by 0.175 seconds a picture and releases at 0.667: the first
        // four, up to 0.525, hold the disc, and from 0.7 on it is gone.
        if (row.Release > 0 ? time <= row.Release : moment == Moments - 1)
        {
            SceneObject held = world.Get<ModelSet>().Get($"venues/models/{ball}.glb").Build();
            held.Transform.LocalEuler = new Vector3(0, 0, row.IsUpsideDown ? 180 : 0);
            (row.Release > 0 ? points.RightCarry : points.BallHold).Object.Add(held);
        }

        // Comes last so that the walk also reaches the ball just put into the hand; on another
        // layer it would be missing from this row's camera.
        foreach (SceneObject each in player.Walk()) each.Layer = number + 1;
    }
}
