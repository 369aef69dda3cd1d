using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>The root component of a grid's cell.</summary>
public interface IRecycle
{
    SceneObject GetSceneObject();
    UiRect GetUiRect();
}

/// <summary>
/// A scrolling grid over a long list that has cells only for what is seen and a little more. The cells form a ring: those that
/// leave the view on one side come back on the other with their new items.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class RecyclingVerticalGridView : OrvaneComponent<RecyclingVerticalGridView.Props>
{
    public struct Props
    {
        public Template ChildTemplate;
        public IReadOnlyList<string?> OrderedList;
        public Action<IRecycle, int> OnChildSetup;
        public int MinNumberOfColumns, MaxNumberOfColumns;
        public Vector2 CellSize, Spacing;
        public Padding Padding;
    }

    readonly List<IRecycle> childItems = [];
    ScrollView scrollView = null!; // found when it wakes up
    int numColumns = 1, numRows;
    float actualXSpacing;

    /// <summary>The slot of the ring that holds the first item, and that item; it may lie before the list's start.</summary>
    int childBufferStart, sourceDataRowStart;
    (float Height, int Columns, int Count) built;

    static string TemplatePath(Props props) => "Scrollview_VerticalGrid_Recycling";
    static int MaxPoolSize(Props props) => 1;

    int Count => props.OrderedList.Count;
    float RowHeight => props.CellSize.Y + props.Spacing.Y;
    UiRect Viewport => scrollView.Viewport ?? scrollView.Object.Get<UiRect>()!;

    /// <summary>Scrolls until the item's row is in the middle, or the list at one of its ends; an unknown one stands for the first.</summary>
    public void ScrollToItemPosition(string id)
    {
        int row = Math.Max(props.OrderedList.ToList().IndexOf(id), 0) / numColumns;
        scrollView.Offset = scrollView.Offset with { Y = (row + 0.5f) * RowHeight - Viewport.Height / 2 };
    }

    protected override void DidAwake()
    {
        scrollView = Object.GetBelow<ScrollView>(alsoInactive: true)!;
        scrollView.Scrolled.Add(() => reorganiseContent(force: false));
        Object.GetOrAdd<UIBehaviourTracker>().UiRectDimensionsChangeCallback += () => reorganiseContent(force: true);
    }

    protected override IReadOnlyList<Element> Render()
    {
        reorganiseContent(force: true);
        return NoChildren;
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);

    void reorganiseContent(bool force)
    {
        if (!mounted) return;
        updateContentHeight();
        force |= checkChildItems();
        int row = (int)(scrollView.Offset.Y / RowHeight);
        // A row before the first that is seen, so that a small step back finds it ready.
        int first = numColumns * (row - 1), size = childItems.Count, shift = first - sourceDataRowStart;
        if (force || Math.Abs(shift) >= size)
        {
            (sourceDataRowStart, childBufferStart) = (first, 0);
            for (int i = 0; i < size; i++) updateChild(childItems[i], first + i);
            return;
        }

        for (int i = 0; i < shift; i++) updateChild(Slot(i), sourceDataRowStart + size + i);
        for (int i = -1; i >= shift; i--) updateChild(Slot(i), sourceDataRowStart + i);
        childBufferStart = Wrap(childBufferStart + shift);
        sourceDataRowStart = first;
    }

    IRecycle Slot(int place) => childItems[Wrap(childBufferStart + place)];

    int Wrap(int slot) => (slot % childItems.Count + childItems.Count) % childItems.Count;

    void updateContentHeight()
    {
        UiRect content = scrollView.Content!;
        float room = content.Size.X - props.Padding.Width;
        int fitting = (int)((props.Spacing.X + room) / (props.Spacing.X + props.CellSize.X));
        numColumns = Math.Max(1, Math.Clamp(fitting, props.MinNumberOfColumns, props.MaxNumberOfColumns));
        numRows = (Count + numColumns - 1) / numColumns;
        float spread = numColumns >= 2 ? (room - props.CellSize.X * numColumns) / (numColumns - 1) : 0;
        actualXSpacing = MathF.Max(props.Spacing.X, spread);
        content.Height = props.CellSize.Y * numRows + props.Padding.Height + props.Spacing.Y * (numRows - 1);
    }

    /// <summary>Makes cells until there are enough for the view; true when every cell has to be bound anew.</summary>
    bool checkChildItems()
    {
        var wanted = (Viewport.Height, numColumns, Count);
        if (childItems.Count > 0 && wanted == built) return false;
        built = wanted;
        int rows = (int)MathF.Round(Viewport.Height / props.CellSize.Y + 0.5f) + 2;
        while (childItems.Count < rows * numColumns)
        {
            SceneObject cell = props.ChildTemplate.Instantiate(scrollView.Content!.Object);
            childItems.Add(cell.Get<IRecycle>()!);
        }

        return true;
    }

    void updateChild(IRecycle cell, int index)
    {
        if (index < 0 || index >= Count)
        {
            cell.GetSceneObject().SetActive(false);
            return;
        }

        (int row, int column) = Math.DivRem(index, numColumns);
        UiRect rect = cell.GetUiRect();
        (rect.AnchorMin, rect.AnchorMax, rect.Size) = (Vector2.UnitY, Vector2.UnitY, props.CellSize);
        Vector2 corner = new(props.Padding.Left + column * (props.CellSize.X + actualXSpacing), -props.Padding.Top - row * RowHeight - props.CellSize.Y);
        rect.AnchoredPosition = corner + rect.Pivot * props.CellSize;
        props.OnChildSetup(cell, index);
        cell.GetSceneObject().SetActive(true);
    }
}
