using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;

namespace Game.Shell.Features;

/// <summary>The reasons for a red dot. Features register their conditions, see <see cref="Feature"/>.</summary>
[Flags]
public enum NoticeType
{
    None = 0,
    DiduzaDailyQuest = 2,       // rewards of the clan's daily quests can be claimed
    DiduzaChallengeQuest = 4,   // rewards of the clan's challenges can be claimed
    DiduzaTrialQuest = 8,       // the trial's reward can be claimed, or the player can rise in rank
    BattlePassPremium = 16,     // rewards or quests of the paid pass can be claimed
    BattlePassFree = 32,        // rewards or quests of the free pass can be claimed
    Shop = 64,                  // the shop has a free offer today
    Salary = 128,               // the clan's salary can be claimed
    PointSkill = 256,           // a hunter has free ability points
    DailyGift = 512,            // today's login gift, or one for the whole week, can be claimed
    ConQuest = 1024,            // rewards of conquests can be claimed, or the player has never opened them
    PointSkillRovo = 2048,      // Rovo has free ability points
    ForestWatch = 4096,         // a watch can be started, or its reward claimed
    NormalWishing = 8192,       // a normal wish is free
    PremiumWishing = 16384,     // a premium wish is free
    LuckyWheel = 32768,         // the wheel can be turned with a ticket or for free
    FreeReroll = 65536,         // the shop has a free stone for reforging
    GemPack1 = 131072,          // rewards of the first growth fund can be claimed
    GemPack2 = 262144,          // rewards of the second growth fund can be claimed
    Inbox = 524288,             // letters are unread, or their gifts can be claimed
    StarChest = 1048576,        // a star chest of the campaign can be opened
    NewOutfit = 2097152,        // the player owns a skin that is neither worn nor looked at yet
    Stamp = 4194304,            // the player can get today's stamp for the first offer
}

/// <summary>
/// The red dot on a button. It is visible while one of the conditions named in its template holds, and must be shown in the
/// template: it hides itself.
/// </summary>
public sealed class NoticeIcon : Component, IFrame
{
    const int FramesBeforeCheck = 10;   // from the icon's start to its first check
    const float PulseStep = MathF.Tau / 50;   // angle per frame: a pulse takes 50 frames

    internal static event Action? onRecheck;

    /// <summary>The conditions that show the dot.</summary>
    public NoticeType noticeType;

    /// <summary>Shows how many things wait; "9+" for more than nine.</summary>
    public Label? countText;

    /// <summary>The scale with which all red dots pulse together.</summary>
    public static float PulseScale => 1 + MathF.Sin(Clock.Frames % 50 * PulseStep) / 12;

    /// <summary>Checks all red dots again.</summary>
    public static void RecheckState() => onRecheck?.Invoke();

    protected override void OnCreated()
    {
        onRecheck += Check;
    }

    protected override void OnStart()
    {
        Deactive();
        CheckLater().Forget();
    }

    async Task CheckLater()
    {
        await Tasks.Frames(FramesBeforeCheck, Lifespan);
        Check();
    }

    /// <summary>How many things of these types wait.</summary>
    public static int Count(NoticeType types)
    {
        if (DataManager.Instance is not { isInit: true }) return 0;
        var count = 0;
        foreach (var (type, waits) in FeatureRegistry.Notices)
            if ((types & type) != 0) count += waits();
        return count;
    }

    /// <summary>Shows or hides the dot, and writes how many things wait.</summary>
    public void Check()
    {
        var count = Count(noticeType);
        countText?.Text = count > 9 ? "9+" : count.ToString();
        Object.Shown = count > 0;
    }

    /// <summary>Hides the dot until the next check.</summary>
    public void Deactive() => Object.Hide();

    public void Frame() => Object.Scale = new Vector2(PulseScale);

    protected override void OnDestroyed() => onRecheck -= Check;
}

/// <summary>Makes any element pulse together with the red dots.</summary>
public sealed class NoticePulse : Component, IFrame
{
    public void Frame() => Object.Scale = new Vector2(NoticeIcon.PulseScale);
}
