using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The ape fires shells, each at where the target stands then. Rings on the ground mark the places.</summary>
public sealed class KingKongTripleCanon : EnemyMove
{
    const int ExtraShotsInSecondAct = 2;

    [Cell("rest s")] public float timeRest = 0.5f;
    [Cell("shots")] public int totalShot = 3;   // two more in the second act
    [Cell("radius")] public float radius = 4;   // of each explosion, in units
    [NamesClip] public string comboName = "attack/combo_1_";
    [NamesEffect] public string smoke = "dust-jump";

    Effecter muzzleSmoke = null!;

    protected override void OnInit() => muzzleSmoke = MakeEffect(smoke);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        for (var left = totalShot + (((KingKong)Enemy).isInSecondAct ? ExtraShotsInSecondAct : 0); left > 1; left--) yield return PlayThrough(comboName, "1");
        yield return PlayThrough(comboName, "2");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var ape = (KingKong)Enemy;
        PlaySound(ape.soundData.attackSFXs);
        muzzleSmoke.Active(ape.headGunTrans.Position, ape.GetFacing());
        ape.InitBombNormal(Hit(0), radius);
    }
}
