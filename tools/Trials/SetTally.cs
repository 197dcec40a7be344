using Game.Fight.Combat.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Dungeon.Run;

namespace Trials;

/// <summary>What a run's sets cost: no set should hurt the hunters much more than the others that stand at its stage.</summary>
sealed class SetTally
{
    const int Shown = 4;

    /// <summary>Fewer fights say nothing about a set.</summary>
    const int Enough = 3;

    sealed record Fight(int Stage, string Set)
    {
        /// <summary>Share of both hunters' health.</summary>
        public float Lost;
    }

    readonly List<Fight> fights = [];
    float health;

    /// <summary>Once in a while: what the hunters have lost since the last look.</summary>
    public void Look(BattleDungeonController? run)
    {
        if (run is not { IsDestroyed: false } || !run.isReady && !run.isLost || StageSet.Open is not { } set) return;
        var now = Health(PlayerController.Instance!);
        var name = $"{run.mainMap!.Name.Replace("(Clone)", "")} {set.Object.Name}";
        if (fights is [.., var last] && last.Stage == run.stage && last.Set == name) last.Lost += Math.Max(0, health - now);
        else fights.Add(new Fight(run.stage, name));
        health = now;
    }

    /// <summary>The hardest sets: how many percent of their health the hunters lose there beyond what such a stage usually costs.</summary>
    public override string ToString()
    {
        var usual = fights.GroupBy(static fight => fight.Stage)
            .ToDictionary(static stage => stage.Key, static stage => stage.Average(static fight => fight.Lost));
        var costs = from fight in fights
                    group fight by fight.Set into set
                    where set.Count() >= Enough
                    let more = set.Average(fight => fight.Lost - usual[fight.Stage])
                    orderby more descending
                    select $"{set.Key} +{100 * more:0}";
        return string.Join(", ", costs.Take(Shown));
    }

    static float Health(PlayerController hunters) =>
        (hunters.currentHp + hunters.storeCurrentHp) / (float)(hunters.GetMaxHealth() + hunters.GetOtherMaxHealth());
}
