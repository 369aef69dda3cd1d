using Kelvo;

namespace Orvane;

public static class PlayerTimeBasedReducer
{
    public static PlayerTimeBasedState Reduce(
        PlayerTimeBasedState old, ActivePlayState newActivePlay, PracticeModeState newPracticeMode, TimeState newTime,
        WorldObjectsState newWorldObjects)
    {
        bool isAnyDirty = newActivePlay.Dirty || newPracticeMode.Dirty || newTime.Dirty || newWorldObjects.Dirty;
        if (newActivePlay.ActivePlay is not { } play || !isAnyDirty) return old;

        PlayerTimeBasedState next = old.Clone();
        if (newActivePlay.Dirty) next.PlayerTimelinesById = PlayerInstants.BuildTimelines(play.PlayTiming);
        next.PlayerInstantsById = PlayerInstants.At(newTime.AnimationTime, play.PlayTiming, next.PlayerTimelinesById);
        return next;
    }
}
