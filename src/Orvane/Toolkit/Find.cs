using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// Finds things in the loaded scenes by what a user would call them: for tutorials and scripted runs. What is switched off is not found.
/// Every call looks anew.
/// </summary>
public static class Find
{
    public static IEnumerable<T> ComponentsInAllScenes<T>(bool includeInactives = false) where T : class =>
        World.Current.Scenes.Objects(includeInactives).SelectMany(each => each.Components.OfType<T>());

    public static T? ComponentInAllScenes<T>() where T : class => ComponentsInAllScenes<T>().FirstOrDefault();

    public static Label? LabelWithText(string text) => First<Label>(label => label.Text.Contains(text, StringComparison.Ordinal));
    public static Button? ButtonWithText(string text) => First<Button>(button => Says(button, text));
    public static Button? ButtonWithName(string name) => First<Button>(button => button.Object.Name == name);
    public static Toggle? ToggleWithText(string text) => First<Toggle>(toggle => Says(toggle, text));
    public static Toggle? ToggleWithName(string name) => First<Toggle>(toggle => IsCalled(toggle, name));
    public static Slider? SliderWithName(string name) => First<Slider>(slider => IsCalled(slider, name));
    public static Dropdown? DropdownWithName(string name) => First<Dropdown>(dropdown => IsCalled(dropdown, name));
    public static Image? ImageWithName(string name) => First<Image>(image => image.Object.Name == name);

    public static TextField? InputWithPlaceholder(string text) =>
        First<TextField>(field => field.Placeholder?.GetBelow<Label>(alsoInactive: true)?.Text.Contains(text, StringComparison.Ordinal) == true);

    public static SceneObject? SceneObjectWithName(string name, bool includeInactives = false) =>
        World.Current.Scenes.Objects(includeInactives).FirstOrDefault(each => each.Name == name);

    /// <summary>None before it is loaded.</summary>
    public static Scene? SceneNamed(string name) => World.Current.Scenes.Find(name);

    /// <summary>The scene with the field.</summary>
    public static Scene? SportScene() => SceneNamed(SceneState.SceneNameBySport[Configurator.Sport]);

    /// <summary>The nearest object below with this name, level by level.</summary>
    public static SceneObject? FindDescendant(this SceneObject top, string name) => Below(top).FirstOrDefault(each => each.Name == name);

    /// <summary>The nearest object below whose name has one of the given parts in it, in large or small letters.</summary>
    public static SceneObject? FindDescendantFuzzy(this SceneObject top, params string[] names) =>
        Below(top).FirstOrDefault(each => names.Any(name => each.Name.Contains(name, StringComparison.OrdinalIgnoreCase)));

    /// <summary>For logs: the object's name, then the way from it up to its root.</summary>
    public static string HierarchyToString(this SceneObject each)
    {
        string text = each.Name;
        for (SceneObject? above = each; above != null; above = above.Parent) text += " > " + above.Name;
        return text;
    }

    static IEnumerable<SceneObject> Below(SceneObject top)
    {
        var level = new Queue<SceneObject>(top.Children);
        while (level.TryDequeue(out SceneObject? each))
        {
            yield return each;
            foreach (SceneObject child in each.Children) level.Enqueue(child);
        }
    }

    static T? First<T>(Func<T, bool> fits) where T : Component => ComponentsInAllScenes<T>().FirstOrDefault(fits);

    static bool Says(Component control, string text) =>
        control.Object.GetAllBelow<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal));

    static bool IsCalled(Component control, string part) => control.Object.Name.Contains(part, StringComparison.Ordinal);
}
