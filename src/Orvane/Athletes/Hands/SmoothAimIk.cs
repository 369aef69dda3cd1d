using Engine;

namespace Orvane;

/// <summary>How much a player looks at what they aim at: the head turns there and back in about half a second.</summary>
sealed class SmoothAimIk
{
    const float initVel = 5, moveTime = 0.5f;

    float desiredWeight, dampVelocity;

    public Transform? Target { get; private set; }
    public float Weight { get; private set; }

    public void EnableAim(Transform? target)
    {
        Target = target;
        if (desiredWeight == 1) return;
        (desiredWeight, dampVelocity) = (1, initVel);
    }

    public void DisableAim()
    {
        if (desiredWeight == 0) return;
        (desiredWeight, dampVelocity) = (0, -initVel);
    }

    /// <summary>Goes on with the frames until the head is back, also when the play stands.</summary>
    public void UpdateIK(float frameTime)
    {
        if (Weight == desiredWeight) return;
        Weight = Math.Clamp(Blend.Damp(Weight, desiredWeight, ref dampVelocity, moveTime, frameTime), 0, 1);
        if (MathF.Abs(Weight - desiredWeight) < 0.001f) Weight = desiredWeight;
        if (Weight == 0) Target = null;
    }
}
