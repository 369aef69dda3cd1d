/*
 * Renders the buttons for the players of the active play, with offense and defense in rows of
 * their own. Render fills the rows and ties selectedButtonRef to the active player's button;
 * AfterRender then starts ShowSelected, which scrolls to it. The buttons are keyed by player id,
 * so that they can be matched from one render to the next.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Chooses the player whom the cameras follow and whom practice offers, from a row for each side.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlayerPicker : OrvaneComponent<PlayerPicker.Props>
{
    const int FramesUntilLaidOut = 3;

    readonly Ref<PlayerSelectButton> selectedButtonRef = new();

    public struct Props
    {
        public ActivePlayState ActivePlayState;
    }

    public required TeamRow Offense { get; init; }
    public required TeamRow Defense { get; init; }

    /// <summary>What was not shown has missed renders.</summary>
    protected override void OnEnabled() => RunRender();

    protected override IReadOnlyList<Element> Render()
    {
        // A hidden picker renders nothing; OnEnabled makes up for it.
        if (props.ActivePlayState.ActivePlay is not { } play || !Object.IsActive) return NoChildren;
        return
        [
            .. RenderButtonsForPlayers(Offense, [.. play.Players.GetPlayersForTeamSide(offense: true)], isShown: true),
            .. RenderButtonsForPlayers(Defense, [.. play.Players.GetPlayersForTeamSide(offense: false)], props.ActivePlayState.ShowDefense),
        ];
    }

    protected override void AfterRender()
    {
        if (Object.IsActive && selectedButtonRef.Current != null) World.Routines.Start(this, ShowSelected());
    }

    IEnumerable<Element> RenderButtonsForPlayers(TeamRow row, List<PlayerData> players, bool isShown)
    {
        // An empty row is switched off and left early, because players[0] below would throw on an
        // empty list.
        row.Container.SetActive(isShown && players.Count > 0);
        if (!row.Container.IsActiveSelf) return NoChildren;

        row.SetColor(players[0].TeamJerseyColor);
        return players.OrderBy(player => player.Label, UserLanguage.ByName).Select(player =>
        {
            bool isActive = player.Id == props.ActivePlayState.ActivePlayerId;
            PlayerSelectButtonElement button = PlayerSelectButton.Element.Key(player.Id).Parent(row.Content).Player(player).Highlighted(isActive);
            return isActive ? button.Ref(selectedButtonRef) : button;
        });
    }

    /// <summary>Brings the active player's button into sight once the row has its layout.</summary>
    IEnumerator<Wait> ShowSelected()
    {
        // Scrolling before the layout has settled would aim at an outdated position. The ref is
        // read after the wait, since the button may be gone by then, and in that case nothing
        // scrolls.
        for (int i = 0; i < FramesUntilLaidOut; i++) yield return Wait.EndOfFrame;
        if (selectedButtonRef.Current?.Object is { } button) button.GetAbove<ScrollView>()?.Reveal(button.Get<UiRect>()!, margin: 4);
    }
}
