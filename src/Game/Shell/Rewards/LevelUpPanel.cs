using System.Globalization;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>
/// Celebrates a new level: fills the bar, turns the medal to the new number and shows what the level unlocks. The rewards
/// have been granted before. Closes by itself.
/// </summary>
public sealed class LevelUpPanel : SinglePanel<LevelUpPanel>
{
    const string ExpText = "EXP";
    const float VisibleSeconds = 4;
    const int FramesToFull = 60;   // in which the old level's bar fills up
    const int FramesToRest = 70;   // in which the new level's bar then fills up to the present experience

    public Label oldLevelText = null!, newLevelText = null!, expText = null!;
    public Label pointsText = null!;   // the new ability points
    public Image expBar = null!;
    public ParticleEffect? impactPS;   // bursts from the medal when it shows the new level
    public ParticleEffect? expPs;   // bursts from the bar when the old level is full

    /// <summary>The places for what the level unlocks, each with a picture and a name.</summary>
    public List<GameObject> newsObjs = [];

    /// <summary>Shown if the level unlocks nothing.</summary>
    public GameObject nothingNewText = null!;

    readonly List<(Sprite Icon, string NameKey)> news = [];   // what the celebrated levels unlock

    /// <summary>New levels that are celebrated later; null if they are celebrated immediately.</summary>
    List<Action>? delayed;

    bool isShowingEXP;   // the old level's bar may fill
    bool isNext;   // the new level's bar may follow
    int levels;   // reached in this celebration
    UserData? subscribedUser;   // whose new levels are celebrated
    Routine filling;

    static UserData User => DataManager.Instance.userSaveData;

    public override PanelLayer Layer => PanelLayer.Reward;

    /// <summary>Whether new levels are celebrated. Off for tests that need a certain level and continue immediately.</summary>
    public static bool Celebrates { get; set; } = true;

    /// <summary>The panel is visible, including its closing animation. Other celebrations wait for it.</summary>
    public static bool IsVisible => Instance is { Object.Shown: true };

    public override void PostInit()
    {
        base.PostInit();
        Clear();
        if (DataManager.Instance is not { isInit: true }) return;
        subscribedUser = User;
        subscribedUser.onLevelUp += OnLevelUp;
    }

    public override void Clear()
    {
        if (subscribedUser != null) subscribedUser.onLevelUp -= OnLevelUp;
        subscribedUser = null;
    }

    /// <summary>Celebrates a new level: now, or later if celebrations are delayed.</summary>
    public void OnLevelUp(UserData userData, int newLevel)
    {
        if (!Celebrates) return;
        var (lastExp, exp) = (userData.lastExp, userData.exp);
        if (delayed != null) delayed.Add(() => Celebrate(newLevel, lastExp, exp));
        else Celebrate(newLevel, lastExp, exp);
    }

    /// <summary>Delays the celebration of new levels until <see cref="ShowDelayed"/>, while the end of a stage is shown.</summary>
    public void DelayCelebrations() => delayed = [];

    /// <summary>Celebrates the delayed levels.</summary>
    public void ShowDelayed()
    {
        var celebrations = delayed;
        delayed = null;
        celebrations?.ForEach(static celebrate => celebrate());
    }

    /// <summary>Adds the level to the celebration that is already open, if there is one.</summary>
    void Celebrate(int newLevel, int lastExp, int exp)
    {
        if (!IsOpen)
        {
            news.Clear();
            levels = 0;
        }
        levels++;
        AddNewsOfLevel(newLevel);
        SetUp(newLevel, lastExp, UserData.GetRequireExp(newLevel - 1), exp, UserData.GetRequireExp(newLevel));
    }

