using System.Numerics;
using Engine;
using Engine.Animation;
using Kelvo;

namespace Orvane;

/// <summary>One athlete on the field: who it is, how tall, and what of it is drawn. A controller among its children moves it.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class PlayerCharacter : OrvaneComponent<PlayerCharacter.Props>, IPlayerFigure
{
    public struct Props
    {
        public bool IsGhost;
        public PLAYER_MODEL PlayerModel;
        public PlayerData PlayerData;
        public PlayerInstantData Instant;

        /// <summary>How solid a ghost is at a place; none for everybody else.</summary>
        public Func<Vector3, float>? GhostTransparency;
        public ActiveModeState ActiveModeState;
        public CameraState CameraState;
        public NetworkState NetworkState;
        public PlayModeStateContainer PlayModeState;
        public ActivePlayState PlayState;
        public PracticeModeState PracticeState;
    }

    /// <summary>In metres a second: the speed that counts as 1 wherever speeds are blended.</summary>
    public const float PlayerMaxSpeed = AthleteMeasures.PlayerMaxSpeed;

    /// <summary>What counts as a player's height, in metres, where the ball is concerned.</summary>
    public const float PlayerHeight = AthleteMeasures.PlayerHeight;

    static readonly FloatRange heightRange = new(1.5f, 2.5f), scaleAtHeights = new(0.82f, 1.31f);

    Figure figure = null!;
    Collider? playerCollider;

    public PlayerTransforms ReferenceTransforms { get; private set; }

    /// <summary>That of the body, in metres.</summary>
    public float Height { get; private set; }

    public string ID => props.PlayerData.Id;
    public string TeamId => props.PlayerData.TeamId;
    public string Label => props.PlayerData.Label;
    public bool IsControlled => props.PlayerData.playerType == PlayerIdType.CONTROLLED;
    public bool IsGhost => props.IsGhost;

    /// <summary>The coach watches what somebody sees through this player's eyes.</summary>
    bool IsLookedThrough =>
        props.NetworkState.ConnectedPlayersByNetId.TryGetValue(props.NetworkState.ObservedPlayerId, out OrvaneNetworkedPlayerData user)
        && user.SeenThrough == ID;

    /// <summary>How large the body is of somebody of whom the play says this height.</summary>
    internal static float ScaleOf(float height) => FloatRange.ScaleBetweenRanges(height, heightRange, scaleAtHeights);

    public float GetHeight() => Height;

    public object Body => (object?)figure.Performance ?? this;

    public Posture At(float time) => figure.Performance?.Role.At(time) ?? new(Transform.Position, Transform.Euler.Y, Vector3.Zero, Vector3.Zero);

    public Vector3 PlaceOf(Transform point, float time) => figure.Performance?.PlaceOf(point, time) ?? point.Position;

    static string TemplatePath(Props props) => $"{Configurator.GetCurrentSportAsString()}-{(props.PlayerModel == PLAYER_MODEL.MAN ? "man" : "woman")}";

    static int MaxPoolSize(Props props) => 14;

    protected override void DidAwake()
    {
        playerCollider = Object.GetBelow<Collider>(alsoInactive: true);
        figure = Object.GetBelow<Figure>(alsoInactive: true)!;
        ReferenceTransforms = PlayerTransforms.AddToPlayer(Transform, male: props.PlayerModel == PLAYER_MODEL.MAN);
    }

    protected override bool ShouldComponentUpdate(Props newProps) =>
        newProps.PlayState.IsPlayActive() || newProps.NetworkState.Status.IsClient();

    protected override IReadOnlyList<Element> Render()
    {
        PlayerData player = props.PlayerData;
        SetLayer(IsLookedThrough ? SceneLayers.ObservedHead : props.IsGhost ? SceneLayers.Ghost : SceneLayers.AutonomousPlayer);
        if (IsFirstRender || player != oldProps.PlayerData || props.IsGhost != oldProps.IsGhost)
        {
            Object.Name = NameOf(player, props.IsGhost);
            figure.Wear(LookOf(player));
            setHeight(player.Height);
        }

        var display = PlayerDisplaySettings.Calculate(
            props.Instant, player, props.IsGhost, props.ActiveModeState, props.PlayState, props.PracticeState, props.CameraState, props.NetworkState);
        if (playerCollider != null) playerCollider.IsEnabled = display.ShowMeshes;

        float alpha = props.GhostTransparency?.Invoke(Transform.Position) ?? 1;
        // The ring must not give away a ghost that is hidden.
        PlayerDisplaySettings marks = alpha > 0 ? display : display with { ShowMeshes = false };
        SceneObject model = Object.Children[0];
        // Only a user on the field has anything of a player to show.
        if (player.playerType == PlayerIdType.NETWORKED && !PlayerDisplaySettings.HasBody(player, props.NetworkState))
            return [NetworkedPlayerController.Element.PlayerData(player)];
        var children = new List<Element>(4)
        {
            PlayerColorizer.Element.Parent(model).PlayerData(player).Display(display).IsGhost(props.IsGhost)
                .IsWhiteboard(props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD)
                .Alpha(alpha),
            PlayerEventsComponent.Element.Parent(model).PlayerId(player.Id),
            PlayerOverlays.Element.Display(marks).PlayerData(player).Height(Height).Head(ReferenceTransforms.Head),
        };
        if (player.playerType == PlayerIdType.CONTROLLED) children.Add(ControllablePlayerController.Element.PlayerData(player));
        if (player.playerType == PlayerIdType.NETWORKED) children.Add(NetworkedPlayerController.Element.PlayerData(player));
        if (player.playerType == PlayerIdType.AUTONOMOUS) children.Add(AutonomousPlayerController.Element.PlayerData(player).Instant(props.Instant));
        return children;
    }

    protected override void Unmount()
    {
        Ball.TakeBackFrom(Object);
        LocalPoolManager.Free(Object);
    }

    void setHeight(float height)
    {
        figure.Scale = ScaleOf(height);
        Height = height;
    }

    /// <summary>The body's people are dealt out in the roster's order, so that nobody meets a twin.</summary>
    FigureLook LookOf(PlayerData player)
    {
        IReadOnlyList<FigureLook> looks = figure.Model.Looks;
        int place = props.PlayState.ActivePlay?.Players.playerIds.IndexOf(player.IdAsType(PlayerIdType.AUTONOMOUS)) ?? -1;
        return looks[Math.Max(place, 0) % looks.Count];
    }

    void SetLayer(int layer)
    {
        if (Object.Layer == layer) return;
        Object.Layer = layer;
        foreach (SceneObject each in Object.Children[0].Walk()) each.Layer = layer;
    }

    static string NameOf(PlayerData player, bool isGhost)
    {
        string kind = player.playerType switch
        {
            PlayerIdType.CONTROLLED => " [Controlled]",
            _ when isGhost => " [Ghost]",
            PlayerIdType.NETWORKED => " [Networked]",
            _ => "",
        };
        return $"{(player.TeamIsOffense ? TeamData.Offense : TeamData.Defense)} Player ({player.Label}){kind}";
    }
}
