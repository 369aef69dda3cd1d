using System.Numerics;
using Kelvo;

namespace Orvane;

public readonly record struct CameraPreset(string Name, Vector3 Position, Vector3 Rotation);

/// <summary>The camera places offered by name, and whether their menu is open.</summary>
public sealed class CameraPresetsState : BaseStateContainer
{
    public static readonly UIRectResizeData CameraViewsMenuStandard_UiRect = new((1, 0), (1, 0), (-325, 120), (-325, 120), (0.5f, 0));
    public static readonly UIRectResizeData CameraViewsMenuWhiteboard_UiRect = new((0.8f, 0), (0.8f, 0), (-225, 120), (-225, 120), (0.5f, 0));

    /// <summary>Only the views that have presets. Shared by all copies of this slice.</summary>
    public readonly IReadOnlyDictionary<CAMERA_VIEWS, CameraPresetData> CameraPresetDataByView = new Dictionary<CAMERA_VIEWS, CameraPresetData>
    {
        [CAMERA_VIEWS.FREE] = new(CAMERA_VIEWS.FREE),
        [CAMERA_VIEWS.TWO_D] = new(CAMERA_VIEWS.TWO_D),
    };

    public VISIBILITY CameraViewsMenuVisibility = VISIBILITY.HIDDEN;

    /// <summary>Where the chosen preset of a view is remembered.</summary>
    public static SETTINGS SettingOf(CAMERA_VIEWS view) => view == CAMERA_VIEWS.FREE ? SETTINGS.CAMERA_FREE_PRESET : SETTINGS.CAMERA_TWO_D_PRESET;

    public static int DefaultIndex(CAMERA_VIEWS view) => (int)SettingsState.DefaultSettingsBySETTING[SettingOf(view)];

    public sealed class CameraPresetData(CAMERA_VIEWS view)
    {
        /// <summary>-1 once the user has moved the camera away.</summary>
        public int CurrentPresetIndex { get; private set; } = -1;

        public void SetIndex(int index) => CurrentPresetIndex = Math.Clamp(index, -1, GetPresetsForCurrentSport().Count - 1);

        public IReadOnlyList<CameraPreset> GetPresetsForCurrentSport() => CameraPresetTables.For(view, Configurator.Sport);
    }
}
