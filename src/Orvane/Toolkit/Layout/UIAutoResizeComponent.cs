using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>A shape of the screen, as width divided by height, and what a screen does when it has that shape.</summary>
public sealed class UIAspectRatioTest(UIAspectRatioTest.Condition condition, UIAspectRatioTest.OnConditionMetCallback onConditionMet)
{
    public delegate bool Condition(float ratio);
    public delegate void OnConditionMetCallback();

    public bool TestAspectRatio(float ratio)
    {
        if (!condition(ratio)) return false;
        onConditionMet();
        return true;
    }
}

/// <summary>Lets a screen change its layout with the shape of the picture it lies over: the first test that holds decides.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class UIAutoResizeComponent : OrvaneComponent<UIAutoResizeComponent.Props>
{
    /// <summary>Of menus that do not fill the screen.</summary>
    public const float MenuCornerRadius = 15;

    public struct Props
    {
        public Camera? MainCamera;
        public IReadOnlyList<UIAspectRatioTest> AspectRatioTests;
        public Func<bool> ForceUpdateTest;
    }

    Vector2 screenDimensions;

    public void forceScreenUpdate() => RunTests();

    protected override void DidAwake() => RunTests();

    protected override IReadOnlyList<Element> Render()
    {
        if (props.ForceUpdateTest()) RunTests();
        return NoChildren;
    }

    protected override void OnFrame()
    {
        if (props.MainCamera.Live() is { } camera && camera.PixelRect.Size != screenDimensions) RunTests();
    }

    protected override void Unmount() => Remove();

    void RunTests()
    {
        if (props.MainCamera.Live() is not { } camera) return;
        screenDimensions = camera.PixelRect.Size;
        foreach (UIAspectRatioTest test in props.AspectRatioTests)
            if (test.TestAspectRatio(screenDimensions.X / screenDimensions.Y)) return;
    }
}
