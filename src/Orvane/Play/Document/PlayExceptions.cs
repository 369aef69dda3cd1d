namespace Orvane;

public sealed class SportNotImplementedException(SPORTS sport) : Exception($"Sport '{sport}' not supported for the current procedure.");

public sealed class UnrecognizedBallTypeException(BallType type) : Exception($"Unrecognized BallType '{type}'.");

public sealed class ExpectedDribbleInstantException(PlayerActionInstantData? instant)
    : Exception($"Expected dribble instant but received this instead: ${instant}");

public sealed class InvalidArgumentException(string message) : Exception(message);
