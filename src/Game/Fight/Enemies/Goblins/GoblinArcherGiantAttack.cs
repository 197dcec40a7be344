using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The giant archer's aimed shot with a big arrow. A skull above the player announces it.</summary>
public sealed class GoblinArcherGiantAttack : EnemyMove
{
    [Cell("rest s")] public float timeTired = 0.5f;
    [NamesClip] public string comboName = "attack/combo_3_";
    [NamesClip] public string tiredName = "idle/tired";   // the rest after the shot

    Effecter? skull;   // above the hunter; null while none is shown

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.rb.Velocity = Vector2.Zero;
        yield return PlayThrough(comboName, "4");
        if (PlayerController.Instance is { } player) skull = EffectManager.Instance?.GetGiantArcherEffect(player.middlePointTrans ?? player.Object);
        yield return PlayThrough(comboName, "5");
        Enemy.animControl.SetAnim(tiredName, true);
        yield return Wait.Seconds(timeTired);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("GoblinArcherGiantAttack.shootSFX");
        ((EnemyGoblinAcher)Enemy).InitBigArrow(Hit(count++));
        RemoveSkull();
    }

    /// <summary>Also removes the skull, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        base.EndAttack(character);
        RemoveSkull();
    }

    void RemoveSkull()
    {
        skull?.ImediatelyStop();
        skull = null;
    }
}
