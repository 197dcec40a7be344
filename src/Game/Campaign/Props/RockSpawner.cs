/*
 * Counts down in fixed steps and, when the timer has dropped below zero, shows a rock from the
 * pool of a randomly picked template.
 */
using Engine;
using Engine.Objects;
using Engine.Templates;

namespace Game.Campaign.Props;

/// <summary>Lets rocks fall, one after the other.</summary>
public sealed class RockSpawner : Component, IFixedStep
{
    public List<string> listTemps = [];
    public float delayTime = 1;

    readonly Dictionary<string, Pool> pools = [];
    float timer;

    public void Step(float seconds)
    {
        // The timer begins at 0, which is not below zero, so the first rock comes in the second
        // step.
        if (timer < 0)
        {
            Spawn();
            timer = delayTime;
        }
        timer -= seconds;
    }

    void Spawn()
    {
        if (listTemps.Count == 0) return;
        var name = Dice.Pick(listTemps);
        if (!pools.TryGetValue(name, out var pool)) pools[name] = pool = new Pool(name, Object);
        var rock = pool.TakeNow();
        // A reused rock still lies where its last fall ended.
        rock.LocalPosition = default;
        rock.Show();
    }
}
