using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Combat;
using Game.Data;
using Game.Enemies;
using Game.Moves;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.EnemyMoves;

/// <summary>A goblin's move. One tab serves goblins of normal size and giants.</summary>
public abstract class EnemyAttackSriptable : AttackScriptableObject
{
    /// <summary>Chance in percent that the move is kept when the distance has chosen it.</summary>
    public int rateTrueAttackNormal = 100, rateTrueAttackGiant = 100;

    /// <summary>Reach in units.</summary>
    public float rangeNormal = 1, rangeGiant = 1;

    /// <summary>Strikes of this run.</summary>
    protected int count;

    /// <summary>Who plays this clone.</summary>
    protected EnemyController Enemy { get; private set; } = null!;

    public override void ApplyData(List<RowData> rows)
    {
        attackName = rows[1][1];
        hitNumber = rows[1].Int(2);
        rangeNormal = rows[1].Dec(3);
        rateTrueAttackNormal = rows[1].Int(7);
        rateTrueAttackGiant = rows[2].Int(7);
        rangeGiant = rows[2].Dec(3, whenBlank: rangeGiant);
        listHits = EnemyHitCells.Read(rows, hitNumber);
        Cells.Fill(this, rows);
    }

    public override AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = (EnemyAttackSriptable)base.InitNew(character, owner);
        clone.Enemy = (EnemyController)character;
        clone.range = character.isGiant ? rangeGiant : rangeNormal;
        clone.OnInit();
        return clone;
    }

    /// <summary>Prepares the clone's effects.</summary>
    protected virtual void OnInit() { }

    public override void Attack(Character character)
    {
        count = 0;
        base.Attack(character);
    }

    // What most moves do

    /// <summary>Plays an animation to its end.</summary>
    protected Wait PlayThrough(string animation) => Wait.Seconds(Play(Enemy, animation).Duration);

    /// <summary>A melee strike: swing, hit test, contact.</summary>
    protected bool Strike(ComboHit? hit)
    {
        Say(Enemy.soundData.attackSFXs);
        var isHit = Enemy.CheckAttack(hit);
        if (isHit) Say(Enemy.soundData.attackHitTargetSFXs);
        return isHit;
    }

    /// <summary>Runs to where the target stood when the move began. Three seconds must do.</summary>
    protected IEnumerator<Wait> RunToTarget(float speed, float minDistance)
    {
        const float LongestRun = 3;
        if (Controller.Target is not { } target) yield break;
        var goal = target.GetTransfrom().Position.X;
        Enemy.FaceCheck(goal);
        Enemy.animControl.Run("");
        for (var left = LongestRun; left > 0 && Math.Abs(Enemy.Object.Position.X - goal) > minDistance; left -= Clock.StepSeconds)
        {
            if ((goal - Enemy.Object.Position.X) * Enemy.GetFacing() < 0) break;
            Enemy.rb.Velocity = Enemy.rb.Velocity with { X = speed * Clock.StepSeconds * Enemy.GetFacing() };
            yield return Wait.Step;
        }
        Enemy.StopImediatelyWithOutAnim(0);
    }

    protected void Say(string[] clips, float volume = 1) => Enemy.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);

    /// <summary>An effect of the clone's own, larger for giants.</summary>
    protected Effecter Effect(string name)
    {
        var effect = Effecter.Make(name, Enemy.Object.Parent);
        if (Enemy.isGiant) effect.par.size *= GiantSize;
        return effect;
    }

    const float GiantSize = 1.6f;
}
