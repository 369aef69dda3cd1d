using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// One of several texts; a click opens the list of all. The list lies over everything else, on an object called "Blocker" that
/// closes it when it is pressed.
/// </summary>
public class Dropdown : Control
{
    const int OverAll = 1000;

    /// <summary>Of the list, where a narrow control has long options.</summary>
    const float MostWidth = 480;

    /// <summary>What the longer of two lines has of a text, and the room that a row needs beside it.</summary>
    const float LongerLine = 0.55f, BesideText = 70;

    string[] options = [];
    int value;
    SceneObject? blocker;
    UiRect? plate;
    Toggle[] rows = [];

    /// <summary>Told when the user or the program chooses another option, not by <see cref="Show"/>.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>Shows the chosen option.</summary>
    public Label? Caption { get; init; }

    /// <summary>Builds the plate of the open list, with a scroll view in it whose content gets the rows.</summary>
    public Func<SceneObject>? List { get; init; }

    /// <summary>Builds a row with a toggle for an option.</summary>
    public Func<string, SceneObject>? Row { get; init; }
    public float RowHeight { get; init; } = 52;
    public int MostRows { get; init; } = 6;

    /// <summary>Between the control and its list, and between the list's edge and its rows.</summary>
    public float Gap { get; init; } = 8;
    public float ListPadding { get; init; } = 6;

    public IReadOnlyList<string> Options => options;

    /// <summary>The index of the chosen option; -1 for none.</summary>
    public int Value
    {
        get => value;
        set
        {
            int before = this.value;
            Show(Math.Min(value, options.Length - 1));
            if (this.value != before) Changed.Raise(this.value);
        }
    }

    public bool IsOpen => blocker.Live() != null;

    /// <summary>Chooses without telling <see cref="Changed"/>.</summary>
    public void Show(int value)
    {
        this.value = Math.Max(value, -1);
        if (Caption != null) Caption.Text = this.value >= 0 && this.value < options.Length ? options[this.value] : "";
    }

    /// <summary>Puts other options in the place of the old ones; tells nobody, even when the choice has to change.</summary>
    public void SetOptions(IEnumerable<string> options)
    {
        string[] next = [.. options];
        // Whoever renders anew with the same ones must not close the list under the user's finger.
        if (next.SequenceEqual(this.options)) return;
        this.options = next;
        Close();
        Show(Math.Min(value, this.options.Length - 1));
    }

    public void Open()
    {
        if (IsOpen || options.Length == 0 || List == null || Row == null) return;
        var modal = new Modal();
        modal.Cancelled.Add(Close);
        var cover = new Button { CanHaveFocus = false };
        cover.Clicked.Add(Close);
        Canvas ground = Canvas.Above(Object)!.Root;
        blocker = new SceneObject("Blocker", new UiRect(), new Canvas { Order = OverAll, IsFilmed = ground.IsFilmed }, new Cover(), cover, modal);
        SceneObject list = TakeList(List);
        ScrollView scroll = list.GetBelow<ScrollView>(alsoInactive: true)!;
        rows = new Toggle[options.Length];
        for (int i = 0; i < options.Length; i++) rows[i] = AddRow(scroll.Content!, i);
        scroll.Content!.SizeDelta = scroll.Content.SizeDelta with { Y = options.Length * RowHeight };
        ground.Object.Add(blocker.Add(list));
        Place(plate = list.Get<UiRect>()!);
        NoteState();
        if (value < 0 || value >= rows.Length) return;
        scroll.Reveal(rows[value].Object.Get<UiRect>()!, margin: 0);
        World.Get<Focus>().Select(rows[value], World.Get<Focus>().IsShown || !IsHovered);
    }

    public void Close()
    {
        if (blocker.Live() is not { } open) return;
        blocker = null;
        bool hadKeys = World.Get<Focus>() is { IsShown: true };
        foreach (Toggle row in rows) row.Object.DestroyNow();
        GiveBack(plate!.Object);
        open.DestroyNow();
        if (hadKeys) World.Get<Focus>().Select(this, isShown: true);
        NoteState();
    }

    /// <summary>The list for an opening, without rows.</summary>
    protected virtual SceneObject TakeList(Func<SceneObject> make) => make();

    /// <summary>Told of the list when it closes, again without rows. Where it is left, it is destroyed.</summary>
    protected virtual void GiveBack(SceneObject list) { }

    public override bool Handles(PointerKind kind) => kind == PointerKind.Click || base.Handles(kind);

    protected override void React(in PointerEvent happened)
    {
        if (happened.Kind == PointerKind.Click) Toggle();
    }

    protected internal override bool TakeKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, IsRepeat: false } || !IsUsable) return false;
        switch (input.Key)
        {
            case Key.Enter or Key.Space: Toggle(); return true;
            case Key.Down when input.Modifiers == KeyModifiers.Alt: Open(); return true;
            default: return false;
        }
    }

    protected override void OnCreated() => Show(value);

    /// <summary>The list stays with its control when the window changes its shape.</summary>
    protected override void OnAfterFrame()
    {
        if (IsOpen && plate != null) Place(plate);
    }

    protected override void OnDisabled()
    {
        Close();
        base.OnDisabled();
    }

    void Toggle()
    {
        if (IsOpen) Close();
        else Open();
    }

    Toggle AddRow(UiRect content, int index)
    {
        SceneObject row = Row!(options[index]);
        UiRect rect = row.GetOrAdd<UiRect>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(0, -(index + 1) * RowHeight), new Vector2(0, -index * RowHeight));
        Toggle toggle = row.GetBelow<Toggle>(alsoInactive: true)!;
        toggle.Show(index == value);
        toggle.Changed.Add(_ =>
        {
            Close();
            Value = index;
        });
        content.Object.Add(row);
        return toggle;
    }

    /// <summary>Below the control and as wide; above it where there is more room.</summary>
    void Place(UiRect list)
    {
        Rect own = Object.Get<UiRect>()!.Area, whole = Canvas.Above(Object)!.Root.Object.Get<UiRect>()!.Area;
        float wanted = Math.Min(options.Length, MostRows) * RowHeight + 2 * ListPadding;
        float below = own.Y - Gap - 8, above = whole.Top - own.Top - Gap - 8;
        bool isBelow = below >= wanted || below >= above;
        float height = MathF.Min(wanted, isBelow ? below : above);
        (list.AnchorMin, list.AnchorMax, list.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0.5f, isBelow ? 1 : 0));
        float y = isBelow ? own.Y - Gap - height : own.Top + Gap;
        float width = MathF.Max(own.Width, MathF.Min(MostWidth, rows.Max(WidthInTwoLines)));
        float x = MathF.Max(0, MathF.Min(own.X, whole.Right - 8 - width));
        (list.OffsetMin, list.OffsetMax) = (new Vector2(x, y), new Vector2(x + width, y + height));

        static float WidthInTwoLines(Toggle row) =>
            row.Object.GetBelow<Label>(alsoInactive: true) is { } text ? LongerLine * text.WishWidth().Preferred + BesideText : 0;
    }

    /// <summary>Nothing to see, but in the way of every pointer.</summary>
    sealed class Cover : Graphic
    {
        public override void Paint(IPainter painter, Rect area) { }
    }
}
