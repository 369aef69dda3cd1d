using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// One athlete from four sides: dressed, in plain grey where only the outline tells, on the move, and as the model for each distance.
/// Then the faces of all the people that the model can be.
/// </summary>
sealed class AthletePage : Page
{
    const int FacesInRow = 7;

    static readonly string[] Levels = ["near", "middle", "far", "distant"];
    static readonly float[] Turns = [0, -40, -90, 180];

    public override IEnumerable<string> Names =>
        Stage.Models.SelectMany(model => new[] { "", "/grey", "/moving", "/levels", "/faces" }.Select(kind => $"athlete/{model}{kind}"));

    // The cameras look from the side on which the sun stands.
    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        string kind = words.Length > 2 ? words[2] : "";
        Stage.Set(world);
        if (kind == "faces")
        {
            ShowFaces(world, words[1]);
            return;
        }

        for (int i = 0; i < Turns.Length; i++)
        {
            Figure figure = Add(world, words[1], person: 0, (1.5f - i) * 0.95f, kind == "levels" ? -20 : Turns[i]);
            if (kind == "grey") figure.Cover(_ => new Material { Color = Color.FromRgb(0xB0B0B0) });
            if (kind == "moving") Move(figure, i);
            if (kind == "levels") ShowLevel(figure, Levels[i]);
        }

        Stage.AddCamera(world, new Vector3(0, 1.2f, 9), new Vector3(0, 0.95f, 0), 14.5f);
    }

    static Figure Add(World world, string model, int person, float x, float turn)
    {
        SceneObject body = Figure.Build(model);
        var figure = body.Get<Figure>()!;
        figure.Wear(figure.Model.Looks[person]);
        Stage.Dress(figure, 0x1F6FD0, person);
        figure.Animator.Play(0, "Locomotion Default", 0);
        (body.Transform.LocalPosition, body.Transform.LocalEuler) = (new Vector3(x, 0, 0), new Vector3(0, turn, 0));
        world.Scenes.Permanent.Add(body);
        body.Get<JerseyTextAssembler>()!.AssignJerseyNumbers("27");
        return figure;
    }

    /// <summary>Both rows stand at the same place, each on a layer of its own, and all people are equally tall.</summary>
    static void ShowFaces(World world, string model)
    {
        for (int i = 0; i < 2 * FacesInRow; i++)
        {
            int row = i / FacesInRow;
            Figure figure = Add(world, model, i, (3 - i % FacesInRow) * 0.46f, (i % 3 - 1) * 22);
            figure.Scale = 1;
            foreach (SceneObject each in figure.Object.Walk()) each.Layer = row + 1;
            if (i % FacesInRow == 0)
                Stage.AddCamera(world, new Vector3(0, 1.72f, 9), new Vector3(0, 1.66f, 0), 5.8f, new Rect(0, (1 - row) / 2f, 1, 0.5f), 1u | 1u << (row + 1));
        }
    }

    /// <summary>Two moments of a run, and two of the moves of the whole body, in which arms go up.</summary>
    static void Move(Figure figure, int number)
    {
        if (number % 2 == 0)
        {
            figure.Animator.Set("Forward", 0.7f);
            figure.Animator.Phase = number * 0.15f;
            return;
        }

        string[] moves = [.. figure.Model.Layers[2].States.Where(state => state.Value != null).Select(state => state.Key)];
        figure.Animator.Play(2, moves[number / 2 % moves.Length], number == 1 ? 1.05f : 0.5f);
    }

    /// <summary>The hair of the far model belongs to the middle one too.</summary>
    static void ShowLevel(Figure figure, string level)
    {
        string hair = level switch { "near" => "hair", "distant" => "hair distant", _ => "hair far" };
        foreach (SkinVisual mesh in figure.Meshes)
        {
            mesh.Detail = null;
            mesh.IsEnabled = mesh.Object.Name == level || mesh.Object.Name == level + " numbers" || mesh.Object.Name == hair;
        }
    }
}
