using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>The ogre throws his mace to where the player stood, runs after it and picks it up.</summary>
public sealed class MaceThrow : EnemyMove
{
    const string Combo = "attack/combo_4_";
    const float LongestRush = 2, PickUpDistance = 2.7f;   // seconds of the run to the mace; distance at which he can pick it up, in units

    [Cell("rest s")] public float timeRest = 1;
    [NamesEffect] public string rushEffect = "dash", maceTemp = "ThrownMace";

    WarriorMace mace = null!;
    Effecter trail = null!;
    Vector2 goal;   // where the mace is thrown
    bool hasHit;   // whether the run to the mace has hit a hunter

    protected override void OnInit()
    {
        mace = WarriorMace.Make(maceTemp, Enemy);
        trail = MakeEffect(rushEffect);
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        goal = PlayerController.Instance!.GetMidPos();
        yield return PlayThrough(Combo, "1");

        Play(Enemy, Combo, "2", loop: true);
        hasHit = false;
        Enemy.FaceCheck(mace.Position.X);
        trail.Active(Enemy.Object.Position, Enemy.GetFacing()).SetParent(Enemy.Object);
        foreach (var wait in Rush(Hit(1)!.speed, LongestRush, KeepsRunning)) yield return wait;

        trail.ImediatelyStop();
        yield return PlayThrough(Combo, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Hits hunters between ogre and mace, but only once. Returns whether the mace is still out of reach.</summary>
    bool KeepsRunning()
    {
        if (!hasHit && Enemy.CheckAttack(Hit(1)))
        {
            hasHit = true;
            Enemy.soundHandler?.Play("MaceThrow.hitImpactSFX");
        }
        return Math.Abs(Enemy.Position.X - mace.Position.X) > PickUpDistance;
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("MaceThrow.throwSFX");
        PlaySound(Enemy.soundData.growlSFXs);
        mace.SetUp(Enemy.weaponTrans!.Position, goal, Hit(0));
    }

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "attack_tracking", Text: "end" }) mace.Hide();
        else if (mark.Name == "shake") HeavyStep(mark);
    }

    /// <summary>Puts the mace back into the ogre's hand, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        mace.Hide();
        trail.ImediatelyStop();
        base.EndAttack(character);
    }
}
