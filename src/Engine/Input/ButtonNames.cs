namespace Engine;

/// <summary>What stands on the buttons of the game controller in the user's hand.</summary>
public sealed record ButtonNames(
    string South = "A", string East = "B", string West = "X", string North = "Y",
    string LeftTrigger = "LT", string RightTrigger = "RT", string Start = "Menu", string Back = "View");
