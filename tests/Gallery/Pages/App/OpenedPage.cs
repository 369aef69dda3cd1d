/*
 * Selects a demo play in the started program and leaves it unplayed, in the usual view, flat or on
 * the whiteboard. The first three words of the name are the play, and its ending is the way to
 * show it.
 */
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>What an athlete sees first of each demo play: "opened/ultimate/1", and the same with "/flat" and "/whiteboard".</summary>
sealed class OpenedPage : Page
{
    static readonly string[] Ways = ["", "/flat", "/whiteboard"];

    /// <summary>
    /// Two slashes are just the three words that Open joins again as the play's name.
    /// </summary>
    public override IEnumerable<string> Names =>
        from play in Playbooks.NamesBelow("opened").Where(name => name.Count(letter => letter == '/') == 2) from way in Ways select play + way;

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        PlayData wanted = Playbooks.Open(world, string.Join('/', words[..3]));
        OrvaneStore store = ProgramPage.Start(world);
        if (name.EndsWith("flat")) store.Dispatch(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT, CAMERA_VIEWS.TWO_D);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, wanted.Id);
        if (name.EndsWith("whiteboard")) store.Dispatch(ACTIONS.GAME_WHITEBOARD_TOGGLE, true);
    }
}
