using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Writes into the log what lies under each click, for whoever wonders why a control does not answer.</summary>
public sealed class UIClickDepthReporter : Component
{
    protected override void OnFrame()
    {
        foreach (InputEvent input in World.Input.Events)
        {
            if (input is not { Kind: InputKind.PointerDown, Button: PointerButton.Left }) continue;
            IEnumerable<string> under = World.Get<Pointers>().FindGraphics(input.Position).Select(hit => $"\n\t{hit.Object.HierarchyToString()}");
            World.Log.Message($"Click at: {input.Position}{string.Concat(under)}");
        }
    }
}
