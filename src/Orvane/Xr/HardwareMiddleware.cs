using Engine;

namespace Orvane;

/// <summary>Notes a sign-in made in a headset.</summary>
public sealed class HardwareMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        if (action.Action == ACTIONS.STORE_USER_DATA && state.VRState.UsingVR) LogSignIn(action.Data as UserData);
        return action;
    }

    static void LogSignIn(UserData? user)
    {
        string teams = string.Concat(user?.Attributes?.Teams?.Select(team => team + ", ") ?? []);
        // Headsets tell programs their name and not their serial number.
        Logger.Info("VR login detected by {0} ({1} {2}) on {3} (serial: --), team: {4}",
            user?.Id, user?.Attributes?.DisplayFirst, user?.Attributes?.DisplayLast, World.Current.Input.Headset.Head.Name, teams);
    }
}
