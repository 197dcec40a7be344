using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Campaign.Lessons;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Raids;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Place = Game.Core.Data.Place;

namespace Game.Journey.DungeonModes.Select;

/// <summary>The screen for choosing a dungeon. The one in the middle of the carousel can be played or raided.</summary>
public sealed class DungeonModeSelectPanel : SinglePanel<DungeonModeSelectPanel>, IShowsRaidResult, IFrame
{
    const int CurtainDelay = 700;   // ms in which the curtains open before the dungeon loads
    const float GrowthPerFrame = 1.012f;   // factor on the scale of the dungeon that is being started

    public CycleViewHandler cycleView = null!;

    /// <summary>Holds a lamp for each dungeon, which shows whether it is locked, open or cleared.</summary>
    public GameObject lamps = null!;

    public Label stageText = null!, startText = null!;
    public Image stageBar = null!;   // fills with the stages that are won
    public GameObject clearObj = null!;   // says that the dungeon has been cleared

    /// <summary>
    /// In the dungeon lesson, points at the start button, or at the arrow that leads back to the first dungeon.
    /// </summary>
    public HandTut handTut = null!;
    public RewardStripView clearRewards = null!;   // of the first clear
    public PriceButton startBtn = null!;
    public RaidControls raid = null!;

    readonly List<CycleItemData> itemDatas = [];
    readonly List<Image> lampImages = [];

    /// <summary>A run has been paid and is being started, so nothing else can be chosen.</summary>
    bool isStarted;

    static DungeonGroupSaveData Save => DataManager.Instance.dungeonSave;
    static SheetDataManager Tables => SheetDataManager.Instance;

    /// <summary>The dungeon selected at first: the one with a waiting run, or else the newest.</summary>
    public static int Next => WaitingRun.InDungeons?.Dungeon ?? Math.Min(Save.currentDungeon, Tables.dungeonMapData.totalDungeon - 1);

    /// <summary>Opens the screen with the waiting or newest dungeon in the middle.</summary>
    public void SetUp()
    {
        isStarted = false;
        foreach (var theatre in cycleView.objects) theatre.Get<Button>()!.ringed = startBtn.Object;   // a click on either does the same
        itemDatas.Clear();
        foreach (var mode in Tables.dungeonDataDict.Values)
            if (mode.id < DungeonMapData.FirstSpecialDungeon)
                itemDatas.Add(new CycleItemData(mode.id, isUnlocked: Save.currentDungeon >= mode.id && !mode.isLocked, isAvailable: !mode.isLocked));
        cycleView.SetUp(Next, itemDatas, ShowSelected, StartDungeon);
        Active();
        if (Selection.Current != null) Selection.Select(cycleView.IconAt(0).Object);   // for players who use keys
    }

    public override void Refresh()
    {
        cycleView.Refresh();
        ShowSelected();
    }

    /// <summary>Shows the progress, price and rewards of the dungeon in the middle.</summary>
    void ShowSelected()
    {
        var selected = cycleView.selectedIndex;
        var entry = itemDatas[selected];
        var progress = DungeonProgress.Of(entry.id);
        (stageText.Text, stageBar.Fill) = (progress.Text, progress.Share);

        List<RewardPackage> rewards = Tables.dungeonMapData.dungeonStageData.TryGetValue(entry.id, out var dungeon) && entry.isAvailable
            ? RewardPackage.Of(GameUtility.ApplyBonusOnReward(dungeon.clearRewards))
            : [];
        clearObj.Shown = rewards.Count > 0 && progress.IsCleared;
        clearRewards.SetUp(rewards, isClaimed: clearObj.Shown);

        var price = Tables.gameInfo.energyDungeonRequire;
        startText.Text = LocalizationHandler.GetText(progress.IsRunning ? "DungeonWinPanel/Continue" : "ChapterSelect/Start");
        var due = progress.IsRunning ? 0 : price;   // a waiting run is paid already
        startBtn.SetUp(due, CurrencyType.energy, Place.Dungeon, () => StartRun(entry.id, due).Forget());
        startBtn.mayPay = () => !isStarted;
        startBtn.priceText.Object.Shown = !progress.IsRunning;
        startBtn.Get<Button>()!.Clickable = entry.isUnlocked;
        raid.SetUp(entry.id, price, isLocked: !entry.isAvailable);
        if (!CampaignModePanel.IsLearningDungeons) handTut.Deactive();
        else handTut.SetUp(selected == 0 ? startBtn.Object : Object.Find(selected <= itemDatas.Count / 2 ? "Before" : "After")!);
        ShowLamps(selected);
    }

    /// <summary>Colours a lamp for each dungeon: locked, open or cleared. The selected one is larger.</summary>
    void ShowLamps(int selected)
    {
        while (lampImages.Count < itemDatas.Count) lampImages.Add(Assets.Copy("DungeonLamp", lamps).Get<Image>()!);
        for (var i = 0; i < lampImages.Count; i++)
        {
            lampImages[i].Sprite = SpriteLibrary.Get("modes/lamp-" + LampOf(itemDatas[i], isSelected: i == selected));
            lampImages[i].Object.Scale = new System.Numerics.Vector2(i == selected ? 2 : 1);
        }
    }

    /// <summary>The last part of the name of a lamp's picture.</summary>
    static string LampOf(CycleItemData dungeon, bool isSelected)
    {
        if (isSelected) return "shown";
        if (!dungeon.isUnlocked) return "closed";
        return DungeonProgress.Of(dungeon.id).IsCleared ? "won" : "open";
    }

    // Starting a run

    /// <summary>Called by a click on the dungeon in the middle, and by Enter: does what the start button does.</summary>
    public void StartDungeon() => startBtn.Get<Button>()!.Click();

    /// <summary>Says why the dungeon in the middle cannot be played.</summary>
    public void SayLocked()
    {
        SoundManager.Play("DungeonModeSelectPanel.lockSFX");
        var dungeon = cycleView.Selected;
        QuickMessagePopup.Say(dungeon.isAvailable
            ? string.Format(LocalizationHandler.GetText("Dungeon/ClearFirst"), dungeon.id)   // players count from 1, so this is the one before
            : LocalizationHandler.GetText("Adventure/ComingSoon"));
    }

    /// <summary>Opens the curtains, then the dungeon. If that fails, the player gets the paid energy back.</summary>
    async Task StartRun(int id, int paid)
    {
        isStarted = true;
        CurrencyManager.Instance.HoldRefund(CurrencyKind.Energy, paid, Place.Dungeon);
        if (CampaignModePanel.IsLearningDungeons) AnalyticsController.LogEvent("Tut_1_Step_13");
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("DungeonModeSelectPanel.startSFX");
        SoundManager.Play("DungeonModeSelectPanel.curtainSFX");
        cycleView.IconAt(0).isEntered = true;
        await Tasks.Delay(CurtainDelay);
        BattleDungeonController.StartDungeon(id);
    }

    /// <summary>Zooms into the dungeon that is being started.</summary>
    public void Frame()
    {
        if (isStarted) cycleView.IconAt(0).Object.Scale *= GrowthPerFrame;
    }

    // This page belongs to CampaignModePanel

    public override void OnBack()
    {
        if (!isStarted) CampaignModePanel.Instance?.Close();
    }

    /// <summary>Only hides the page: it is shown again when its tab is selected.</summary>
    public override void Close() => Deactive();
}
