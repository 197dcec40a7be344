using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin bomber throws bombs, with the right and the left hand in turn.</summary>
public sealed class GoblinBomberComboNormal : EnemyMove
{
    [Cell("bomb angle")] public float bombAngle = 20;   // of the throw, in degrees above the line to the target
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_2";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs);
        ((EnemyGoblinBomber)Enemy).InitNormalBomb(Hit(count % 2), bombAngle, isLeft: count % 2 == 1);
        count++;
    }
}
