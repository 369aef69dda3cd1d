/*
 * Derives the running speed: a base from practice tier or speed setting, times the multipliers,
 * with a floor in practice. Pausing zeroes GameSpeed alone.
 */
using Kelvo;

namespace Orvane;

public static partial class CurrentSpeedReducer
{
    // By difficulty, the easiest first.
    static readonly float[] practiceSpeedTiers = [0.5f, 0.65f, 0.75f, 0.85f];
    static readonly float[] vrPracticeSpeedTiers = [0.3f, 0.5f, 0.75f, 1];
    /// <summary>
    /// Shares its index with the two tables above, so all three need equal lengths.
    /// </summary>
    static readonly float[] minPracticeSpeedForTier = [0.005f, 0.1f, 0.4f, 0.85f];

    [DerivedFrom<OrvaneState>]
    public static CurrentSpeedState Reduce(
        CurrentSpeedState old, GameSpeedState newGameSpeed, PracticeModeState newPracticeMode, ActiveModeState newActiveMode,
        LooksState newLooks, VRState newVr)
    {
        CurrentSpeedState next = old.Clone();
        // Tiers count from 1: 0 and 1 both give index 0, 7 gives 3.
        int tier = Math.Clamp(newPracticeMode.DifficultyTier, 1, practiceSpeedTiers.Length) - 1;
        float factor = newGameSpeed.GetCombinedMultipliers();
        bool isPractising = newActiveMode.ActiveMode == ACTIVE_MODES.PRACTICE_MODE;
        next.BasePracticeModeSpeed = (newVr.UsingVR ? vrPracticeSpeedTiers : practiceSpeedTiers)[tier];
        float speed = Mocks.IsTesting ? Mocks.PlaybackSpeed : isPractising ? next.BasePracticeModeSpeed : newGameSpeed.BasePlayModeSpeed;

        if (isPractising)
        {
            float slowest = minPracticeSpeedForTier[tier];
            // Cancels the slowdown for the user's own player, so it needs the speed before the
            // next line changes it. Tier 3 at factor 0.2: scale min(5, 0.75 / 0.4) = 1.875, speed
            // max(0.15, 0.4) = 0.4, together 0.75 again.
            next.ControlledPlayerSpeedScale = Math.Min(1 / factor, speed / slowest);
            speed = Math.Max(factor * speed, slowest);
        }
        else
        {
            speed *= factor * LookTimeRamp.GetSpeedMultiplier(newLooks.LookInstants);
        }

        next.GameSpeed = newGameSpeed.Paused ? 0 : speed;
        return next;
    }
}
