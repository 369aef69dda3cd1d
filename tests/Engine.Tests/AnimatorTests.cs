/*
 * Drives an Animator with two layers over a skeleton of two bones and reads the poses back from
 * its BoneTree. Make builds clips that lift the root evenly, so a height tells which moment of
 * which clip is shown: half a metre a second for Jump, five for Wave. Play and CrossFade choose
 * the motion of a layer, Update moves the clock, and changes made to bones by hand lie on top of
 * the result.
 */
using System.Numerics;
using Engine.Animation;

namespace Engine.Tests;

public class AnimatorTests
{
    /// <summary>One bone that a clip moves up by its number of metres in two seconds.</summary>
    static Animator Make()
    {
        // The hand hangs on the root, one metre to its side, so turning or lifting the root
        // carries it along.
        Bone[] bones = [new("root", -1, Vector3.Zero, Quaternion.Identity), new("hand", 0, new Vector3(1, 0, 0), Quaternion.Identity)];
        // Four rotations and four positions are two frames of two bones, root before hand in each.
        // Only the root's second position differs from the first frame.
        Clip Rise(string name, float height) => new(name, 2, 2, [.. Enumerable.Repeat(Quaternion.Identity, 4)],
            [Vector3.Zero, new Vector3(1, 0, 0), new Vector3(0, height, 0), new Vector3(1, 0, 0)]);
        Clip stand = Rise("stand", 0), jump = Rise("jump", 1), wave = Rise("wave", 10);
        // Layer 1 lies over layer 0. Its null motion covers nothing, so the layer below shows
        // through.
        var animator = new Animator(new Skeleton(bones, [], [stand, jump, wave]),
        [
            new LayerPlan(new() { ["Stand"] = new ClipMotion(stand, true), ["Jump"] = new ClipMotion(jump, false) }),
            new LayerPlan(new() { ["Nothing"] = null, ["Wave"] = new ClipMotion(wave, false) }),
        ]);
        _ = new SceneObject("figure", animator);
        animator.Play(0, "Stand", 0);
        animator.Play(1, "Nothing", 0);
        return animator;
    }

    static float Height(Animator animator) => animator.Bones.Position(0).Y;

    [Fact]
    public void PlayingScrubbingAndRewindingToAMomentShowTheSamePose()
    {
        Animator played = Make(), scrubbed = Make(), rewound = Make();
        played.Play(0, "Jump", 0);
        // The first Update after Play shows the moment that was asked for, whatever step it gets.
        // So the 5 does not count, and nine steps of 0.1 lead to 0.9 seconds, which is a height of
        // 0.45.
        for (int i = 0; i < 10; i++) played.Update(i == 0 ? 5 : 0.1f);

        scrubbed.Play(0, "Jump", 0.9f);
        scrubbed.Update(0.9f);

        rewound.Play(0, "Jump", 1.5f);
        rewound.Update(0);
        rewound.Play(0, "Jump", 0.9f);
        // Play makes this the first Update again, so the step back is ignored and the pose stays
        // at 0.9.
        rewound.Update(-0.6f);
        foreach (Animator each in new[] { played, scrubbed, rewound }) Assert.Equal(0.45f, Height(each), 4);
    }

    [Fact]
    public void ABlendStartsWhereItShouldAndUncoversTheLayerBelow()
    {
        Animator animator = Make();
        animator.Play(0, "Jump", 1);
        animator.Set("Speed-Layer1", 2);
        animator.CrossFade(1, "Wave", 0.2f, offset: 0.1f, done: 0.5f);
        animator.Update(0);
        // Half way between 0.5 from below and the wave, which runs twice as fast: 10 x 0.1 x 2 / 2.
        Assert.Equal(0.75f, Height(animator), 4);

        animator.Update(0.1f);
        // The fade had 0.1 seconds left and is over. The wave stands at 0.2 + 0.1 x 2 = 0.4
        // seconds, which is 2 metres, and hides the jump.
        Assert.Equal(2, Height(animator), 4);

        animator.CrossFade(1, "Nothing", 0.2f);
        animator.Update(0);
        Assert.Equal(2, Height(animator), 4);
        animator.Update(0.3f);
        // The jump went on under the wave: 1 + 0.1 + 0.3 is 1.4 seconds, or 0.7 metres.
        Assert.Equal(0.7f, Height(animator), 4);
    }

    [Fact]
    public void DampedValuesGoTheSameWayWhicheverWayTheClockGoes()
    {
        Animator animator = Make();
        animator.Set("Forward", 1, 0.05f, 0);
        Assert.Equal(0, animator["Forward"]);
        // A step as long as the damping time covers 1 - 1/e, or 0.632, of the way. A step
        // backwards counts by its length, while a step of zero, above, changes nothing.
        animator.Set("Forward", 1, 0.05f, -0.05f);
        Assert.Equal(0.632f, animator["Forward"], 3);
        animator.Set("Forward", 0);
        Assert.Equal(0, animator["Forward"]);
    }

    [Fact]
    public void ThingsFollowTheirBoneAndBendingIsTakenBack()
    {
        Animator animator = Make();
        SceneObject ring = new("ring") { Transform = { LocalPosition = Vector3.UnitX } };
        animator.Bones.ObjectOf("hand").Add(ring);
        Assert.Equal(new Vector3(2, 0, 0), ring.Transform.Position);

        animator.Bones.Bend(0, Angles.FromEuler(0, 0, 90));
        Assert.True(Vector3.Distance(new Vector3(0, 2, 0), ring.Transform.Position) < 1e-5f);

        animator.Bones.Reset();
        animator.Play(0, "Jump", 2);
        // Play alone is enough for the bones to show the new pose. At two seconds the root is one
        // metre up, and nothing of the bend is left.
        Assert.Equal(new Vector3(2, 1, 0), ring.Transform.Position);
    }

    [Fact]
    public void WhatWasKeptOfABendStaysUntilTheAnimatorMoves()
    {
        Animator animator = Make();
        BoneTree bones = animator.Bones;
        bones.Shift(0, Vector3.UnitY);
        bones.Keep();
        bones.Bend(0, Angles.FromEuler(0, 0, 90));
        Assert.True(Vector3.Distance(new Vector3(0, 2, 0), bones.Position(1)) < 1e-5f);

        bones.Reset();
        // Reset goes back to what Keep held, so the shift stays and only the later bend is
        // dropped.
        Assert.Equal(new Vector3(1, 1, 0), bones.Position(1));

        animator.Play(0, "Stand", 1);
        Assert.Equal(new Vector3(1, 0, 0), bones.Position(1));
    }
}
