using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Trials;

enum Doing { Stands, Runs, Strikes }

/// <summary>A situation in which a skill is used: the enemies, where they are and what they do.</summary>
/// <param name="From">The distance from the hunter to the nearest enemy.</param>
/// <param name="Stride">The distance from one enemy to the next.</param>
sealed record Moment(string Name, string Enemy, int Amount, float From, float Stride = 0.7f, Doing Does = Doing.Stands);

// The text of each skill tells when it works best. These situations show whether that is true.
partial class MoveTrial
{
    const int Blows = 10;
    const double BlowLands = 0.7, LongestWait = 20;

    static readonly Moment blow = new("strikes", "GoblinSoldier", 1, 3, Does: Doing.Strikes);

    static readonly Moment[] moments =
    [
        new("one", "GoblinOgreWarrior", 1, 3), new("giant", "GiantSoldier", 1, 3), blow,
        new("four near", "GoblinSoldier", 4, 2), new("four far", "GoblinSoldier", 4, 6),
        new("four run", "GoblinSoldier", 4, 9, 1.5f, Doing.Runs), new("full stage", "GoblinSoldier", 8, 1.5f, 1.8f),
    ];

    void TellMoments()
    {
        Console.WriteLine($"\n{"",-16} {string.Join(" ", moments.Select(static one => $"{one.Name,10}"))}  attacks interrupted");
        foreach (var hunter in new[] { PlayerController.Zeduz, PlayerController.Rovo })
            for (var id = 0; id < 3; id++)
            {
                var worths = moments.Select(moment => $"{Cast(hunter, id, moment).Damage,10:0.0}").ToList();
                var name = hunter == PlayerController.Zeduz ? "Zeduz" : "Rovo";
                Console.WriteLine($"{name,-7} skill {id + 1} {string.Join(" ", worths)}  {BlowsBroken(hunter, id)} of {Blows}");
            }
    }

    /// <summary>How many of ten enemy attacks the skill interrupts, if used after they have begun.</summary>
    int BlowsBroken(int hunter, int id)
    {
        var landed = 0;
        void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Hunters) landed++; }
        for (var turn = 0; turn < Blows; turn++)
        {
            Character.onHit += Count;
            Cast(hunter, id, blow, BlowLands);
            Character.onHit -= Count;
        }
        return Blows - landed;
    }

    void Release(bool untilBlow)
    {
        areFree = true;
        foreach (var (who, _) in targets) who.SetFreeze(false);
        for (var frame = LongestWait * 60; untilBlow && frame > 0 && !targets.Exists(static one => one.Who.IsMidAttack); frame--) Frame();
    }
}
