using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>A boulder of fire that grows before the mage and rolls ahead.</summary>
public sealed class MutantMageFireBoulder : MutantSpell
{
    [Cell("rest s")] public float timeRest;
    [NamesClip] public string comboName = "attack/combo_1";

    /// <summary>Grown in this run, not let go yet.</summary>
    FireBoulder? fb;

    protected override GameObject Focus => Mage.attackPoint!;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    protected override void OnGathering()
    {
        base.OnGathering();
        fb = PoolingManager.Instance?.GetFireBoulder();
        fb?.SetUp(Enemy, Focus.Position, Hit(0));
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (fb == null) return;
        Enemy.soundHandler?.Play("MutantMageFireBoulder.shootFireBallSFX");
        fb!.Active();
        fb = null;
    }

    /// <summary>A spell broken off leaves no boulder behind.</summary>
    public override void EndAttack(Character character)
    {
        fb?.Hide();
        fb = null;
        base.EndAttack(character);
    }
}
