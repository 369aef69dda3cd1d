using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Turns what the practising user presses into what their player does. The player whose place they take, the ghost, decides what
/// counts as the right pass; on the easiest tier its throws, shots and screens happen by themselves.
/// </summary>
public static partial class InstantDataComputer
{
    /// <summary>A held button has no end that is known yet.</summary>
    public const float WhileHeld = 999999;

    /// <param name="info">How the user's player was at the last step, with the target of now.</param>
    /// <param name="actions">Those of the ghost.</param>
    /// <param name="current">A copy of what the ghost does now; it is filled in and returned.</param>
    public static PlayerInstantData GeneratePlayerInstantData(
        PracticeModeInputs inputs, ControlledPlayerInfo info, List<PlayerActionTimingData> actions, List<BallTimingData> balls,
        PlayerInstantData current, PlayerInstantData previous, ControllablePlayerController controller, PracticeModeState practice, float t)
    {
        if (practice.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.FINISHED) return generateEndPracticeInstant(previous, current, t);

        var now = new Moment(inputs, info, actions, balls, previous, controller, practice, t);
        PlayerActionInstantData? action = practice.DifficultyTier == 1 ? getPlayerActionForTier1(now, current.ActionInstant) : getPlayerActionForHigherTiers(now);
        current.ActionInstant = action;
        current.FacingInstant = generateFacingInstantData(now, action, current.FacingInstant);
        current.LocationInstant = generateLocationInstantData(now, action);
        return current;
    }

    /// <summary>Whether the ball is gone after an action. In a fake nobody lets go of it.</summary>
    public static bool LetsGo(PlayerActionInstantData? action) => action is PlayerShootInstantData or PlayerPassInstantData { PassType: not PASS_TYPES.PUMPFAKE };

    /// <summary>What all steps of one reckoning look at.</summary>
    readonly record struct Moment(
        PracticeModeInputs Inputs, ControlledPlayerInfo Info, List<PlayerActionTimingData> Actions, List<BallTimingData> Balls,
        PlayerInstantData Previous, ControllablePlayerController Controller, PracticeModeState Practice, float Time)
    {
        public string PlayerId => Controller.GetPlayerId();
        public Vector3 Place => Controller.Transform.Position;
    }

    static PlayerActionInstantData? getPlayerActionForTier1(in Moment now, PlayerActionInstantData? ghost)
    {
        PlayerActionInstantData? previous = now.Previous.ActionInstant;
        switch (ghost)
        {
            case PlayerPassInstantData pass when now.Info.IsCarrier:
                if (previous is PlayerPassInstantData begun && begun.PassType == pass.PassType && begun.ReceiverLocation.IsNear(pass.ReceiverLocation)) return previous;
                Aim(now);
                var own = (PlayerPassInstantData)pass.StartingAt(now.Time);
                own.PasserLocation = now.Place;
                return own;
            case PlayerShootInstantData when now.Info.IsCarrier:
                return previous is PlayerShootInstantData ? previous : ghost.StartingAt(now.Time);
            case PlayerScreenInstantData:
                return ghost;
            default:
                return LetsGo(previous) ? null : getBasicBallHandlingInstant(now);
        }
    }

    static PlayerActionInstantData? getPlayerActionForHigherTiers(in Moment now)
    {
        PlayerActionInstantData? previous = now.Previous.ActionInstant;
        if (previous is PlayerPassInstantData or PlayerShootInstantData)
        {
            // A throw runs to its end, whatever the buttons do.
            if (previous.PercentDone >= 1) return LetsGo(previous) ? null : getBasicBallHandlingInstant(now);
            previous = previous.Clone();
            previous.UpdatePercentDone(now.Time);
            return previous;
        }

        if (now.Info.IsCarrier)
        {
            if (now.Inputs.PassIsDown) return determinePrepareToPassAction(now);
            if (now.Inputs.PassButton == PracticeModeInputs.BUTTON_STATE.JUST_RELEASED) return determineHigherTierPassAction(now);
            if (now.Inputs.ShootIsDown && Configurator.Sport != SPORTS.ULTIMATE) return new PlayerShootInstantData(now.PlayerId, now.Time, now.Time, now.Place);
        }
        else if (now.Inputs.ScreenIsDown)
        {
            float since = previous is PlayerScreenInstantData ? previous.StartTime : now.Time;
            return new PlayerScreenInstantData(now.PlayerId, since, WhileHeld, now.Time);
        }

        return getBasicBallHandlingInstant(now);
    }

    /// <summary>Who has run with the ball goes on dribbling, also where they stand.</summary>
    static PlayerActionInstantData? getBasicBallHandlingInstant(in Moment now) =>
        !now.Info.IsCarrier ? null : now.Info.HasMovedWithBall ? createDribbleInstant(now) : new PlayerHoldBallInstantData(now.PlayerId, now.Time);

    /// <summary>The ball keeps its place between hand and ground when the player changes pace.</summary>
    static PlayerDribbleInstantData createDribbleInstant(in Moment now)
    {
        float speed = now.Previous.LocationInstant.Speed, start = 0;
        if (now.Previous.ActionInstant is PlayerDribbleInstantData { DribbleInfo: var before })
            start = now.Time - DribbleInfo.AtSpeed(0, speed).Duration * DribbleUtils.percentTime(before, now.Time);
        return new PlayerDribbleInstantData(now.PlayerId, start, now.Time, speed);
    }

    static PlayerFacingInstantData? generateFacingInstantData(in Moment now, PlayerActionInstantData? action, PlayerFacingInstantData? ghost)
    {
        int tier = now.Practice.DifficultyTier;
        if (tier == 1) return ghost;
        // On the hardest tier a screener holds the direction.
        if (tier == 4 && action is PlayerScreenInstantData) return Fixed(now.Controller.Transform.Euler.Y, now);
        return now.Inputs.JoystickIsDown ? Fixed(Angles.Heading(now.Inputs.ActionDirection), now) : null;

        static PlayerFaceFixedDirectionInstantData Fixed(float heading, in Moment now) => new(now.PlayerId, heading, now.Time);
    }

    /// <summary>Where the player was; the stick moves them on from there, unless they have to stand for what they do.</summary>
    static PlayerLocationInstantData generateLocationInstantData(in Moment now, PlayerActionInstantData? action)
    {
        PlayerLocationInstantData before = now.Previous.LocationInstant;
        bool stands = action is PlayerShootInstantData || (now.Practice.DifficultyTier > 1 && action is PlayerScreenInstantData);
        return stands
            ? new PlayerWaitInstantData(now.PlayerId, before.Location, now.Time, now.Time)
            : new PlayerMoveInstantData(now.PlayerId, before.Location, before.Speed, now.Time);
    }

    static PlayerInstantData generateEndPracticeInstant(PlayerInstantData previous, PlayerInstantData current, float t)
    {
        string id = previous.PlayerId;
        PlayerActionInstantData? action = previous.ActionInstant switch
        {
            PlayerPassInstantData or PlayerShootInstantData when previous.ActionInstant.EndTime() > t => previous.ActionInstant,
            PlayerDribbleInstantData or PlayerHoldBallInstantData or PlayerPrepareToPassInstantData => new PlayerHoldBallInstantData(id, t),
            _ => null,
        };
        // Whoever lets go of the ball goes on facing where it flies, or it would come out of their back.
        PlayerFacingInstantData? facing = LetsGo(action) ? null : current.FacingInstant;
        return new PlayerInstantData(action, facing, new PlayerWaitInstantData(id, previous.LocationInstant.Location, t, t), id) { FacingInstant = facing };
    }
}
