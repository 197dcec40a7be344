using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Progression.Objectives;

/// <summary>Comes down on two threads when an objective is reached, in the village and in battles, and goes up by itself.</summary>
public sealed class QuestCompleteNotiBanner : SinglePanel<QuestCompleteNotiBanner>
{
    const float Stands = 3;

    /// <summary>Who has the task, and what it was.</summary>
    public Label titleText = null!, detailText = null!;
    public Image sign = null!;

    public override PanelLayer Layer => PanelLayer.Toast;

    /// <summary>A further one takes the place of one that still hangs there.</summary>
    public void SetUp(string title, string detail, Sprite picture)
    {
        (titleText.Text, detailText.Text, sign.Sprite) = (title, detail, picture);
        SoundManager.Play("QuestCompleteNotiBanner.showSFX");
        if (!IsOpen) Active();
        CancelCall(Close);
        CallLater(Close, Stands);
    }

    /// <summary>Its motion calls it.</summary>
    public void Stamp() => SoundManager.Play("QuestCompleteNotiBanner.stampSFX");
}

/// <summary>Hears of every task that is reached and tells the player. Stands once, for all scenes.</summary>
public sealed class QuestNews : Component
{
    const int UntilHeadline = 700;   // ms: a stage names itself soon after the curtain has opened

    /// <summary>The words and the sign of each owner. Stars have places of their own.</summary>
    static (string Key, string Sign)? Look(TaskOwner owner) => owner switch
    {
        TaskOwner.ClanDaily => ("NotiBanner/DiduzaDaily", "ui/icon-quest"),
        TaskOwner.ClanChallenge => ("NotiBanner/DiduzaChallenge", "ui/icon-time"),
        TaskOwner.RankTrial => ("NotiBanner/DiduzaTrial", $"icons/ranks/{DataManager.Instance.userSaveData.GetNextRank()?.rank ?? 0}"),
        TaskOwner.BattlePass => ("NotiBanner/BattlePass", "ui/icon-crown"),
        TaskOwner.Conquest => ("NotiBanner/Conquest", "days/icon-conquest"),
        _ => null,
    };

    protected override void OnCreated() => TaskDataSO.onFinished += OnQuestFinished;
    protected override void OnDestroyed() => TaskDataSO.onFinished -= OnQuestFinished;

    static void OnQuestFinished(TaskDataSO task)
    {
        if (DataManager.Instance is not { isInit: true } save) return;
        if (save.userSaveData.Lesson != VillageLesson.Over || !save.campaignSaveData.isTutorialFinished) return;   // lessons are not interrupted
        var isHeard = task.type is not (TaskOwner.ClanDaily or TaskOwner.ClanChallenge or TaskOwner.RankTrial) || save.userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan];
        if (isHeard && Look(task.type) is { } look)   // the clan's quests count before its hall is open, but nobody knows of them yet
            Announce(LocalizationHandler.GetText(look.Key), task.GetTitle(), look.Sign).Forget();
        NoticeIcon.RecheckState();
    }

    /// <summary>One headline at a time: what a stage begins with is read first.</summary>
    static async Task Announce(string title, string detail, string sign)
    {
        if (LevelLoading.Instance is { IsShown: true })
        {
            await Tasks.Until(static () => LevelLoading.Instance is not { IsShown: true });
            await Tasks.RealDelay(UntilHeadline);
        }
        await Tasks.Until(static () => !StageBanner.IsSeen && PanelManager.Instance?.Panels.Any(static panel => panel.Layer == PanelLayer.Banner && panel.IsOpen) != true);
        QuestCompleteNotiBanner.Create(banner => banner.SetUp(title, detail, SpriteLibrary.Get(sign)));
    }
}
