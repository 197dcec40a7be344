/*
 * Turns the save file into parts that the game can use. Load reads the package or starts an empty
 * one, MakeMissingParts fills what is null, and PrepareParts then initialises the parts and brings
 * them in line with the tables. That order matters, since PrepareParts uses the parts without null
 * checks and reads SheetDataManager. InitGachaPools stands apart and rebuilds the premium wish
 * pool from gameInfo.
 */
using Engine;
using Game.Campaign;
using Game.Combat.Hunters;
using Game.Data;
using Game.Data.Items;
using Game.Data.Saves;
using Game.Data.Wallet;
using Game.DungeonModes;
using Game.Progression;
using Game.Shop;

namespace Game.Registry;

// From the file to a save that can be played. A new profile is a save in which every part is missing.
partial class DataManager
{
    SaveTrouble Load()
    {
        var loaded = SaveUtility.Instance.LoadFile<FullSavePackage>(FullSavePackage.IsWhole, out var damaged);
        fullSavePackage = loaded ?? new FullSavePackage();
        // Must cope with null parts, because a package that was just created has none yet.
        fullSavePackage.ReadTicks();
        // Damage with nothing loaded means lost progress; damage with a package means that another
        // copy was used. No damage and no package is simply a new profile, so it reports no
        // trouble.
        return (damaged, loaded) switch
        {
            (true, null) => SaveTrouble.ProgressLost,
            (true, _) => SaveTrouble.OlderCopyLoaded,
            _ => SaveTrouble.None,
        };
    }

    void MakeMissingParts()
    {
        var save = fullSavePackage;
        save.playerInventory ??= new PlayerInventory();
        save.playerInventory.Init();
        save.miracleList ??= [];
        save.userSaveData ??= NewProfile();
        save.currency ??= Currency.LoadCurrency();
        save.campaignSaveData ??= NewCampaign();
        save.userProgressSaveData ??= new UserProgressSaveData();
        save.dungeonSave ??= new DungeonGroupSaveData();
        // Any count other than two replaces both passes, as code elsewhere picks them by place.
        if (save.BPSaveData is not { Count: 2 })
            save.BPSaveData = [BattlePassSaveData.Load(BattlePassSaveData.FreeKey), BattlePassSaveData.Load(BattlePassSaveData.PremiumKey)];
        save.diduzaClanSaveData ??= new DiduzaClanSaveData();
        save.dailyGiftData ??= new DailyGiftSaveData();
        save.achievementSaveData ??= new AchievementSaveData();
        save.offlineRewardControl ??= new OfflineRewardControl();
        save.growPackSaveData ??= new GrowPackGroupData();
        save.towerSaveData ??= new TowerSaveData();
        // Later steps index the second hunter, so a list of any other length is replaced whole.
        if (save.cis is not { listCharacter.Count: 2 })
        {
            save.cis = new CharacterInfos();
            save.cis.Init();
        }
    }

    static UserData NewProfile() => new()
    {
        userName = "Diduza" + Dice.Range(1, 100000),
        loginData = new LoginData { id = Guid.NewGuid().ToString() },
    };

    static CampaignSaveData NewCampaign()
    {
        var campaign = new CampaignSaveData();
        campaign.Init();
        return campaign;
    }

    void PrepareParts()
    {
        userSaveData.Init();
        userSaveData.adId = "";

        // Saves from before there was a tower have no tickets.
        var ticketLimit = SheetDataManager.Instance.gameInfo.towerTicketMax;
        // The old limit has to be tested before the next line overwrites it. Once a limit above
        // zero is stored, later loads leave spent tickets spent.
        if (currency.limitTowerTicket == 0) currency.towerTicket = ticketLimit;
        currency.limitTowerTicket = ticketLimit;

        foreach (var pass in BPSaveData) pass.Init();
        userSaveData.CheckRank();
        userSaveData.Update();

        dungeonSave.Init();
        // The bound is inclusive: a currentDungeon of 2 adds dungeons 0, 1 and 2.
        for (var id = 0; id <= dungeonSave.currentDungeon; id++) dungeonSave.AddDungeon(new DungeonSaveData(id, isUnlocked: true));

        diduzaClanSaveData.Init();
        playerInventory.Verify();
        userProgressSaveData.Init();
        userProgressSaveData.ApplyData();

        cis.listCharacter[1].id = 1;   // some saves hold the first hunter's number twice
        foreach (var hunter in cis.listCharacter) hunter.CheckCurrentSet();
        userSaveData.LearnSkills();

        dailyGiftSaveData.Init();
        dailyGiftSaveData.UpdateData();
        achievementSaveData.Init();
        // Only a missing or empty array is built anew, so tiers already claimed stay claimed.
        if (growPackSaveData.packs is not { Length: > 0 }) growPackSaveData.Init();
        towerSaveData.Init();
    }

    /// <summary>
    /// The scrolls that premium wishes can bring: one per weapon in play, then every armour piece of every set, all of
    /// the highest rank that wishes give. The player's own wishes start anew.
    /// </summary>
    public void InitGachaPools()
    {
        var info = SheetDataManager.Instance.gameInfo;
        // Ranks count from zero, so five rates make 4 the highest rank.
        var rank = info.gachaPremiumRate.Count - 1;
        var pool = info.listWeaponActivedId.Select(weapon => $"02000{rank}{weapon}").ToList();
        for (var slot = EquipName.helmet; slot <= EquipName.boots; slot++)
            for (var set = SetEffect.Moonlight; set <= SetEffect.Nightmare; set++)
                pool.Add($"030{(int)set - 1}0{rank}0{(int)slot - 1}");

        fullSavePackage.premiumGachaPools = [.. pool.Select(static id => new RewardInfo(id, 1))];
        miracleList.Clear();
    }
}
