using System.Numerics;
using Engine;
using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Goblins;
using Game.Shell.Sound;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A rain of fireballs on one place, in waves. A ring on the ground marks the place all the while. Its width and density are the
/// same for every mage.
/// </summary>
public sealed class MeteorRainArea : Component, IFixedStep
{
    const float SkyHeight = 10;   // from which meteors fall, in units above the mage's feet

    /// <summary>Seconds for which the ring stays after the last wave, whose meteors are still falling.</summary>
    const float SecondsToEnd = 1.5f;

    public SoundHandler? soundHandler;

    readonly GroundMark mark = new();
    GoblinMageGiantAttack settings = null!;   // the goblin mage's move, whose numbers every rain uses
    Character egm = null!;   // the mage
    ComboHit? hit;
    float totalTime;   // seconds left in which waves begin; negative afterwards
    float timerDelay;   // seconds until the next wave

    protected override void OnCreated() => settings = SheetDataManager.Instance.enemyAttackHolder.listEnemyAttacks.OfType<GoblinMageGiantAttack>().First();

    /// <summary>Lets meteors rain for totalTime seconds, after timeDelayFirstTime seconds with only the ring.</summary>
    /// <param name="posX">Middle of the rain.</param>
    public void Active(Character egm, ComboHit? hit, float posX, float totalTime, float timeDelayFirstTime)
    {
        (this.egm, this.hit) = (egm, hit);
        (this.totalTime, timerDelay) = (totalTime + timeDelayFirstTime, timeDelayFirstTime);
        Object.Position = new Vector2(posX, egm.Object.Position.Y);
        Object.Show();
        soundHandler?.Loop("MeteorRainArea.groundFireSFX");
    }

    /// <summary>One physics step: drops the waves, and hides the area a moment after the last one or once the mage is dead.</summary>
    public void Step(float seconds)
    {
        mark.ShowBelow(Object.Position + new Vector2(0, SkyHeight), settings.rangeX);   // on a platform until that glides away
        totalTime -= seconds;
        if (totalTime < -SecondsToEnd || egm.isDead) Object.Hide();
        else if (totalTime <= 0)
        {
            if (totalTime + seconds > 0) soundHandler?.StopLoopFade(3);
        }
        else if ((timerDelay -= seconds) < 0)
        {
            timerDelay = settings.delayTime;
            DropWave();
        }
    }

    /// <summary>Drops a random number of meteors.</summary>
    void DropWave()
    {
        soundHandler?.Play("MeteorRainArea.startFireSFX");
        for (var left = Dice.Range(settings.minMeteor, settings.maxMeteor); left > 0; left--)
        {
            var place = new Vector2(Dice.Range(-settings.rangeX, settings.rangeX), SkyHeight + Dice.Range(-settings.rangeY, settings.rangeY));
            PoolingManager.Instance?.GetMageOrbSkill().SetUpFrom(egm, hit, Object.Position + place);
        }
    }

    /// <summary>Removes the ring on the ground and ends the sound.</summary>
    protected override void OnDisabled()
    {
        mark.Hide();
        soundHandler?.StopLoop();
    }
}
