/*
 * Checks that the levels of the campaign can be finished. Two tests let a Wanderer play with keys,
 * once with the ordinary hunters and once with strengthened ones through main levels and their
 * sublevels. The third sets the player down in the arenas of each main level and slays whoever
 * steps in, so it tests entrances and endings and not skill. The long tests collect their failures
 * in a list and assert at the end, so one run names all the troubled places.
 */
using System.Numerics;
using Game.Campaign;
using Game.Campaign.Arenas;
using Game.Campaign.Stage;
using Game.Combat.Fighters;
using Game.Data;
using Game.Data.Saves;
using Game.Enemies;
using Game.Registry;
using Game.Tests.Shell;

namespace Game.Tests.Campaign;

public sealed class LevelTests
{
    /// <summary>From the call to the first step, and from the first wave to the last.</summary>
    const double LongestEntrance = 9, LongestFight = 200;

    [Fact]
    public void The_first_level_can_be_won_by_walking_and_striking()
    {
        using var village = new Village();
        using var hunters = new Wanderer(village, Wanderer.Level("1-1-1"));

        Assert.True(hunters.Play(seconds: 180));

        var record = DataManager.Instance.campaignSaveData.GetLevelData(1, 1, 1, 0)!;
        Assert.True(record.isFinished);
        // The win must also open the following level, not just mark this one as finished.
        Assert.True(DataManager.Instance.campaignSaveData.IsUnlocked(1, 1, 2, 0));
    }

    [Fact]
    public void Whoever_is_strong_enough_comes_to_the_gate_of_every_level()
    {
        using var village = new Village();
        var stuck = new List<string>();
        // Prepend puts the main level before its sublevels, so each is played in turn in the same
        // village.
        foreach (var level in Levels().SelectMany(static level => level.subLevelInfos.Prepend(level)))
        {
            using var hunters = new Wanderer(village, level);
            // A hundredfold attack and health, with healing in each frame, takes strength out of
            // the question: what remains is whether the way to the gate can be walked.
            foreach (var hunter in Wanderer.Player.cInfos) (hunter.attack, hunter.hp) = (hunter.attack * 100, hunter.hp * 100);
            if (!hunters.Play(seconds: 300, Heal)) stuck.Add($"{Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!.Name}: they stand at {Wanderer.Player.Position}");
        }
        Assert.True(stuck.Count == 0, string.Join("\n", stuck));
    }

    static void Heal() => Wanderer.Player.currentHp = Wanderer.Player.GetMaxHealth();

    /// <summary>
    /// Main levels only; who wants the sublevels must add them, as the test above does.
    /// </summary>
    static IEnumerable<CampaignLevel.LevelInfo> Levels() =>
        from chapter in SheetDataManager.Instance.chapterData.chapterInfos from episode in chapter.episodes from level in episode.levels select level;

    [Fact]
    public void Everybody_steps_into_every_fight_of_the_campaign_and_every_fight_ends()
    {
        using var village = new Village();
        var troubles = new List<string>();
        foreach (var level in Levels())
        {
            using var hunters = new Wanderer(village, level);
            var map = Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!;
            foreach (var zone in map.AllBelow<BattleArenaZone>())
                if (Fight(village, zone) is { } trouble) troubles.Add($"{map.Name}, {zone.Object.Name}: {trouble}");
        }
        Assert.True(troubles.Count == 0, string.Join("\n", troubles));
    }

    /// <summary>Whoever has come in is slain. Answers what goes wrong.</summary>
    static string? Fight(Village village, BattleArenaZone zone)
    {
        var waiting = new Dictionary<EnemyController, double>();
        // Each enemy gets its own 9 seconds from the moment it spawns, so a late wave is not
        // charged for the time of an earlier one.
        void Greet(Character character) { if (character is EnemyController enemy) waiting[enemy] = LongestEntrance; }
        Character.onSpawn += Greet;
        try
        {
            var isOver = false;
            zone.onDone += () => isOver = true;
            // Puts the player half a unit above the zone's trigger, without walking there.
            Wanderer.Player.Object.Position = zone.Below<PointTrigger>()!.Object.Position + new Vector2(0, 0.5f);
            for (var left = LongestFight; !isOver; left -= 0.1)
            {
                if (left < 0) return $"does not end, {waiting.Count} are on their way";
                village.Run(0.1);
                Wanderer.Player.currentHp = Wanderer.Player.GetMaxHealth();
                // Goes through a copy of the keys, because Greet adds to the dictionary when
                // somebody spawns, and adding during an enumeration would make it throw.
                foreach (var enemy in waiting.Keys.ToArray())
                    if (!enemy.isFreezeUpdate && waiting.Remove(enemy)) enemy.Hurt(int.MaxValue / 2, Wanderer.Player);
                    else if ((waiting[enemy] -= 0.1) < 0) return $"{enemy} never steps in, at {enemy.Position}";
            }
            return null;
        }
        finally { Character.onSpawn -= Greet; }
    }
}
