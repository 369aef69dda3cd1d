namespace Orvane;

public static partial class Globals
{
    /// <summary>
    /// Whose files are in use; empty when nobody has signed in yet. The demo has files of its own and is not kept as the last user:
    /// whoever looks at it without a connection must find back to their own plays.
    /// </summary>
    public static string GetLastUserId() => IsDemoMode() ? UserData.DemoId : StorageManager.GetValue(SETTINGS.LAST_USER_ID, "");
    public static void SetLastUserId(string id) => StorageManager.SetValue(SETTINGS.LAST_USER_ID, id);

    /// <summary>Empty when there is none.</summary>
    public static string GetAuthToken()
    {
        string token = StorageManager.GetValue(SETTINGS.AUTH_TOKEN, "");
        KnownSecrets.Remember(token);
        return token;
    }

    public static bool HasValidAuthToken() => new JsonWebToken(GetAuthToken()).IsValid();

    public static void SetAuthToken(string token)
    {
        KnownSecrets.Remember(token);
        StorageManager.SetValue(SETTINGS.AUTH_TOKEN, token);
        StorageManager.SetValue(SETTINGS.SIGNED_IN_UNTIL, $"{new JsonWebToken(token).GetExpiration()} {GetLastUserId()}");
    }

    public static void ClearAuthToken()
    {
        StorageManager.ClearValue(SETTINGS.AUTH_TOKEN);
        StorageManager.ClearValue(SETTINGS.SIGNED_IN_UNTIL);
    }

    /// <summary>
    /// Whether the last user has not logged out, and their sign-in has not expired. On a system without a key store the token is gone
    /// after a restart, and the plays on the device are still theirs.
    /// </summary>
    public static bool MayOpenSavedPlays() =>
        HasValidAuthToken() || StorageManager.GetValue(SETTINGS.SIGNED_IN_UNTIL, "").Split(' ', 2) is [var end, var user]
            && user == GetLastUserId() && long.TryParse(end, out long seconds) && JsonWebToken.IsToCome(seconds);

    /// <summary>Whether the last user's record is on the device. Earlier versions also kept the demo as the last user.</summary>
    public static bool HasValidLastUserData()
    {
        string id = GetLastUserId();
        return id.Length > 0 && id != UserData.DemoId && FileUtility.FileExists(UserData.FileName, FileUtility.FolderOf(id));
    }
}
