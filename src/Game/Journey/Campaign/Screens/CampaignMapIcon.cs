using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>A level on the map of its episode, with number, stars and resource.</summary>
public sealed class CampaignMapIcon : Component
{
    public Label levelText = null!;
    public List<ImageStateHandler> starImgs = [];

    /// <summary>The background, which differs for locked, open and won levels.</summary>
    public ImageStateHandler backImg = null!;
    public GameObject bossIcon = null!;   // in place of the number, on boss levels
    public GameObject lockObj = null!;   // in place of the number, on other levels while they are locked

    /// <summary>The path from a sub-level to its level.</summary>
    public GameObject branch = null!;

    /// <summary>Pulses on an open level that has not been won.</summary>
    public GameObject highLight = null!;

    /// <summary>What the level's golden chest contains: another picture once it has been taken.</summary>
    public Image chestObj = null!;

    CampaignLevel.LevelInfo level = null!;
    bool isLocked;

    /// <summary>Shows a level and the player's record of it.</summary>
    /// <param name="isMain">The Enter key selects this level.</param>
    public void SetUp(CampaignLevel.LevelInfo levelInfo, bool isMain)
    {
        Get<Button>()!.IsMain = isMain;
        level = levelInfo;
        var record = Progress.GetLevelData(level);
        isLocked = record is null;

        lockObj.Shown = isLocked && !level.isBossLevel;
        bossIcon.Shown = level.isBossLevel;
        branch.Shown = level.IsSubLevel();
        levelText.Object.Shown = !isLocked && !level.isBossLevel;
        levelText.Text = level.level + (level.IsSubLevel() ? "." + level.subLevel : "");
        highLight.Shown = record is { isPlayed: false };
        backImg.SetState(isLocked ? StatusState.Lock : record is { isPlayed: false } ? StatusState.Current : StatusState.Unlock);
        bossIcon.Get<ImageStateHandler>()?.SetState(backImg.currentState);
        for (var i = 0; i < starImgs.Count; i++) starImgs[i].SetState(i < (record?.GetTotalStar() ?? 0) ? StatusState.Unlock : StatusState.Lock);

        chestObj.Object.Shown = record != null && level.levelResource != CampaignLevel.LevelInfo.LevelResource.None;
        if (!chestObj.Object.Shown) return;
        var isTaken = record!.isResouceClaimed;
        chestObj.Sprite = Engine.Drawing.SpriteLibrary.Get($"icons/places/resource-{(isTaken ? "unlock-" : "")}{(int)level.levelResource - 1}");
    }

    /// <summary>Opens the level's panel, or explains why the level is locked.</summary>
    public void OnSelect()
    {
        if (isLocked)
        {
            SoundManager.Instance?.PlaySFX(SFX.wrong, 0.5f);
            MessagePanel.Create(panel => panel.SetUp($"{LocalizationHandler.GetText("Common/LockStage")}\n\n{WayToUnlock}"));
            return;
        }
        SoundManager.Instance?.ClickBtnSound();
        LevelInfoPanel.Create(panel => panel.SetUp(level));
    }

    /// <summary>
    /// Says which level to win first. That can be a hidden one: players who leave through its gate do not unlock the next main
    /// level. For a hidden level whose main level is open, hints at the gate instead.
    /// </summary>
    string WayToUnlock => level.IsSubLevel() && Progress.IsUnlocked(level.Chapter, level.Episode, level.level, subLevel: 0)
        ? LocalizationHandler.GetText("News/HiddenStagesText")
        : string.Format(LocalizationHandler.GetText("Common/WinFirst"), Progress.LevelToPlay is not { } next ? ""
            : next.episodeInfo == level.episodeInfo ? LevelInfoPanel.Name(next) : LevelInfoPanel.FullName(next));

    static CampaignSaveData Progress => DataManager.Instance.campaignSaveData;
}
