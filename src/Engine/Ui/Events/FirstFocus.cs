namespace Engine.Ui;

/// <summary>
/// Whoever comes to a screen, a dialog or a form, or back to it from another dialog, can type at once: into the control on its
/// object, or into the first empty field below.
/// </summary>
public sealed class FirstFocus : Component
{
    bool isNew, wasCovered;

    internal Control? Find()
    {
        if (!IsEnabled) return null;
        if (Object.Get<Control>() is { } own) return own.IsUsable ? own : null;
        TextField[] fields = [.. Object.GetAllBelow<TextField>().Where(field => field.IsUsable)];
        return fields.FirstOrDefault(field => field.Text.Length == 0) ?? fields.LastOrDefault();
    }

    protected override void OnEnabled() => isNew = true;

    protected override void OnFrame()
    {
        var focus = World.Get<Focus>();
        // In a dialog the focus comes with the dialog.
        bool isCovered = focus.HasModal, isBack = wasCovered && !isCovered && focus.Selected == null;
        wasCovered = isCovered;
        if (isCovered || !isNew && !isBack) return;
        isNew = false;
        if (Find() is { } first) focus.Select(first, focus.IsShown);
    }
}
