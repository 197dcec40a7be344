using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>
/// The screen for choosing a challenge: every dungeon has three tiers, shown as masks, each with rules of its own.
/// </summary>
public sealed class ChallengeSelectPanel : SinglePanel<ChallengeSelectPanel>
{
    const int MaxRulesWithHelp = 2;   // below a longer list of rules, there is no room for the help

    public CellList dungeons = null!, rules = null!;

    /// <summary>The large masks, one for each tier.</summary>
    public List<TierMask> masks = [];
    public GameObject help = null!;   // a text that explains challenges
    public GameObject clearObj = null!;   // shown if the selected tier is cleared
    public RewardStripView rewardView = null!;
    public Button startBtn = null!;
    public Label startText = null!;

    Cells<int, ChallengeInfo> rows = null!;
    Cells<int, RuleLine> ruleLines = null!;

    public int selectedDungeon { get; private set; }

    /// <summary>From 0.</summary>
    public int selectedTier { get; private set; }

    static ChallengeDungeonDataSO Table => SheetDataManager.Instance.challengeDungeonDataSO;

    public override void PostInit()
    {
        base.PostInit();
        rows = dungeons.Bind<int, ChallengeInfo>(
            (row, dungeon) => row.SetUp(dungeon, this), dungeon => ShowChallengeDetail(dungeon, ChallengeTiers.Of(dungeon).Newest));
        ruleLines = rules.Bind<int, RuleLine>((line, id) => line.SetUp(id, Table.GetChallengeDifficulty(selectedDungeon, id)));
        for (var tier = 0; tier < masks.Count; tier++)
        {
            var mine = tier;
            masks[tier].Get<Button>()!.Clicked += () =>
            {
                SoundManager.Play(masks[mine].lockObj.Shown ? "TierMask.lockSFX" : "TierMask.selectSFX");
                ShowChallengeDetail(selectedDungeon, mine);
            };
        }
    }

    /// <summary>Opens the screen. Selects the tier with a waiting run, or else the newest one.</summary>
    public void SetUp()
    {
        var waiting = WaitingRun.InChallenges;
        var dungeon = waiting?.Dungeon ?? Dungeons.Where(static dungeon => ChallengeTiers.Of(dungeon).IsOpen(0)).DefaultIfEmpty(0).Max();
        (selectedDungeon, selectedTier) = (dungeon, waiting?.Tier ?? ChallengeTiers.Of(dungeon).Newest);
        Show();
        rows.ScrollTo(dungeon);
    }

    static IEnumerable<int> Dungeons => Enumerable.Range(0, Math.Min(Table.Dungeons, SheetDataManager.Instance.dungeonMapData.totalDungeon));

    public override void Refresh()
    {
        rows.Items = Dungeons;
        ShowChallengeDetail(selectedDungeon, selectedTier);
    }

    /// <summary>Selects a tier, and shows its rules and rewards.</summary>
    public void ShowChallengeDetail(int dungeon, int tier)
    {
        (selectedDungeon, selectedTier) = (dungeon, tier);
        rows.Chosen = dungeon;
        var tiers = ChallengeTiers.Of(dungeon);
        for (var i = 0; i < masks.Count; i++) masks[i].SetUp(i, tiers, isChosen: i == tier);
        ruleLines.Items = Table.GetTierConfig(dungeon, tier);
        help.Shown = ruleLines.Shown.Count <= MaxRulesWithHelp;
        rewardView.SetUp(RewardsOf(dungeon, tier), isClaimed: tiers.IsDone(tier));
        clearObj.Shown = tiers.IsDone(tier);
        startBtn.Clickable = tiers.IsOpen(tier);
        startText.Text = LocalizationHandler.GetText(tiers.IsRunning(tier) ? "DungeonWinPanel/Continue" : "ChallengeSelectPanel/Start");
    }

    static List<RewardPackage> RewardsOf(int dungeon, int tier) => RewardPackage.Of(Table.GetTierRewards(dungeon, tier));

    /// <summary>The tiers that are not cleared yet, open ones first.</summary>
    public static IEnumerable<NextGoal> Next =>
        from dungeon in Enumerable.Range(0, Table.Dungeons)
        from tier in Enumerable.Range(0, ChallengeDungeonDataSO.Tiers)
        let tiers = ChallengeTiers.Of(dungeon)
        where !tiers.IsDone(tier)
        orderby tiers.IsOpen(tier) ? 0 : 1
        select new NextGoal(NameOf(dungeon, tier), RewardsOf(dungeon, tier));

