/*
 * Pairs each route's id with a function that builds its elements anew at every render.
 * RouteMiddleware picks from these by mode, and RouteReducer drops the coach's routes from the
 * history. Route compares ids alone, so each id must be unique.
 */
namespace Orvane;

/// <summary>All routes. Whoever builds a screen puts its element here.</summary>
public static class Routes
{
    /// <summary>
    /// RouteState starts with this route and returns to it when its history is emptied. It alone
    /// may be entered while it is current.
    /// </summary>
    public static readonly Route Empty = new("Empty", () => []);
    public static readonly Route VrMainMenu = new("VRMainMenu", () => [VRMainMenu.Element]);
    public static readonly Route VrControls = new("VRControls", () => [VRControlsView.Element]);
    /// <summary>
    /// RoutePresenter shows the quiz routes in place of the current one without going there, so the
    /// current one reappears afterwards.
    /// </summary>
    public static readonly Route Quiz = new("Play/Quiz", () => [QuestionsUIController.Element]);
    public static readonly Route QuizVr = new("Play/Quiz/VR", () => [QuestionsUIController.Element, VRQuizMenu.Element]);

    public static class Networking
    {
        public static readonly Route Menu = new("Networking/Menu", () => [NetworkingMenuUIController.Element]);
        public static readonly Route CoachMovePlayer = new("Networking/MovePlayer", () => [NetworkedHostConfirmMovePlayer.Element]);
        public static readonly Route CoachAssignPlayer = new("Networking/AssignPlayer", () => [NetworkedHostConfirmAssignPlayer.Element]);
        public static readonly Route ObservePlayer = new("Networking/ObservePlayer", () => [UINetworkObservationWindow.Element]);
    }

    public static class Practice
    {
        public static readonly Route Playing = new("Practice/Playing", () => [PracticeModeUIController.Element]);
        public static readonly Route PlayingVr = new("Practice/Playing/VR", () => [VRPracticeMenu.Element, PracticeModeUIController.Element]);
    }
}
