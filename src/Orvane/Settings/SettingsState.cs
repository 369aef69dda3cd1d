using Engine;
using Kelvo;

namespace Orvane;

/// <summary>The user's settings.</summary>
public sealed class SettingsState : BaseStateContainer
{
    const float SlowestStep = 0, FastestStep = 10;

    readonly Dictionary<SETTINGS, object> settingDataBySETTING = new(DefaultSettingsBySETTING);

    static readonly Dictionary<SETTINGS, (float Min, float Max)> SettingRanges = new()
    {
        [SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE] = (0.1f, 0.5f),
        [SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION] = (1, 5),
        [SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM] = (0.1f, 0.5f),
        [SETTINGS.CAMERA_TOUCH_SPEED_MOVE] = (0.001f, 0.05f),
        [SETTINGS.CAMERA_TOUCH_SPEED_ROTATION] = (0.1f, 1),
        [SETTINGS.CAMERA_TOUCH_SPEED_ZOOM] = (1, 3),
    };

    /// <summary>Every setting with the value, and so the type, that it starts with.</summary>
    public static IReadOnlyDictionary<SETTINGS, object> DefaultSettingsBySETTING => World.Current.Get<Defaults>().Values;

    /// <summary>What <see cref="CONTROL_TYPES.DEFAULT"/> stands for on this device.</summary>
    public static CONTROL_TYPES DefaultInputControls =>
        World.Current.Outside.Device.Platform is "Android" or "iOS" ? CONTROL_TYPES.JOYSTICKS : CONTROL_TYPES.KEYS;

    /// <summary>Which of them lie over the field: those that the user chose, or else what suits the device.</summary>
    public CONTROL_TYPES InputControls =>
        (CONTROL_TYPES)GetSetting<int>(SETTINGS.RADIO_INPUT_CONTROLS) is not CONTROL_TYPES.DEFAULT and var chosen ? chosen : DefaultInputControls;

    public T GetSetting<T>(SETTINGS key) where T : notnull =>
        settingDataBySETTING[key] is T value ? value : throw Mismatch(nameof(GetSetting));

    /// <summary>Changes a setting and stores it. Only the settings' reducer does this.</summary>
    public void SetSetting<T>(SETTINGS key, T value) where T : notnull
    {
        if (settingDataBySETTING[key] is not T) throw Mismatch(nameof(SetSetting));
        settingDataBySETTING[key] = value;
        StorageManager.SetValue(key, value);
    }

    /// <summary>Takes every setting from the store, or its default where nothing is stored or the defaults are asked for.</summary>
    public void LoadFromStorage(bool forceDefault) => LoadFromStorage(DefaultSettingsBySETTING.Keys, forceDefault);

    public void LoadFromStorage(IEnumerable<SETTINGS> keys, bool forceDefault)
    {
        foreach (SETTINGS key in keys)
        {
            switch (DefaultSettingsBySETTING[key])
            {
                case bool: Load<bool>(key); break;
                case int: Load<int>(key); break;
                case float: Load<float>(key); break;
            }
        }

        // Stores defaults only when they are asked for: the stored values may just be out of reach for now.
        void Load<T>(SETTINGS key) where T : notnull => settingDataBySETTING[key] = StorageManager.GetFromStorageOrSetDefault<T>(key, forceDefault);
    }

    /// <summary>A step from 0 to 10 as the speed that it stands for.</summary>
    public float GetSettingScaled(SETTINGS key)
    {
        float value = settingDataBySETTING[key] switch
        {
            int step => step,
            float step => step,
            _ => throw new InvalidOperationException("Trying to scale a non-number setting"),
        };
        return ScaleSetting(key, Math.Clamp((value - SlowestStep) / (FastestStep - SlowestStep), 0, 1));
    }

    public static float ScaleSetting(SETTINGS key, float fraction) =>
        SettingRanges.TryGetValue(key, out var range) ? range.Min + fraction * (range.Max - range.Min) : fraction;

    static InvalidOperationException Mismatch(string operation) => new($"Type Mismatch in SettingsState.{operation}");

    sealed class Defaults
    {
        public readonly Dictionary<SETTINGS, object> Values = new()
        {
            // In the first playbook, what is less than twelve days old counts as new: these eight and the four that a play stays new.
            [SETTINGS.CONFIG_LAST_DOWNLOAD] = (float)World.Current.Outside.Calendar.GetLocalNow().Date.ToOADate() - 8,
            [SETTINGS.CONFIG_SORT_TYPE] = 0,
            [SETTINGS.CONFIG_REDOWNLOAD_TRIGGER] = 0,
            [SETTINGS.LEGAL_TERMS_ACCEPTED] = -1,
            [SETTINGS.LEGAL_PRIVACY_POLICY_ACCEPTED] = -1,
            [SETTINGS.LEGAL_EULA_ACCEPTED] = -1,
            [SETTINGS.SHOW_STARTUP_MENU] = true,
            [SETTINGS.SHOW_AR_MENU] = true,
            [SETTINGS.RADIO_PLAYER_MODELS] = 0,
            [SETTINGS.TOGGLE_FACE_MASKS] = false,
            [SETTINGS.RADIO_INPUT_CONTROLS] = 0,
            [SETTINGS.CAMERA_JOYSTICK_SPEED_MOVE] = 5,
            [SETTINGS.CAMERA_JOYSTICK_SPEED_ROTATION] = 5,
            [SETTINGS.CAMERA_JOYSTICK_SPEED_ZOOM] = 5,
            [SETTINGS.CAMERA_TOUCH_SPEED_MOVE] = 5,
            [SETTINGS.CAMERA_TOUCH_SPEED_ROTATION] = 5,
            [SETTINGS.CAMERA_TOUCH_SPEED_ZOOM] = 5,
            [SETTINGS.CAMERA_INVERT_Y_AXIS] = false,
            [SETTINGS.CAMERA_FREE_PRESET] = 1,
            [SETTINGS.CAMERA_TWO_D_PRESET] = 2,
            [SETTINGS.PERMISSIONS_REPORT_ANALYTICS] = true,
            [SETTINGS.PERMISSIONS_REPORT_ERRORS] = true,
        };
    }
}
