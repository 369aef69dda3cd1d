using Engine.Animation;

namespace Orvane;

/// <summary>The states that a layer of a player's animator goes through, each from its own time on.</summary>
sealed class Cues
{
    /// <summary>Seconds that limbs need at least to get into a pose that is kept.</summary>
    const float Quickest = 0.2f;

    readonly List<Cue> all = [];

    readonly record struct Cue(AnimationData Motion, float Start)
    {
        readonly float fade = Motion.Looping ? MathF.Max(Motion.CrossFadeTime, Quickest) : Motion.CrossFadeTime;

        public float SecondsAt(float time) => (time - Start) * Motion.Speed;

        public float ShareAt(float time) => fade <= 0 ? 1 : (time - Start) / fade;

        public void Blend(Animator animator, int layer, float time) =>
            animator.CrossFade(layer, Motion.StateName, fade, SecondsAt(time), ShareAt(time));
    }

    /// <summary>An action's request is a new record at every moment; it goes on while its state and its start stay the same.</summary>
    public void Add(AnimationData motion, float time)
    {
        if (all.Count > 0 && all[^1].Motion.StateName == motion.StateName
            && (motion.Looping || motion.StartTime == null || motion.StartTime == all[^1].Start))
            return;
        all.Add(new Cue(motion, motion.StartTime ?? time));
    }

    /// <summary>Shows the state of a moment, and while it still comes in also those that it covers.</summary>
    public void Show(Animator animator, int layer, float time)
    {
        int last = all.Count - 1;
        while (last > 0 && all[last].Start > time) last--;
        int first = last;
        while (first > 0 && all[first].ShareAt(time) < 1) first--;
        animator.Play(layer, all[first].Motion.StateName, all[first].SecondsAt(time));
        for (int i = first + 1; i <= last; i++) all[i].Blend(animator, layer, time);
    }
}
