/*
 * Presents a chapter as open, locked or still to come, and opens its map selection. SetUp has to
 * run before Enter, because it stores the chapter that Enter hands on.
 */
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Data.Localization;
using Game.Data.Saves;
using Game.Shell.Sound;

namespace Game.Campaign.Screens;

/// <summary>The page of one chapter.</summary>
public sealed class ChapterInfoPanel : Component
{
    public Label chapterText = null!;
    public Image chapterBGImg = null!;
    public GameObject enterBtn = null!, comingSoonPanel = null!, lockObj = null!;

    CampaignLevel.ChapterInfo chapter = null!;

    public Rect Rect => (Rect)Object.Placement!;

    public void SetUp(CampaignLevel.ChapterInfo chapterInfo)
    {
        chapter = chapterInfo;
        var isOpen = DataManager.Instance.campaignSaveData.IsUnlocked(chapter.chapter, 1, 1, 0);
        chapterText.Text = $"{LocalizationHandler.GetText("Adventure/Chapter")} {chapter.chapter}";
        chapterBGImg.Sprite = chapter.isInDevelopment || chapter.chapterBGSprite is not { } picture ? null : SpriteLibrary.Get(picture);
        chapterBGImg.grey = isOpen ? 0 : 0.8f;
        // Exactly one of these three objects is shown: development outranks the lock, so an
        // unfinished chapter shows only comingSoonPanel, even if the save has it unlocked.
        enterBtn.Shown = !chapter.isInDevelopment && isOpen;
        comingSoonPanel.Shown = chapter.isInDevelopment;
        lockObj.Shown = !chapter.isInDevelopment && !isOpen;
    }

    public void Enter()
    {
        SoundManager.Instance?.ClickBtnSound();
        // The episode is an index from 0. If the save is in this chapter at episode 3 of 5, it is
        // 2; a saved 6 is capped at 5 and gives 4; a save in another chapter gives 0.
        CampaignMapSelectPanel.Create(panel => panel.SetUp(chapter, FirstOpenEpisode));
    }

    /// <summary>Where the player is playing, so that nobody has to look for it.</summary>
    int FirstOpenEpisode =>
        DataManager.Instance.campaignSaveData is { } save && save.chapter == chapter.chapter ? Math.Min(save.episode, chapter.totalEpisode) - 1 : 0;
}
