using Engine.Templates;
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// A configuration object that reads its own tables. It is found by itself: no list names it, nor its folder in
/// content/tables. What an asset of its name says stands in it already.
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
/// Everybody then asks for SheetDataManager.Instance.pets.
/// </summary>
public abstract class TableData : DataAsset
{
    /// <summary>The other configuration objects. One that is asked for while tables are read is read first.</summary>
    protected internal SheetDataManager Tables { get; internal set; } = null!;

    /// <summary>Once at the start. A mistake is thrown as it is found: the builder answers it with its file and line.</summary>
    protected internal abstract void Read(Spreadsheets sheets);

    /// <summary>For objects with many tabs: a mistake costs this part, the others are read all the same.</summary>
    protected void Part(Action read) => Tables.Guard(this, read);

    internal static IEnumerable<Type> Kinds =>
        typeof(TableData).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(TableData)) && !type.IsAbstract);
}
