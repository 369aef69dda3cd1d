/*
 * Lists the gallery's pages in two columns, families on the left and the pages of the chosen
 * family on the right. Open groups the names and fills the left column once; Show refills the
 * right one whenever a family is pressed. Pressing a page starts this same program again with the
 * page's name as its argument.
 */
using System.Diagnostics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>All pages by family. Each opens in a window of its own, so that several can be held side by side.</summary>
sealed class PageList : Page
{
    public const string Name = "pages";

    public override IEnumerable<string> Names => [Name];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        SceneObject families = Column(2, 8).Named("Families"), members = Column(2, 8).Named("Members");
        SceneObject title = Text("", Theme.Heading).At(360, 24, 880, 30);
        // Leaves out this list's own page, and sorts by ordinal so that the order does not depend
        // on the machine's culture.
        IGrouping<string, string>[] groups = [.. All.SelectMany(page => page.Names).Where(page => page != Name).GroupBy(FamilyOf).OrderBy(family => family.Key, StringComparer.Ordinal)];
        foreach (IGrouping<string, string> family in groups)
            families.Add(Entry($"{family.Key}  <color=#A6A4AB>{family.Count()}</color>", () => Show(family)));

        world.Scenes.Active.Add(new SceneObject("Gallery", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(), Text("Gallery", Theme.Heading).At(32, 24, 280, 30), title,
            Plate(Theme.Ink1, Theme.PanelRadius).Fill(new Padding(20, 72, 940, 20)).Holding(Scrolling(families.Fitted()).Fill(4)),
            Plate(Theme.Ink1, Theme.PanelRadius).Fill(new Padding(348, 72, 20, 20)).Holding(Scrolling(members.Fitted()).Fill(4))));
        // A family called "play" must exist, or First throws.
        Show(groups.First(family => family.Key == "play"));

        void Show(IGrouping<string, string> family)
        {
            title.Get<Label>()!.Text = family.Key;
            // Loops over a copy, because destroying a child may change Children during the loop.
            foreach (SceneObject old in members.Children.ToArray()) old.Destroy();
            foreach (string page in family) members.Add(Entry(page, () => OpenWindow(page)));
        }
    }

    /// <summary>
    /// A name without a slash is its own family, so "drawing" and "drawing/whiteboard" come
    /// together.
    /// </summary>
    static string FamilyOf(string page) => page.Split('/')[0];

    /// <summary>
    /// The text is rich text, so the colour tag around a family's count is not shown as letters.
    /// </summary>
    static SceneObject Entry(string text, Action pressed)
    {
        SceneObject entry = Pressable(ButtonLook.Quiet).Out(out Button button)
            .Holding(RichText(text, Theme.Compact with { MaxLines = 1 }).Fill(new Padding(12, 0, 12, 0))).Sized(height: 40);
        button.Clicked.Add(pressed);
        return entry;
    }

    /// <summary>
    /// Passes the name as a separate argument, which needs no quoting, and does not wait for the
    /// new process, so this window stays usable.
    /// </summary>
    static void OpenWindow(string page) => Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [page]));
}
