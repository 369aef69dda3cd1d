/*
 * Holds which part of the program is wanted, LOGIN at first, and the names by which SceneComponent
 * finds, loads and unloads scenes.
 */
using Kelvo;

namespace Orvane;

public enum SCENES { LOGIN, TERMS, SPORT }

/// <summary>The part of the program that is wanted on the screen; <see cref="SceneComponent"/> loads what it takes.</summary>
public sealed class SceneState : BaseStateContainer
{
    public const string InitialSceneName = "Initial";
    public const string LoginSceneName = "Login";
    public const string GameSharedSceneName = "GameShared";
    public const string VRSceneName = "VR";
    public const string BasketballSceneName = "Basketball";
    public const string UltimateSceneName = "Ultimate";
    public const string SoccerSceneName = "Soccer";

    /// <summary>
    /// Each sport that can be configured needs an entry: SceneComponent looks it up by index, and a
    /// missing one throws before the sport's scene is loaded.
    /// </summary>
    public static readonly IReadOnlyDictionary<SPORTS, string> SceneNameBySport = new Dictionary<SPORTS, string>
    {
        [SPORTS.BASKETBALL] = BasketballSceneName,
        [SPORTS.ULTIMATE] = UltimateSceneName,
        [SPORTS.SOCCER] = SoccerSceneName,
    };

    public SCENES ActiveScene = SCENES.LOGIN;
}
