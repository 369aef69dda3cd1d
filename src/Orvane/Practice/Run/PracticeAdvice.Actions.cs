using System.Numerics;
using Engine;

namespace Orvane;

// What to do with the ball, and with the buttons.
readonly partial struct PracticeAdvice
{
    /// <summary>The tier with buttons that still shows the way.</summary>
    const int LearningTier = 2;

    /// <summary>Seconds before an action is due; whoever screens has to turn first.</summary>
    const float Notice = 0.4f, NoticeOfScreen = 1.2f;

    /// <summary>Seconds before the play throws or shoots for the user.</summary>
    const float NoticeOfHelp = 2;

    /// <summary>Degrees by which a screener may be turned away from whom they screen for.</summary>
    const float ScreenSide = 30;

    /// <summary>What has to be done at this moment, and where to look for it.</summary>
    public (string Text, Vector3? Place) Due()
    {
        if (props.PracticeModeState.DifficultyTier != LearningTier || props.ControlledInstants.UserOf(props.ControlledPlayers) is not { } user) return nothing;
        if (user.Instant.ActionInstant is PlayerScreenInstantData screening) return (IsScreenUnderWay(screening.StartTime) ? "Keep holding" : "Let go", null);
        PlayerActionTimingData? next = Next();
        float notice = next is PlayerScreenTimingData ? NoticeOfScreen : Notice;
        if (next == null || props.TimeState.AnimationTime < next.StartTime - notice) return nothing;
        if (user.IsCarrier != next is PlayerPassTimingData or PlayerShootTimingData) return nothing;
        return next switch
        {
            PlayerPassTimingData { PassType: PASS_TYPES.PUMPFAKE } => ("Fake a pass", null),
            PlayerPassTimingData pass when ReceiverOf(pass) is { } receiver =>
                user.Target?.ID == receiver.Id ? ($"Pass to {receiver.Label}", null) : (TurnTo(receiver.Label), pass.ReceiverLocation),
            PlayerPassTimingData => ("Pass", null),
            PlayerShootTimingData => ("Shoot", Goals.ClosestTo(user.Instant.LocationInstant.Location)),
            PlayerScreenTimingData screen => ToScreen(screen, user),
            _ => nothing,
        };
    }

    /// <summary>On the easiest tier the play throws and shoots by itself.</summary>
    string? Help()
    {
        PlayerActionTimingData? next = Next();
        if (props.PracticeModeState.DifficultyTier >= LearningTier || next == null || next.StartTime > props.TimeState.AnimationTime + NoticeOfHelp) return null;
        return next switch
        {
            PlayerPassTimingData pass when ReceiverOf(pass) is { } receiver => $"The {Terminology.Current.ball} goes to {receiver.Label} by itself",
            PlayerShootTimingData => "The shot comes by itself",
            _ => null,
        };
    }

    /// <summary>Whether the play's own screen lasts that the user has set, with the pieces that go on from it.</summary>
    bool IsScreenUnderWay(float since)
    {
        float end = 0, window = props.PracticeModeState.GetActionTimingWindow();
        foreach (PlayerScreenTimingData screen in Timings.GetActionsForPlayer(props.ActivePlayState.ActivePlayerId).OfType<PlayerScreenTimingData>())
            if (MathF.Abs(screen.StartTime - end) < GhostScript.Touching || (screen.StartTime - window < since && since < screen.EndTime())) end = screen.EndTime();
        return props.TimeState.AnimationTime < end;
    }

    (string Text, Vector3? Place) ToScreen(PlayerScreenTimingData screen, ControlledPlayerInfo user)
    {
        string hold = HasKeys ? "Hold Q" : "Hold Screen";
        bool isTime = props.TimeState.AnimationTime >= screen.StartTime - Notice;
        if (ScreenedFor(screen) is not { } mate || props.PlayerTimeBased.GetPlayerInstantWithId(mate.Id) is not { LocationInstant.Location: var place })
            return isTime ? ($"{hold} to set a screen", null) : nothing;
        // First they have to be there.
        if (!isTime && (!Rests(screen.PlayerId, props.TimeState.AnimationTime, Notice) || props.PlayerTimeBased.GetPlayerInstantWithId(screen.PlayerId)
            is { LocationInstant.Location: var ghost } && props.PracticeModeState.IsAstray(user.Instant.LocationInstant, ghost))) return nothing;
        float turned = Angles.Between(props.ControlledPlayers.CurrentFocusedPlayer!.Transform.Forward, place - user.Instant.LocationInstant.Location);
        return turned > ScreenSide ? ($"Screen for {mate.Label}: face them{TurnWith}", place)
            : isTime ? ($"{hold} to screen for {mate.Label}", place) : nothing;
    }

    /// <summary>The team-mate whom the ghost faces in a screen is the one who comes past it.</summary>
    PlayerData? ScreenedFor(PlayerScreenTimingData screen)
    {
        string ghost = props.ActivePlayState.ActivePlayerId;
        PlayerStorage players = props.ActivePlayState.ActivePlay!.Players;
        bool isOffense = players.GetPlayerWithId(ghost)!.TeamIsOffense;
        PlayerTimingContainer timings = Timings;
        if (timings.PlaceOf(ghost, screen.StartTime) is not { } from) return null;
        Vector3 facing = GhostScript.FacingOf(timings, ghost, screen.StartTime);
        (PlayerData Mate, float Aside) nearest = players.GetPlayers().Where(player => player.TeamIsOffense == isOffense && player.Id != ghost)
            .Select(player => (player, Angles.Between((timings.PlaceOf(player.Id, screen.StartTime) ?? from) - from, facing))).MinBy(each => each.Item2);
        return facing != Vector3.Zero && nearest.Aside < ScreenSide ? nearest.Mate : null;
    }

    string TurnTo(string label) => HasKeys || World.Current.Input.UsesController ? $"Turn to {label}{TurnWith}, then pass"
        : IsFirstPerson ? $"Turn to {label}, then pass" : $"Drag Pass towards {label}";

    string TurnWith => HasKeys ? " with the arrow keys" : World.Current.Input.UsesController ? " with the right stick" : "";

    bool HasKeys => FieldControls.AreKeys(props.SettingsState);

    PlayerData? ReceiverOf(PlayerPassTimingData pass) => PracticeModeMiddleware.ReceiverOf(pass, props.ActivePlayState);
}
