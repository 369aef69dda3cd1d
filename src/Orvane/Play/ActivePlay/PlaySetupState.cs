using Kelvo;

namespace Orvane;

public sealed class PlaySetupState : BaseStateContainer
{
    /// <summary>A play has just been opened. Set for one action.</summary>
    public bool PlayLoaded;

    /// <summary>Rises with every play opened. An action inside another one can clear the flag before anybody is told; this stays.</summary>
    public int LoadCount;
}
