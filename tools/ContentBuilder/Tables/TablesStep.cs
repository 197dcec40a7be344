/*
 * Reads the tables, checks them in stages and writes the package only if no stage has reported a
 * problem. The stages build on each other: file format, enemy templates, the game's data objects,
 * and finally the checks that compare those objects with tables, maps and settings. Mistakes are
 * collected in Packing, and a rise in its count of problems stops the run between stages.
 */
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign;

namespace ContentBuilder.Tables;

/// <summary>Packs the tables, after the game's own code has read them and all checks have passed.</summary>
sealed class TablesStep : IContentStep
{
    static readonly Action<TableFolder, SheetDataManager>[] Checks =
    [
        RowCountChecks.Run, ItemChecks.Run, EnemyChecks.Run, HunterChecks.Run, CampaignChecks.Run, DungeonChecks.Run, BlacksmithChecks.Run,
        GameConfigChecks.Run, ShopChecks.Run, PurchaseCircles.Run, PassChecks.Run, ClanChecks.Run, TextChecks.Run,
    ];

    public string Folder => "tables";
    /// <summary>
    /// Check opens the templates and maps, and SettingsChecks reads the settings.
    /// </summary>
    public IEnumerable<string> AlsoReads => ["templates", "maps", "settings"];

    public void Run(Packing packing)
    {
        // Problems may already be listed before this step, so only an increase counts as a failure
        // here.
        var before = packing.Problems.Count;
        var tables = TableFolder.Read(Path.Combine(packing.Source, Folder), packing);
        if (packing.Problems.Count > before) return;

        Check(tables, packing);
        if (packing.Problems.Count > before) return;

        GameConfigPackage.Write(Path.Combine(packing.Output, GameConfigPackage.FileName), tables.Sheets);
    }

    static void Check(TableFolder tables, Packing packing)
    {
        // Must come before the checks, since TableFolder looks up a template's file through Assets
        // when it reports a mistake in it.
        Assets.Open(Path.Combine(packing.Source, "templates"), Path.Combine(packing.Source, "maps"));
        var before = packing.Problems.Count;
        new EnemyTemplateChecks(tables, packing).Run();
        if (packing.Problems.Count > before) return;

        var data = new SheetDataManager { OnFault = (what, error) => Report(tables, packing, what, error) };
        data.Build(tables.Sheets);
        if (packing.Problems.Count > before) return;   // the checks need complete objects

        // Each check has its own try, so a faulty cell ends that check but not the following ones.
        // Another exception is passed on if no problem has been reported since the count above.
        foreach (var check in Checks)
            try { check(tables, data); }
            catch (CellException fault) { tables.Problem(fault); }
            catch (Exception) when (packing.Problems.Count > before) { }   // caused by a mistake that was already reported
        MapChecks.Run(packing, tables, data.chapterData);
        MapChecks.RunPlaces(packing, data);
        SettingsChecks.Run(packing, data);
    }

    /// <summary>
    /// A cell fault is reported at its cell. Other exceptions have no cell, so they are reported
    /// for the folder, with their stack trace.
    /// </summary>
    static void Report(TableFolder tables, Packing packing, string what, Exception error)
    {
        if (error is CellException fault) tables.Problem(fault);
        else if (packing.Problems.Count == 0)   // otherwise caused by a mistake that was already reported
            packing.Problem(Path.Combine(packing.Source, "tables"), 1, $"{what}: {error}");
    }
}
