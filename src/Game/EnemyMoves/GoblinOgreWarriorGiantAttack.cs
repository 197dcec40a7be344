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
    const float LongestRush = 2;
    const float PickUpDistance = 2.7f;

    [Cell(1, 8)] public float timeRest = 1;
    public string comboName = "attack/combo_4_", rushEffect = "dash", maceTemp = "ThrownClub";
    static readonly string? throwSFX = SoundCatalogue.Clip("GoblinOgreWarriorGiantAttack.throwSFX");
    static readonly string? hitImpactSFX = SoundCatalogue.Clip("GoblinOgreWarriorGiantAttack.hitImpactSFX");

    Effecter rushEffecter = null!;
    WarriorMace mace = null!;
    Vector2 throwPos;
    bool hasStruck;

    protected override void OnInit()
    {
        rushEffecter = Effect(rushEffect);
        mace = WarriorMace.Make(maceTemp, Enemy);
    }

    protected override IEnumerator<Wait> DoAttack(Character character)
    {
        throwPos = PlayerController.Instance!.GetMidPos();
        hasStruck = false;
        yield return PlayThrough(comboName + "1");

        Play(character, comboName + "2", loop: true);
        Enemy.FaceCheck(mace.Position.X);
        rushEffecter.Active(Enemy.Object.Position, Enemy.GetFacing()).SetParent(Enemy.Object);
        var rush = Rush(Hit(1)!.speed, LongestRush, ChaseMace);
        while (rush.MoveNext()) yield return rush.Current;

        rushEffecter.ImediatelyStop();
        yield return PlayThrough(comboName + "3");
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    /// <summary>He runs down whoever stands between him and his mace, once.</summary>
    bool ChaseMace()
    {
        if (!hasStruck && Enemy.CheckAttack(Hit(1)))
        {
            hasStruck = true;
            Say(hitImpactSFX);
        }
        return Math.Abs(Enemy.Position.X - mace.Position.X) > PickUpDistance;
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
        mace.Hide();
        rushEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
