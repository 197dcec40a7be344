using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>Shows the progress of a raid. Closing the panel does not end the raid.</summary>
public sealed class RaidPanel : SinglePanel<RaidPanel>, IShowsRaidResult, IFrame
{
    [GiftOfTheDay] const string Gift = "RaidSkip";

    public Label timeText = null!;
    public RewardStripView rewards = null!;
    public GiftButton skipBtn = null!;
    public Image road = null!;   // fills with the progress

    /// <summary>Marks the progress on the road.</summary>
    public GameObject seal = null!;

    int shownSeconds;   // of the time that is written now; -1 to write it again

    static DungeonGroupSaveData Save => DataManager.Instance.dungeonSave;

    /// <summary>Opens the panel, unless there is no raid.</summary>
    public void SetUp()
    {
        if (Save.raidDungeon == DungeonGroupSaveData.NoRaid) return;
        Save.onRaidCompleted -= OnRaidCompleted;
        Save.onRaidCompleted += OnRaidCompleted;
        Show();
    }

    public override void Refresh()
    {
        shownSeconds = -1;
        rewards.SetUp(DungeonGroupSaveData.RewardsOf(Save.raidDungeon));
        skipBtn.SetUp(Gift);
        Frame();
    }

    /// <summary>Updates the time and the progress in every frame.</summary>
    public void Frame()
    {
        var left = Save.raidFinishTime - TimeManager.GetCurrentTime();
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        if (shownSeconds != (int)left.TotalSeconds)
        {
            shownSeconds = (int)left.TotalSeconds;
            timeText.Text = Countdown.InsertTime(LocalizationHandler.GetText("Raid/RaidTimeCountText", "The raid ends in {0}"), left);
        }
        road.Fill = 1 - (float)(left.TotalSeconds / Math.Max(1, SheetDataManager.Instance.dungeonMapData.raidTime));
        seal.LocalPosition = new Vector2(road.Rect.Min.X + road.Rect.Width * road.Fill, seal.LocalPosition.Y);
    }

    /// <summary>Ends the raid at once, for a gift of the day; for free if its time is up.</summary>
    public void SkipWaiting() =>
        AdController.Instance.ShowRewardedAd(Gift, static isGiven => { if (isGiven) RaidWatch.BringHome(); }, canSkip: Save.IsRaidOver);

    /// <summary>Closes the panel, since its raid is over.</summary>
    void OnRaidCompleted()
    {
        SoundManager.Play("RaidPanel.doneSFX");
        Close();
    }

    protected override void OnDisabled()
    {
        if (DataManager.Instance is { isInit: true }) Save.onRaidCompleted -= OnRaidCompleted;
        base.OnDisabled();
    }
}
