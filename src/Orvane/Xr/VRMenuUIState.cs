using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>The menu that hangs in the room, and where the hands point at it.</summary>
public sealed class VRMenuUIState : BaseStateContainer
{
    public static readonly Vector3 MenuLocalPosition = new(0, 1.5f, 1.5f);
    public static readonly Vector3 MenuGlobalHide = new(0, -100, 0);

    public VISIBILITY Visibility = VISIBILITY.HIDDEN;

    /// <summary>On the menu's own surface; none while the hand points elsewhere. Shared by all copies of this slice.</summary>
    public readonly Dictionary<HAND, Vector3?> PointerPositionOnMenuByHand = new() { [HAND.RIGHT] = null, [HAND.LEFT] = null };

    public bool RightPointerOnMenu => PointerPositionOnMenuByHand[HAND.RIGHT].HasValue;
    public bool LeftPointerOnMenu => PointerPositionOnMenuByHand[HAND.LEFT].HasValue;
    public bool PointerOnMenu => RightPointerOnMenu || LeftPointerOnMenu;
}
