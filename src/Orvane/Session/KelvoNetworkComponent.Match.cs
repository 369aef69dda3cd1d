using Engine;
using Listing = Orvane.Matchmaker.Listing;

namespace Orvane;

public sealed partial class KelvoNetworkComponent
{
    /// <summary>In seconds. The service forgets a host that says nothing for three times as long.</summary>
    const float TimeBetweenSigns = 20;

    /// <summary>In seconds, while nobody can find the session.</summary>
    const float TimeBetweenAttempts = 5;

    /// <summary>The service's answer to the last session that it was told of.</summary>
    Task creating = Task.CompletedTask;

    string CoachName => props.ConfigState.CurrentUserData?.Attributes switch
    {
        { DisplayLast: { Length: > 0 } name } => name,
        { Credentials.Email: { } email } => email,
        _ => "Demo User",
    };

    /// <summary>Keeps the session on the list for as long as it is hosted, also when the service has lost it meanwhile.</summary>
    async Task PublishMatch(Invitation invitation)
    {
        long creationTime = World.Outside.Calendar.GetUtcNow().ToUnixTimeSeconds();
        (Listing listing, bool wasTold) = (Listing.Lost, false);
        // Should the service hear of the session before this one last, it would list that one.
        await creating.Ended();
        while (networkManager.Invitation == invitation)
        {
            if (listing != Listing.Lost) listing = await matchmaker.StayAlive();
            if (listing == Listing.Lost && await TryCreateMatch(invitation, creationTime)) listing = Listing.Stands;
            if (networkManager.Invitation != invitation)
            {
                // Hosting may have ended while the service was answering.
                if (!networkManager.IsHosting) matchmaker.Destroy();
                return;
            }

            // Two devices that both put themselves back would do so for ever.
            if (listing == Listing.Replaced)
            {
                Dispatch(ACTIONS.NETWORK_HOST_STOP);
                Dispatch(ACTIONS.TOAST_POST_MESSAGE, "You are hosting on another device now");
                return;
            }

            bool isAway = listing != Listing.Stands;
            Dispatch(ACTIONS.NETWORK_LIST_IS_AWAY, isAway);
            // The menu says it for as long as it is so.
            if (listing == Listing.Lost && !wasTold && !props.Network.MenuVisibility.IsVisible())
                Dispatch(ACTIONS.TOAST_POST_MESSAGE, NetworkingMenuUIController.Unlisted);
            wasTold |= listing == Listing.Lost;
            await World.Jobs.Seconds(isAway ? TimeBetweenAttempts : TimeBetweenSigns);
        }
    }

    async Task<bool> TryCreateMatch(Invitation invitation, long creationTime)
    {
        try
        {
            creating = matchmaker.Create(CoachName, creationTime, invitation);
            await creating;
            return true;
        }
        catch (Exception exception) when (Matchmaker.IsTrouble(exception))
        {
            World.Log.Warning($"The match service does not list this session: {exception.Message}");
            return false;
        }
    }
}
