namespace Engine.Animation;

/// <summary>The states that a layer shows at this moment: one, or during a blend also those that it leaves.</summary>
sealed class AnimatorLayer(LayerPlan plan, int index)
{
    const int Longest = 4;

    readonly List<Playing> playing = [new Playing()];
    readonly float[]? mask = plan.Mask == null ? null : [.. plan.Mask];

    public int Index => index;
    public string SpeedName { get; } = "Speed-Layer" + index;

    /// <summary>Nothing of this layer would be seen.</summary>
    public bool IsEmpty => playing.TrueForAll(static each => each.Motion == null);

    public void Play(string state, float seconds, float rate)
    {
        playing.Clear();
        playing.Add(new Playing { Motion = Find(state), Seconds = seconds, Rate = rate, Share = 1, IsPlaced = true });
    }

    public void CrossFade(string state, float length, float offset, float done, float rate)
    {
        if (length <= 0 || done >= 1)
        {
            Play(state, offset, rate);
            return;
        }

        if (playing.Count == Longest) playing.RemoveAt(0);
        playing.Add(new Playing { Motion = Find(state), Seconds = offset, Rate = rate, Share = done, ShareRate = 1 / length, IsPlaced = true });
    }

    public void Update(float step)
    {
        for (int i = 0; i < playing.Count; i++)
        {
            Playing each = playing[i];
            playing[i] = each.IsPlaced
                ? each with { IsPlaced = false }
                : each with { Seconds = each.Seconds + step, Share = Math.Min(each.Share + MathF.Abs(step) * each.ShareRate, 1) };
        }

        // What a finished blend covers is over.
        int shown = playing.FindLastIndex(static each => each.Share >= 1);
        if (shown > 0) playing.RemoveRange(0, shown);
    }

    /// <summary>Writes the layer's pose; a state without a motion shows what lies below.</summary>
    public void Pose(Pose into, Pose below, Pose scratch, Animator animator)
    {
        for (int i = 0; i < playing.Count; i++)
        {
            Playing each = playing[i];
            Pose target = i == 0 ? into : scratch;
            if (each.Motion != null) each.Motion.Pose(target, each.Seconds * each.Rate, animator);
            else target.CopyFrom(below);
            if (i > 0) into.Approach(scratch, Blend.Smooth(0, 1, each.Share));
        }
    }

    public void ApplyMask(Pose pose, Pose below, float standing)
    {
        if (mask == null) return;
        for (int i = 0; i < mask.Length; i++) mask[i] = 1 - Blend.Lerp(plan.Mask![i], plan.StandingMask?[i] ?? plan.Mask[i], standing);
        pose.Approach(below, mask);
    }

    Motion? Find(string state) =>
        plan.States.TryGetValue(state, out Motion? motion) ? motion : throw new KeyNotFoundException($"The layer has no state \"{state}\".");

    readonly record struct Playing
    {
        public Playing() { }

        public Motion? Motion { get; init; }

        /// <summary>Since the state began, by the clock that moves the figure.</summary>
        public float Seconds { get; init; }
        public float Rate { get; init; } = 1;

        /// <summary>How much of what lies below it is covered.</summary>
        public float Share { get; init; } = 1;
        public float ShareRate { get; init; }
        public bool IsPlaced { get; init; }
    }
}
