using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The giant bomber throws a big bomb that scatters small ones.</summary>
public sealed class GoblinBomberGiantAttack : EnemyMove
{
    [Cell("rest s")] public float timeRest = 1;
    public float bombAngle = 20;   // of the throw, in degrees above the line to the target
    [NamesClip] public string comboName = "attack/combo_3";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs);
        ((EnemyGoblinBomber)Enemy).InitBigBomb(Hit(0), Hit(1), bombAngle);
    }
}
