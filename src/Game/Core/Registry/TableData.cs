using Engine.Templates;
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// A configuration object that reads its own table. It is found by itself, so no list needs to be edited for it:
/// <code>
/// sealed class PetTable : TableData
/// {
///     protected internal override void Read(Dictionary&lt;string, GSheetData[]&gt; sheets) => pets = Rows(sheets, "dataPets", 0)...
/// }
/// var pets = SheetDataManager.Instance.Get&lt;PetTable&gt;();
/// </code>
/// </summary>
public abstract class TableData : DataAsset
{
    /// <summary>Once at the start. A mistake is thrown as it is found: the builder answers it with its file and line.</summary>
    protected internal abstract void Read(Dictionary<string, GSheetData[]> sheets);

    /// <summary>The rows of a tab below its headings.</summary>
    protected static IEnumerable<RowData> Rows(Dictionary<string, GSheetData[]> sheets, string sheet, int tab) => GameUtility.SetUp(sheets[sheet][tab]).Skip(1);

    /// <summary>One empty object of each kind.</summary>
    internal static Dictionary<Type, TableData> CreateAll() =>
        typeof(TableData).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(TableData)))
            .ToDictionary(static type => type, static type => (TableData)Activator.CreateInstance(type, nonPublic: true)!);
}
