using Kelvo;

namespace Orvane;

/// <summary>Makes a player's hands and head go where the play wants them.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerIkController : OrvaneComponent<PlayerIkController.Props>
{
    public struct Props
    {
        public IkData? IKData;
        public WorldObjectsState WorldObjects;
    }

    protected override void Unmount() => Remove();
}
