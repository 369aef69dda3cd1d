using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A dropdown with one list for all its openings, which keeps whatever was attached to it.</summary>
public sealed class RichTextDropdownNonDestructive : Dropdown
{
    SceneObject? kept;

    protected override SceneObject TakeList(Func<SceneObject> make)
    {
        kept = kept.Live() ?? make();
        kept.SetActive(true);
        return kept;
    }

    protected override void GiveBack(SceneObject list)
    {
        if (Object.IsDestroyed) return;
        list.SetActive(false);
        list.SetParent(Object, keepWorld: false);
    }
}
