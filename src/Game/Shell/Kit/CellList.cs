using Engine.Interface;
using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Kit;

/// <summary>
/// What a cell of a <see cref="CellList"/> needs besides showing its item. Only used by lists with empty slots or a selected
/// cell.
/// </summary>
public interface ICell
{
    /// <summary>Shows an empty slot.</summary>
    void Clear();

    /// <summary>Marks the cell as selected.</summary>
    bool Chosen { set; }
}

/// <summary>
/// A list or grid of cells. The template sets the cells' template and layout; code binds a collection to it:
/// <code>
/// bag = list.Bind&lt;Equipment, ItemView&gt;(static (card, piece) => card.SetUp(piece), piece => Compare(piece));
/// bag.Order = static (a, b) => b.rank.CompareTo(a.rank);
/// bag.Items = inventory.weaps.list;
/// </code>
/// </summary>
public sealed class CellList : Component
{
    /// <summary>The template of one cell.</summary>
    [NamesTemplate] public string cell = "ItemCard";

    /// <summary>The parent of the cells, with a grid, row or column.</summary>
    public GameObject content = null!;

    /// <summary>Shown while the list is empty.</summary>
    public GameObject? emptyText;

    /// <summary>The least number of cells; the rest are empty slots. Grids also fill their last line. 0: no empty slots.</summary>
    public int slots;

    /// <summary>Marks the clicked cell as selected.</summary>
    public bool marksChosen;

    /// <summary>
    /// Connects the list with a collection, which is then set through the returned object. Removes the template's sample
    /// cells.
    /// </summary>
    /// <param name="fill">Shows an item in a cell. Cells are reused, so it must set everything that it ever changes.</param>
    /// <param name="click">Called for a click on an item. Without it, a click on an item card shows details.</param>
    public Cells<TItem, TCell> Bind<TItem, TCell>(Action<TCell, TItem> fill, Action<TItem>? click = null) where TCell : Component =>
        new(this, fill, click);

    /// <summary>The scroll view around the cells; null if the list does not scroll.</summary>
    public ScrollView? View => content.Owner<ScrollView>();
}
