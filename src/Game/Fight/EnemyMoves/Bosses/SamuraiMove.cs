using Game.Fight.Combat.Effects;
using Game.Fight.Enemies.Bosses;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Bosses;

/// <summary>A move of the goblin samurai, with larger effects than those of other enemies.</summary>
public abstract class SamuraiMove : EnemyMove
{
    const float EffectSize = 1.5f;   // factor on the size of other enemies' effects

    /// <summary>Distance to the target at which his leaps end, in units.</summary>
    protected const float BladeLength = 2.6f;

    protected EnemyGoblinSamurai Samurai => (EnemyGoblinSamurai)Enemy;

    protected Effecter MakeLargeEffect(string name)
    {
        var effect = MakeEffect(name);
        effect.par.size *= EffectSize;
        return effect;
    }
}
