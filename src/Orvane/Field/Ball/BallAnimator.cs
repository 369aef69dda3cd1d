using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Turns the ball's model as its sport's ball turns, and knows how it flies. Turns are measured in time of the play.</summary>
public abstract class BallAnimator : Component
{
    public abstract void AnimateStateAtTime(BallInstantData? instantData, float time, float dT);

    public TimeBasedPass BuildPassOfSportType(BallPassFlightInstantData pass) => BuildPassOfSportType(pass, pass.FromLocation);

    /// <param name="caughtAt">Where the receiver takes it, if that is known.</param>
    public abstract TimeBasedPass BuildPassOfSportType(BallPassFlightInstantData pass, Vector3 passFromLocation, Vector3? caughtAt = null);

    public TimeBasedShoot? BuildShootOfSportType(BallShootFlightInstantData shoot) => BuildShootOfSportType(shoot, shoot.FromLocation);

    /// <summary>Null in a sport without shots.</summary>
    /// <param name="keeper">Where somebody stands who tries to stop it, if that is known.</param>
    public abstract TimeBasedShoot? BuildShootOfSportType(BallShootFlightInstantData shoot, Vector3 from, Vector3? keeper = null);
}

/// <summary>What basketballs and soccer balls have in common: they are round and spin across their way.</summary>
public abstract class RoundBallAnimator(Transform ballModel, float rotateSpeed) : BallAnimator
{
    /// <summary>Shortly before it is caught a ball stops spinning.</summary>
    protected const float SpinUntil = 0.99f;

    protected Transform ballModel { get; } = ballModel;
    protected Vector3 lastPosition { get; private set; }

    protected void RememberPosition() => lastPosition = Transform.Position;

    /// <param name="hasBackspin">The top of the ball turns against its way, as when it rolls off the fingers in a shot.</param>
    protected void rotateBall(float dT, bool hasBackspin)
    {
        Vector3 way = (Transform.Position - lastPosition).Flat(), axis = Vector3.Cross(Vector3.UnitY, way);
        if (axis.LengthSquared() < 1e-10f) return;
        // Back in time the way is turned round already, and the spin with it.
        float degrees = MathF.Abs(dT) * rotateSpeed * (hasBackspin ? -1 : 1);
        ballModel.Rotation = Angles.About(axis, degrees) * ballModel.Rotation;
    }
}

public sealed class BasketballBallAnimator(Transform ballModel) : RoundBallAnimator(ballModel, rotateSpeed: Spin.Basketball)
{
    public override void AnimateStateAtTime(BallInstantData? instantData, float time, float dT)
    {
        if (instantData is BallPassFlightInstantData && instantData.ComputePercentDone(time) < SpinUntil) rotateBall(dT, hasBackspin: false);
        else if (instantData is BallShootFlightInstantData) rotateBall(dT, hasBackspin: true);
        RememberPosition();
    }

    public override TimeBasedPass BuildPassOfSportType(BallPassFlightInstantData pass, Vector3 passFromLocation, Vector3? caughtAt = null) =>
        new TimeBasedBasketballPass(pass, passFromLocation, caughtAt);

    public override TimeBasedShoot BuildShootOfSportType(BallShootFlightInstantData shoot, Vector3 from, Vector3? keeper = null) =>
        new TimeBasedBasketballShoot(shoot, from);
}

public sealed class SoccerBallAnimator(Transform ballModel) : RoundBallAnimator(ballModel, rotateSpeed: Spin.SoccerBall)
{
    public override void AnimateStateAtTime(BallInstantData? instantData, float time, float dT)
    {
        bool isInTheAir = instantData is BallShootFlightInstantData
            || (instantData is BallPassFlightInstantData { PassType: PASS_TYPES.AIR } && instantData.ComputePercentDone(time) < SpinUntil);
        if (isInTheAir) rotateBall(dT, hasBackspin: true);
        else rotateGroundBall();
        RememberPosition();
    }

    /// <summary>Rolls as far as it has moved.</summary>
    void rotateGroundBall()
    {
        Vector3 way = Transform.Position - lastPosition, axis = Vector3.Cross(Vector3.UnitY, way);
        if (way.Length() < 0.001f || axis.LengthSquared() < 1e-10f) return;
        ballModel.Rotation = Angles.About(axis, way.Length() / DribbleUtils.SOCCER_BALL_RADIUS * Angles.ToDegrees) * ballModel.Rotation;
    }

    public override TimeBasedPass BuildPassOfSportType(BallPassFlightInstantData pass, Vector3 passFromLocation, Vector3? caughtAt = null) =>
        new TimeBasedSoccerPass(pass, passFromLocation, caughtAt);

    public override TimeBasedShoot BuildShootOfSportType(BallShootFlightInstantData shoot, Vector3 from, Vector3? keeper = null) =>
        new TimeBasedSoccerShoot(shoot, from, keeper);
}

public sealed class UltimateBallAnimator(Transform discModel) : BallAnimator
{
    TimeBasedUltimatePass? ballPass;
    bool hasWarned;

    public override void AnimateStateAtTime(BallInstantData? instantData, float time, float dT)
    {
        if (instantData is not BallPassFlightInstantData flight || ballPass == null) return;
        discModel.LocalRotation = Quaternion.Normalize(discModel.LocalRotation * Angles.About(Vector3.UnitY, dT * Spin.Disc));
        Transform.LocalEuler = ballPass.GetBallRotationFromPercent(flight.PassType, flight.ComputePercentDone(time));
    }

    public override TimeBasedPass BuildPassOfSportType(BallPassFlightInstantData pass, Vector3 passFromLocation, Vector3? caughtAt = null) =>
        ballPass = new TimeBasedUltimatePass(pass, passFromLocation, caughtAt);

    public override TimeBasedShoot? BuildShootOfSportType(BallShootFlightInstantData shoot, Vector3 from, Vector3? keeper = null)
    {
        if (!hasWarned) World.Log.Warning("A play of this sport holds a shot; the disc stays where it is.");
        hasWarned = true;
        return null;
    }
}
