using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;
using static Orvane.NetworkState.NetworkStatus;

namespace Orvane;

/// <summary>Says under the session's button whether the user hosts or is with the coach. Who is alone sees only the button.</summary>
[AutoGenerateComponentMethods]
public sealed partial class SessionSign : OrvaneComponent<SessionSign.Props>
{
    public struct Props
    {
        public NetworkState Network;
    }

    public required RoundedImage Plate { get; init; }
    public required Label Text { get; init; }

    public static SceneObject Build() => Box(
        Pill(Theme.Glass).Named("SessionSign").Fill().Off().Out(out RoundedImage plate)
            .Holding(Make.Text("", Theme.Caption with { Align = TextAlign.Center }).Fill().Out(out Label text)))
        .With(new SessionSign { Plate = plate, Text = text });

    protected override IReadOnlyList<Element> Render()
    {
        NetworkState.NetworkStatus status = props.Network.Status;
        if (status == oldProps.Network.Status && !IsFirstRender) return NoChildren;
        Plate.Object.SetActive(status is IS_HOSTING or IS_CONNECTED_CLIENT or RECONNECTING);
        Text.Text = status switch { IS_HOSTING => "Hosting", RECONNECTING => "Reconnecting", _ => "With Coach" };
        // The coach's own is the light one: it can be told from the players' without reading.
        bool isHost = status == IS_HOSTING;
        (Plate.Color, Text.Color) = isHost ? (Theme.Text1, Theme.TextPaper) : (Theme.Glass, Theme.Text1);
        return NoChildren;
    }
}
