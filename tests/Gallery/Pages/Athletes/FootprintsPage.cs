/*
 * Simulates an accelerating run entirely while the page opens and leaves only still objects
 * behind. One figure, which is never put into the scene, is posed step by step; its toes decide
 * where marks go, and copies of its pose are set down at even distances. Distance along the run is
 * then folded into three rows, each with a layer and a camera of its own.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Assets;
using Orvane;

namespace Gallery.Pages;

/// <summary>A run from walking to full speed in three rows. Each mark is where a foot came down: the foot has to stand on it until it leaves.</summary>
sealed class FootprintsPage : Page
{
    const float FirstSpeed = 0.5f, LastSpeed = 8, RowLength = 14, Length = 3 * RowLength, Apart = 1.27f;
    const float Contact = 0.035f, Step = 1 / 180f;

    public override IEnumerable<string> Names => ["footprints"];

    public override void Open(World world, string name)
    {
        Stage.Set(world);
        SceneObject runner = Figure.Build("man_disc");
        Animator animator = runner.Get<Animator>()!;
        Gait gait = runner.Get<Figure>()!.Model.Stride;
        animator.Play(0, "Locomotion Default", 0);
        animator.TopSpeed = 6;

        float way = 0, speed = FirstSpeed, shown = 0;
        // From v² = u² + 2as: (64 - 0.25) / 2 / 42 gives about 0.76, which brings the speed to 8
        // just as the 42 units end.
        float acceleration = (LastSpeed * LastSpeed - FirstSpeed * FirstSpeed) / 2 / Length;
        // Both feet count as down at first, so the opening pose leaves no mark; a foot must lift
        // before it can land.
        bool isLeftDown = true, isRightDown = true;
        while (way < Length)
        {
            // Poses the bones, so it must come before the marks that read them.
            Run(animator, speed);
            Mark("toes.L", ref isLeftDown);
            Mark("toes.R", ref isRightDown);
            if (way >= shown)
            {
                shown += Apart;
                SceneObject copy = Figure.Build("man_disc");
                Animator still = copy.Get<Animator>()!;
                still.Play(0, "Locomotion Default", 0);
                still.TopSpeed = 6;
                // The copy needs the same phase, top speed and speed before it is settled, or its
                // feet would miss the marks.
                still.Phase = animator.Phase;
                Run(still, speed);
                Stage.Dress(copy.Get<Figure>()!, 0x1F6FD0, 1);
                Put(copy, new Vector3(way, 0, 0));
            }

            animator.Phase = Gait.Wrap(animator.Phase + gait.CadenceAt(speed) * Step);
            way += speed * Step;
            speed += acceleration * Step;
        }

        // Row 0 takes the strip from 2/3 to 1, row 2 the one from 0 to 1/3. Each camera sees layer
        // 0 and its row's layer, so neighbouring rows stay out of its picture.
        for (int row = 0; row < 3; row++)
            Stage.AddCamera(world, new Vector3(0, 1.4f, 24), new Vector3(0, 0.95f, 0), 5.6f, new Rect(0, 1 - (row + 1) / 3f, 1, 1 / 3f), 1u | 1u << (row + 1));

        void Mark(string toes, ref bool isDown)
        {
            Vector3 place = animator.Bones.Position(animator.Skeleton[toes]);
            bool lands = place.Y < Contact;
            // Only the step from above the contact height to below it leaves a mark; a foot that
            // stays down adds none.
            if (lands && !isDown)
            {
                SceneObject mark = world.Get<ModelSet>().Get("venues/models/circle.glb").Build();
                mark.Transform.LocalScale = new Vector3(0.2f);
                // The figure runs along +x, so its own forward is the world's x and its right the world's -z.
                Put(mark, new Vector3(way + place.Z, 0.012f, -place.X));
            }

            isDown = lands;
        }

        void Put(SceneObject thing, Vector3 place)
        {
            // A toe can reach past the end of the run, hence the limit to the last row. A place at
            // 20 falls in row 1 and lands at 1.5 * 14 - 20 = 1.
            int row = Math.Min((int)(place.X / RowLength), 2);
            // Turned round, so that the sun is behind the camera.
            thing.Transform.LocalPosition = new Vector3((row + 0.5f) * RowLength - place.X, place.Y, -place.Z);
            thing.Transform.LocalEuler = new Vector3(0, -90, 0);
            foreach (SceneObject each in thing.Walk()) each.Layer = row + 1;
            world.Scenes.Permanent.Add(thing);
        }
    }

    /// <summary>
    /// The divisor has to match the top speed of 6 set on both animators. Speeds above 6 pass a
    /// value over 1, up to about 1.33.
    /// </summary>
    static void Run(Animator animator, float speed)
    {
        animator.Set("Forward", speed / 6);
        animator.Settle();
    }
}
