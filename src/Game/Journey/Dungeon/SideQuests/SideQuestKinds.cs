using Game.Journey.Dungeon.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>A merchant walks to the end of the road; he has to arrive.</summary>
public sealed class EscortSideQuestSO : SideQuestSO
{
    protected override bool IsTarget => true;

    protected override void Begin() => ((MerchantNPC)person).Walk(() => run.isLost, Succeed);
    protected override void OnLastHit() => Fail();
}

/// <summary>A family must live until nobody comes any more.</summary>
public sealed class ProtectSideQuestSO : SideQuestSO
{
    protected override bool IsTarget => true;
    protected override int Enemies => 16;   // some twenty seconds

    protected override void Begin() => arena.onDone += Succeed;
    protected override void OnLastHit() => Fail();
}

/// <summary>A cage has to be broken; then the guards who are left.</summary>
public sealed class RescueSideQuestSO : SideQuestSO
{
    protected override float Place => 30;

    protected override void Begin() => arena.onDone += Succeed;
    protected override void OnLastHit() => arena.EndSequence();
}

/// <summary>The hunters only have to stand until the time is over.</summary>
public sealed class SurvivalSideQuestSO : SideQuestSO
{
    protected override void Begin()
    {
        SoundManager.Play("SurvivalSideQuestSO.gongSFX");
        DungeonGameUI.Instance!.timer.SetUp(Numbers.config, Succeed);
    }
}
