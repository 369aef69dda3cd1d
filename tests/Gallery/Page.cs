using Engine;

namespace Gallery;

/// <summary>
/// One thing to look at, or a family of them. Every class of this kind is found by itself:
/// a new page is a new file in the folder Pages.
/// </summary>
public abstract class Page
{
    /// <summary>The names under which the page can be asked for, such as "crowd" or "board/ultimate/1".</summary>
    public abstract IEnumerable<string> Names { get; }

    /// <summary>Pages without a field are painted without a graphics library and need no display.</summary>
    public virtual bool HasField => true;

    /// <summary>Whether the page shows what the program does about an error, so that its log has to name one.</summary>
    public virtual bool ShowsError(string name) => false;

    /// <summary>Whether the program meets a new user and offers its tutorials.</summary>
    public virtual bool HasTutorials => false;

    /// <summary>What the page's world gets from the web.</summary>
    public virtual IWebClient Web => new NoWeb();

    /// <summary>Fills an empty world that is current on this thread. Whatever moves does so by the world's frames.</summary>
    public abstract void Open(World world, string name);

    /// <summary>Goes on to the next thing that a user would open; false where there is none.</summary>
    public virtual bool Continue(World world) => false;

    public static IReadOnlyList<Page> All { get; } =
    [
        .. typeof(Page).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Page)) && !type.IsAbstract)
            .Select(type => (Page)Activator.CreateInstance(type)!)
            .OrderBy(page => page.Names.First(), StringComparer.Ordinal),
    ];

    public static Page Find(string name) =>
        All.FirstOrDefault(page => page.Names.Contains(name))
        ?? throw new ArgumentException($"There is no page \"{name}\". The verb list names them all.");
}
