using Engine.Interface;
using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Kit;

/// <summary>What a cell of a <see cref="CellList"/> can do besides showing its item. Both are optional for lists without empty slots and choice.</summary>
public interface ICell
{
    /// <summary>Shows an empty slot.</summary>
    void Clear();

    /// <summary>Marks it as the chosen one.</summary>
    bool Chosen { set; }
}

/// <summary>
/// A list or grid that shows a collection. The template says what its cells are and where they stand, code binds it:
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

    /// <summary>Where the cells go: something with a grid, row or column.</summary>
    public GameObject content = null!;

    /// <summary>Seen when nothing is left to show.</summary>
    public GameObject? emptyText;

    /// <summary>Empty slots fill it up to so many cells, and then to whole lines of a grid.</summary>
    public int slots;

    /// <summary>The clicked cell stays marked.</summary>
    public bool marksChosen;

    /// <param name="fill">Shows an item in a cell. Cells are used again, so it sets whatever it ever changes.</param>
    /// <param name="click">What a click on an item does; without it cards tell more about their item.</param>
    public Cells<TItem, TCell> Bind<TItem, TCell>(Action<TCell, TItem> fill, Action<TItem>? click = null) where TCell : Component =>
        new(this, fill, click);

    public ScrollView? View => content.Owner<ScrollView>();
}
