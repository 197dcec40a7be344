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
/// The player's level has risen: the bar fills, the medal turns to the new number, and what this level opens is shown. It
/// only tells; the profile has granted everything. It goes by itself.
/// </summary>
public sealed class LevelUpPanel : SinglePanel<LevelUpPanel>
{
    const string ExpText = "EXP";
    const float Stands = 4;
    const int FramesToFull = 60, FramesToRest = 70;

    public Label oldLevelText = null!, newLevelText = null!, expText = null!, pointsText = null!;
    public Image expBar = null!;
    public ParticleEffect? impactPS, expPs;

    /// <summary>Places for what has opened, each with a picture and a name; the line in their stead when nothing has.</summary>
    public List<GameObject> newsObjs = [];
    public GameObject quietText = null!;

    readonly List<(Sprite Icon, string NameKey)> news = [];

    /// <summary>Levels that have risen meanwhile; null while all are celebrated at once.</summary>
    List<Action>? held;

    bool isShowingEXP, isNext;
    int levels;
    UserData? listensTo;
    Routine filling;

    static UserData User => DataManager.Instance.userSaveData;

    public override PanelLayer Layer => PanelLayer.Reward;

    /// <summary>Off for tests that need a player of some level and go on at once.</summary>
    public static bool Celebrates { get; set; } = true;

    /// <summary>Something else should wait for it.</summary>
    public static bool IsSeen => Instance is { Object.Shown: true };

    public override void PostInit()
    {
        base.PostInit();
        Clear();
        if (DataManager.Instance is not { isInit: true }) return;
        listensTo = User;
        listensTo.onLevelUp += OnLevelUp;
    }

    public override void Clear()
    {
        if (listensTo != null) listensTo.onLevelUp -= OnLevelUp;
        listensTo = null;
    }

    public void OnLevelUp(UserData userData, int newLevel)
    {
        if (!Celebrates) return;
        var (lastExp, exp) = (userData.lastExp, userData.exp);
        if (held != null) held.Add(() => Celebrate(newLevel, lastExp, exp));
        else Celebrate(newLevel, lastExp, exp);
    }

    /// <summary>While a stage plays its end, levels rise unseen.</summary>
    public void Hold() => held = [];

    /// <summary>The end has been seen.</summary>
    public void LetGo()
    {
        var risen = held;
        held = null;
        risen?.ForEach(static celebrate => celebrate());
    }

    /// <summary>Several levels at once are one celebration.</summary>
    void Celebrate(int newLevel, int lastExp, int exp)
    {
        if (!IsOpen)
        {
            news.Clear();
            levels = 0;
        }
        levels++;
        Collect(newLevel);
        SetUp(newLevel, lastExp, UserData.GetRequireExp(newLevel - 1), exp, UserData.GetRequireExp(newLevel));
    }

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
        Active();
        filling.Stop();
        filling = StartRoutine(Fill(lastExp, lastRequireExp, newExp, newRequireExp));
        CancelAllCalls();
        CallLater(Close, Stands);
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

    // What has opened

    void Collect(int level)
    {
        var skills = SheetDataManager.Instance.gameInfo.skillUpgradeInfos;
        for (var id = 0; id < skills.Count; id++)
            if (skills[id].list[0].levelRequirement == level)
                foreach (var hunter in DataManager.Instance.cis.listCharacter)
                    if (new SkillSign(hunter.Weapon, id) is var skill) news.Add((skill.Icon, skill.NameKey));
        foreach (var opening in Opening.All)
            if (opening.Level == level) news.Add((SpriteLibrary.Get(opening.Icon), opening.Text));
    }

    void ShowNews()
    {
        quietText.Shown = news.Count == 0;
        for (var i = 0; i < newsObjs.Count; i++)
        {
            newsObjs[i].Shown = i < news.Count;
            if (i >= news.Count) continue;
            newsObjs[i].Find("Picture")!.Get<Image>()!.Sprite = news[i].Icon;
            newsObjs[i].Find("Name")!.Get<Label>()!.Text = LocalizationHandler.GetText(news[i].NameKey);
        }
    }

    // The bar; the panel's motion says when it runs and when it turns over

    public void ShowEXP() => isShowingEXP = true;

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
