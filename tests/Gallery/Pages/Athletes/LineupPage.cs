/*
 * Stands figures side by side in front of one camera. The plain name shows each model once, while
 * a name with a model after the slash shows fourteen of that model in two rows, stepping through
 * its looks.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>All body models side by side, or all the people that one of them can be.</summary>
sealed class LineupPage : Page
{
    static readonly uint[] Jerseys = [0x1F6FD0, 0xF2A51E, 0xB3202A, 0xF5F5F5, 0x1B8A5A, 0x5B2A86];

    static readonly string[] Labels = ["23", "7", "PG", "48", "10", "1", "W", "88", "5", "36"];

    public override IEnumerable<string> Names => Stage.Models.Select(model => "lineup/" + model).Prepend("lineup");

    public override void Open(World world, string name)
    {
        Stage.Set(world);
        bool isOneModel = name.Contains('/');
        int count = isOneModel ? 14 : Stage.Models.Length;
        for (int i = 0; i < count; i++)
        {
            SceneObject body = Figure.Build(isOneModel ? name.Split('/')[1] : Stage.Models[i]);
            var figure = body.Get<Figure>()!;
            figure.Wear(figure.Model.Looks[i % figure.Model.Looks.Count]);
            // For a single model the colour stays the same, so only the people differ.
            Stage.Dress(figure, Jerseys[(isOneModel ? 0 : i) % Jerseys.Length], i);
            figure.Animator.Play(0, "Locomotion Default", 0);
            // Figure 9 of one model stands in column 2 of the second row, at x 0.85 and z 1.2. In
            // the model lineup, 2.5 centres a row of six on x = 0.
            body.Transform.LocalPosition = isOneModel ? new Vector3((3 - i % 7) * 0.85f, 0, i / 7 * 1.2f) : new Vector3((2.5f - i) * 0.9f, 0, 0);
            body.Transform.LocalEuler = new Vector3(0, (i % 3 - 1) * 12, 0);
            world.Scenes.Permanent.Add(body);
            body.Get<JerseyTextAssembler>()!.AssignJerseyNumbers(Labels[i % Labels.Length]);
        }

        Stage.AddCamera(world, isOneModel ? new Vector3(0, 2.3f, 7) : new Vector3(0, 1.6f, 6.2f), new Vector3(0, 0.95f, 0), 32);
    }
}
