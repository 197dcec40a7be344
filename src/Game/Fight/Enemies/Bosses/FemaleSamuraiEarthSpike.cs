using System.Numerics;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// The samurai leaps and drives her blade into the ground: spikes break out of a long strip in front of her. Dust marks the strip
/// while she is in the air. Hunters can jump over it or stand behind her.
/// </summary>
public sealed class FemaleSamuraiEarthSpike : EnemyMove
{
    const float SecondsToDust = 0.3f;   // from the start of the move
    const float SecondsBetweenSpikes = 0.03f;   // also between two clouds of dust
    const int SpikeCount = 5;   // also the number of clouds of dust

    [NamesClip] public string comboName = "attack/combo_2";
    [NamesEffect] public string effect = "earth-spikes", warning = "dust-land";

    /// <summary>Length and height of the strip, in units.</summary>
    public Vector2 size = new(15, 2.4f);

    Effecter[] spikes = [], dust = [];

    protected override void OnInit()
    {
        spikes = [.. Enumerable.Range(0, SpikeCount).Select(_ => MakeEffect(effect))];
        dust = [.. Enumerable.Range(0, SpikeCount).Select(_ => MakeEffect(warning))];
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        var end = PlayThrough(comboName);
        character.StartRoutine(ShowRow(dust, SecondsToDust));
        yield return end;
        EndAttack(character);
    }

    /// <summary>Hits the whole strip at once, while the spikes appear one after the other.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        CameraController.Instance?.ShakeCam(6, 1);
        PlaySound(Enemy.soundData.attackSFXs);
        Enemy.StartRoutine(ShowRow(spikes, 0));
        isRest = true;
        var here = Enemy.Object.Position;
        var strip = size with { X = size.X * Enemy.GetFacing() };
        Collider found = null!;
        if (Physics.OverlapBox(here, here + strip, Enemy.hitLayer, new Span<Collider>(ref found)) > 0 && PlayerController.Instance is { } player
            && Enemy.GetAttackHandler().Attack(player, isFinalAttack: false, isUpdate: true, Hit(0))) Enemy.PlayHitSound();
    }

    /// <summary>Shows the effects one after the other, from her feet to the end of the strip. The delay is in seconds.</summary>
    IEnumerator<Wait> ShowRow(Effecter[] row, float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        for (var i = 0; i < row.Length && isActivating; i++)
        {
            var ahead = size.X * (i + 0.5f) / row.Length;
            row[i].Active(Enemy.Object.Position + new Vector2(ahead * Enemy.GetFacing(), 0), Enemy.GetFacing());
            yield return Wait.Seconds(SecondsBetweenSpikes);
        }
    }
}
