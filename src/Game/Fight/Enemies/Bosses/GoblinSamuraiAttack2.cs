using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The goblin samurai's stomp sends a wave along the ground, and in his second act one to each side.</summary>
public sealed class GoblinSamuraiAttack2 : SamuraiMove
{
    [Cell("rest s")] public float breathTime = 0.5f;
    [NamesClip] public string comboName = "attack/combo_2";

    public override bool IsLow => true;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        yield return RestFor(breathTime);
        yield return PlayThrough("idle/change");
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs[1]);
        Samurai.Stomp(Hit(0));
    }
}
