using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Props;

/// <summary>A dragon's head that spits fire at intervals. It opens its jaw as a warning.</summary>
public sealed class FlameThrower : Component, IFixedStep, ITriggerStay
{
    const float WarningSeconds = 0.6f;   // for which the jaw opens before the flame
    const float JawDegrees = 22;   // how far the jaw opens

    /// <summary>Physics steps in the flame from one burn to the next: five burns a second.</summary>
    const int StepsPerBurn = 10;

    public PropRenderer look = null!;

    public float throwTime = 2;   // seconds of each flame
    public float delayTime = 2;   // seconds of the pause between two flames

    /// <summary>Seconds until the first flame, so that neighbours take turns.</summary>
    public float offset;

    public float damage = 2;   // percent of a hunter's full health that each burn takes
    public float enemyDamage = 6;   // percent of an enemy's full health; bosses and giants lose less

    /// <summary>How many physics steps each fighter has spent in the flame.</summary>
    readonly Dictionary<Character, int> stepsInFlame = [];
    bool isFlameThrowing;

    /// <summary>Returns true while it spits fire, and while its jaw opens.</summary>
    public bool IsDangerous => isFlameThrowing || timer < WarningSeconds;
    float timer;   // seconds until the flame starts or ends

    protected override void OnEnabled()
    {
        (timer, isFlameThrowing) = (offset, false);
        look.state = "rest";
    }

    /// <summary>One physics step of the timer, which starts and ends the flame.</summary>
    public void Step(float seconds)
    {
        if (timer < 0)
        {
            isFlameThrowing = !isFlameThrowing;
            timer = isFlameThrowing ? throwTime : delayTime;
            look.state = isFlameThrowing ? "fire" : "rest";
            if (isFlameThrowing) Get<SoundHandler>()?.PlayIfVisible("FlameThrower.fireSFX");
            return;
        }
        timer -= seconds;
        Move();
    }

    /// <summary>Shakes the head while it spits fire, and opens the jaw as a warning.</summary>
    void Move()
    {
        if (isFlameThrowing)
        {
            look.Turn("flame", Dice.Range(-3f, 3f));
            look.Turn("head", Dice.Range(-1f, 1f));
            return;
        }
        var warned = Math.Clamp(1 - timer / WarningSeconds, 0, 1);
        look.Turn("jaw", JawDegrees * warned);
        look.Turn("head", -6 * warned + Dice.Range(-1f, 1f) * warned);
    }

    /// <summary>
    /// Called in every physics step for each fighter in its area. Burns the fighter five times a second while there is a flame.
    /// </summary>
    public void TriggerStay(Collider other)
    {
        if (!isFlameThrowing || other.Object.Tag is not (BattleGameUtility.PLAYER_TAG or BattleGameUtility.ENEMY_TAG)) return;
        if (other.Owner<Character>() is not { isDead: false } victim) return;
        var steps = stepsInFlame[victim] = stepsInFlame.GetValueOrDefault(victim) + 1;
        if (steps % StepsPerBurn == 0) victim.HurtThroughDefByObject(TouchDamage.DamageOf(victim, damage, enemyDamage), Object, isUpdate: true);
    }
}
