using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>Victory: stars, rewards, and on to the next level. After certain levels players are asked what they think of the game.</summary>
public sealed class CampaignWinPanel : SinglePanel<CampaignWinPanel>
{
    const int RewardDelay = 1200;   // milliseconds
    const double HoursBetweenQuestions = 12;

    public Label levelText = null!, energyText = null!, energyBackText = null!;
    public GameObject energyBack = null!;
    public LocalizationTextUI continueText = null!;
    public TaskViewManager taskViewManager = null!;
    public LevelRewardViews rewardViewManager = null!;
    public UserProfilePanel avatarPanel = null!;

    /// <summary>Three, large: they show what this level has earned so far.</summary>
    public List<Image> starImgs = [];
    public ParticleEffect? sparks;

    int energy;

    static CampaignGameController Stage => CampaignGameController.Instance!;

    /// <summary>In the village: the way on leads there, not to the next level.</summary>
    static bool LessonWaits => DataManager.Instance.userSaveData.Lesson != VillageLesson.Over;

    /// <summary>Whatever fails here, the level is won, and the player must not be left standing in it.</summary>
    /// <param name="claimed">How many star rewards had been given before this victory.</param>
    /// <param name="energy">What this first win has given back.</param>
    public async void SetUp(int claimed, int energy)
    {
        try
        {
            await Tasks.Until(static () => !LevelUpPanel.IsSeen);   // one celebration after the other
            if (!Object.IsDestroyed) Fill(claimed, energy);   // or the player has left meanwhile
        }
        catch (Exception error)
        {
            Log.Error(error, "showing a victory");
            Leave();
        }
    }

    void Fill(int claimed, int energy)
    {
        var level = Stage.levelInfo;
        LevelPrice.Show(level, energyText);
        if (LessonWaits || Stage.Next is null) continueText.textID = "DungeonWinPanel/Continue";
        energyBack.Shown = energy > 0;
        this.energy = energy;
        if (SoundManager.Instance is { } sound) sound.PlaySFX(sound.soundPrefab.GetWinClip(), 1);
        PlayerController.Instance?.Cheer();
        Show();
        taskViewManager.SetUp(level);
        rewardViewManager.SetUp(level, RewardDelay, claimed);
        var earned = Stage.saveLevelData?.GetTotalStar() ?? 0;
        for (var i = 0; i < starImgs.Count; i++)
        {
            starImgs[i].Object.Shown = i < earned;
            if (i < earned) ShowStar(i).Forget();
        }
    }

    public override void Refresh()
    {
        var level = Stage.levelInfo;
        levelText.Text = $"{LevelInfoPanel.Place(level.Chapter, level.Episode)} · {LevelInfoPanel.Name(level)}";
        energyBackText.Text = string.Format(LocalizationHandler.GetText("CampaignWinPanel/EnergyBack"), energy);
        taskViewManager.Refresh();
        rewardViewManager.Refresh();
    }

    Task ShowStar(int place) => StarStamp.Show(starImgs[place], place, Lifespan, () =>
    {
        SoundManager.Play("CampaignWinPanel.starSFX", place);
        if (sparks is null) return;
        sparks.Object.LocalPosition = starImgs[place].Object.Parent!.LocalPosition;
        sparks.Play();
    });

    public void Retry()
    {
        if (LevelPrice.Pay(Stage.levelInfo)) CampaignGameController.StartCampaign(Stage.levelInfo);
    }

    public void Continue()
    {
        if (IsTimeToAsk) Opinion.Ask(OnContinue).Forget();
        else OnContinue();
    }

    public override void OnBack() => Continue();

    public static void OnContinue()
    {
        if (LessonWaits) Leave();
        else if (!Stage.SetNextLevel())
        {
            Instance?.Close();   // the hunters take one bow at a time
            FinishCampaignPanel.Instance?.SetUp(static toDungeons => Controller.GoHome(() => { if (toDungeons) DungeonFeature.Dungeons.Open(); }));
        }
    }

    public void ToMainMenu() => Leave();

    static void Leave() => Controller.GoHome();

    public override void Close()
    {
        base.Close();
        rewardViewManager.Close();
        avatarPanel.Hide();
    }

    static bool IsTimeToAsk =>
        !Stage.levelInfo.IsSubLevel() && Stage.levelInfo.level == SheetDataManager.Instance.gameInfo.rateLevel
        && Opinion.HoursSinceLast is null or >= HoursBetweenQuestions;
}
