using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Whoever comes to a form, or back to it from a dialog, can type at once: into its first empty field.</summary>
public sealed class FirstFocus : Component
{
    bool isNew, wasCovered;

    protected override void OnEnabled() => isNew = true;

    protected override void OnFrame()
    {
        var focus = World.Get<Focus>();
        bool isCovered = focus.HasModal, isBack = wasCovered && !isCovered && focus.Selected == null;
        wasCovered = isCovered;
        if (isCovered || !isNew && !isBack) return;
        isNew = false;
        TextField[] fields = [.. Object.GetAllBelow<TextField>().Where(field => field.IsUsable)];
        if (fields.Length > 0) focus.Select(fields.FirstOrDefault(field => field.Text.Length == 0) ?? fields[^1], focus.IsShown);
    }
}
