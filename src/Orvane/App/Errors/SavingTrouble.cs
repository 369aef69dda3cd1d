using Engine;

namespace Orvane;

/// <summary>Tells the user, once in a run, that this device does not keep what they do. Whoever could not write tries again by themselves.</summary>
public sealed class SavingTrouble : IWorldPart
{
    /// <summary>In seconds, until something is written again that could not be.</summary>
    public const float Patience = 30;

    const string Title = "Nothing Can Be Saved";
    const string NoRoom = "Your progress and settings are kept only until you close the program. Is the disk full? Make some room, and they are saved after all.";
    const string NoFolder = "Your progress and settings are kept only until you close the program: it has no folder for them that it may write to.";

    bool wasTold;

    void IWorldPart.Join(World world) => world.Preferences.SaveFailed += Tell;

    public void Tell(string reason) => Tell(NoRoom, reason);

    public void TellOfNoFolder(string reason) => Tell(NoFolder, reason);

    void Tell(string message, string reason)
    {
        if (wasTold) return;
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.ALERT_POST, new AlertInfo(message, reason, Title));
        // Behind the error screen the store hears nothing.
        wasTold = store.appState.UIState.AlertWarningState.AlertInfo?.Title == Title;
    }
}
