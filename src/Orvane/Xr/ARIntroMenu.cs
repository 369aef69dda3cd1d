using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Will say how to lay a play over a camera's picture, before the first time.</summary>
[AutoGenerateComponentMethods]
public sealed partial class ARIntroMenu : OrvaneComponent<ARIntroMenu.Props>
{
    public struct Props
    {
        public ARState ARState;
        public SettingsState Settings;
    }

    public Canvas? canvas { get; init; }
    public Label? description { get; init; }
    public SceneObject? ShowButton { get; init; }
    public SceneObject? SkipButton { get; init; }

    protected override IReadOnlyList<Element> Render() => NoChildren;
}
