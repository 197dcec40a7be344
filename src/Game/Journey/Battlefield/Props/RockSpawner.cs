using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;

namespace Game.Journey.Battlefield.Props;

/// <summary>Drops rocks at intervals. Falling crumbs warn of each.</summary>
public sealed class RockSpawner : Component, IFixedStep
{
    const float WarningSeconds = 0.8f;   // from the crumbs to the rock

    [NamesTemplate] public List<string> listTemps = [];   // of the rocks; each time a random one falls
    public float delayTime = 1;   // seconds between two rocks

    /// <summary>Seconds until the first rock, so that neighbours take turns.</summary>
    public float offset;
    public ParticleEffect? crumbs;

    readonly Dictionary<string, Pool> pools = [];
    float timer;   // seconds until the next rock
    bool hasWarned;

    protected override void OnEnabled() => timer = offset;

    /// <summary>One physics step of the timer: drops the crumbs, then the rock.</summary>
    public void Step(float seconds)
    {
        if (timer < WarningSeconds && !hasWarned)
        {
            crumbs?.Play();
            hasWarned = true;
        }
        if (timer < 0)
        {
            Spawn();
            (timer, hasWarned) = (delayTime, false);
        }
        timer -= seconds;
    }

    void Spawn()
    {
        if (listTemps.Count == 0) return;
        var name = Dice.Pick(listTemps);
        if (!pools.TryGetValue(name, out var pool)) pools[name] = pool = new Pool(name, Object);
        var rock = pool.TakeNow();
        rock.LocalPosition = default;
        rock.Show();
    }
}
