using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The ogre takes a breath, then breathes fire forwards, or backwards if the target is behind him by then.</summary>
public sealed class MutantWarriorFireFart : MutantBreath
{
    public float timeCharge = 1;   // seconds of the breath that he takes first
    [NamesClip] public string comboName = "attack/combo_2_";

    FlameThrowerMage front = null!;   // the jet out of his mouth
    FlameThrowerMage back = null!;   // the jet out of his chimney

    protected override void OnInit()
    {
        var warrior = (MutantWarrior)Enemy;
        thrower = front = MakeJet(warrior.mouthTrans);
        back = MakeJet(warrior.backTrans);
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.5f);
        Play(Enemy, comboName, "1");
        Enemy.animControl.AddAnim(comboName, "2", true);
        yield return Wait.Seconds(timeCharge);

        var isInFront = Controller.Target is { } target && (target.GetTransfrom().Position.X - Enemy.Object.Position.X) * Enemy.GetFacing() > 0;
        thrower = isInFront ? front : back;
        Play(Enemy, comboName, isInFront ? "3" : "4");
        yield return Wait.Seconds(timeFlameThrow);

        StopFlameThrow();
        yield return PlayThrough(comboName, "5");
        yield return RestFor(timeRest);
        EndAttack(character);
    }
}
