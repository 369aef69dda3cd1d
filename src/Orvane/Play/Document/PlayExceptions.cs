/*
 * Exceptions for values that a procedure cannot handle, each of which puts the offending value or
 * a given message into its text. They derive directly from Exception, so a handler for
 * ArgumentException does not catch them.
 */
namespace Orvane;

public sealed class SportNotImplementedException(SPORTS sport) : Exception($"Sport '{sport}' not supported for the current procedure.");

/// <summary>
/// Unless its class overrides ToString, the timing appears as class name, start and end.
/// </summary>
public sealed class UnexpectedTimingTypeException(HasTimeAndDuration timing) : Exception($"Received unexpected timing type: '{timing}'.");

public sealed class UnexpectedInstantTypeException(BaseInstantData instant) : Exception($"Received unexpected instant type: '{instant}'.");

public sealed class UnrecognizedBallTypeException(BallType type) : Exception($"Unrecognized BallType '{type}'.");

public sealed class UnrecognizedGoalIdException(string goalId) : Exception($"Unrecognized Goal Id: {goalId}");

public sealed class UnrecognizedTeamNameException(string teamName) : Exception($"Unrecognized Team Name: {teamName}");

public sealed class ExpectedDribbleInstantException(PlayerActionInstantData? instant)
    : Exception($"Expected dribble instant but received this instead: ${instant}");

public sealed class InvalidArgumentException(string message) : Exception(message);
