using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Campaign.Screens;

/// <summary>The page of one chapter with its scenery, which is grey while the chapter is locked.</summary>
public sealed class ChapterInfoPanel : Component, ISelectable
{
    const float LockedGrey = 0.85f;   // how grey the scenery of a locked chapter is, from 0 to 1

    /// <summary>Pieces of a theme, in the order of <see cref="scenery"/>.</summary>
    static readonly string[] pieces = ["layer-1-sky", "layer-2-landmark", "layer-3-far", "layer-4-near", "layer-5-light", "ground-top", "layer-6-front"];

    public Label chapterText = null!, starText = null!;
    public List<Image> scenery = [];
    public GameObject hunters = null!, enterBtn = null!, comingSoonPanel = null!, lockObj = null!, starsObj = null!;
    public StarChests starChests = null!;

    CampaignLevel.ChapterInfo chapter = null!;

    public Rect Rect => (Rect)Object.Placement!;

    /// <summary>Shows a chapter: open, locked, or as coming soon. <see cref="Refresh"/> writes its name.</summary>
    public void SetUp(CampaignLevel.ChapterInfo chapterInfo)
    {
        chapter = chapterInfo;
        var isOpen = IsOpen;
        ShowScenery(chapter.isInDevelopment ? null : chapter.chapterBGSprite, isOpen);
        hunters.Shown = starsObj.Shown = enterBtn.Shown = isOpen;
        comingSoonPanel.Shown = chapter.isInDevelopment;
        lockObj.Shown = !chapter.isInDevelopment && !isOpen;
        starChests.Object.Shown = isOpen;
        if (!isOpen) return;
        var (won, all) = DataManager.Instance.campaignSaveData.CountStars(chapter);
        starText.Text = $"{won}/{all}";
        starChests.SetUp(chapter);
    }

    public void Refresh()
    {
        if (!Object.Shown) return;
        chapterText.Text = NameOf(chapter.chapter);
        if (starChests.Object.Shown) starChests.Refresh();
    }

    static string NameOf(int chapter) => $"{LocalizationHandler.GetText("Adventure/Chapter")} {chapter}";

    bool IsOpen => !chapter.isInDevelopment && DataManager.Instance.campaignSaveData.IsUnlocked(chapter.chapter, 1, 1, 0);

    /// <summary>Shows the scenery of a theme; null for none.</summary>
    void ShowScenery(string? theme, bool isOpen)
    {
        for (var i = 0; i < pieces.Length; i++)
        {
            scenery[i].Sprite = theme is null ? null : SpriteLibrary.Get($"themes/{theme}/{pieces[i]}");
            scenery[i].grey = isOpen ? 0 : LockedGrey;
        }
    }

    /// <summary>
    /// Opens the map of the player's current episode, or of the first one in a finished chapter. If the chapter is locked, says
    /// which one to win first.
    /// </summary>
    public void Enter()
    {
        if (!IsOpen)
        {
            SoundManager.Instance?.PlaySFX(SFX.wrong, 0.5f);
            if (lockObj.Shown) QuickMessagePopup.Say(string.Format(LocalizationHandler.GetText("Common/WinFirst"), NameOf(chapter.chapter - 1)));
            return;
        }
        SoundManager.Instance?.ClickBtnSound();
        var progress = DataManager.Instance.campaignSaveData;
        var episode = chapter.chapter == progress.chapter ? progress.episode - 1 : 0;
        CampaignMapSelectPanel.Create(panel => panel.SetUp(chapter, episode));
    }

    // Keyboard: left and right turn the pages, Enter opens the chapter.

    bool ISelectable.Selectable => true;
    bool ISelectable.IsMain => true;
    GameObject? ISelectable.Ringed => enterBtn.Shown ? enterBtn : null;
    void ISelectable.Choose() => Enter();

    /// <summary>Turns to the page of the next (1) or previous chapter (-1).</summary>
    bool ISelectable.Turn(int direction)
    {
        if (direction > 0) ChapterSelectPanel.Instance?.Next();
        else ChapterSelectPanel.Instance?.Previous();
        return true;
    }
}
