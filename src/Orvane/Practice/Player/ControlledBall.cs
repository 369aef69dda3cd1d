using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>One step of the user's own ball: it comes to them as the play's does, and goes where they throw it.</summary>
sealed class ControlledBall(
    ControlledInstantsState next, Dictionary<string, ControlledPlayerInfo> before, BallInstantData? last, BallInstantData? playsBall,
    ActivePlayState play, float t)
{
    readonly Queue<BallInstantData> coming = new(next.ControlledBallInstants);

    /// <param name="ball">None until the user's ball is on the field; up to then the play's is shown in its place.</param>
    public void Go(Transform? ball)
    {
        next.ControlledBallInstants = coming;
        if (ball == null)
        {
            next.CurBallInstant = playsBall;
            return;
        }

        foreach ((string id, ControlledPlayerInfo player) in next.PlayerInfoForId)
        {
            if (player.IsCarrier) Carry(player, before.GetValueOrDefault(id)?.Instant.ActionInstant, ball);
            else if (playsBall is BallPassInstantData pass && PlayerIdUtils.IdsHaveSameBase(pass.ToPlayerId, id)) Expect(pass.MeantFor(id));
        }

        while (coming.TryPeek(out BallInstantData? first) && first.EndTime() < t) coming.Dequeue();
        Show(coming.TryPeek(out BallInstantData? now) ? now : playsBall);
        trackPassCatches();
    }

    void Carry(ControlledPlayerInfo player, PlayerActionInstantData? earlier, Transform ball)
    {
        PlayerActionInstantData? action = player.Instant.ActionInstant;
        if (t != 0 && action != null && action.IsSameAs(earlier)) return;
        Vector3 goal = Goals.ClosestTo(player.Instant.LocationInstant.Location);
        Replace([.. InstantDataComputer.GenerateBallInstantDataArrayFromPlayerInstant(action, ball, goal, player.Instant.PlayerId, t)]);
    }

    /// <summary>The play's pass to the ghost is one to the user.</summary>
    void Expect(BallPassInstantData pass)
    {
        if (coming.LastOrDefault() is not { } known || known.StartTime != pass.StartTime || !pass.IsSameAs(known)) coming.Enqueue(pass);
    }

    /// <summary>
    /// When a pass to the user is over, they have it, or it falls to the ground. Fast balls and short ones pass their hands between two
    /// steps: who stands in the ring has caught it.
    /// </summary>
    void trackPassCatches()
    {
        if (last is not (BallPassStartInstantData or BallPassFlightInstantData) || next.CurBallInstant is not { } now) return;
        var pass = (BallPassInstantData)last;
        string receiver = pass.ToPlayerId;
        if (next.BallIsCaught || !next.PlayerInfoForId.TryGetValue(receiver, out ControlledPlayerInfo? player) || player.IsCarrier) return;
        if (now is BallPassStartInstantData or BallPassFlightInstantData && ((BallPassInstantData)now).ToPlayerId == receiver && t <= now.EndTime()) return;

        string ghost = PlayerIdUtils.ChangeIdToType(receiver, PlayerIdType.AUTONOMOUS);
        bool isThere = NextCatch.Of(play, ghost, pass.StartTime)?.IsAt(player.Instant.LocationInstant.Location) == true;
        if (isThere) next.PlayerInfoForId[receiver] = player with { IsCarrier = true, HasMovedWithBall = false };
        Replace([isThere ? new BallCarrierInstantData(receiver, t, BaseInstantData.Unbounded, t) : new BallFreeInstantData(now.StartTime)]);
        Show(coming.Peek());
    }

    void Replace(ReadOnlySpan<BallInstantData> instants)
    {
        coming.Clear();
        foreach (BallInstantData instant in instants) coming.Enqueue(instant);
    }

    /// <summary>A copy: the last state still has the instant as it was.</summary>
    void Show(BallInstantData? instant)
    {
        next.CurBallInstant = instant?.Clone();
        next.CurBallInstant?.UpdatePercentDone(t);
    }
}
