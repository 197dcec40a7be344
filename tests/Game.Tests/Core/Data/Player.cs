/*
 * Gives tests a running game whose folder, date and tables they control. The constructor directs
 * the calendar and the save utility to this object, then adds the services and fills their tables,
 * but loads nothing. Start goes on to load through DataManager.SetUpData, while tests of failing
 * loads use the constructor and call SetUpData themselves. Calendar, save utility and services are
 * static, so a newly constructed player takes over from the one before.
 */
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Tests.Core.Data;

/// <summary>A game without scenes, with a save folder, a calendar and small tables: every main stat is 100 x pack + 10 x rank + level.</summary>
sealed class Player : HeadlessGame
{
    /// <summary>
    /// The bytes 1 to 16, the same for each player, so that one can read the folder another has
    /// written.
    /// </summary>
    public static readonly byte[] Key = [.. Enumerable.Range(1, 16).Select(static number => (byte)number)];

    public string Folder => Saves;
    /// <summary>
    /// The calendar reads this at each call, so a test can move the date in the middle of a game.
    /// </summary>
    public DateTime Now { get; set; }
    public string SaveFile => Path.Combine(Folder, SaveUtility.FileName);

    public GameInfo GameInfo => SheetDataManager.Instance.gameInfo;
    /// <summary>
    /// Looked up at each access, so it gives the package that is current, not one kept from before
    /// a load.
    /// </summary>
    public FullSavePackage Save => DataManager.Instance.fullSavePackage;
    public CurrencyManager Wallet => CurrencyManager.Instance;
    public PlayerInventory Inventory => Save.playerInventory;
    public UserData Profile => Save.userSaveData;

    public Player(string? folder = null, DateTime? now = null) : base(folder ?? Directory.CreateTempSubdirectory("save").FullName)
    {
        Now = now ?? new DateTime(2026, 3, 10, 12, 0, 0);
        Clock.Calendar = () => Now;
        SaveUtility.Instance = new SaveUtility(Folder, Key);

        var services = new GameObject("Services") { Survives = true };
        services.Add<SheetDataManager>();
        // Needs the SheetDataManager added just above, and comes before the other services so that
        // they find filled tables.
        FillTables();
        services.Add<TimeManager>();
        services.Add<DataManager>();
        services.Add<CurrencyManager>();
    }

    /// <summary>Starts the game, which loads the save or creates one.</summary>
    public static Player Start(string? folder = null, DateTime? now = null)
    {
        var player = new Player(folder, now);
        var ready = DataManager.Instance.SetUpData();
        player.WaitFor(() => ready.IsCompleted);
        // Throws what made loading fail, so no caller gets a player without a save.
        ready.GetAwaiter().GetResult();
        return player;
    }

    /// <summary>Reads the save as the next start would, without starting.</summary>
    public FullSavePackage? Load(out bool damaged)
    {
        // Goes through the same search as a real load, but hands the record to the caller and
        // leaves the running game as it is.
        var found = SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.WasIntact, []);
        damaged = found.IsDamaged;
        return found.Record;
    }

    /// <summary>Runs the game; the calendar advances with it.</summary>
    public void Run(double seconds) => Run(seconds, () => Now = Now.AddTicks(TimeSpan.TicksPerSecond / 60));

    public void LoseFocus() => World.Focused(false);
    public void Resume() => World.Paused(false);
    public void CloseWindow() => World.Close();

    static void FillTables()
    {
        var sheets = SheetDataManager.Instance;
        sheets.gameInfo.energyMax = 30;
        // Rank 2, for example, asks for level 20 and 200 honour points. ProfileTests relies on
        // these numbers and on 3 being the last rank.
        sheets.rankCollection.list = [.. Enumerable.Range(0, 4).Select(static rank =>
            new DiduzaRankSO { rank = rank, requiredLevel = 10 * rank, requiredHonorPoint = 100 * rank })];
        sheets.equipmentData.Read(new Spreadsheets()
            .And("dataGameInfo/weapon", MainStats("Katana ATK", "Axe ATK", "Lance ATK", "Bow ATK"))
            .And("dataGameInfo/helmet", MainStats("Helmet HP"))
            .And("dataGameInfo/armor", MainStats("Armor Armor"))
            .And("dataGameInfo/pendant", MainStats("Pendant %ATK", "Pendant %CritRate", "Pendant %CritDamage"))
            .And("dataGameInfo/ring", MainStats("Ring %ATK", "Ring %HP", "Ring %Armor"))
            .And("dataGameInfo/boots", MainStats("Boots %ATK", "Boots %HP", "Boots %HP")));
        var items = ItemIds().Distinct().Select(static id => $"0|{id}|Item {id}");
        sheets.itemDictionaryData.Read(TextTables.Table("dataItemDictionary/items", items.Prepend("icon|id|name|set|quality")));

        // The ranges do not overlap, so a value reveals its kind: 21 to 25 can only be kind 2.
        sheets.substatBonusData.data = [.. Enumerable.Range(0, 8).Select(static kind => new SubstatBonusMinMax(10 * kind + 1, 10 * kind + 5))];

        var bonuses = sheets.equipInfo;
        (bonuses.cpBase, bonuses.cpPerlevel) = (new float[8], new float[8]);
        bonuses.setEffects = [.. Enumerable.Range(0, 4).Select(static _ =>
            new SetStats { stats = [new(StatName.attack, 1000, true), new(StatName.hp, 5000, true)] })];
    }

    /// <summary>
    /// Builds the rows of one tab: a header with the ranks, then a row for each level of each pack.
    /// The name of a pack stands in its first row, and the rows below leave that cell empty. The
    /// second pack (1) at rank 3 and level 5 gets 100 + 30 + 5 = 135.
    /// </summary>
    static IEnumerable<string> MainStats(params string[] packs)
    {
        yield return "pack|" + string.Join('|', Enum.GetNames<EquipRank>());
        for (var pack = 0; pack < packs.Length; pack++)
            for (var level = 1; level <= EquipmentDataSO.Levels; level++)
                yield return (level == 1 ? packs[pack] : "") + string.Concat(Enumerable.Range(0, 8).Select(rank => $"|{100 * pack + 10 * rank + level}"));
    }

    /// <summary>
    /// Lists the ids that the item table has to know. Those of equipment join four two-digit parts
    /// in an order that differs from the loops: type 3, set 2, rank 7 and kind 4 give 03020704.
    /// </summary>
    static IEnumerable<string> ItemIds()
    {
        for (var currency = 0; currency < 9; currency++) foreach (var id in new[] { $"10{currency}", $"0900000{currency}" }) yield return id;
        for (var kind = 0; kind < 6; kind++) foreach (var id in new[] { $"0400000{kind}", $"0500000{kind}", $"0800030{kind}" }) yield return id;
        for (var rank = 0; rank < 8; rank++)
            for (var kind = 0; kind < 5; kind++)
                for (var set = 0; set < 3; set++)
                    for (var type = 0; type < 4; type++) yield return $"0{type}0{set}0{rank}0{kind}";
        yield return "06000402";
        yield return "07020303";
    }
}
