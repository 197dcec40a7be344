using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin mage casts a fireball from its wand. It flies to where the target stood when the move began.</summary>
public sealed class GoblinMageAttack1 : EnemyMove
{
    [Cell("rest s")] public float timeRestNormal;
    [Cell("rest s", Row = 2)] public float timeRestGiant;
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public string chargeObj = "orb-charge";

    /// <summary>From the target's feet to its chest, where the mage aims.</summary>
    static readonly Vector2 offset = new(0, 1);

    Effecter chargeEffecter = null!;   // the glow at the wand before the fireball
    Vector2 playerPos;   // where the fireball flies

    EnemyGoblinMage Mage => (EnemyGoblinMage)Enemy;

    protected override void OnInit() => chargeEffecter = MakeEffect(chargeObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        if (Controller.Target is { } target) playerPos = target.GetTransfrom().Position + offset;
        yield return PlayThrough(comboName);
        EndAttack(character);
        Enemy.OnRest(Enemy.isGiant ? timeRestGiant : timeRestNormal);
    }

    /// <summary>Also growls and shows the glow at the wand before the fireball.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "pre_attack_tracking", Text: "start" }) return;
        Enemy.soundHandler?.Play("GoblinMageAttack1.magicReadySFX");
        PlaySound(Enemy.soundData.growlSFXs);
        chargeEffecter.Active(Mage.wandTrans.Position).SetParent(Mage.wandTrans);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("GoblinMageAttack1.shootFireBallSFX");
        PoolingManager.Instance?.GetMageOrbSkill().SetUp(Enemy, Hit(0), playerPos, Mage.wandTrans);
    }

    /// <summary>Also removes the glow, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        chargeEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
