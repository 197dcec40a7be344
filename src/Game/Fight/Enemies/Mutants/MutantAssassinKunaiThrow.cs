using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// The mutant throws a kunai and vanishes. It comes back where the kunai has stuck in a wall, or where it vanished if the kunai
/// met none. If the kunai has hit a hunter, the mutant slashes as well.
/// </summary>
public sealed class MutantAssassinKunaiThrow : EnemyMove
{
    [Cell("rest s")] public float timeRest = 0.5f;
    [Cell("flight s")] public float maxTimeActive = 3;   // longest flight of the kunai, in seconds
    [NamesClip] public string comboName = "attack/mutant/combo_1";
    [NamesEffect] public string hideEffect = "smoke-change", appearEffect = "Appearance", slashEffect = "slash-3-mid-demon";

    /// <summary>Seconds between the light that marks its return and the return itself.</summary>
    const float WarningSeconds = 0.2f;

    Effecter vanishSmoke = null!;
    Effecter appearPS = null!;   // the light that marks its return
    Effecter slash = null!;
    Vector2 toPos;   // where the kunai is thrown
    GoblinAssassinKunai? kunai;   // the thrown one, until the mutant comes back

    protected override void OnInit() => (vanishSmoke, appearPS, slash) = (MakeEffect(hideEffect), MakeEffect(appearEffect), MakeEffect(slashEffect));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        if (PlayerController.Instance is { } player) toPos = player.GetMidPos();
        yield return PlayThrough(comboName, "1");
        if (kunai is { } thrown)
        {
            Enemy.Vanish();
            vanishSmoke.Active(Enemy.Position);
            while (!thrown.isDeactive) yield return Wait.Frame;
            if (thrown.hitObject) Enemy.MoveWhileHidden(thrown.Object.Position.X);
            appearPS.Active(Enemy.Position);
            yield return Wait.Seconds(WarningSeconds);
            RemoveKunai();
            TurnToTarget();
            Enemy.Reappear();
            yield return PlayThrough(comboName, thrown.isHitPlayer ? "2" : "3");
        }
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Throws the kunai at the first mark of the animation, and slashes at the second.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (count++ == 0)
        {
            kunai = ((MutantAssassin)Enemy).InitKunai(Hit(0), toPos, maxTimeActive);
            return;
        }
        Swing(Hit(1));
        ShowTrail(slash);
    }

    /// <summary>Also makes the assassin visible again and removes its kunai, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        RemoveKunai();
        Enemy.Reappear();
        base.EndAttack(character);
    }

    void RemoveKunai()
    {
        kunai?.Hide();
        kunai = null;
    }
}
