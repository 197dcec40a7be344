using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>
/// Shows the stars and rewards of a won level, and leads on to the next. After certain levels it asks the player's opinion
/// of the game.
/// </summary>
public sealed class CampaignWinPanel : SinglePanel<CampaignWinPanel>
{
    const int RewardDelay = 1200;   // until the rewards appear, in ms
    const double HoursBetweenQuestions = 12;   // for the player's opinion of the game

    public Label levelText = null!;
    public Label energyText = null!;   // the price of another try
    public Label energyBackText = null!;
    public GameObject energyBack = null!;   // the line about energy that the first win has given back
    public LocalizationTextUI continueText = null!;
    public TaskViewManager taskViewManager = null!;
    public LevelRewardViews rewardViewManager = null!;
    public UserProfilePanel avatarPanel = null!;

    /// <summary>Three large stars, shown as far as they have been earned in this level.</summary>
    public List<Image> starImgs = [];
    public ParticleEffect? sparks;   // play at each star when it appears

    int energy;   // given back by the first win

    static CampaignGameController Stage => CampaignGameController.Instance!;

    /// <summary>A lesson waits in the village. Continue leads there, not to the next level.</summary>
    static bool LessonWaits => DataManager.Instance.userSaveData.Lesson != VillageLesson.Over;

    /// <summary>
    /// Shows the panel, once the one for a new account level is closed. After an error the player goes home instead, since
    /// the level is already won.
    /// </summary>
    /// <param name="claimed">Number of star rewards claimed before this win.</param>
    /// <param name="energy">Energy given back by the first win.</param>
    public async void SetUp(int claimed, int energy)
    {
        try
        {
            await Tasks.Until(static () => !LevelUpPanel.IsVisible);   // after the panel for a new account level
            if (!Object.IsDestroyed) ShowNow(claimed, energy);   // or the player has left meanwhile
        }
        catch (Exception error)
        {
            Log.Error(error, "showing the win panel");
            ReturnToVillage();
        }
    }

    /// <summary>Shows the panel with the won level. The parameters are those of <see cref="SetUp"/>.</summary>
    void ShowNow(int claimed, int energy)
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
        levelText.Text = LevelInfoPanel.FullName(level);
        energyBackText.Text = string.Format(LocalizationHandler.GetText("CampaignWinPanel/EnergyBack"), energy);
        taskViewManager.Refresh();
        rewardViewManager.Refresh();
    }

    /// <summary>Lets one of the large stars appear, after those before it.</summary>
    Task ShowStar(int place) => StarAnimation.Show(starImgs[place], place, Lifespan, () =>
    {
        SoundManager.Play("CampaignWinPanel.starSFX", place);
        if (sparks is null) return;
        sparks.Object.LocalPosition = starImgs[place].Object.Parent!.LocalPosition;
        sparks.Play();
    });

    /// <summary>Pays the price again and restarts the level. If the player cannot pay, offers energy instead.</summary>
    public void Retry()
    {
        if (LevelPrice.Pay(Stage.levelInfo)) CampaignGameController.StartCampaign(Stage.levelInfo);
    }

    /// <summary>Asks for the player's opinion if it is time for that, then goes on.</summary>
    public void Continue()
    {
        if (IsTimeToAsk) ReviewRequest.Ask(OnContinue).Forget();
        else OnContinue();
    }

    /// <summary>Goes on to what comes next, like the button.</summary>
    public override void OnBack() => Continue();

    /// <summary>
    /// Opens the next level's panel, or the campaign's end. While a lesson waits in the village, returns there.
    /// </summary>
    public static void OnContinue()
    {
        if (LessonWaits) ReturnToVillage();
        else if (!Stage.SetNextLevel())
        {
            Instance?.Close();   // both panels show the hunters
            FinishCampaignPanel.Instance?.SetUp(static toDungeons => Controller.GoHome(() => { if (toDungeons) DungeonFeature.Dungeons.Open(); }));
        }
    }

    /// <summary>Returns to the village.</summary>
    public void ToMainMenu() => ReturnToVillage();

    static void ReturnToVillage() => Controller.GoHome();

    public override void Close()
    {
        base.Close();
        rewardViewManager.Close();
        avatarPanel.Hide();
    }

    /// <summary>
    /// The player is asked for an opinion after a certain level of each episode, but not again within 12 hours.
    /// </summary>
    static bool IsTimeToAsk =>
        !Stage.levelInfo.IsSubLevel() && Stage.levelInfo.level == SheetDataManager.Instance.gameInfo.rateLevel
        && ReviewRequest.HoursSinceLast is null or >= HoursBetweenQuestions;
}
