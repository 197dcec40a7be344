using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant mage casts a boulder of fire. It grows in front of the mage and then rolls ahead.</summary>
public sealed class MutantMageFireBoulder : MutantSpell
{
    [Cell("rest s")] public float timeRest;
    [NamesClip] public string comboName = "attack/combo_1";

    /// <summary>The boulder that is growing; null once it rolls.</summary>
    FireBoulder? fb;

    public override bool IsLow => true;

    protected override GameObject ChargePoint => Mage.attackPoint!;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Also lets the boulder begin to grow.</summary>
    protected override void OnCharge()
    {
        base.OnCharge();
        fb = PoolingManager.Instance?.GetFireBoulder();
        fb?.SetUp(Enemy, ChargePoint.Position, Hit(0));
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (fb == null) return;
        Enemy.soundHandler?.Play("MutantMageFireBoulder.shootFireBallSFX");
        fb!.Active();
        fb = null;
    }

    /// <summary>Also removes a boulder that is still growing.</summary>
    public override void EndAttack(Character character)
    {
        fb?.Hide();
        fb = null;
        base.EndAttack(character);
    }
}
