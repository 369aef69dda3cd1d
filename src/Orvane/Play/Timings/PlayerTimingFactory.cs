/*
 * Chooses the class for a JSON entry by its "type", with one method each for locations, actions
 * and facings. PlayerTimingContainer passes these methods as delegates, so they share one
 * signature, and it drops the nulls they return. An unknown kind therefore costs a single entry,
 * whereas an exception from a timing's constructor is not caught here and reaches the container,
 * which stops reading there.
 */
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>Makes the timing that an entry of a document names. An entry of an unknown kind is left out, with a line in the log.</summary>
public static class PlayerTimingFactory
{
    /// <summary>
    /// INVALID and any other value without an arm end in the last one.
    /// </summary>
    public static PlayerLocationTimingData? CreatePlayerLocationTiming(JsonElement json, string playerId) =>
        json.Enum<PlayerLocationTimingData.TYPES>("type") switch
        {
            PlayerLocationTimingData.TYPES.MOVE => new PlayerMoveTimingData(json, playerId),
            PlayerLocationTimingData.TYPES.WAIT => new PlayerWaitTimingData(json, playerId),
            _ => LeftOut<PlayerLocationTimingData>("Invalid LocationTiming", json),
        };

    /// <summary>
    /// A new action needs a value in TYPES, a class and an arm here; without the arm its entries
    /// would be logged and left out.
    /// </summary>
    public static PlayerActionTimingData? CreatePlayerActionTiming(JsonElement json, string playerId) =>
        json.Enum<PlayerActionTimingData.TYPES>("type") switch
        {
            PlayerActionTimingData.TYPES.PASS => new PlayerPassTimingData(json, playerId),
            PlayerActionTimingData.TYPES.RECEIVE_PASS => new PlayerReceiveTimingData(json, playerId),
            PlayerActionTimingData.TYPES.DRIBBLE => new PlayerDribbleTimingData(json, playerId),
            PlayerActionTimingData.TYPES.SCREEN => new PlayerScreenTimingData(json, playerId),
            PlayerActionTimingData.TYPES.SHOOT => new PlayerShootTimingData(json, playerId),
            _ => LeftOut<PlayerActionTimingData>("Invalid ActionTiming", json),
        };

    public static PlayerFacingTimingData? CreatePlayerFacingTiming(JsonElement json, string playerId) =>
        json.Enum<PlayerFacingTimingData.TYPES>("type") switch
        {
            PlayerFacingTimingData.TYPES.MOVE_DIRECTION => new PlayerFaceMoveDirectionTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.FIXED => new PlayerFaceFixedDirectionTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.AT_LOCATION => new PlayerFaceLocationTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.AT_BALL => new PlayerFaceBallTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.AT_GOAL => new PlayerFaceGoalTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.SPLIT_BALL_AND_GOAL => new PlayerFaceBallAndGoalTimingData(json, playerId),
            PlayerFacingTimingData.TYPES.AUTO_DEFENSE => new PlayerFaceAutoDefenseTimingData(json, playerId),
            _ => LeftOut<PlayerFacingTimingData>("Invalid FacingTiming", json),
        };

    /// <summary>
    /// Logs the entry's full JSON, so that it can be found in the document. The type argument lets
    /// the call stand as an arm of a switch that otherwise yields timings.
    /// </summary>
    static T? LeftOut<T>(string why, JsonElement json) where T : class
    {
        World.Current.Log.Error($"{why}: {json.GetRawText()}");
        return null;
    }
}
