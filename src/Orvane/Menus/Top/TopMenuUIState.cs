using Kelvo;

namespace Orvane;

/// <summary>What the top menu shows, worked out anew whenever what it depends on changes.</summary>
public sealed class TopMenuUIState : BaseStateContainer
{
    public string PlaylistText = "";
    public string PlayText = "";
    public bool PlaybookInteractable = true;
    public bool Practicing;
    public bool PracticeButtonActive = true;
    public bool PracticeComplete;
    public bool PlayDrawerInteractable = true;
    public bool SettingsInteractable = true;
    public bool NetworkingInteractable = true;
    public bool TopCenterMenuVisible = true;
    public bool TopLeftMenuVisible = true;
    public bool TopRightMenuVisible = true;
    public OrvaneAction PlaybookButtonAction = new(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
}
