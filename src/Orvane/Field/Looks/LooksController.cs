using Kelvo;

namespace Orvane;

/// <summary>Keeps a cone in the scene for each look that somebody takes at this moment.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LooksController : OrvaneComponent<LooksController.Props>
{
    public struct Props
    {
        public ControlledPlayersState ControlledPlayersState;
        public LooksState LooksState;
        public ActivePlayState ActivePlayState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        // The list keeps its last looks when the play is closed.
        if (!props.ActivePlayState.IsPlayActive()) return NoChildren;
        return
        [
            .. props.LooksState.LookInstants.Where(look => !props.ActivePlayState.Hides(look.FromPlayer) && !props.ActivePlayState.Hides(look.ToId)).DistinctBy(KeyOf)
                .Select(look => LookCone.Element.Key(KeyOf(look)).LookInstant(look).ControlledPlayersState(props.ControlledPlayersState)),
        ];
    }

    static string KeyOf(LookInstantData look) => $"{look.FromPathElementId}=>{look.ToId}";
}
