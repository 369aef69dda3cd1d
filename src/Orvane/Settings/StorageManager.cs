using Engine;

namespace Orvane;

/// <summary>The small values that outlive a run: settings, finished tutorials, the last user and the access token.</summary>
public static class StorageManager
{
    static Preferences Store => World.Current.Preferences;
    static ISecrets Secrets => World.Current.Outside.Secrets;

    public static string settingToStorageString(SETTINGS setting) => $"settings.{setting}";

    public static T GetValue<T>(SETTINGS setting, T defaultValue) where T : notnull => GetValue(settingToStorageString(setting), defaultValue);

    public static void SetValue<T>(SETTINGS setting, T value) where T : notnull => SetValue(settingToStorageString(setting), value);

    public static T GetValue<T>(string storageString, T defaultValue) where T : notnull => (T)(object)(defaultValue switch
    {
        bool value => Store.GetInt(storageString, value ? 1 : 0) == 1,
        int value => Store.GetInt(storageString, value),
        float value => Store.GetFloat(storageString, value),
        string value => IsSecret(storageString) ? GetSecret(storageString) ?? value : Store.GetText(storageString, value),
        _ => throw Unstorable<T>(),
    });

    public static void SetValue<T>(string storageString, T value) where T : notnull
    {
        switch (value)
        {
            case bool on: Store.Set(storageString, on ? 1 : 0); break;
            case int number: Store.Set(storageString, number); break;
            case float number: Store.Set(storageString, number); break;
            case string secret when IsSecret(storageString): Secrets.Write(storageString, secret); break;
            case string text: Store.Set(storageString, text); break;
            default: throw Unstorable<T>();
        }
    }

    public static T GetFromStorageOrSetDefault<T>(SETTINGS setting, bool forceDefault) where T : notnull
    {
        var value = (T)SettingsState.DefaultSettingsBySETTING[setting];
        if (!forceDefault) return GetValue(setting, value);
        SetValue(setting, value);
        return value;
    }

    public static void ClearValue(SETTINGS setting) => Clear(settingToStorageString(setting));

    public static void ClearAllOrvaneSettings()
    {
        foreach (SETTINGS setting in Enum.GetValues<SETTINGS>()) ClearValue(setting);
        foreach (Tutorials.SEGMENT segment in Enum.GetValues<Tutorials.SEGMENT>()) Clear(segment.ToStorageString());
    }

    static void Clear(string storageString)
    {
        Store.Delete(storageString);
        if (IsSecret(storageString)) Secrets.Delete(storageString);
    }

    static bool IsSecret(string storageString) => storageString == settingToStorageString(SETTINGS.AUTH_TOKEN);

    // Earlier versions left the token in the clear: it moves as soon as it is read.
    static string? GetSecret(string storageString)
    {
        if (Store.Has(storageString))
        {
            Secrets.Write(storageString, Store.GetText(storageString));
            Store.Delete(storageString);
        }

        return Secrets.Read(storageString);
    }

    static NotSupportedException Unstorable<T>() => new($"A {typeof(T).Name} cannot be stored.");
}
