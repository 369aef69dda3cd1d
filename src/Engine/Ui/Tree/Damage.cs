namespace Engine.Ui;

/// <summary>The areas of a picture that have to be painted anew: few rectangles that do not waste much.</summary>
public sealed class Damage
{
    const int Most = 8;

    readonly List<Rect> areas = [];

    public IReadOnlyList<Rect> Areas => areas;
    public bool IsEmpty => areas.Count == 0;

    public void Add(Rect area)
    {
        if (area.IsEmpty) return;
        while (Partner(area) is >= 0 and int near)
        {
            area = area.Union(areas[near]);
            areas.RemoveAt(near);
        }

        areas.Add(area);
    }

    public void Clear() => areas.Clear();

    /// <summary>An area with which this one is better painted in one go.</summary>
    int Partner(Rect area)
    {
        int cheapest = -1;
        float least = float.MaxValue;
        for (int i = 0; i < areas.Count; i++)
        {
            float waste = Extent(area.Union(areas[i])) - Extent(area) - Extent(areas[i]);
            if (waste < least) (cheapest, least) = (i, waste);
        }

        return least <= 2000 || areas.Count >= Most ? cheapest : -1;

        static float Extent(Rect area) => area.Width * area.Height;
    }
}
