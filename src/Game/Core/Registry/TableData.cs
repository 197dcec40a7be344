using Engine.Templates;
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// A configuration object that reads its own tables. The game finds all such classes itself, and all folders in
/// content/tables: there is no list to add them to. An asset with the class's name can set fields that no table holds.
/// <code>
/// public sealed class PetTable : TableData
/// {
///     public List&lt;Pet&gt; pets = [];
///
///     protected internal override void Read(Spreadsheets sheets) =>
///         pets = [.. sheets.Rows("dataPets/pets").Select(static row => new Pet(row["name"], row.Int("price")))];
/// }
///
/// public static class PetTables
/// {
///     extension(SheetDataManager tables)
///     {
///         public PetTable pets => tables.Table&lt;PetTable&gt;();
///     }
/// }
/// </code>
/// Other code then uses SheetDataManager.Instance.pets.
/// </summary>
public abstract class TableData : DataAsset
{
    /// <summary>The other configuration objects. Using one in <see cref="Read"/> reads it first.</summary>
    protected internal SheetDataManager Tables { get; internal set; } = null!;

    /// <summary>
    /// Reads the tables, once at the start. Throws at the first mistake, which the content build reports with file and line.
    /// </summary>
    protected internal abstract void Read(Spreadsheets sheets);

    /// <summary>
    /// Reads a part of an object with many tabs. A mistake in it is reported, and the other parts are still read.
    /// </summary>
    protected void ReadPart(Action read) => Tables.TryRead(this, read);

    /// <summary>All classes that derive from this one.</summary>
    internal static IEnumerable<Type> Types =>
        typeof(TableData).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(TableData)) && !type.IsAbstract);
}
