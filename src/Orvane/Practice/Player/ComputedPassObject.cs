namespace Orvane;

/// <summary>The pass of the play that is due for the user, and whom the user aims at.</summary>
sealed class ComputedPassObject
{
    public PlayerPassTimingData? NearestPass { get; set; }

    /// <summary>The way of the ball that belongs to it; a fake has none.</summary>
    public BallPassFlightTimingData? NearestBallFlight { get; set; }
    public PlayerCharacter? Target { get; set; }

    /// <summary>The user throws the play's own pass to the play's own receiver.</summary>
    public bool BallFlightIsToTarget => NearestBallFlight != null && NearestBallFlight.ToPlayerId == Target?.ID;
}
