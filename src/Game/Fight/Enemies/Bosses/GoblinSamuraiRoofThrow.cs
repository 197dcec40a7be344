using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// In his second act the samurai throws his roof along the ground; it comes back and lands on his head. Hunters can jump over it
/// or dash through it, twice, or stay right in front of him, where it flies too high. Then he rests, dazed.
/// </summary>
public sealed class GoblinSamuraiRoofThrow : SignatureMove
{
    const string ClipPrefix = "attack/combo_5_";

    [Cell("rest s")] public float breathTime = 1.5f;
    [NamesTemplate] public string roofTemp = "ThrownRoof";

    ThrownRoof roof = null!;

    public override bool MayBegin => ((EnemyGoblinSamurai)Enemy).isInSecondAct;

    protected override void OnInit() => roof = ThrownRoof.Make(roofTemp, Enemy);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        TurnToTarget();
        PlaySound(Enemy.soundData.growlSFXs);
        yield return PlayThrough(ClipPrefix, "1");
        Play(Enemy, ClipPrefix, "2", loop: true);
        while (!roof.isDeactive) yield return Wait.Frame;
        Enemy.soundHandler?.Play("GoblinSamuraiRoofThrow.landSFX");
        yield return PlayThrough(ClipPrefix, "3");
        yield return RestFor(breathTime);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs[1]);
        Enemy.soundHandler?.Play("GoblinSamuraiRoofThrow.throwSFX");
        roof.SetUp(Hit(0));
    }

    /// <summary>Also puts the roof back on the samurai's head, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        roof.Hide();
        base.EndAttack(character);
    }
}
