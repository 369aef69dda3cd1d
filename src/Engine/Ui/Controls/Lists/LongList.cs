using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// A list of any length that has rows only for what is seen and a little around it. Each row is as high as its content likes;
/// one that has not been seen yet counts with the usual height.
/// </summary>
public sealed class LongList : Component
{
    readonly Dictionary<int, SceneObject> shown = [];
    readonly Stack<SceneObject> spare = [];
    float[] heights = [];
    float width;
    bool isPlacing;

    public required ScrollView Scroll { get; init; }

    /// <summary>Builds an empty row.</summary>
    public required Func<SceneObject> Row { get; init; }

    /// <summary>Fills a row with the item of an index, whatever it showed before.</summary>
    public required Action<SceneObject, int> Fill { get; init; }

    public required float UsualHeight { get; init; }

    public int Count => heights.Length;

    /// <summary>Shows so many items and fills all rows anew: others came, went, or look different now.</summary>
    public void Show(int count)
    {
        heights = new float[count];
        Array.Fill(heights, UsualHeight);
        foreach (int index in shown.Keys.ToArray()) PutAway(index);
        Resize(0);
        Place();
    }

    public void ScrollTo(int index)
    {
        Scroll.Offset = Scroll.Offset with { Y = TopOf(index) };
        // The rows there may be higher or lower than usual.
        Scroll.Offset = Scroll.Offset with { Y = TopOf(index) };
    }

    protected override void OnEnabled()
    {
        Scroll.Scrolled.Add(Place);
        Scroll.Content!.SizeChanged += Place;
        Object.Get<UiRect>()!.SizeChanged += Place;
        Place();
    }

    protected override void OnDisabled()
    {
        Scroll.Scrolled.Remove(Place);
        Scroll.Content!.SizeChanged -= Place;
        Object.Get<UiRect>()!.SizeChanged -= Place;
    }

    float TopOf(int index)
    {
        float top = 0;
        for (int i = 0; i < index; i++) top += heights[i];
        return top;
    }

    void Place()
    {
        // Heights that turn out different move the content, which calls here again.
        if (isPlacing || !IsRunning) return;
        isPlacing = true;
        try { PlaceSeen(); }
        finally { isPlacing = false; }
    }

    /// <summary>Fills what came into sight and puts away what left it. A row more on each side lets keys go on there.</summary>
    void PlaceSeen()
    {
        if (width != Scroll.Content!.Width)
        {
            width = Scroll.Content.Width;
            foreach (int index in shown.Keys.ToArray()) PutAway(index);
        }

        float seen = Object.Get<UiRect>()!.Height, top = 0;
        int first = 0;
        while (first < Count && top + heights[first] <= Scroll.Offset.Y) top += heights[first++];
        if (first > 0) top -= heights[--first];

        int last = first;
        for (bool isSeen = true; last < Count && isSeen; last++)
        {
            isSeen = top < Scroll.Offset.Y + seen;
            float before = heights[last], more = Show(last, top) - before;
            // What is read stays where it is while rows above it find their height.
            if (more != 0) Resize(top < Scroll.Offset.Y ? more : 0);
            top += before + more;
        }

        foreach (int index in shown.Keys.Where(index => index < first || index >= last).ToArray()) PutAway(index);
        Resize(0);
    }

    void Resize(float above)
    {
        float height = TopOf(Count);
        if (Scroll.Content!.Height != height)
        {
            Scroll.Content.Height = height;
            if (HasObject) Object.Get<UiRect>()!.NoteWish();
        }

        if (above != 0) Scroll.Shift(above);
    }

    float Show(int index, float top)
    {
        if (!shown.TryGetValue(index, out SceneObject? row))
        {
            if (!spare.TryPop(out row)) Scroll.Content!.Object.Add(row = Row());
            shown.Add(index, row);
            row.SetActive(true);
            Fill(row, index);
            heights[index] = Wishes.Height(row.GetOrAdd<UiRect>(), width).Preferred;
        }

        UiRect rect = row.Get<UiRect>()!;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.UnitY, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(0, -top - heights[index]), new Vector2(0, -top));
        return heights[index];
    }

    void PutAway(int index)
    {
        shown.Remove(index, out SceneObject? row);
        // The focus must not wander to another item, nor wait for this row, which will show one.
        var focus = World.Get<Focus>();
        if (focus.Selected?.Object.IsWithin(row!) == true) focus.Select(null);
        row!.SetActive(false);
        spare.Push(row);
    }
}
