namespace Orvane;

/// <summary>What lies over what. Screens of the same order lie as in the hierarchy.</summary>
public static class ScreenOrder
{
    /// <summary>Everything that belongs to the play or to a menu.</summary>
    public const int Menus = 0;

    /// <summary>Panels that reach over the bars in a small window.</summary>
    public const int Panels = 1;

    /// <summary>What somebody opens beside them to choose from.</summary>
    public const int Choices = 2;

    /// <summary>Notes and highlights that point at the menus.</summary>
    public const int Tutorials = 3;

    /// <summary>Menus that take the whole screen.</summary>
    public const int FullMenus = 5;
    public const int Dialogs = 10;
    public const int Toast = 20;
    public const int Loading = 30;
    public const int Alert = 40;
    public const int Error = 50;
    public const int Developer = 60;
}
