/*
 * Checks how Moment blends two Snapshots of a world into what is seen between two steps. A test
 * takes one snapshot, moves things, takes the other, and hands Set the newer one, the older one
 * and the fraction of the way between them. Places are then read back through PlaceOf or CameraAt.
 */
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

public class MomentTests
{
    readonly Snapshot first = new(), second = new();
    readonly Moment moment = new();

    [Fact]
    public void ThingsAreSeenBetweenTwoStepsUnlessTheyLeapt()
    {
        using var world = new World();
        SceneObject runner = Add(world, new SceneObject("runner", new MeshVisual()));
        SceneObject leaper = Add(world, new SceneObject("leaper", new MeshVisual()));
        SceneObject eye = Add(world, new SceneObject("eye", new Camera()));
        first.Take(world, 1);

        runner.Transform.Position = new Vector3(0.4f, 0, 0);
        leaper.Transform.Position = new Vector3(20, 0, 0);
        eye.Transform.Position = new Vector3(0, 0.2f, 0);
        SceneObject newcomer = Add(world, new SceneObject("newcomer", new MeshVisual()) { Transform = { LocalPosition = Vector3.One } });
        second.Take(world, 2);

        moment.Set(second, first, 0.25f);
        // A quarter of the way from 0 to 0.4.
        Assert.Equal(0.1f, PlaceOf(runner).X, 4);
        // 20 metres in one step count as a leap, so the new place shows at once instead of 5.
        Assert.Equal(20, PlaceOf(leaper).X);
        // The older snapshot does not hold it, so there is nothing to blend from.
        Assert.Equal(Vector3.One, PlaceOf(newcomer));
        Assert.Equal(0.05f, moment.CameraAt(0).Position.Y, 4);

        // A camera that cuts to another view does not fly there.
        eye.Transform.LocalEuler = new Vector3(0, 90, 0);
        // The older snapshot is overwritten and becomes the newer one, so the arguments of Set
        // change places.
        first.Take(world, 3);
        moment.Set(first, second, 0.25f);
        Assert.Equal(eye.Transform.Rotation, moment.CameraAt(0).Rotation);
    }

    [Fact]
    public void ThingsFindTheirPlaceBeforeThoughOthersLeftTheList()
    {
        using var world = new World();
        SceneObject gone = Add(world, new SceneObject("gone", new MeshVisual()) { Transform = { LocalPosition = new Vector3(0.5f, 0, 0) } });
        SceneObject stays = Add(world, new SceneObject("stays", new MeshVisual()));
        first.Take(world, 1);
        gone.DestroyNow();
        stays.Transform.Position = new Vector3(0, 0, 0.8f);
        second.Take(world, 2);
        moment.Set(second, first, 0.5f);
        // Matched by index alone, it would start from where the destroyed object stood and get an
        // X of 0.25.
        Assert.Equal(new Vector3(0, 0, 0.4f), PlaceOf(stays));
    }

    /// <summary>
    /// WorldOf takes an index into the visuals of the newer snapshot, so the object is looked up
    /// there first.
    /// </summary>
    Vector3 PlaceOf(SceneObject thing) =>
        moment.WorldOf(moment.Now.Visuals.FindIndex(shot => shot.Visual.Object == thing)).Translation;

    static SceneObject Add(World world, SceneObject thing) => world.Scenes.Permanent.Add(thing);
}
