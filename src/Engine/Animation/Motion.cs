namespace Engine.Animation;

/// <summary>What a state of an animator does with the bones.</summary>
public abstract class Motion
{
    /// <summary>Writes the whole pose at a time in seconds of the motion's own length.</summary>
    public abstract void Pose(Pose into, float seconds, Animator animator);
}

/// <summary>One clip. It holds its last pose, or begins anew when it is a loop.</summary>
public sealed class ClipMotion(Clip clip, bool isLoop) : Motion
{
    public override void Pose(Pose into, float seconds, Animator animator)
    {
        if (isLoop && clip.Seconds > 0) seconds -= MathF.Floor(seconds / clip.Seconds) * clip.Seconds;
        into.BeginSum();
        clip.AddTo(into, seconds, 1);
        into.EndSum();
    }
}
