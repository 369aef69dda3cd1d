/*
 * Checks that a click by name works only on a button that can be seen, reached and used, and that
 * a refused click says why.
 */
using Engine.Testing;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Engine.Tests.Ui;

public class HandTests
{
    [Fact]
    public void Only_what_a_person_could_press_is_pressed()
    {
        var world = new World();
        using World.Scope scope = world.Enter();
        var hand = new Hand(world);
        int clicks = 0;
        SceneObject send = Button("Send", ButtonLook.Primary).At(100, 100, 200, 48), veil = Plate(Color.Black).Fill();
        send.Get<Button>()!.Clicked.Add(() => clicks++);
        world.Scenes.Permanent.Add(new SceneObject("Screen", new Canvas()).Holding(send, veil.Off()));

        // The veil comes after the button among the children, so once shown it lies on top.
        hand.Click("Send");
        veil.SetActive(true);
        Assert.Contains("covered", Complaint());
        veil.SetActive(false);
        send.Get<Button>()!.IsInteractable = false;
        Assert.Contains("disabled", Complaint());
        send.SetActive(false);
        // A hidden button is not found at all, hence another exception than for a covered or
        // disabled one.
        Assert.Throws<ArgumentException>(() => hand.Click("Send"));
        // Only the first click got through.
        Assert.Equal(1, clicks);

        string Complaint() => Assert.Throws<InvalidOperationException>(() => hand.Click("Send")).Message;
    }
}
