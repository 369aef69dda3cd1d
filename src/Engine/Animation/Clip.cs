using System.Numerics;

namespace Engine.Animation;

/// <summary>
/// A recorded move: the turn and place of every bone at evenly spaced moments, one moment after the other.
/// Neighbouring turns lie on the same half of the sphere, so that a plain blend takes the short way.
/// </summary>
public sealed class Clip(string name, float seconds, int bones, Quaternion[] turns, Vector3[] positions)
{
    public string Name { get; } = name;
    public float Seconds { get; } = seconds;

    int Last { get; } = turns.Length / bones - 1;

    /// <summary>Adds the pose at a time, which is held at both ends, to a sum of poses.</summary>
    public void AddTo(Pose sum, float time, float weight)
    {
        float place = Seconds > 0 ? Math.Clamp(time / Seconds, 0, 1) * Last : 0;
        int frame = Math.Min((int)place, Math.Max(Last - 1, 0));
        float after = place - frame, before = 1 - after;
        int a = frame * bones, b = Math.Min(frame + 1, Last) * bones;
        for (int i = 0; i < bones; i++)
            sum.Add(i, turns[a + i] * before + turns[b + i] * after, Vector3.Lerp(positions[a + i], positions[b + i], after), weight);
    }
}