    public void ShowLeaderboard() => LeaderboardPanel.Create(static panel => panel.SetUp());

    /// <summary>Starts or continues the selected tier, or says why it is locked.</summary>
    public void StartChallenge()
    {
        if (!ChallengeTiers.Of(selectedDungeon).IsOpen(selectedTier))
        {
            QuickMessagePopup.Say(WhyLocked);
            return;
        }
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("DungeonModeSelectPanel.startSFX");
        BattleDungeonController.StartChallenge(selectedDungeon, selectedTier);
    }

    /// <summary>The reason, as a text for the player, why the selected tier is locked.</summary>
    string WhyLocked =>
        DataManager.Instance.dungeonSave.GetSave(selectedDungeon) == null ? LocalizationHandler.GetText("Dungeon/ChallengeLock")
        : selectedTier > 0 ? LocalizationHandler.GetText("Challenge/TierBefore")
        : string.Format(LocalizationHandler.GetText("Common/WinFirst"), NameOf(selectedDungeon - 1, ChallengeDungeonDataSO.Tiers - 1));

    /// <summary>The names of dungeon and tier, such as "Dungeon 1 · Tier 3".</summary>
    static string NameOf(int dungeon, int tier) => $"{DungeonModeDataSO.NameOf(dungeon)} · {LocalizationHandler.GetText($"Challenge/Tier{tier + 1}")}";
}

/// <summary>The player's progress in a dungeon's challenge tiers.</summary>
/// <param name="Record">Null if all tiers are locked.</param>
public readonly record struct ChallengeTiers(ChallengeDungeonSaveData? Record)
{
    /// <summary>The tiers of a dungeon. All are locked until the player has reached the dungeon itself.</summary>
    public static ChallengeTiers Of(int dungeon)
    {
        var save = DataManager.Instance.dungeonSave;
        return new ChallengeTiers(save.GetSave(dungeon) == null ? null : save.challengeDungeonSaveData?.GetValueOrDefault(dungeon));
    }

    public bool IsOpen(int tier) => Record?.currentTier >= tier;
    public bool IsDone(int tier) => Record?.dungeonSaveDatas?[tier].isFinished == true;
    public bool IsRunning(int tier) => Record?.dungeonSaveDatas?[tier].IsRunning == true;
    public bool IsAllDone => IsDone(0) && IsDone(1) && IsDone(2);

    /// <summary>The fastest clear in seconds; null if there was none.</summary>
    public int? BestTime(int tier) =>
        Record?.dungeonSaveDatas?[tier].fastestClearTime is { } time && time != DungeonSaveData.NeverCleared && IsDone(tier) ? time : null;

    /// <summary>The highest open tier, or the first one if all are locked.</summary>
    public int Newest => Math.Clamp(Record?.currentTier ?? 0, 0, ChallengeDungeonDataSO.Tiers - 1);
}

/// <summary>A tier's mask. The selected one is larger and lit.</summary>
public sealed class TierMask : Component, IFrame
{
    const float EasePerFrame = 0.2f;   // share of the remaining growth
    const float UnselectedScale = 0.78f;

    public Image mask = null!;
    public Image ribbon = null!;   // behind the tier's name; its colour shows whether the tier is locked
    public GameObject lockObj = null!;
    public GameObject light = null!;   // behind the selected mask
    public GameObject best = null!;   // holds the best time; hidden without one
    public Label bestTimeText = null!;

    float size = UnselectedScale;   // the scale that the mask approaches

    public void SetUp(int tier, ChallengeTiers tiers, bool isChosen)
    {
        size = isChosen ? 1 : UnselectedScale;
        light.Shown = isChosen;
        lockObj.Shown = !tiers.IsOpen(tier);
        mask.grey = lockObj.Shown ? 0.9f : 0;
        mask.color = lockObj.Shown ? Color.Parse("#8d83ad") : Color.White;
        ribbon.Sprite = SpriteLibrary.Get(lockObj.Shown ? "ui/ribbon-indigo" : "ui/ribbon-plum");
        var bestTime = tiers.BestTime(tier);
        best.Shown = bestTime != null;
        bestTimeText.Text = string.Format(
            LocalizationHandler.GetText("Challenge/BestTime", "Best: {0}"), GameUtility.Duration(TimeSpan.FromSeconds(bestTime ?? 0)));
    }

    /// <summary>Grows or shrinks the mask a little in every frame.</summary>
    public void Frame() => Object.Scale += (new Vector2(size) - Object.Scale) * EasePerFrame;
}
