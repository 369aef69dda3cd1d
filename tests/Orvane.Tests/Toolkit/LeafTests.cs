/*
 * Mounts a pooled button, unmounts it and mounts another, to show that nothing of the first use
 * survives in the second. The local Mount takes the steps of a parent: it waits for the mount,
 * hands over the props and then updates. Both mounts share one list as parent, and told receives
 * whatever the clicked callback sends.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane.Tests;

public sealed class LeafTests : StoreFixture
{
    [Fact]
    public void A_button_from_the_pool_shows_and_sends_what_its_new_parent_says()
    {
        Content.Register(world);
        SceneObject list = world.Scenes.Permanent.Add(new SceneObject("List", new Canvas()));
        object? told = null;

        (IComponent button, SceneObject first) = Mount(ButtonComponent.Element.Text("One").Callback(_ => told = "old").Data(1));
        button.UpdateFromParent(ButtonComponent.Element.Text("Two").Callback(data => told = data).Data(2), 1);
        hand.Click(first);
        Assert.Equal(("Two", 2), (Caption(first), told));

        button._unmount();
        (_, SceneObject second) = Mount(ButtonComponent.Element.Text("Three").Callback(data => told = data).Data(3));
        hand.Click(second);
        // Sameness proves that the object was reused. A newly made button would also show "Three",
        // and the next check would then say nothing about the pool.
        Assert.Same(first, second);
        Assert.Equal(("Three", 3), (Caption(second), told));

        (IComponent, SceneObject) Mount(Element element)
        {
            Task<IComponent?> mount = element.Mount(list);
            Assert.True(world.Frames.StepUntil(() => mount.IsCompleted));
            IComponent child = mount.Result!;
            child.DidMountFromParent(element.GetProps());
            child.UpdateFromParent(element, 0);
            return (child, ((Component)child).Object);
        }
    }

    static string Caption(SceneObject button) => button.GetBelow<Label>()!.Text;
}
