using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Data.Saves;
using Game.Registry;

namespace Game.Progression;

/// <summary>
/// The red dot on a button: something waits behind it. Which conditions it watches is said in its template; a tap on the
/// button takes it away until the next check. Must be shown in its template: it hides itself.
/// </summary>
public sealed class NoticeIcon : Component, IFrame
{
    [Flags]
    public enum NoticeType
    {
        None = 0, DiduzaDailyQuest = 2, DiduzaChallengeQuest = 4, DiduzaTrialQuest = 8, BattlePassPremium = 16, BattlePassFree = 32,
        Shop = 64, Salary = 128, PointSkill = 256, DailyGift = 512, ConQuest = 1024, PointSkillRovo = 2048, ForestWatch = 4096,
        NormalWishing = 8192, PremiumWishing = 16384, LuckyWheel = 32768, FreeReroll = 65536, GemPack1 = 131072, GemPack2 = 262144,
        Inbox = 524288,
    }

    const int FramesBeforeLook = 10;
    const float PulseStep = MathF.Tau / 50;

    static event Action? onRecheck;

    public NoticeType noticeType;

    float phase;

    /// <summary>All dots look again.</summary>
    public static void RecheckState() => onRecheck?.Invoke();

    protected override void OnCreated()
    {
        Owner<Button>()?.Clicked += Deactive;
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

    public void Check()
    {
        if (DataManager.Instance is { isInit: true } && NoticeChecks.Any(noticeType)) Active();
        else Deactive();
    }

    public void Active()
    {
        phase = 0;
        Object.Show();
    }

    public void Deactive() => Object.Hide();

    public void Frame()
    {
        Object.Scale = new Vector2(1 + MathF.Sin(phase) / 12);
        phase += PulseStep;
    }

    protected override void OnDestroyed() => onRecheck -= Check;
}
