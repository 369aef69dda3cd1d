using Kelvo;

namespace Orvane;

public static class Tutorials
{
    /// <summary>In the order in which they are offered.</summary>
    public enum SEGMENT { CAMERA_CONTROLS, PLAY_CONTROLS, CAMERA_VIEWS_MENU }

    /// <summary>What runs each of them.</summary>
    public static readonly IReadOnlyDictionary<SEGMENT, Func<Element>> BySegment = new Dictionary<SEGMENT, Func<Element>>
    {
        [SEGMENT.CAMERA_CONTROLS] = () => Tutorial_CameraControls.Element,
        [SEGMENT.PLAY_CONTROLS] = () => Tutorial_PlayControls.Element,
        [SEGMENT.CAMERA_VIEWS_MENU] = () => Tutorial_CameraViewsMenu.Element,
    };
}

public static class TutorialsExtensions
{
    /// <summary>The name under which it is stored that the user is done with it.</summary>
    public static string ToStorageString(this Tutorials.SEGMENT segment) => $"tutorials.{segment}";

    public static string TutorialTypeToString(this Tutorials.SEGMENT segment) => segment switch
    {
        Tutorials.SEGMENT.CAMERA_CONTROLS => "camera controls",
        Tutorials.SEGMENT.PLAY_CONTROLS => "play controls",
        Tutorials.SEGMENT.CAMERA_VIEWS_MENU => "camera menu",
        _ => "this",
    };
}

/// <summary>Which tutorial runs, and how far it is.</summary>
public sealed class TutorialState : BaseStateContainer
{
    public enum TutorialUiStatus { SHOW_TEXT, USER_EXIT }

    /// <summary>In seconds, before a step is shown and while a finished one fades.</summary>
    public readonly float StepCompletionDelay = Mocks.IsTesting ? Mocks.TutorialDelay : 0.25f;

    public TutorialUiStatus UiStatus = TutorialUiStatus.SHOW_TEXT;
    public bool TutorialIsActive;
    public Tutorials.SEGMENT CurrentTutorial = Tutorials.SEGMENT.CAMERA_CONTROLS;
    public int ActiveTutorialStepIndex;

    /// <summary>May still start in this run. Shared by all copies of this slice, like <see cref="LastActions"/>.</summary>
    public readonly List<Tutorials.SEGMENT> AvailableTutorials = [];

    /// <summary>What has happened since the current step began.</summary>
    public readonly HashSet<ACTIONS> LastActions = [];
}
