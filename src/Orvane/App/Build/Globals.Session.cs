namespace Orvane;

public static partial class Globals
{
    /// <summary>Empty when nobody has signed in yet.</summary>
    public static string GetLastUserId() => StorageManager.GetValue(SETTINGS.LAST_USER_ID, "");
    public static void SetLastUserId(string id) => StorageManager.SetValue(SETTINGS.LAST_USER_ID, id);

    /// <summary>Empty when there is none.</summary>
    public static string GetAuthToken() => StorageManager.GetValue(SETTINGS.AUTH_TOKEN, "");
    public static void SetAuthToken(string token) => StorageManager.SetValue(SETTINGS.AUTH_TOKEN, token);
    public static void ClearAuthToken() => StorageManager.ClearValue(SETTINGS.AUTH_TOKEN);
    public static bool HasValidAuthToken() => new JsonWebToken(GetAuthToken()).IsValid();

    /// <summary>Whether the last user's record is on the device. The demo's user has none worth keeping.</summary>
    public static bool HasValidLastUserData()
    {
        string id = GetLastUserId();
        return id.Length > 0 && id != UserData.DemoId && FileUtility.FileExists(UserData.FileName, FileUtility.FolderOf(id));
    }
}
