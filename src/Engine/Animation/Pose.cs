using System.Numerics;

namespace Engine.Animation;

/// <summary>The turn and place of every bone relative to its parent.</summary>
public sealed class Pose(int bones)
{
    public Quaternion[] Turns { get; } = new Quaternion[bones];
    public Vector3[] Positions { get; } = new Vector3[bones];

    /// <summary>Begins a sum. Weights that are added up to 1 and a last <see cref="EndSum"/> make a pose again.</summary>
    public void BeginSum()
    {
        Array.Clear(Turns);
        Array.Clear(Positions);
    }

    public void Add(int bone, Quaternion turn, Vector3 position, float weight)
    {
        // A turn and its negative are the same turn: take the one that lies nearer to the sum so far.
        if (Quaternion.Dot(Turns[bone], turn) < 0) turn = -turn;
        Turns[bone] += turn * weight;
        Positions[bone] += position * weight;
    }

    public void EndSum()
    {
        for (int i = 0; i < Turns.Length; i++) Turns[i] = Quaternion.Normalize(Turns[i]);
    }

    public void CopyFrom(Pose other)
    {
        other.Turns.CopyTo(Turns, 0);
        other.Positions.CopyTo(Positions, 0);
    }

    /// <summary>Goes a part of the way to another pose.</summary>
    public void Approach(Pose other, float factor)
    {
        for (int i = 0; i < Turns.Length; i++) Approach(i, other, factor);
    }

    /// <summary>Goes a part of the way to another pose, each bone as far as a mask allows.</summary>
    public void Approach(Pose other, ReadOnlySpan<float> mask)
    {
        for (int i = 0; i < Turns.Length; i++)
            if (mask[i] > 0) Approach(i, other, mask[i]);
    }

    void Approach(int bone, Pose other, float factor)
    {
        Turns[bone] = Quaternion.Lerp(Turns[bone], other.Turns[bone], factor);
        Positions[bone] = Vector3.Lerp(Positions[bone], other.Positions[bone], factor);
    }
}
