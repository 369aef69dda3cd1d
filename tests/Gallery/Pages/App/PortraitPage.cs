/*
 * Sets up a light, one or two athletes and a camera, with nothing behind them. The second word of
 * the name picks the group and the third the background, the only thing in which the two pictures
 * of a group differ. Athletes and camera are both placed by the sun's heading, so they keep their
 * position to the light if the sun is moved.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>Athletes before nothing, once black and once white: from the two the pictures of the startup menu are cut out.</summary>
sealed class PortraitPage : Page
{
    static readonly Dictionary<string, (string Model, string Number, float X, int Person)[]> Groups = new()
    {
        ["men"] = [("man_disc", "14", 0, 3)],
        ["women"] = [("woman_disc", "8", 0, 0)],
        ["mixed"] = [("woman_disc", "8", -0.48f, 0), ("man_disc", "14", 0.48f, 3)],
    };

    public override IEnumerable<string> Names => Groups.Keys.SelectMany(group => new[] { $"portrait/{group}/black", $"portrait/{group}/white" });

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        world.Scenes.Permanent.Add(new SceneObject("light", new VenueLight(Venue.Ultimate)));
        // The sun stands behind whoever looks, a little to the side.
        float heading = Angles.Heading(VenueLight.Read(world, Venue.Ultimate).SunDirection) + 25;
        // The camera stands out along forward and looks back at the middle; right is the line
        // across its view on which a pair stands.
        Vector3 forward = Angles.FromHeading(heading), right = Angles.FromHeading(heading - 90);
        // The turn grows with x: the pair at -0.48 and 0.48 stands at heading + 4.4 and heading +
        // 23.6 degrees, a single athlete at heading + 14.
        foreach ((string model, string number, float x, int person) in Groups[words[1]])
        {
            SceneObject body = Figure.Build(model);
            var figure = body.Get<Figure>()!;
            figure.Wear(figure.Model.Looks[model.StartsWith("woman") ? 6 : 0]);
            Stage.Dress(figure, 0x1F6FD0, person);
            figure.Scale = model.StartsWith("woman") ? 0.96f : 1;
            figure.Animator.Play(0, "Locomotion Default", 0);
            // There is no ground on which it could fall.
            figure.ThrowsShadow = false;
            (body.Transform.LocalPosition, body.Transform.LocalEuler) = (right * x, new Vector3(0, heading + 14 + x * 20, 0));
            world.Scenes.Permanent.Add(body);
            body.Get<JerseyTextAssembler>()!.AssignJerseyNumbers(number);
        }

        // A narrow angle from 9 away keeps the perspective flat; the eye at 1.25 looks slightly
        // down to 0.93.
        Vector3 eye = forward * 9 + new Vector3(0, 1.25f, 0), at = new(0, 0.93f, 0);
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { FieldOfView = 12.6f, Background = words[2] == "black" ? Color.Black : Color.White })
        {
            Transform = { LocalPosition = eye, LocalRotation = Angles.Look(at - eye) },
        });
    }
}
