using System.Numerics;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>Shows the chapters a page at a time. A last page says that more are in development.</summary>
public sealed class ChapterSelectPanel : SinglePanel<ChapterSelectPanel>
{
    const float EasePerFrame = 0.25f;   // share of the remaining way that a page slides per frame

    /// <summary>Two pages, used in turn: one is visible, the other slides in.</summary>
    public List<ChapterInfoPanel> chapterPanels = [];

    /// <summary>Template of the marks that show which page is open.</summary>
    [NamesTemplate] public string chapterPageTemplate = "";
    public GameObject pageMarks = null!;

    /// <summary>Shown if a star chest can be opened on an earlier page, or on a later one.</summary>
    public GameObject chestBefore = null!, chestAfter = null!;

    readonly List<ImageStateHandler> marks = [];
    int currentIndex;   // which of the two pages is visible
    int currentChapter;   // the chapter on it, from 0

    /// <summary>No page can be turned: one is sliding, or the panel is closed.</summary>
    bool isSettingUp;

    /// <summary>X position of the page to the right of the visible one, in canvas units.</summary>
    float pageDistance;

    /// <summary>The visible page, or the one that slides out.</summary>
    public ChapterInfoPanel Shown => chapterPanels[currentIndex];

    static CampaignLevel.ChapterInfo[] Chapters => SheetDataManager.Instance.chapterData.chapterInfos;

    /// <summary>The number of chapters, and one for the page that says that more are in development.</summary>
    static int Pages => Chapters.Length + 1;

    public override void PostInit()
    {
        base.PostInit();
        pageDistance = chapterPanels[1].Rect.At.X;
        for (var i = 0; i < Pages; i++) marks.Add(Assets.Copy(chapterPageTemplate, pageMarks).Get<ImageStateHandler>()!);
    }

    /// <summary>Shows the page of a chapter.</summary>
    /// <param name="chapter">Counted from 0.</param>
    public void SetUp(int chapter)
    {
        isSettingUp = false;
        (currentIndex, currentChapter) = (0, chapter);
        chapterPanels[1].Object.Hide();
        Fill(chapterPanels[0], Vector2.Zero);
        MarkPage();
        Active();
    }

    public override void Refresh()
    {
        foreach (var page in chapterPanels) page.Refresh();
    }

    /// <summary>Turns to the next page, from the last to the first. Ignored while a page slides.</summary>
    public void Next() => Turn(1);

    /// <summary>Turns to the previous page, from the first to the last. Ignored while a page slides.</summary>
    public void Previous() => Turn(-1);

    /// <summary>Turns to the next (1) or previous page (-1); the first follows the last. Ignored while a page slides.</summary>
    void Turn(int direction)
    {
        if (isSettingUp) return;
        isSettingUp = true;
        currentChapter = (currentChapter + direction + Pages) % Pages;
        SoundManager.Play("ChapterSelectPanel.swipeSFX");
        SoundManager.Instance?.ClickBtnSound();
        MarkPage();
        StartRoutine(Slide(direction));
    }

    /// <summary>Lets the new page slide in and the visible one out.</summary>
    IEnumerator<Wait> Slide(int direction)
    {
        var (leaving, coming) = (chapterPanels[currentIndex], chapterPanels[1 - currentIndex]);
        Fill(coming, new Vector2(pageDistance * direction, 0));
        while (MathF.Abs(coming.Rect.At.X) > 1)
        {
            coming.Rect.At *= 1 - EasePerFrame;
            leaving.Rect.At = Vector2.Lerp(leaving.Rect.At, new Vector2(-pageDistance * direction, 0), EasePerFrame);
            yield return Wait.Frame;
        }
        coming.Rect.At = Vector2.Zero;
        leaving.Object.Hide();
        currentIndex = 1 - currentIndex;
        isSettingUp = false;
    }

    /// <summary>Shows the current chapter on a page, and places the page.</summary>
    void Fill(ChapterInfoPanel page, Vector2 at)
    {
        page.SetUp(currentChapter < Chapters.Length
            ? Chapters[currentChapter]
            : new CampaignLevel.ChapterInfo(Pages) { isInDevelopment = true });
        page.Rect.At = at;
        page.Object.Show();
        page.Refresh();
    }

    /// <summary>Marks the current page, and the sides on which a star chest can be opened.</summary>
    void MarkPage()
    {
        for (var i = 0; i < marks.Count; i++) marks[i].SetState(i == currentChapter ? StatusState.Unlock : StatusState.Lock);
        chestBefore.Shown = Chapters.Take(currentChapter).Any(HasFullChest);
        chestAfter.Shown = Chapters.Skip(currentChapter + 1).Any(HasFullChest);
    }

    /// <summary>Whether a star chest of a chapter can be opened.</summary>
    static bool HasFullChest(CampaignLevel.ChapterInfo chapter) => DataManager.Instance.campaignSaveData.CountFullStarChests(chapter) > 0;

    /// <summary>Hides it at once: it closes together with <see cref="CampaignModePanel"/>.</summary>
    public override void Close()
    {
        isSettingUp = true;
        Deactive();
    }

    /// <summary>Closes the whole <see cref="CampaignModePanel"/>.</summary>
    public override void OnBack() => Back();

    /// <summary>Closes the whole <see cref="CampaignModePanel"/>.</summary>
    public void Back() => CampaignModePanel.Instance?.Close();
}
