/*
 * Holds the court items of one moment, as CourtItemsReducer computed them.
 */
using Kelvo;

namespace Orvane;

public sealed class CourtItemsState : BaseStateContainer
{
    public List<CourtItemInstantData> Instants = [];
}
