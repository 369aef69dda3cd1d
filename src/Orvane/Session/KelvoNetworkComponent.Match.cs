using Engine;

namespace Orvane;

public sealed partial class KelvoNetworkComponent
{
    /// <summary>In seconds. The service forgets a host that says nothing for three times as long.</summary>
    const float TimeBetweenSigns = 20;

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
        bool isListed = false, wasTold = false;
        while (networkManager.Invitation == invitation)
        {
            if (!isListed || !await matchmaker.StayAlive())
            {
                isListed = await TryCreateMatch(invitation, creationTime);
                if (!isListed && !wasTold) Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Your players cannot find this session yet");
                wasTold = true;
            }

            if (networkManager.Invitation == invitation) await World.Jobs.Seconds(TimeBetweenSigns);
            // Hosting may have ended while the service was answering.
            else if (!networkManager.IsHosting) matchmaker.Destroy();
        }
    }

    async Task<bool> TryCreateMatch(Invitation invitation, long creationTime)
    {
        try
        {
            await matchmaker.Create(CoachName, creationTime, invitation);
            return true;
        }
        catch (Exception exception) when (Matchmaker.IsTrouble(exception))
        {
            World.Log.Warning($"The match service does not list this session: {exception.Message}");
            return false;
        }
    }
}
