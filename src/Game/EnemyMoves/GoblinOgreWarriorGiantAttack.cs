/*
 * Plays a throw, a looped rush and a recovery as three animations in a row, while animation events
 * launch the mace and hide it again. OnInit makes one dash effect and one mace per clone, and each
 * run reuses them. EndAttack puts both away before the base ends the move.
 */
using System.Numerics;
using Engine.Skeletons;
using Engine.Time;
using Game.Combat;
using Game.Data;
using Game.Enemies.Projectiles;
using Game.Shell.Sound;

namespace Game.EnemyMoves;

/// <summary>The giant throws his mace, rushes after it and takes it back.</summary>
public sealed class GoblinOgreWarriorGiantAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    public string comboName = "attack/combo_4_", rushEffect = "dash", maceTemp = "ThrownClub";
    static readonly string? throwSFX = SoundCatalogue.Clip("GoblinOgreWarriorGiantAttack.throwSFX");
    static readonly string? hitImpactSFX = SoundCatalogue.Clip("GoblinOgreWarriorGiantAttack.hitImpactSFX");

    Effecter rushEffecter = null!;
    WarriorMace mace = null!;
    Vector2 throwPos;

    protected override void OnInit()
    {
        rushEffecter = Effect(rushEffect);
        mace = WarriorMace.Make(maceTemp, Enemy);
    }

    protected override IEnumerator<Wait> DoAttack(Character character)
    {
        // The aim is taken before the throw animation starts, so a player who moves on during the
        // swing is no longer where the mace goes.
        throwPos = PlayerController.Instance!.GetMidPos();
        yield return PlayThrough(comboName + "1");

        Play(character, comboName + "2", loop: true);
        // Hit 1 belongs to the rush, hit 0 to the flying mace. The rush is stepped by hand so that
        // its waits become waits of this move.
        var rush = RushAfter(mace, Hit(1)!, rushEffecter, hitImpactSFX);
        while (rush.MoveNext()) yield return rush.Current;

        rushEffecter.ImediatelyStop();
        yield return PlayThrough(comboName + "3");
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "attack_tracking", Text: "end" }) mace.Hide();
        else if (mark.Name == "shake") Stamp(mark);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Say(throwSFX);
        Say(Enemy.soundData.growlSFXs);
        mace.SetUp(Enemy.weaponTrans!.Position, throwPos, Hit(0));
    }

    /// <summary>Interrupted, he has his mace in his hand again.</summary>
    public override void EndAttack(Character character)
    {
        // A run that plays to its end comes here too, with the dash effect already stopped, so
        // these calls must bear repeating.
        mace.Hide();
        rushEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
