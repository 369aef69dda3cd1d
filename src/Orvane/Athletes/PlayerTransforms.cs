using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>
/// Points on an athlete at which others hang or look: the head, a spot at chest height that does not move with the body, and
/// where this sport's ball or disc is held. A sport without some point has none there.
/// </summary>
public readonly record struct PlayerTransforms
{
    /// <summary>Just above the head bone.</summary>
    public Transform Head { get; private init; }

    /// <summary>Above the player's place on the field, whatever the body does.</summary>
    public Transform Camera { get; private init; }
    public Transform RightCarry { get; private init; }
    public Transform LeftCarry { get; private init; }

    /// <summary>In front of the body, between both hands.</summary>
    public Transform BallHold { get; private init; }
    public Transform BallHighHold { get; private init; }
    public Transform? TripleThreatHoldRight { get; private init; }
    public Transform? TripleThreatHoldLeft { get; private init; }

    /// <summary>Where a soccer ball touches the body that kicks or stops it: its middle.</summary>
    public Transform? RightFoot { get; private init; }
    public Transform? LeftFoot { get; private init; }
    public Transform? Chest { get; private init; }

    public static PlayerTransforms AddToPlayer(Transform player, bool male)
    {
        Animator animator = player.Object.GetBelow<Animator>(alsoInactive: true)
            ?? throw new InvalidOperationException($"{player.Object.Name} has no animator.");
        BoneTree bones = animator.Bones;
        var points = new PlayerTransforms
        {
            Head = Point(bones.ObjectOf("head"), "HeadReference", new Vector3(0, 0.1f, 0)),
            Camera = Point(player.Object, "CameraReference", new Vector3(0, AthleteMeasures.ChestHeight, 0)),
        };
        return Configurator.Sport switch
        {
            SPORTS.BASKETBALL => points.WithBasketball(bones, male),
            SPORTS.ULTIMATE => points.WithDisc(bones, male),
            SPORTS.SOCCER => points.WithSoccerBall(animator.Object, bones),
            var other => throw new SportNotImplementedException(other),
        };
    }

    // "carry" is the grip inside the hand: it follows how the fingers close around the ball or disc.

    PlayerTransforms WithBasketball(BoneTree bones, bool male)
    {
        SceneObject hips = bones.ObjectOf("hips");
        return this with
        {
            RightCarry = Point(bones.ObjectOf("carry.R"), "RightCarry", new Vector3(0.025f, 0.1f, 0.12f)),
            LeftCarry = Point(bones.ObjectOf("carry.L"), "LeftCarry", new Vector3(-0.025f, 0.1f, 0.12f)),
            BallHold = Point(hips, "BallHold", new Vector3(0, 0.09f, 0.383f)),
            BallHighHold = Point(hips, "BallHighHold", male ? new Vector3(0, 0.624f, 0.378f) : new Vector3(0, 0.853f, 0.281f)),
            TripleThreatHoldRight = Point(hips, "TripleThreatHoldRight", new Vector3(0.165f, 0.05f, 0.383f)),
            TripleThreatHoldLeft = Point(hips, "TripleThreatHoldLeft", new Vector3(-0.165f, 0.05f, 0.383f)),
        };
    }

    PlayerTransforms WithDisc(BoneTree bones, bool male)
    {
        Transform hold = male
            ? Point(bones.ObjectOf("hips"), "BallHold", new Vector3(0, 0, 0.241f), new Vector3(32, 0, 0))
            : Point(bones.ObjectOf("hips"), "BallHold", new Vector3(0, 0.045f, 0.262f), new Vector3(-19, 0, 0));
        return this with
        {
            RightCarry = Point(bones.ObjectOf("carry.R"), "RightCarry", new Vector3(0.06f, 0.19f, 0.07f), new Vector3(190, 110, 230)),
            LeftCarry = Point(bones.ObjectOf("carry.L"), "LeftCarry", new Vector3(0, 0.21f, 0.123f), new Vector3(0, 0, 180)),
            BallHold = hold,
            BallHighHold = hold,
        };
    }

    PlayerTransforms WithSoccerBall(SceneObject body, BoneTree bones)
    {
        Transform right = Point(body, "RightCarry", new Vector3(0.15f, 0.15f, 0.35f));
        Transform hold = Point(right.Object, "BallHold", Vector3.Zero);
        return this with
        {
            RightCarry = right,
            LeftCarry = Point(body, "LeftCarry", new Vector3(-0.2f, 0.15f, 0.4f)),
            RightFoot = Point(bones.ObjectOf("toes.R"), "RightFoot", new Vector3(0, 0.1f, 0.15f)),
            LeftFoot = Point(bones.ObjectOf("toes.L"), "LeftFoot", new Vector3(0, 0.1f, 0.15f)),
            Chest = Point(bones.ObjectOf("chest"), "Chest", new Vector3(0, 0.1f, 0.27f)),
            BallHold = hold,
            BallHighHold = hold,
        };
    }

    static Transform Point(SceneObject parent, string name, Vector3 position, Vector3 euler = default)
    {
        var point = new SceneObject(name);
        point.SetParent(parent);
        point.Transform.LocalPosition = position;
        point.Transform.LocalEuler = euler;
        return point.Transform;
    }
}
