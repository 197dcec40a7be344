using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin mage's turtle breathes fire.</summary>
public sealed class GoblinMageAttack2 : EnemyMove
{
    /// <summary>Seconds between two hits on a hunter who stays in the fire.</summary>
    [Cell("delay s")] public float timeDelay = 0.3f;
    [Cell("rest s")] public float timeRestNormal;
    [Cell("rest s", Row = 2)] public float timeRestGiant;
    [NamesClip] public string comboName = "attack/combo_2";
    [NamesEffect] public string chargeObj = "orb-charge", flameThrowerObj = "FlameJet";

    Effecter chargeEffecter = null!;   // the glow at the turtle's mouth before the fire
    FlameThrowerMage thrower = null!;   // the jet of fire

    EnemyGoblinMage Mage => (EnemyGoblinMage)Enemy;

    protected override void OnInit()
    {
        chargeEffecter = MakeEffect(chargeObj);
        thrower = FlameThrowerMage.Make(flameThrowerObj, Enemy, Mage.turtleMouthTrans, timeDelay, Hit(0));
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
        Enemy.OnRest(Enemy.isGiant ? timeRestGiant : timeRestNormal);
    }

    /// <summary>Also shows the glow before the fire, and ends the jet.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "pre_attack_tracking", Text: "start" })
        {
            Enemy.soundHandler?.Play("GoblinMageAttack2.magicReadySFX");
            chargeEffecter.Active(Mage.turtleMouthTrans.Position).SetParent(Mage.turtleMouthTrans);
        }
        else if (mark is { Name: "attack_tracking", Text: "end" }) StopFlameThrow();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("GoblinMageAttack2.fireStartSFX");
        Enemy.soundHandler?.Loop("GoblinMageAttack2.fireLoopSFX");
        thrower.Active();
    }

    /// <summary>Ends the jet, its glow and its sound.</summary>
    void StopFlameThrow()
    {
        thrower.Deactive();
        chargeEffecter.ImediatelyStop();
        Enemy.soundHandler?.StopLoopFade(3);
    }

    /// <summary>Also ends the jet, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        StopFlameThrow();
        base.EndAttack(character);
    }
}
