/*
 * Fills the ultimate field with fourteen running figures and sets up the camera that the page name
 * asks for. Opening builds, dresses and numbers each body and gives it a runner component made
 * from its index alone, so every opening shows the same crowd. From then on each runner moves its
 * own body once per frame and steps the animator by hand, with one speed for both ground and legs.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>Two teams of seven run on the ultimate field; what a play costs to draw is measured here.</summary>
sealed class CrowdPage : Page
{
    const int People = 14;

    public override IEnumerable<string> Names => ["crowd", "crowd/near", "crowd/top", "crowd/pan"];

    public override void Open(World world, string name)
    {
        world.Scenes.Permanent.Add(new SceneObject("place", new VenueLight(Venue.Ultimate)).Add(VenueScenery.Build(Venue.Ultimate)));
        for (int i = 0; i < People; i++)
        {
            // Indices 2, 5, 8 and 11 are women, so the crowd mixes two models.
            SceneObject body = Figure.Build(i % 3 == 2 ? "woman_disc" : "man_disc");
            var figure = body.Get<Figure>()!;
            figure.Wear(figure.Model.Looks[i % figure.Model.Looks.Count]);
            Stage.Dress(figure, i % 2 == 0 ? 0x1F6FD0u : 0xF2A51Eu, i);
            figure.Animator.Play(0, "Locomotion Default", 0);
            body.Add(new Runner(i));
            world.Scenes.Permanent.Add(body);
            // The index is below 14, so the numbers are 0, 7, 14 up to 91 and no two are alike.
            body.Get<JerseyTextAssembler>()!.AssignJerseyNumbers((i * 7 % 99).ToString(CultureInfo.InvariantCulture));
        }

        switch (name)
        {
            case "crowd/near": Stage.AddCamera(world, new Vector3(-15.5f, 1.8f, 33), new Vector3(-18, 1.1f, 38), 50); break;
            case "crowd/top": Stage.AddCamera(world, new Vector3(-18.3f, 60, 44), new Vector3(-18.3f, 0, 45), 50); break;
            case "crowd/pan":
                Stage.AddCamera(world, new Vector3(-18.2f, 4, 62), new Vector3(-18.2f, 0, 44.7f), 45);
                // Takes the set's first camera to be the one added just above.
                world.Get<CameraSet>().All[0].Object.Add(new Glide());
                break;
            default: Stage.AddCamera(world, new Vector3(-18.2f, 4, 62), new Vector3(-18.2f, 0, 44.7f), 45); break;
        }
    }

    /// <summary>Moves the camera slowly sideways: whatever flickers is seen in pictures a step apart.</summary>
    sealed class Glide : Component
    {
        protected override void OnFrame() => Transform.LocalPosition += new Vector3(0.6f, 0, -0.4f) * World.Clock.FrameTime;
    }

    /// <summary>Runs round an oval of its own, faster on some than on others.</summary>
    sealed class Runner(int number) : Component
    {
        /// <summary>
        /// Neither radius can fall below 3, so the tangent that OnFrame divides by is never zero.
        /// </summary>
        readonly Vector2 radius = new(3 + number % 5 * 1.6f, 4 + number % 7);
        readonly Vector3 middle = new(-18.3f + (number % 4 - 1.5f) * 4, 0, 40 + (number % 3 - 1) * 5);
        readonly float speed = 3.5f + number % 4 * 1.2f;
        float angle = number * 1.7f;

        protected override void OnFrame()
        {
            float step = World.Clock.FrameTime;
            // This is the derivative of the position by the angle, so its length is the ground
            // covered per radian. Dividing by it keeps the speed even round the oval: with radii 3
            // and 4 at angle 0 the length is 4, and 3.5 units per second turn the angle by 0.875
            // radians per second.
            var way = new Vector3(-MathF.Sin(angle) * radius.X, 0, MathF.Cos(angle) * radius.Y);
            angle += speed * step / way.Length();
            Transform.LocalPosition = middle + new Vector3(MathF.Cos(angle) * radius.X, 0, MathF.Sin(angle) * radius.Y);
            Transform.LocalEuler = new Vector3(0, Angles.Heading(way), 0);

            var figure = Object.Get<Figure>()!;
            figure.Animator.Set("Forward", speed / figure.Animator.TopSpeed);
            // Cadence is taken at the same speed as the movement, which keeps the feet from
            // sliding.
            figure.Animator.Phase += step * figure.Model.Stride.CadenceAt(speed);
            figure.Animator.Update(step);
        }
    }
}
