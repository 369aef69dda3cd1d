using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Tells the practising users which player is theirs, also in a crowd: everybody else has a label.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class OwnPointer : OrvaneComponent<OwnPointer.Props>
{
    public struct Props
    {
        /// <summary>False for whoever looks through the player's eyes.</summary>
        public bool IsShown;

        /// <summary>It moves until the user has made the first step.</summary>
        public bool IsCalling;
    }

    public required OverheadArrow Arrow { get; init; }

    static string TemplatePath(Props props) => nameof(OwnPointer);

    [Template(nameof(OwnPointer))]
    public static SceneObject Build()
    {
        SceneObject arrow = OverheadArrow.Build(Theme.Ink1);
        return new SceneObject(nameof(OwnPointer), new OwnPointer { Arrow = arrow.Get<OverheadArrow>()! }).Add(arrow);
    }

    protected override IReadOnlyList<Element> Render()
    {
        Arrow.Player ??= Object.GetAbove<PlayerCharacter>();
        Arrow.Bobs = props.IsCalling;
        Arrow.Object.SetActive(props.IsShown);
        World.Get<LabelSet>().OwnPointer = props.IsShown ? Arrow : null;
        return NoChildren;
    }

    protected override void Unmount()
    {
        World.Get<LabelSet>().OwnPointer = null;
        Object.Destroy();
    }
}
