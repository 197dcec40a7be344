using Game.Fight.Combat.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Dungeon.Run;

namespace Trials;

/// <summary>Records how much health the hunters lose in each set of a dungeon, to find sets that are much harder than others.</summary>
sealed class SetStatistics
{
    const int Shown = 4;   // the hardest sets in the summary

    /// <summary>Sets with fewer fights are left out.</summary>
    const int FewestFights = 3;

    sealed record Fight(int Stage, string Set)
    {
        /// <summary>Lost health, as a share of both hunters' full health.</summary>
        public float Lost;
    }

    readonly List<Fight> fights = [];
    float health;   // at the last update, as a share of both hunters' full health

    /// <summary>Adds the health that was lost since the last call. Call it regularly.</summary>
    public void Update(BattleDungeonController? run)
    {
        if (run is not { IsDestroyed: false } || !run.isReady && !run.isLost || StageSet.Current is not { } set) return;
        var now = Health(PlayerController.Instance!);
        var name = $"{run.mainMap!.Name.Replace("(Clone)", "")} {set.Object.Name}";
        if (fights is [.., var last] && last.Stage == run.stage && last.Set == name) last.Lost += Math.Max(0, health - now);
        else fights.Add(new Fight(run.stage, name));
        health = now;
    }

    /// <summary>The hardest sets, and how much more health they cost than other sets at the same stage, in percentage points.</summary>
    public override string ToString()
    {
        var usual = fights.GroupBy(static fight => fight.Stage)
            .ToDictionary(static stage => stage.Key, static stage => stage.Average(static fight => fight.Lost));
        var costs = from fight in fights
                    group fight by fight.Set into set
                    where set.Count() >= FewestFights
                    let more = set.Average(fight => fight.Lost - usual[fight.Stage])
                    orderby more descending
                    select $"{set.Key} +{100 * more:0}";
        return string.Join(", ", costs.Take(Shown));
    }

    static float Health(PlayerController hunters) =>
        (hunters.currentHp + hunters.storeCurrentHp) / (float)(hunters.GetMaxHealth() + hunters.GetOtherMaxHealth());
}
