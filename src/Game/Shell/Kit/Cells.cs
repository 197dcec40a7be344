using Engine.Interface;
using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Kit;

/// <summary>The items that a <see cref="CellList"/> shows, with their filter, order and selection.</summary>
public sealed class Cells<TItem, TCell> where TCell : Component
{
    readonly CellList list;
    readonly Action<TCell, TItem> fill;
    readonly Action<TItem>? click;
    readonly List<TCell> cells = [];
    readonly List<TItem> shown = [];

    IEnumerable<TItem> items = [];
    Func<TItem, bool>? filter;
    Comparison<TItem>? order;
    TItem? chosen;

    internal Cells(CellList list, Action<TCell, TItem> fill, Action<TItem>? click)
    {
        (this.list, this.fill, this.click) = (list, fill, click);
        foreach (var sample in list.content.Children.ToArray()) sample.Destroy();
    }

    /// <summary>The collection to show. Call <see cref="Refresh"/> after adding or removing items in it.</summary>
    public IEnumerable<TItem> Items { get => items; set => Set(ref items, value); }

    /// <summary>Only items for which this returns true are shown. Null shows all.</summary>
    public Func<TItem, bool>? Filter { get => filter; set => Set(ref filter, value); }

    /// <summary>Sorts the shown items, but not the collection. Null, and equal items, keep the collection's order.</summary>
    public Comparison<TItem>? Order { get => order; set => Set(ref order, value); }

    /// <summary>
    /// The items that passed the filter, in the order of their cells. Includes those that are scrolled out of view.
    /// </summary>
    public IReadOnlyList<TItem> Shown => shown;

    /// <summary>The item marked as selected. Setting it does not count as a click.</summary>
    public TItem? Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            MarkChosen();
        }
    }

    /// <summary>The cell that shows the item now; null if the item is not shown.</summary>
    public TCell? CellOf(TItem item) => shown.IndexOf(item) is >= 0 and var place ? cells[place] : null;

    /// <summary>Jumps to the item, so that it is in the middle if possible. Does nothing if the item is not shown.</summary>
    public void ScrollTo(TItem item)
    {
        if (CellOf(item) is { } cell) list.View?.FocusOnItem((Rect)cell.Object.Placement!);
    }

    public void ScrollToTop() => list.View?.ScrollPosition = new System.Numerics.Vector2(0, 1);

    /// <summary>
    /// Filters, sorts and shows the collection. Cells are reused, and the keyboard selection stays at its place.
    /// </summary>
    public void Refresh()
    {
        shown.Clear();
        shown.AddRange(filter == null ? items : items.Where(filter));
        if (order != null)
        {
            var sorted = shown.Order(Comparer<TItem>.Create(order)).ToList();
            shown.Clear();
            shown.AddRange(sorted);
        }

        var slots = CountCells();
        for (var i = 0; i < Math.Max(cells.Count, slots); i++)
        {
            if (i == cells.Count) cells.Add(CreateCell(i));
            if (i < shown.Count) fill(cells[i], shown[i]);
            else if (i < slots) (cells[i] as ICell)?.Clear();
            cells[i].Object.Shown = i < slots;
        }
        list.emptyText?.Shown = shown.Count == 0;
        MarkChosen();
        KeepSelection();
    }

    /// <summary>The number of cells to show, including empty slots: see <see cref="CellList.slots"/>.</summary>
    int CountCells()
    {
        if (list.slots == 0) return shown.Count;
        var line = Math.Max(1, list.content.Get<Grid>()?.Columns ?? 1);
        return (Math.Max(list.slots, shown.Count) + line - 1) / line * line;
    }

    /// <summary>Creates the cell with this index, still hidden.</summary>
    TCell CreateCell(int place)
    {
        var copy = Assets.CopyHidden(Assets.Template(list.cell), list.content);
        var cell = copy.Get<TCell>() ?? throw new InvalidDataException($"template \"{list.cell}\" has no {typeof(TCell).Name}");
        if (click == null && !list.marksChosen) return cell;
        if (cell is ItemView view) view.onClick = _ => Click(place);
        else if (copy.Get<Button>() is { } button) button.Clicked += () => Click(place);
        return cell;
    }

    /// <summary>Called for a click on the cell with this index. Selects its item if the list marks it, then calls back.</summary>
    void Click(int place)
    {
        if (place >= shown.Count) return;
        var item = shown[place];
        if (list.marksChosen) Chosen = item;
        click?.Invoke(item);
    }

    void MarkChosen()
    {
        if (!list.marksChosen) return;
        for (var i = 0; i < shown.Count; i++)
            if (cells[i] is ICell cell) cell.Chosen = EqualityComparer<TItem>.Default.Equals(shown[i], chosen);
    }

    /// <summary>If the cell with the keyboard selection has been hidden, selects the last one with an item.</summary>
    void KeepSelection()
    {
        if (Selection.Current is { Shown: false } gone && gone.Parent == list.content && shown.Count > 0) Selection.Select(cells[shown.Count - 1].Object);
    }

    /// <summary>Stores a value and shows the items again.</summary>
    void Set<T>(ref T field, T value)
    {
        field = value;
        Refresh();
    }
}
