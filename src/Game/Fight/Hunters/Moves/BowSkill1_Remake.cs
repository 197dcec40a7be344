using System.Numerics;
using Engine;
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Fight.Enemies;

namespace Game.Fight.Hunters.Moves;

/// <summary>Rovo shoots a stream of arrows.</summary>
public sealed class BowSkill1_Remake : SkillScriptableObject
{
    /// <summary>How far each arrow pushes the camera back, in world units.</summary>
    const float Recoil = 0.1f;

    /// <summary>Number of arrows. The entry for level n has index n - 1.</summary>
    List<int> totalArrows = [];

    /// <summary>Seconds for which an arrow flies.</summary>
    [Cell("seconds of flight")] public float timeAliveArrow = 1;

    /// <summary>Largest distance above or below the bow at which an arrow starts, in units.</summary>
    [Cell("height offset")] public float offsetY = 0.3f;

    public ComboEffectSO charge = new();   // the glow at the bow before the first arrow
    public ComboEffectSO muzzle = new();   // the flash of each arrow

    protected override int HitCount => totalArrows[level - 1];

    public override void Read(GSheetData tab, int skillId, SkillUpgradeInfos upgrades)
    {
        base.Read(tab, skillId, upgrades);
        totalArrows = [.. tab.Rows.TakeWhile(static row => !row.IsBlank("arrows")).Select(static row => row.Int("arrows"))];
    }

    protected override void OnInit() => (charge, muzzle) = (charge.Init(EffectSkin, Hunter.bowTrans), muzzle.Init(EffectSkin));

    public override void Destroy()
    {
        charge.Clear();
        muzzle.Clear();
    }

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        SetCoolDown(success: false);
        charge.Action(player);
        player.soundHandler?.Play("BowSkill1_Remake.chargeSFX");
        yield return Wait.Seconds(player.animControl.SetAnim(player.currentWeapName, "skill1/start").Duration);

        charge.Stop();
        Play("skill1/end", loop: true);   // one arrow per loop
        while (!HasDoneAllHits) yield return Wait.Frame;
        EndSkill();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        SetCoolDown(success: true);
        Hunter.BowAttackSFX(isFinal: false);
        Hunter.TurnToEnemyBehind();   // the target may have run past since the last arrow
        if (PoolingManager.Instance?.GetStreamArrow(EffectSkin) is not { } arrow) return;
        arrow.SetUpRovo(Hunter, Hit(0), skillType: 1);
        arrow.Object.Position += new Vector2(0, Dice.Range(-offsetY, offsetY));
        arrow.SetTimeAlive(timeAliveArrow);
        arrow.Active();
        arrow.PlayReleaseEffects(muzzle, Recoil);
    }

    public override void EndSkill()
    {
        charge.Cancel();
        base.EndSkill();
    }
}
