namespace Orvane;

/// <summary>A drawing that is on the field at this moment.</summary>
public sealed class CourtItemInstantData(CourtItemTimingData timing) : CourtItemTimingData(timing);
