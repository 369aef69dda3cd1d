using System.Numerics;

namespace Engine.Ui;

/// <summary>Lays a button over each link in the label on its object, so that links are pressed and reached by keys as buttons are.</summary>
public sealed class TextLinks : Component
{
    readonly List<SceneObject> buttons = [];
    (ITextLayout Layout, Vector2 TopLeft) known;

    /// <summary>Told the id of a link that the user follows.</summary>
    public Signal<string> Followed { get; } = new();

    protected override void OnAfterFrame()
    {
        Label label = Object.Get<Label>()!;
        Vector2 size = Object.Get<UiRect>()!.Size;
        var now = label.PlaceIn(size);
        if (now == known) return;
        known = now;
        foreach (SceneObject old in buttons) old.Destroy();
        buttons.Clear();
        string? before = null;
        foreach ((string id, Rect area) in now.Layout.Links)
        {
            SceneObject link = Make.Link(label.Color).At(now.TopLeft.X + area.X, size.Y - now.TopLeft.Y + area.Y, area.Width, area.Height)
                .Out(out Button button);
            // A link that goes on in the next line is one stop for the keys.
            button.CanHaveFocus = id != before;
            button.Clicked.Add(() => Followed.Raise(id));
            before = id;
            buttons.Add(link);
            Object.Add(link);
        }
    }
}
