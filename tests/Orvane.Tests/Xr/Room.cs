/*
 * Lets a test act through pretended devices. A test replaces head, left or right with a changed
 * copy, and StepUntil hands all three to the input before each frame, so a change has no effect
 * until frames are stepped. Enter has to come first, as it loads the scene and waits for the play.
 */
using System.Numerics;
using Engine;
using Engine.Testing;

namespace Orvane.Tests;

/// <summary>The whole program with somebody in it who wears a headset and holds a controller in each hand.</summary>
public abstract class Room : StoreFixture
{
    /// <summary>
    /// The head is 0.5 beside the origin of the rig, so the place of the user and that of the rig
    /// differ.
    /// </summary>
    protected TrackedDevice head =
        new() { IsPresent = true, Name = "Pretended headset", Position = new Vector3(0.5f, 1.7f, 0), Rotation = Quaternion.Identity };
    protected TrackedDevice left = Held(-0.2f), right = Held(0.2f);

    protected Room() : base(new Outside { Assets = DiskFiles.Shipped }) => world.Input.UsesHeadset = true;

    /// <summary>Stands on the field of a sport, with the first demo play before them.</summary>
    protected void Enter(SPORTS sport)
    {
        Configurator.Sport = sport;
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        StepUntil(() => state.ActivePlayState.IsPlayActive() && !state.LoadingState.IsLoading);
        Steps(0.2f);
    }

    protected void PointAt(SceneObject thing)
    {
        // The aim is worked out from where the hand is now, so a hand that is to move must be
        // moved before.
        right = right with { AimRotation = Pointing.Aim(world, thing, right.AimPosition) };
        Steps(0.1f);
    }

    protected void Press(string control) => Press(hand.Find(control));

    protected void Press(SceneObject thing)
    {
        PointAt(thing);
        right = right with { Trigger = 1 };
        Steps(0.1f);
        right = right with { Trigger = 0 };
        Steps(0.1f);
    }

    protected void PressMenuButton()
    {
        left = left with { Menu = true };
        Steps(0.1f);
        left = left with { Menu = false };
        Steps(0.1f);
    }

    protected SceneObject Find(string name) => world.Scenes.Objects().First(each => each.Name == name);

    protected void Steps(float seconds)
    {
        double end = world.Clock.Seconds + seconds;
        StepUntil(() => world.Clock.Seconds >= end);
    }

    /// <summary>
    /// The condition is asked before the first frame, and the limit turns one that is never met
    /// into a failed test instead of an endless loop.
    /// </summary>
    protected void StepUntil(Func<bool> isReached)
    {
        for (int i = 0; !isReached(); i++)
        {
            Assert.True(i < 5000);
            // Once the headset is lost no more states are handed in.
            if (world.Input.UsesHeadset) world.Input.Headset = new HeadsetState(head, left, right);
            world.Frames.Step();
        }
    }

    static TrackedDevice Held(float x) => new()
    {
        IsPresent = true,
        Position = new Vector3(x, 1.2f, 0.3f),
        Rotation = Quaternion.Identity,
        AimPosition = new Vector3(x, 1.2f, 0.3f),
        AimRotation = Quaternion.Identity,
    };
}
