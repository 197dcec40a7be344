using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Moves;

/// <summary>The ogre throws his mace at where the player stood when the move began, runs after it and picks it up.</summary>
public sealed class MaceThrow : EnemyMove
{
    const string ClipPrefix = "attack/combo_4_";
    const float LongestRush = 2;   // longest run to the mace, in seconds
    const float PickUpDistance = 2.7f;   // from which he can pick up the mace, in units

    [Cell("rest s")] public float timeRest = 1;
    [NamesEffect] public string rushEffect = "dash", maceTemp = "ThrownMace";

    WarriorMace mace = null!;
    Effecter trail = null!;   // attached to the ogre while he runs to the mace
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
        yield return PlayThrough(ClipPrefix, "1");

        Play(Enemy, ClipPrefix, "2", loop: true);
        hasHit = false;
        Enemy.FaceCheck(mace.Position.X);
        trail.Active(Enemy.Object.Position, Enemy.GetFacing()).SetParent(Enemy.Object);
        foreach (var wait in Rush(Hit(1)!.speed, LongestRush, KeepsRunning)) yield return wait;

        trail.ImediatelyStop();
        yield return PlayThrough(ClipPrefix, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Called in each frame of the run: hits hunters in his way, but only once. Returns false at the mace.</summary>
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

    /// <summary>Also puts the mace back into his hand, and plays heavy steps.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "attack_tracking", Text: "end" }) mace.Hide();
        else if (mark.Name == "shake") HeavyStep(mark);
    }

    /// <summary>Also puts the mace back into the ogre's hand, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        mace.Hide();
        trail.ImediatelyStop();
        base.EndAttack(character);
    }
}
