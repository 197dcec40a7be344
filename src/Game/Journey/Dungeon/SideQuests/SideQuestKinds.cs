using Game.Journey.Dungeon.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>Protect a merchant from the enemies until he has walked to the end of the stage.</summary>
public sealed class EscortSideQuestSO : SideQuestSO
{
    protected override bool IsTarget => true;

    /// <summary>Lets the merchant walk. The quest succeeds when he arrives.</summary>
    protected override void Begin() => ((MerchantNPC)person).Walk(() => run.isLost, Succeed);

    protected override void OnLastHit() => Fail();
}

/// <summary>Protect a family, which the enemies attack, until all enemies are defeated.</summary>
public sealed class ProtectSideQuestSO : SideQuestSO
{
    protected override bool IsTarget => true;
    protected override int Enemies => 16;   // about 20 seconds of fighting

    protected override void Begin() => arena.onDone += Succeed;
    protected override void OnLastHit() => Fail();
}

/// <summary>Break a captive's cage, then defeat the remaining guards.</summary>
public sealed class RescueSideQuestSO : SideQuestSO
{
    protected override float Place => 30;

    protected override void Begin() => arena.onDone += Succeed;

    /// <summary>The cage is broken: no new guards spawn, and the quest succeeds once the present ones are defeated.</summary>
    protected override void OnLastHit() => arena.EndSequence();
}

/// <summary>Survive until the time is up.</summary>
public sealed class SurvivalSideQuestSO : SideQuestSO
{
    protected override void Begin()
    {
        SoundManager.Play("SurvivalSideQuestSO.gongSFX");
        DungeonGameUI.Instance!.timer.SetUp(Config.config, Succeed);
    }
}
