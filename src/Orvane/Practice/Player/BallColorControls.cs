using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Makes the play's own ball a see-through one while somebody practises with another; it fades as the two come together.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class BallColorControls : OrvaneComponent<BallColorControls.Props>
{
    public struct Props
    {
        public WorldObjectsState WorldObjects;
        public PracticeModeState PracticeState;
        public TimeState TimeState;
    }

    const float MostSolid = 0.5f;

    readonly Material ghostMaterial = GhostMaterial.New();
    Transform? controlledBall;
    float minTransparencyDistance, maxTransparencyDistance;

    protected override void DidAwake()
    {
        foreach (MeshVisual mesh in Object.GetBelow<FarBall>(alsoInactive: true)!.Object.GetAllBelow<MeshVisual>(alsoInactive: true))
        {
            mesh.Materials = [.. mesh.Materials.Select(_ => ghostMaterial)];
            mesh.ThrowsShadow = false;
        }

        // Until it is known how far the user's ball is.
        setAlphaAmount(0);
    }

    protected override IReadOnlyList<Element> Render()
    {
        controlledBall = props.WorldObjects.BallTransformForType.GetValueOrDefault(BallType.Controllable);
        minTransparencyDistance = props.PracticeState.GetMinDistanceForInvisibility();
        maxTransparencyDistance = props.PracticeState.GetMaxDistanceForVisibility();
        return NoChildren;
    }

    protected override void OnFrame()
    {
        if (controlledBall.Live() is not { } ball) return;
        float distance = (ball.Position - Transform.Position).Flat().Length();
        // The hardest tier never shows it. After the play, two balls would lie in the net.
        setAlphaAmount(distance < minTransparencyDistance || props.TimeState.PlayComplete ? 0 : Blend.Inverse(minTransparencyDistance, maxTransparencyDistance, distance));
    }

    protected override void Unmount() => Remove();

    void setAlphaAmount(float alpha) => GhostMaterial.Fade(ghostMaterial, MostSolid * alpha, alpha);
}
