using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;

namespace Game.Village.DressingRoom.Details;

/// <summary>Shows a stat of a piece of equipment. An inactive one is pale, with a note on what activates it.</summary>
public sealed class StatCell : Component, IHasTooltip
{
    const float InactiveAlpha = 0.45f;   // opacity of the sign of an inactive stat

    static readonly Color inactiveColor = Color.Parse("#dcc79f");   // paper of an inactive stat

    public Image sign = null!, paper = null!;
    public Label value = null!;
    public Label? note;

    StatName shown;

    string? IHasTooltip.Tooltip => $"{NameOf(shown)} {value.Text}";

    /// <summary>Shows a stat with its value and a short note.</summary>
    public void SetUp(Stat stat, bool isActive, string note = "")
    {
        shown = stat.name;
        Object.Show();
        sign.Sprite = Sign(stat);
        sign.color = Color.White.WithAlpha(isActive ? 1 : InactiveAlpha);
        value.Text = $"+{Text(stat)}";
        value.color = value.color.WithAlpha(isActive ? 1 : 0.6f);
        paper.color = isActive ? Color.White : inactiveColor;
        this.note?.Text = note;
    }

    /// <summary>Shows the main stats of which a piece will get one.</summary>
    public static void ShowChoice(IReadOnlyList<StatCell> cells, IReadOnlyList<Stat> stats) =>
        cells.Fill(stats.Index(), (cell, stat) => cell.SetUp(stat.Item, isActive: true, stat.Index + 1 < stats.Count ? "/" : ""));

    /// <summary>Shows the sub-stats of a piece, and the level at which each inactive one becomes active.</summary>
    public static void ShowSubStats(IReadOnlyList<StatCell> cells, IEnumerable<Stat> stats)
    {
        var levels = SheetDataManager.Instance.gameInfo.listLevelUnlockSubStats;
        cells.Fill(stats.Index(), (cell, stat) =>
            cell.SetUp(stat.Item, stat.Item.isActive, stat.Item.isActive ? "" : GameUtility.Level(levels[stat.Index])));
    }

    /// <summary>Shows both bonuses of a set. They are active if the hunter wears enough of its pieces.</summary>
    public static void ShowSet(IReadOnlyList<StatCell> cells, SetEffect set, CharacterInfo hunter)
    {
        var worn = hunter.listSetHolders[(int)set - 1].list.Count;
        var bonuses = SheetDataManager.Instance.equipInfo.setEffects[(int)set].stats;
        for (var i = 0; i < cells.Count; i++)
        {
            var needed = 2 * i + 3;
            cells[i].SetUp(bonuses[i], hunter.currentSetEffect == set && hunter.numOfSetEquiped >= needed, $"{worn}/{needed}");
        }
    }

    /// <summary>The name for the player. A stat and its bonus in percent have the same name.</summary>
    public static string NameOf(StatName stat) => LocalizationHandler.GetText(stat switch
    {
        StatName.attack or StatName.attPercent => "InventoryPanel/Attack",
        StatName.hp or StatName.hpPercent => "InventoryPanel/Health",
        StatName.def or StatName.defPercent => "InventoryPanel/Defence",
        StatName.critratePercent => "Inventory/CharacterStat/CritRate",
        _ => "Inventory/CharacterStat/CritDmg",
    });

    public static Sprite Sign(Stat stat) => SpriteLibrary.Get($"icons/stats/{(int)stat.name}");

    /// <summary>The stat's value as text: 1,020 or 12.4%.</summary>
    public static string Text(Stat stat) => Text(stat.name, stat.value);

    /// <summary>A value of this stat as text: 1,020 or 12.4%.</summary>
    public static string Text(StatName stat, float value) => stat >= StatName.attPercent ? GameUtility.Percent(value) : GameUtility.Amount((int)value);
}
