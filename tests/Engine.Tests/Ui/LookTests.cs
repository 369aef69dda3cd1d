/*
 * Checks how buttons, toggles and choices look after the pointer has acted on them, and where
 * pinned plates end up. Add steps a frame so that a control is laid out before it is used, and
 * Steps waits until colours and places have stopped blending; a check made sooner could meet a
 * value halfway. Pointer places count upwards from the lower left of a canvas of 1280 by 720.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class LookTests : CanvasFixture
{
    [Fact]
    public void A_button_shows_what_the_pointer_does_to_it()
    {
        // At counts from the top, so the button reaches from 572 to 620 in the pointer's
        // coordinates, and 600 hits it.
        SceneObject button = Add(Make.Button("Submit", ButtonLook.Primary).At(100, 100, 200, 48));
        RoundedImage plate = button.Get<RoundedImage>()!;
        var livery = new Livery();
        Assert.Equal(livery.Accent, plate.Color);

        hand.Move(new Vector2(200, 600));
        Steps();
        Assert.Equal(livery.AccentHover, plate.Color);
        hand.Press(new Vector2(200, 600));
        Steps();
        Assert.Equal(livery.AccentPressed, plate.Color);
        // Letting go outside has to end the pressed look as well, without a hover left behind.
        hand.Move(new Vector2(600, 600));
        hand.Release(new Vector2(600, 600));
        Steps();
        Assert.Equal(livery.Accent, plate.Color);

        // The right button is pressed and released on the plate, and must leave no trace once the
        // pointer is gone.
        hand.Move(new Vector2(200, 600));
        hand.Press(new Vector2(200, 600), button: PointerButton.Right);
        hand.Release(new Vector2(200, 600), button: PointerButton.Right);
        hand.Move(new Vector2(600, 600));
        Steps();
        Assert.Equal(livery.Accent, plate.Color);

        button.Get<Button>()!.IsInteractable = false;
        Steps();
        Assert.Equal((Theme.Ink2, Theme.TextOff), (plate.Color, button.GetBelow<Label>()!.Color));
    }

    [Fact]
    public void A_toggles_knob_slides_to_the_other_side()
    {
        SceneObject toggle = Add(Make.Toggle().At(100, 100, 64, 32));
        // The knob's place is a share of the toggle's width: a quarter when off, three quarters
        // when on.
        Assert.Equal(0.25f, Knob().AnchorMin.X);
        Click(110, 610);
        Assert.Equal((true, 0.75f), (toggle.Get<Toggle>()!.IsOn, Knob().AnchorMin.X));

        UiRect Knob() => toggle.Children[1].Get<UiRect>()!;
    }

    [Fact]
    public void The_chosen_segment_stands_out()
    {
        SceneObject choice = Add(Make.Choice("Default", "Joysticks", "Keys").At(100, 100, 300, 48));
        Assert.Equal([700, 500, 500], choice.GetAllBelow<Label>().Select(label => label.Weight));
        // Three segments share 300 units from 100 on, so 380 lies in the last one, which begins at
        // 300.
        Click(380, 600);
        Assert.Equal([500, 500, 700], choice.GetAllBelow<Label>().Select(label => label.Weight));
        Assert.Equal([Color.Clear, Color.Clear, Theme.Text1], choice.Children.Select(button => button.Get<RoundedImage>()!.Color));
    }

    /// <summary>
    /// At the top right 1280 - 20 - 56 = 1204 and 720 - 20 - 56 = 644; in the middle (1280 - 56) /
    /// 2 = 632 and (720 - 56) / 2 = 332.
    /// </summary>
    [Theory]
    [InlineData(Side.TopLeft, 20, 644)]
    [InlineData(Side.TopRight, 1204, 644)]
    [InlineData(Side.Bottom, 632, 20)]
    [InlineData(Side.Center, 632, 332)]
    public void Things_keep_their_distance_from_a_side(Side side, float x, float y)
    {
        SceneObject each = Add(Make.Plate(Theme.Ink1).Pin(side, 20, side == Side.Center ? 0 : 20, 56, 56));
        Assert.Equal(new Rect(x, y, 56, 56), each.Get<UiRect>()!.Area);
    }

    SceneObject Add(SceneObject each)
    {
        canvas.Add(each);
        world.Frames.Step();
        return each;
    }

    void Click(float x, float y)
    {
        hand.Click(new Vector2(x, y));
        Steps();
    }

    /// <summary>Long enough for every blend.</summary>
    void Steps() => hand.Wait(0.5f);
}
