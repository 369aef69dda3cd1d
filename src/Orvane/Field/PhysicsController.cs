using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Lets free balls fall as the play's clock goes on. After a jump of the clock each ball catches up by itself.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PhysicsController : OrvaneComponent<PhysicsController.Props>
{
    public struct Props
    {
        public TimeState TimeState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        if (props.TimeState.JumpCount == oldProps.TimeState.JumpCount)
            World.Get<BodySet>().Step(props.TimeState.AnimationTime - oldProps.TimeState.AnimationTime);
        return NoChildren;
    }
}
