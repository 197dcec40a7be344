using Game.Fight.Combat.Effects;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>Base of the goblin samurai's moves, except for his signature move. His effects can be larger than usual.</summary>
public abstract class SamuraiMove : EnemyMove
{
    const float EffectSize = 1.5f;   // factor on the usual size of effects

    /// <summary>His leaps end this far before the target, in units.</summary>
    protected const float BladeLength = 2.6f;

    protected EnemyGoblinSamurai Samurai => (EnemyGoblinSamurai)Enemy;

    protected Effecter MakeLargeEffect(string name)
    {
        var effect = MakeEffect(name);
        effect.par.size *= EffectSize;
        return effect;
    }
}
