using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;

namespace Game.Village.Gallery;

/// <summary>Fills a save like that of a player after some weeks, so that no screen is empty.</summary>
static class SampleProfile
{
    const int AccountLevel = 24;   // the account level that the save gets
    const int Pieces = 40;   // how many weapons are added, and as many pieces of armour

    /// <summary>
    /// Ends all lessons. Unless the player has reached <see cref="AccountLevel"/>, sets progress and wallet and adds items.
    /// </summary>
    public static void Fill(DataManager save)
    {
        (save.campaignSaveData.isTutorialFinished, save.userSaveData.Lesson) = (true, VillageLesson.Over);   // the back key does not work during lessons
        if (save.userSaveData.level >= AccountLevel) return;
        while (save.userSaveData.level < AccountLevel) save.userSaveData.LevelUp();
        (save.currency.coin, save.currency.gem, save.currency.normalWish, save.currency.legendWish) = (24_850, 1_320, 12, 3);

        FillDungeons(save.dungeonSave);
        save.campaignSaveData.OpenUpTo("1-2-1");
        for (var level = 1; level <= 4; level++)
        {
            var record = save.campaignSaveData.AddNewLevel(1, 1, level, subLevel: 0);
            (record.isPlayed, record.isFinished, record.taskStates) = (true, true, [true, true, true]);
        }

        var bag = save.playerInventory;
        for (var i = 0; i < Pieces; i++)
        {
            var rank = (EquipRank)(i * 5 % 8);
            var weapon = new Equipment(EquipName.weapon, i % 2 == 0 ? WeaponName.katana : WeaponName.bow, SetEffect.none, rank) { level = 1 + i * 7 % 15 };
            var armour = new Equipment((EquipName)(1 + i % 5), WeaponName.none, (SetEffect)(1 + i / 5 % 3), rank) { level = 1 + i * 4 % 15 };
            foreach (var piece in new[] { weapon, armour })
            {
                piece.UpdateStat();
                piece.SetUpSubStat(piece.subStats);
                (piece == weapon ? bag.weaps : bag.equips).AddEquipment(piece);
                piece.isNew = i % 9 == 0;
            }
        }
        foreach (var item in SheetDataManager.Instance.itemDictionaryData.Items)
        {
            if (item.id.Length != 8 || item.GetTypeID() is < 2 or > 7 || CurrencyKind.ById(item.id) != null) continue;
            if (bag.FindItem(item) is not null) continue;
            bag.GetOrAddStack(item).Achieve(item.GetTypeID() switch { 6 or 7 => 1, 4 or 5 => 240, _ => 9 });
        }
    }

    /// <summary>Clears four dungeons and begins a run in the fifth.</summary>
    static void FillDungeons(DungeonGroupSaveData dungeons)
    {
        const int Cleared = 4;
        for (var id = 0; id <= Cleared; id++)
        {
            dungeons.AddDungeon(new DungeonSaveData(id, isUnlocked: true));
            var tiers = dungeons.SetUpChallenge(id);
            if (id == Cleared) continue;
            (dungeons.GetSave(id)!.isFinished, dungeons.GetSave(id)!.bestStage) = (true, 30);
            tiers.currentTier = id < Cleared - 1 ? 2 : 1;
            for (var tier = 0; tier < (id < Cleared - 1 ? 3 : 1); tier++)
                (tiers.dungeonSaveDatas![tier].isFinished, tiers.dungeonSaveDatas[tier].fastestClearTime) = (true, 402 + id * 31 + tier * 57);
        }
        dungeons.currentDungeon = Cleared;
        (dungeons.GetSave(Cleared)!.stage, dungeons.GetSave(Cleared)!.battleId) = (12, "sample");
    }
}
