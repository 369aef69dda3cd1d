using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Has the memory of the last play cleared, beside the program, as soon as another one is on the field. Otherwise it would happen while
/// somebody watches.
/// </summary>
[AutoGenerateComponentMethods]
public sealed partial class Tidying : OrvaneComponent<Tidying.Props>
{
    public struct Props
    {
        public ActivePlayState ActivePlayState;
    }

    PlayTimingData? option;
    bool isDue;

    [SceneContent(SceneState.GameSharedSceneName)]
    public static SceneObject InGameShared() => new("Tidying", new Tidying());

    protected override IReadOnlyList<Element> Render()
    {
        PlayTimingData? now = props.ActivePlayState.ActivePlay?.PlayTiming;
        isDue |= now != option;
        option = now;
        return NoChildren;
    }

    protected override void OnAfterFrame()
    {
        if (!isDue) return;
        isDue = false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
