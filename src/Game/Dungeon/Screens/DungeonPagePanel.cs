/*
 * Fills the page from the saved progress whenever it becomes active, and gives the start button
 * its price and a callback bound to the dungeon's id. That callback leads to Start, which hands
 * the energy change on to Controller instead of making it itself.
 */
using Engine.Drawing;
using Engine.Interface;
using Game.Combat.Flow;
using Game.Data;
using Game.Data.Localization;
using Game.Data.Wallet;
using Game.DungeonModes;
using Game.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Dungeon.Screens;

/// <summary>The way into the newest open dungeon. A run that was left goes on for nothing.</summary>
public sealed class DungeonPagePanel : Panel
{
    public Image picture = null!;
    public Label titleText = null!, stageText = null!;
    public PriceButton startBtn = null!;

    bool isStarted;

    static DungeonGroupSaveData Progress => DataManager.Instance.dungeonSave;

    public override void Active()
    {
        base.Active();
        isStarted = false;
        // A value past the end falls back to the last dungeon: with 5 dungeons, 5 gives id 4,
        // shown as 5.
        var id = Math.Min(Progress.currentDungeon, SheetDataManager.Instance.dungeonMapData.totalDungeon - 1);
        var record = Progress.GetSave(id)!;
        picture.Sprite = SpriteLibrary.Get($"modes/dungeon-{id + 1}");
        titleText.Text = $"{LocalizationHandler.GetText("Dungeon/DungeonText")} {id + 1}";
        var stages = SheetDataManager.Instance.dungeonMapData.GetTotalLevel(id);
        stageText.Object.Shown = record.IsRunning || record.bestStage > 0;
        // The running stage counts from 0 and is shown one higher; bestStage is shown as stored.
        stageText.Text = string.Format(LocalizationHandler.GetText("InGame/StageBanner"), record.IsRunning ? record.stage + 1 : record.bestStage, stages);
        var price = record.IsRunning ? 0 : SheetDataManager.Instance.gameInfo.energyDungeonRequire;
        startBtn.SetUp(price, CurrencyType.energy, Place.Dungeon, () => Start(id, price));
    }

    void Start(int id, int price)
    {
        // Only the first call since Active goes through, so a double press starts one run.
        if (isStarted) return;
        isStarted = true;
        Controller.StartDungeon(id, () => CurrencyManager.Instance.ChangeEnergyValue(price, Place.Dungeon));
    }

    public override void Close() => Deactive();
}
