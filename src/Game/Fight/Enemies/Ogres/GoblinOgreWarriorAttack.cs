using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre runs up and smashes the ground up to three times. He goes on only while he hits something.</summary>
public sealed class GoblinOgreWarriorAttack : EnemyMove
{
    const int MaxSmashes = 3;
    const float LongestRun = 3;   // seconds

    [Cell("run speed")] public float runSpeedNormal = 10;   // units per second
    [Cell("run speed", Row = 2)] public float runSpeedGiant = 15;   // units per second
    [Cell("rest s")] public float timeRestNormal = 1;
    [Cell("rest s", Row = 2)] public float timeRestGiant = 1.5f;
    [Cell("min distance")] public float minDistanceNormal = 0.4f;   // the run ends this far beyond his club's reach, in units
    [Cell("min distance", Row = 2)] public float minDistanceGiant = 1;   // a giant's run ends this far beyond his club's reach
    [NamesClip] public string comboName = "attack/combo_1_";
    [NamesEffect] public string trismashObj = "wave-stomp";

    Effecter trismashEffecter = null!;   // the wave of dust of a smash
    bool isHitCharacter;   // whether the current smash has hit something

    protected override void OnInit() => trismashEffecter = MakeEffect(trismashObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        foreach (var wait in RunUp()) yield return wait;

        for (count = 0; count == 0 || count < MaxSmashes && isHitCharacter; count++)
        {
            isHitCharacter = false;
            yield return PlayThrough(comboName + (count + 1));
        }
        isRest = true;
        Play(character, comboName, "4");
        yield return Wait.Seconds(Enemy.isGiant ? timeRestGiant : timeRestNormal);
        EndAttack(character);
    }

    /// <summary>Runs until the target is almost within reach of the club, but no longer than 3 s.</summary>
    IEnumerable<Wait> RunUp()
    {
        if (Controller.Target is not { } target) return Rush(0, 0, static () => false);
        var near = Reach + (Enemy.isGiant ? minDistanceGiant : minDistanceNormal);
        Enemy.FaceCheck(target.GetTransfrom().Position.X);
        Enemy.isRunning = true;
        Enemy.Run();
        return Rush(Enemy.isGiant ? runSpeedGiant : runSpeedNormal, LongestRun,
            () => (target.GetTransfrom().Position.X - Enemy.Object.Position.X) * Enemy.GetFacing() > near);
    }

    /// <summary>Distance from the ogre to the middle of his hitbox, where the club comes down.</summary>
    float Reach => Enemy.hitBox.Bounds.Size.X / 2;

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        trismashEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        CameraController.Instance?.ShakeCam(3, 0.5f);
        isHitCharacter = Swing(Hit(count));
    }
}
