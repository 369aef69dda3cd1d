using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The players of one side in a row that scrolls, behind a plate in the team's colour.</summary>
public sealed class TeamRow : Component
{
    /// <summary>A whole basketball team fits beside the plate, so that nothing hints at a sixth player.</summary>
    const float Gap = 9, LeastGap = 5;

    /// <summary>Where the players begin, and where they do when there is no sign between them and the plate.</summary>
    const float Start = 56, StartWithoutSign = 44;

    const float SignWidth = 18, Edge = 4;

    public required SceneObject Content { get; init; }
    public required Image TeamIcon { get; init; }

    /// <summary>Signs that there are more players on that side, on buttons that lead there.</summary>
    public required Image Left { get; init; }
    public required Image Right { get; init; }
    public required ScrollView Scroll { get; init; }

    public SceneObject Container => Object;

    public static SceneObject Build(string icon)
    {
        SceneObject content = Row(Gap, new Padding(Edge, 0, Edge, 0)).Named("Players").Fitted(width: true, height: false).Out(out UiRect inside);
        (inside.AnchorMin, inside.AnchorMax, inside.Pivot) = (Vector2.Zero, Vector2.UnitY, new Vector2(0, 0.5f));
        var scroll = new ScrollView { Content = inside, ScrollsAcross = true, ScrollsDown = false };
        SceneObject view = new SceneObject("Viewport", new UiRect(), new Image { Color = Color.Clear }, new Mask(), scroll).Holding(content);

        SceneObject plate = Plate(Color.White, Theme.ControlRadius).Pin(Side.Left, 0, 0, 40, 56).Out(out Image team)
            .Holding(Icon(icon, Theme.Ink1).Pin(Side.Center, 0, 0, 26, 26));
        SceneObject left = Sign("chevron-left", -1, scroll, out Image before).Pin(Side.Left, 40, 0, SignWidth, 56);
        SceneObject right = Sign("chevron-right", 1, scroll, out Image after).Pin(Side.Right, 0, 0, SignWidth, 56);
        return Box(plate, left, view.Fill(new Padding(Start, 0, SignWidth, 0)), right)
            .With(new TeamRow { Content = content, TeamIcon = team, Left = before, Right = after, Scroll = scroll }).Sized(height: PlayerSelectButton.Ring);
    }

    public void SetColor(Color color) => TeamIcon.Color = Left.Color = Right.Color = color;

    protected override void OnFrame()
    {
        Fit();
        Left.Object.Parent!.SetActive(Scroll.Offset.X > 1);
        Right.Object.Parent!.SetActive(Scroll.Offset.X < Scroll.Range.X - 1);
    }

    /// <summary>Where a team just fits into a narrow panel, it stands closer together and also takes the room of the signs.</summary>
    void Fit()
    {
        float room = Object.Get<UiRect>()!.Area.Width;
        bool isTight = WidthWith(Gap) > room - Start - SignWidth && WidthWith(LeastGap) <= room - StartWithoutSign;
        Content.Get<HorizontalLayout>()!.Spacing = isTight ? LeastGap : Gap;
        UiRect view = Scroll.Object.Get<UiRect>()!;
        view.OffsetMin = new Vector2(isTight ? StartWithoutSign : Start, 0);
        view.OffsetMax = new Vector2(isTight ? 0 : -SignWidth - RestOf(room - Start - SignWidth), 0);
    }

    /// <summary>Where the row goes on, it ends with a whole player.</summary>
    float RestOf(float room)
    {
        float end = 2 * Edge - Gap;
        foreach (SceneObject player in Content.Children)
        {
            float next = end + Gap + WidthOf(player);
            if (next > room) return room - end;
            end = next;
        }

        return 0;
    }

    float WidthWith(float gap) => 2 * Edge + Content.Children.Sum(player => WidthOf(player) + gap) - gap;

    static float WidthOf(SceneObject player) => player.Get<LayoutElement>()!.PreferredWidth!.Value;

    static SceneObject Sign(string icon, int way, ScrollView scroll, out Image sign)
    {
        SceneObject side = Pressable(ButtonLook.Quiet).Out(out Button button).Holding(Icon(icon).Out(out sign).Pin(Side.Center, 0, 0, 16, 18));
        // One player stays in sight, so that nobody is passed over.
        button.Clicked.AddLasting(() => scroll.Scroll(new Vector2(way * (scroll.View.Width - PlayerSelectButton.Ring), 0)));
        return side;
    }
}
