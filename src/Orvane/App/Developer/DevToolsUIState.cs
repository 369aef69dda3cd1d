using Kelvo;

namespace Orvane;

/// <summary>The latest actions over the screen, and how long the menus are hidden for a clean picture.</summary>
public sealed class DevToolsUIState : BaseStateContainer
{
    public const int ActionsListLimit = 5;

    public bool ShowDevTools;
    public bool HideUI;

    /// <summary>In seconds.</summary>
    public int HideUIDuration = 10;
    public bool ShowActions;

    readonly List<OrvaneAction> actions = new(ActionsListLimit);
    readonly List<string> actionStrings = new(ActionsListLimit);

    public IReadOnlyList<string> GetActions() => actionStrings;

    /// <summary>Lists each kind of action once, the latest last.</summary>
    public void AddAction(OrvaneAction action)
    {
        int place = actions.FindIndex(each => each.Action == action.Action);
        if (place < 0 && actions.Count == ActionsListLimit) place = 0;
        if (place >= 0)
        {
            actions.RemoveAt(place);
            actionStrings.RemoveAt(place);
        }

        actions.Add(action);
        actionStrings.Add(action.ToString());
    }

    public void ClearActions()
    {
        actions.Clear();
        actionStrings.Clear();
    }
}

public static class DevToolsUIReducer
{
    /// <summary>Nothing opens the overlay yet.</summary>
    public static DevToolsUIState Reduce(DevToolsUIState old, OrvaneAction action) => old;
}