    /// <summary>Shows how the bar of the old level fills up, and then the experience in the new level.</summary>
    /// <param name="lastExp">The experience before, in the old level.</param>
    /// <param name="lastRequireExp">The experience that the old level took.</param>
    /// <param name="newExp">The experience now, in the new level.</param>
    /// <param name="newRequireExp">The experience that the new level takes.</param>
    public void SetUp(int newLevel, int lastExp, int lastRequireExp, int newExp, int newRequireExp)
    {
        if (!IsOpen)
        {
            oldLevelText.Text = (newLevel - 1).ToString(CultureInfo.InvariantCulture);
            SoundManager.Play("LevelUpPanel.startSFX");
        }
        newLevelText.Text = newLevel.ToString(CultureInfo.InvariantCulture);
        isNext = isShowingEXP = false;
        ShowExp(lastExp, lastRequireExp);
        if (IsOpen) Refresh();   // Active would let it take input at once: see InputDelay
        else Active();
        filling.Stop();
        filling = StartRoutine(Fill(lastExp, lastRequireExp, newExp, newRequireExp));
        CancelAllCalls();
        CallLater(Close, VisibleSeconds);
    }

    public override void Refresh()
    {
        pointsText.Text = string.Format(LocalizationHandler.GetText("LevelUpPanel/Points"), Math.Max(1, levels) * UserData.StatPointsPerLevel);
        ShowNews();
    }

    public override void Close()
    {
        CancelAllCalls();
        base.Close();
    }

    // Unlocked features

    /// <summary>Adds the skills and features that a level unlocks.</summary>
    void AddNewsOfLevel(int level)
    {
        var skills = SheetDataManager.Instance.gameInfo.skillUpgradeInfos;
        for (var id = 0; id < skills.Count; id++)
            if (skills[id].list[0].levelRequirement == level)
                foreach (var hunter in DataManager.Instance.cis.listCharacter)
                    if (new SkillSign(hunter.Weapon, id) is var skill) news.Add((skill.Icon, skill.NameKey));
        foreach (var unlock in LevelUnlock.All)
            if (unlock.Level == level) news.Add((SpriteLibrary.Get(unlock.Icon), unlock.Text));
    }

    void ShowNews()
    {
        nothingNewText.Shown = news.Count == 0;
        for (var i = 0; i < newsObjs.Count; i++)
        {
            newsObjs[i].Shown = i < news.Count;
            if (i >= news.Count) continue;
            newsObjs[i].Find("Picture")!.Get<Image>()!.Sprite = news[i].Icon;
            newsObjs[i].Find("Name")!.Get<Label>()!.Text = LocalizationHandler.GetText(news[i].NameKey);
        }
    }

    // The bar. The panel's animation calls these when the bar should start, and when it should continue with the next level.

    /// <summary>Starts to fill the bar. Called by the panel's animation.</summary>
    public void ShowEXP() => isShowingEXP = true;

    /// <summary>Continues the bar with the new level. Called by the panel's animation.</summary>
    public void ShowNextEXP()
    {
        SoundManager.Play("LevelUpPanel.impactSFX");
        impactPS?.Play();
        isNext = true;
    }

    IEnumerator<Wait> Fill(int lastExp, int lastRequireExp, int newExp, int newRequireExp)
    {
        while (!isShowingEXP) yield return Wait.Frame;
        for (var frame = 0; frame <= FramesToFull; frame++)
        {
            ShowExp(lastExp + (int)((lastRequireExp - lastExp) * (long)frame / FramesToFull), lastRequireExp);
            yield return Wait.Frame;
        }
        expPs?.Play();
        while (!isNext) yield return Wait.Frame;
        for (var frame = 0; frame <= FramesToRest; frame++)
        {
            ShowExp((int)(newExp * (long)frame / FramesToRest), newRequireExp);
            yield return Wait.Frame;
        }
    }

    void ShowExp(int exp, int required)
    {
        expBar.Fill = (float)exp / required;
        expText.Text = required == int.MaxValue ? ExpText : $"{GameUtility.Amount(exp)}/{GameUtility.Amount(required)} {ExpText}";
    }
}
