using System.Numerics;

namespace Engine.Animation;

/// <summary>A layer of an animator: its states by name, and how far each bone follows them.</summary>
/// <param name="States">A state without a motion poses nothing: the layers below show.</param>
/// <param name="Mask">For each bone 0 to 1; none = all bones in full.</param>
/// <param name="StandingMask">What the mask becomes while the figure stands.</param>
public sealed record LayerPlan(Dictionary<string, Motion?> States, float[]? Mask = null, float[]? StandingMask = null);

/// <summary>
/// Poses a figure. It stands still by itself: whoever owns the clock moves it by <see cref="Update"/>, forwards or back, and
/// what it shows depends on the clock alone. Bones are worked out when somebody first asks for one.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>Between these speeds, in metres a second, the legs leave a throw's step for their own.</summary>
    const float StandsBelow = 0.2f, RunsAbove = 1;

    /// <summary>Seconds in which a good half of a change of turning is done.</summary>
    const float Whirling = 0.2f;

    /// <summary>Degrees a second; a body that whirls round faster does not step faster.</summary>
    const float FastestTurn = 120;

    readonly AnimatorLayer[] layers;
    readonly Dictionary<string, float> values = [];
    readonly Pose rest, pose, below, above;
    readonly BoneTree bones;
    float lastHeading;
    bool isStale = true;

    public Animator(Skeleton skeleton, IReadOnlyList<LayerPlan> plans)
    {
        Skeleton = skeleton;
        int count = skeleton.Bones.Count;
        (rest, pose, below, above) = (new Pose(count), new Pose(count), new Pose(count), new Pose(count));
        for (int i = 0; i < count; i++) (rest.Turns[i], rest.Positions[i]) = (skeleton.Bones[i].Turn, skeleton.Bones[i].Position);
        layers = [.. plans.Select((plan, i) => new AnimatorLayer(plan, i))];
        bones = new BoneTree(this);
    }

    public Skeleton Skeleton { get; }

    /// <summary>Metres a second at the size in which the clips were made: x to the figure's right, y forwards.</summary>
    public Vector2 Velocity => new Vector2(this["Sideways"], this["Forward"]) * TopSpeed;

    /// <summary>The speed that the values "Forward" and "Sideways" count as 1.</summary>
    public float TopSpeed { get; set; } = 1;

    /// <summary>Where in its cycle of two steps the figure is: at 0 the left foot lands, at 0.5 the right one.</summary>
    public float Phase { get; set; }

    /// <summary>The clock of a figure that stands and breathes.</summary>
    public float IdleSeconds { get; set; }

    /// <summary>Degrees a second by which a figure turns: one that stands has to step round.</summary>
    public float Turning { get; private set; }

    /// <summary>Where the figure looks, in degrees; steps on the spot follow from it.</summary>
    public float Heading { get; set; }

    /// <summary>Values that steer the states: "Forward", "Sideways", and for layer n its speed, "Speed-Layer{n}".</summary>
    public float this[string value] => values.GetValueOrDefault(value);

    /// <summary>Brings a value nearer to a target; with a damping time only as far as a step of the clock allows, in whichever direction it goes.</summary>
    public void Set(string value, float target, float damping = 0, float step = 0)
    {
        float share = damping <= 0 ? 1 : 1 - MathF.Exp(-MathF.Abs(step) / damping);
        values[value] = Blend.Lerp(this[value], target, share);
        Changed();
    }

    /// <summary>Shows a state at once, so many seconds after its start.</summary>
    public void Play(int layer, string state, float seconds)
    {
        layers[layer].Play(state, seconds, Rate(layer));
        Changed();
    }

    /// <summary>Blends into a state that began <paramref name="offset"/> seconds ago; a part of the blend may already be <paramref name="done"/>.</summary>
    public void CrossFade(int layer, string state, float seconds, float offset = 0, float done = 0)
    {
        layers[layer].CrossFade(state, seconds, offset, done, Rate(layer));
        Changed();
    }

    /// <summary>Moves all states on, or back. One that was placed since the last update already is where it belongs.</summary>
    public void Update(float step)
    {
        foreach (AnimatorLayer layer in layers) layer.Update(step);
        if (step != 0)
        {
            float turning = MathF.Min(MathF.Abs(Angles.Difference(lastHeading, Heading) / step), FastestTurn);
            Turning = Blend.Lerp(Turning, turning, 1 - MathF.Exp(-MathF.Abs(step) / Whirling));
        }

        lastHeading = Heading;
        Changed();
    }

    /// <summary>Forgets how the figure turned: the clock has jumped.</summary>
    public void Settle()
    {
        (Turning, lastHeading) = (0, Heading);
        Changed();
    }

    /// <summary>The pose as the states make it, before anybody bends it.</summary>
    public Pose Pose
    {
        get
        {
            if (isStale) Work();
            return pose;
        }
    }

    /// <summary>The bones in their places, where hands and heads can be bent to what they reach for.</summary>
    public BoneTree Bones => bones;

    /// <summary>Everything placed by the bones has to be worked out anew.</summary>
    void Changed()
    {
        if (isStale) return;
        isStale = true;
        bones.Forget();
    }

    float Rate(int layer) => values.GetValueOrDefault(layers[layer].SpeedName, 1);

    void Work()
    {
        isStale = false;
        float standing = 1 - Blend.Smooth(StandsBelow, RunsAbove, Velocity.Length());
        layers[0].Pose(pose, rest, above, this);
        for (int i = 1; i < layers.Length; i++)
        {
            if (layers[i].IsEmpty) continue;
            below.CopyFrom(pose);
            layers[i].Pose(pose, below, above, this);
            layers[i].ApplyMask(pose, below, standing);
        }
    }
}
