using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Which bodies the players have: the setting, and what it comes to for one player.</summary>
public enum MODEL_TYPE { MEN, WOMEN, MIXED }

public enum PLAYER_MODEL { MAN, WOMAN }

/// <summary>Puts a character on the field for everybody in the roster who is somewhere at this moment.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlayerContainer : OrvaneComponent<PlayerContainer.Props>
{
    public struct Props
    {
        public AssignedPlayerState AssignedPlayers;
        public SettingsState SettingsState;
        public AllPlayerInstantsState PlayerInstants;
        public ActivePlayState PlayState;
        public ControlledInstantsState ControlledInstants;
        public PracticeModeState PracticeState;
        public PlayerDataState PlayerData;
    }

    /// <summary>The device's own user in a session, who needs no figure.</summary>
    const string OwnId = PlayerIdUtils.NetworkedPrefix + "0";

    /// <summary>0 or 1: whether a mixed team begins with a woman or a man.</summary>
    int mixedTeamSeed;

    // Before the balls: a ball that is thrown or held finds its player in place.
    [SceneContent(SceneState.UltimateSceneName, -1)]
    [SceneContent(SceneState.BasketballSceneName, -1)]
    [SceneContent(SceneState.SoccerSceneName, -1)]
    public static SceneObject InSportScene() => new("Players", new PlayerContainer());

    protected override IReadOnlyList<Element> Render()
    {
        PlayData? play = props.PlayState.ActivePlay;
        MODEL_TYPE models = ChosenModels();
        if (play != null && play.Id != oldProps.PlayState.ActivePlay?.Id && models == MODEL_TYPE.MIXED)
            mixedTeamSeed = World.Outside.Random.NextSingle() > 0.5f ? 1 : 0;

        var characters = new List<Element>(props.PlayerData.PlayerDataById.Count);
        int place = -1;
        foreach ((string id, PlayerData player) in props.PlayerData.PlayerDataById)
        {
            place++;
            if (id == OwnId || props.PlayerInstants.InstantForId.GetValueOrDefault(id) is not { } instant) continue;
            string? assignee = props.AssignedPlayers.GetAssignment(id);
            PLAYER_MODEL model = getPlayerModelFromTeamModelType(models, player.playerType == PlayerIdType.CONTROLLED ? PlaceOfGhost(player, play) : place);
            characters.Add(PlayerCharacter.Element
                .Key(model + id)
                .PlayerData(player)
                .PlayerModel(model)
                .Instant(instant)
                .IsGhost(assignee != null)
                .GhostTransparency(assignee == null ? null : PracticeModeState.InvisibilityFunction(props.PracticeState, props.ControlledInstants, assignee)));
        }

        return characters;
    }

    PLAYER_MODEL getPlayerModelFromTeamModelType(MODEL_TYPE teamModels, int index) => teamModels switch
    {
        MODEL_TYPE.MEN => PLAYER_MODEL.MAN,
        MODEL_TYPE.WOMEN => PLAYER_MODEL.WOMAN,
        _ => (index + mixedTeamSeed) % 2 == 1 ? PLAYER_MODEL.MAN : PLAYER_MODEL.WOMAN,
    };

    MODEL_TYPE ChosenModels()
    {
        var chosen = (MODEL_TYPE)props.SettingsState.GetSetting<int>(SETTINGS.RADIO_PLAYER_MODELS);
        if (Enum.IsDefined(chosen)) return chosen;

        // A damaged setting must not keep the program from starting.
        if (IsFirstRender) World.Log.Warning($"Unrecognized MODEL_TYPE: {chosen}");
        return MODEL_TYPE.MEN;
    }

    /// <summary>The practising user's player looks like the one whose place it takes.</summary>
    static int PlaceOfGhost(PlayerData player, PlayData? play) => play?.Players.playerIds.IndexOf(player.IdAsType(PlayerIdType.AUTONOMOUS)) ?? -1;
}
