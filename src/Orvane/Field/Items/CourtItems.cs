using Kelvo;

namespace Orvane;

/// <summary>What the coach has drawn on the field for this part of the play.</summary>
[AutoGenerateComponentMethods]
public sealed partial class CourtItems : OrvaneComponent<CourtItems.Props>
{
    public struct Props
    {
        public CourtItemsState CourtItemsState;
        public CameraState CameraState;
        public ActivePlayState ActivePlayState;
    }

    // A play may hold the same id twice; the first one counts. Another play's item of that id may be of another type.
    protected override IReadOnlyList<Element> Render() =>
    [
        .. props.CourtItemsState.Instants.Where(item => !props.ActivePlayState.Hides(item.Focus)).DistinctBy(item => item.Id)
            .Select(item => CourtItem.Element.Key($"{item.Type} {item.Id}").CourtItemInstant(item).CameraView(props.CameraState.CameraView)),
    ];
}
