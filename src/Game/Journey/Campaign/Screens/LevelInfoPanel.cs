using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Journey.Campaign.Stage;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>Shows a level with its star tasks, rewards and price, and starts it.</summary>
public sealed class LevelInfoPanel : SinglePanel<LevelInfoPanel>
{
    const int RewardDelay = 650;   // until the rewards appear, in ms

    public Label levelText = null!;
    public Label placeText = null!;   // chapter and episode
    public Label costText = null!;
    public TaskViewManager taskViewManager = null!;
    public LevelRewardViews rewardViewManager = null!;
    public UserProfilePanel avatarPanel = null!;
    public GameObject startBtn = null!;
    public ParticleEffect? flarePS;   // bursts from the start button once the level has been paid
    CampaignLevel.LevelInfo level = null!;
    bool isStarted;   // the level has been paid and opens

    public void SetUp(CampaignLevel.LevelInfo levelInfo)
    {
        level = levelInfo;
        isStarted = false;
        LevelPrice.Show(level, costText);
        Show();
        taskViewManager.SetUp(level);
        rewardViewManager.SetUp(level, RewardDelay);
    }

    public override void Refresh()
    {
        levelText.Text = Name(level);
        placeText.Text = Place(level.Chapter, level.Episode);
        taskViewManager.Refresh();
        rewardViewManager.Refresh();
    }

    /// <summary>The names of chapter and episode, such as "Chapter 1 · Episode 2".</summary>
    public static string Place(int chapter, int episode) =>
        $"{LocalizationHandler.GetText("Adventure/Chapter", "Chapter")} {chapter} · {LocalizationHandler.GetText("Chapter/Episode", "Episode")} {episode}";

    /// <summary>The level's name, such as "Stage 3", or "Stage 3.2" for a sub-level.</summary>
    public static string Name(CampaignLevel.LevelInfo level) =>
        $"{LocalizationHandler.GetText("Episode/Stage", "Stage")} {level.level}{(level.IsSubLevel() ? "." + level.subLevel : "")}";

    /// <summary>The level's name after those of chapter and episode, such as "Chapter 1 · Episode 2 · Stage 3".</summary>
    public static string FullName(CampaignLevel.LevelInfo level) => $"{Place(level.Chapter, level.Episode)} · {Name(level)}";

    /// <summary>Pays the price and starts the level, or offers energy.</summary>
    public void StartLevel()
    {
        if (isStarted || !LevelPrice.Pay(level)) return;
        isStarted = true;
        DoStart().Forget();
    }

    /// <summary>Plays the start button's animation, then starts the level.</summary>
    async Task DoStart()
    {
        SoundManager.Instance?.PlaySFX(SFX.openGame, 1);
        SoundManager.Play("LevelInfoPanel.startSFX");
        flarePS?.Play();
        var (slowing, calming) = (1f, 1f);
        for (var angle = 0f; angle < MathF.Tau; angle += MathF.PI / (slowing * 10))
        {
            startBtn.Scale = new Vector2(1 + MathF.Sin(angle) / (calming * 15));
            calming = Math.Min(calming + Clock.FrameSeconds, 5 / 3f);
            slowing += 3 * Clock.FrameSeconds;
            await Tasks.NextFrame();
        }
        startBtn.Scale = Vector2.One;
        await Tasks.RealDelay(150);
        SoundManager.Instance?.PauseMusic();
        CampaignGameController.StartCampaign(level);
    }

    /// <summary>Ignored once the level has been paid.</summary>
    public override void Close()
    {
        if (isStarted) return;
        base.Close();
        rewardViewManager.Close();
        avatarPanel.Hide();
    }
}
