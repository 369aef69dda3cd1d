using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Asks the coach whether to send everybody. It lies over the play controls, so that no more of the field is covered.</summary>
static class ConfirmStrip
{
    public static SceneObject Build(string question, string explanation, ACTIONS confirm, out Button confirmButton, out Button cancelButton) => Panel().Pin(Side.Bottom, 0, 24, 740, 72).Holding(
        Text(question, Theme.Section).At(24, 12, 440, 26),
        Text(explanation, Theme.Compact with { Weight = 400 }, Theme.Text2).At(24, 38, 440, 22),
        Button("Cancel", ButtonLook.Secondary).Named("CancelButton").Pin(Side.Right, 148, 0, 120, 48).Sends(ACTIONS.CANCEL_PLAYER_MOVE).With(new EscapePresses()).Out(out cancelButton),
        Button("Send", ButtonLook.Primary).Named("ConfirmButton").Pin(Side.Right, 12, 0, 124, 48).Sends(confirm).Out(out confirmButton));
}
