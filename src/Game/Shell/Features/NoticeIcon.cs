using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;

namespace Game.Shell.Features;

/// <summary>What a red dot can stand for. Each feature tells when it is so, see <see cref="Feature"/>.</summary>
[Flags]
public enum NoticeType
{
    None = 0, DiduzaDailyQuest = 2, DiduzaChallengeQuest = 4, DiduzaTrialQuest = 8, BattlePassPremium = 16, BattlePassFree = 32,
    Shop = 64, Salary = 128, PointSkill = 256, DailyGift = 512, ConQuest = 1024, PointSkillRovo = 2048, ForestWatch = 4096,
    NormalWishing = 8192, PremiumWishing = 16384, LuckyWheel = 32768, FreeReroll = 65536, GemPack1 = 131072, GemPack2 = 262144,
    Inbox = 524288, StarChest = 1048576, NewOutfit = 2097152, Stamp = 4194304,
}

/// <summary>
/// The red dot on a button: something can be done behind it, now. Which conditions it watches is said in its template. It
/// stays until that is done, and goes at once then. Must be shown in its template: it hides itself.
/// </summary>
public sealed class NoticeIcon : Component, IFrame
{
    const int FramesBeforeLook = 10;
    const float PulseStep = MathF.Tau / 50;

    internal static event Action? onRecheck;

    public NoticeType noticeType;

    /// <summary>How many things wait, for a dot with a number on it.</summary>
    public Label? countText;

    /// <summary>All notices breathe in one beat, so that they read as one.</summary>
    public static float Beat => 1 + MathF.Sin(Clock.Frames % 50 * PulseStep) / 12;

    /// <summary>All dots look again.</summary>
    public static void RecheckState() => onRecheck?.Invoke();

    protected override void OnCreated()
    {
        onRecheck += Check;
    }

    protected override void OnStart()
    {
        Deactive();
        Look().Forget();
    }

    async Task Look()
    {
        await Tasks.Frames(FramesBeforeLook, Lifespan);
        Check();
    }

    /// <summary>How many of those things wait at present.</summary>
    public static int Count(NoticeType types)
    {
        if (DataManager.Instance is not { isInit: true }) return 0;
        var count = 0;
        foreach (var (type, waits) in FeatureBook.Notices)
            if ((types & type) != 0) count += waits();
        return count;
    }

    public void Check()
    {
        var count = Count(noticeType);
        countText?.Text = count > 9 ? "9+" : count.ToString();
        Object.Shown = count > 0;
    }

    public void Deactive() => Object.Hide();

    public void Frame() => Object.Scale = new Vector2(Beat);

    protected override void OnDestroyed() => onRecheck -= Check;
}

/// <summary>Beats with the notices.</summary>
public sealed class Heartbeat : Component, IFrame
{
    public void Frame() => Object.Scale = new Vector2(NoticeIcon.Beat);
}
