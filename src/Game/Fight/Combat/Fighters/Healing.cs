using System.Numerics;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Fighters;

/// <summary>Heals a fighter gradually, a tenth of the remaining amount per frame. Several heals run one after the other.</summary>
sealed class Healing(Character owner)
{
    readonly Queue<int> queue = new();   // heals that wait for the running one
    int remaining;   // health that the running heal has still to restore
    int lifeNumber;   // counts how often all heals were ended
    (int Percent, int Seconds)? regeneration;   // percent of the maximum health, and how often; null if there is none

    /// <summary>Adds a heal to the queue. Does nothing for a dead, hidden or unhurt fighter.</summary>
    public void Add(int health)
    {
        if (!owner.Object.IsActive || owner.isDead || owner.currentHp >= owner.GetMaxHealth()) return;
        queue.Enqueue(health);
        if (!owner.isHealing) owner.StartRoutine(Run());
    }

    /// <summary>
    /// Heals a percentage of the maximum health every few seconds. Also works for a fighter that has spawned but is not shown
    /// yet, since cards and rules act on the spawn.
    /// </summary>
    public void Regenerate(int percent, int delaySeconds)
    {
        regeneration = (percent, delaySeconds);
        Resume();
    }

    /// <summary>Starts the regeneration that was requested before the fighter was shown, if any.</summary>
    public void Resume()
    {
        if (regeneration is { } one) owner.StartRoutine(RunRegeneration(one.Percent, one.Seconds));
    }

    /// <summary>Ends all heals and the regeneration. Running routines notice the changed number and end.</summary>
    public void Stop()
    {
        lifeNumber++;
        remaining = 0;
        queue.Clear();
        regeneration = null;
        owner.isHealing = false;
    }

    /// <summary>Health after all remaining heals. Heals don't revive the fighter.</summary>
    public int HealedHp => owner.currentHp < 1 ? owner.currentHp : Math.Min(owner.currentHp + remaining + queue.Sum(), owner.GetMaxHealth());

    /// <summary>Applies all remaining heals at once, before the hunters swap.</summary>
    public void FinishNow()
    {
        owner.currentHp = HealedHp;
        remaining = 0;
        queue.Clear();
    }

    /// <summary>Applies the heals in the queue one after the other, each gradually.</summary>
    IEnumerator<Wait> Run()
    {
        var mine = lifeNumber;
        owner.isHealing = true;
        while (mine == lifeNumber && queue.TryDequeue(out remaining))
        {
            EffectManager.Instance?.Get(EffectName.HealNumber).Active(owner.Object.Position + new Vector2(0, 1.5f), remaining, false)?.SetParent(owner.Object);
            owner.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(owner.soundData.healSFXs), 1);
            while (remaining > 0 && owner.currentHp < owner.GetMaxHealth())
            {
                var step = remaining >= 10 ? remaining / 10 : remaining;
                owner.currentHp = Math.Min(owner.currentHp + step, owner.GetMaxHealth());
                remaining -= step;
                owner.UpdateStateUI();
                yield return Wait.Frame;
                if (owner.isDead) Stop();
                if (mine != lifeNumber) yield break;
            }
        }
        owner.isHealing = false;
        owner.UpdateStateUI();
    }

    IEnumerator<Wait> RunRegeneration(int percent, int delaySeconds)
    {
        for (var mine = lifeNumber; mine == lifeNumber && !owner.isDead;)
        {
            yield return Wait.Seconds(delaySeconds);
            Add((int)((long)owner.GetMaxHealth() * percent / 100));
            while (owner.isHealing) yield return Wait.Frame;
        }
    }
}
