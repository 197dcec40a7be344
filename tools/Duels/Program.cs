using System.Globalization;
using Duels;
using Engine.Input;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Journey.Campaign;

// Measures how enemies fight. NAME is an enemy's template.
//   dotnet run -c Release --project tools/Duels reach [NAME]      from which distances each attack hits a hunter that stands still
//   dotnet run -c Release --project tools/Duels hold [NAME]       how long constant attacks keep an enemy staggered
//   dotnet run -c Release --project tools/Duels crowd [NAME...]   how six enemies share the space around a hunter that stands still
//   dotnet run -c Release --project tools/Duels ways [MAP [NAME]] whether enemies reach hunters anywhere in an arena from every spawn point

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
using var stage = new DuelStage();
switch (args.FirstOrDefault())
{
    case "reach": foreach (var name in ChosenNames()) PrintReach(name); break;
    case "hold": foreach (var name in ChosenNames()) PrintHold(name); break;
    case "crowd": PrintCrowd([.. args[1..].Select(static name => Arguments.OneOf(DuelStage.EnemyNames, name))]); break;
    case "ways": PrintWays(args.ElementAtOrDefault(1) ?? "", Arguments.OneOf(DuelStage.EnemyNames, args.ElementAtOrDefault(2) ?? "GoblinSoldier")); break;
    default: Arguments.Fail("usage: Duels reach | hold | crowd | ways [NAME...]"); break;
}

IEnumerable<string> ChosenNames() =>
    args.Length < 2 ? DuelStage.EnemyNames
        : DuelStage.EnemyNames.Where(name => name.Contains(args[1])).DefaultIfEmpty(args[1])
            .Select(static name => Arguments.OneOf(DuelStage.EnemyNames, name));

// Tries each attack from every unit of distance. In the range in which the enemy chooses it: # hits, O misses. Elsewhere: + hits, . misses.
void PrintReach(string name)
{
    DuelStage.Hunters.canNotGetCC = true;
    var enemy = DuelStage.Spawn(name, 8);
    stage.Run(4);
    enemy.CancelAttack();
    var moves = enemy.Moves!;
    var from = 0f;
    foreach (var move in moves.listAttacks.ToArray())
    {
        var line = "";
        for (var away = 0.5f; away < moves.maxRangeAttack; away += 1)
        {
            var isOwn = away > from && away <= move.range;
            line += HitsFrom(enemy, move, away) ? isOwn ? '#' : '+' : isOwn ? 'O' : '.';
        }
        Console.WriteLine($"{name,-20} {move.attackName,-32} {from,4:0.0} to {move.range,4:0.0}  {line}");
        from = move.range;
    }
    enemy.Hide();
    stage.Run(3);
}

// Whether an attack from this distance hits a hunter that stands still.
bool HitsFrom(Game.Fight.Enemies.EnemyController enemy, AttackScriptableObject move, float away)
{
    var moves = enemy.Moves!;
    var hits = 0;
    void Count(Character victim, Character? attacker, bool isFirst) { if (victim == DuelStage.Hunters && attacker == enemy) hits++; }
    enemy.CancelAttack();
    enemy.SetFreeze(true);
    enemy.SetPosition(new(DuelStage.HunterX - away, DuelStage.Ground), 1);
    enemy.rb.Velocity = default;
    DuelStage.Hunters.Position = new(DuelStage.HunterX, DuelStage.Ground);
    stage.Run(0.2);
    enemy.FaceCheck(DuelStage.HunterX);
    Character.onHit += Count;
    moves.Begin(enemy, move);
    for (var t = 0; t < 60 && moves.isActivating; t++) stage.Run(0.1);
    for (var t = 0; t < 15 && hits == 0; t++) stage.Run(0.1);
    Character.onHit -= Count;
    return hits > 0;
}

// The hunter stands still and holds the attack key; the enemy fights normally.
void PrintHold(string name)
{
    DuelStage.Hunters.canNotGetCC = false;
    foreach (var hunter in new[] { PlayerController.Zeduz, PlayerController.Rovo })
    {
        for (var tries = 0; DuelStage.Hunters.currentCharacter != hunter && tries < 60; tries++)
        {
            DeviceFeed.Press(Key.L);
            stage.Run(0.1);
            DeviceFeed.Release(Key.L);
            stage.Run(0.4);
        }
        var enemy = DuelStage.Spawn(name, 8);
        stage.Run(4);
        DuelStage.Hunters.Position = new(DuelStage.HunterX, DuelStage.Ground);
        int held = 0, frames = 0, hits = 0, longest = 0, now = 0;
        void Count(Character victim, Character? attacker, bool isFirst) { if (victim == DuelStage.Hunters) hits++; }
        Character.onHit += Count;
        stage.Run(60, () =>
        {
            enemy.currentHp = enemy.GetMaxHealth();
            DeviceFeed.Press(Key.J);
            var offset = enemy.Position.X - DuelStage.Hunters.Position.X;
            var side = Math.Sign(offset);
            if (Math.Abs(offset) > 0.5f && side != DuelStage.Hunters.GetFacing() && !DuelStage.Hunters.isCC) DuelStage.Hunters.Flip(side);
            frames++;
            if (enemy.isCC) { held++; now++; longest = Math.Max(longest, now); } else now = 0;
        });
        Character.onHit -= Count;
        DeviceFeed.Release(Key.J);
        var hunterName = hunter == PlayerController.Zeduz ? "Zeduz" : "Rovo";
        Console.WriteLine($"{name,-20} {hunterName,-6} staggered {100.0 * held / frames,3:0} %, longest {longest / 60.0:0.0} s, {hits} hits a minute");
        enemy.Hide();
        stage.Run(3);
    }
}

// The enemies fight for a minute, each from its own place around the hunter, who stands still. Six, or more if more are named.
void PrintCrowd(string[] names)
{
    if (names.Length == 0) names = ["GoblinSoldier"];
    DuelStage.Hunters.Position = new(DuelStage.HunterX - 12, DuelStage.Ground);
    var crowd = Enumerable.Range(0, Math.Max(6, names.Length))
        .Select(i => DuelStage.Spawn(names[i % names.Length], 12 + (i % 2 == 0 ? 6 + i : -6 - i))).ToList();
    stage.Run(6);
    int hits = 0, frames = 0, most = 0, attacking = 0, overlaps = 0;
    double damage = 0;
    var idle = crowd.ToDictionary(static enemy => enemy, static _ => 0);
    var (longest, idleEnemy) = (0, crowd[0].Object.Name);
    void Count(Character victim, Character? attacker, bool isFirst) { if (victim == DuelStage.Hunters) hits++; }
    Character.onHit += Count;
    var before = 0;
    stage.Run(60, () =>
    {
        frames++;
        damage += before - DuelStage.Hunters.currentHp;
        before = DuelStage.Hunters.GetMaxHealth();
        var now = crowd.Count(static enemy => enemy.Moves is { isAttacking: true, IsResting: false });
        (most, attacking) = (Math.Max(most, now), attacking + now);
        foreach (var enemy in crowd)
        {
            idle[enemy] = enemy.attackHolder!.isActivating || enemy.isMoving || enemy.isCC ? 0 : idle[enemy] + (DuelStage.Hunters.isCC ? 0 : 1);
            if (idle[enemy] > longest) (longest, idleEnemy) = (idle[enemy], enemy.Object.Name);
        }
        foreach (var (i, one) in crowd.Index())
            foreach (var other in crowd.Skip(i + 1))
                if (Math.Abs(one.Position.X - other.Position.X) < 0.9f) overlaps++;
    });
    Character.onHit -= Count;
    Console.WriteLine($"{string.Join(", ", names)}: {hits} hits a minute for {damage / DuelStage.Hunters.GetMaxHealth():0.0} lives, "
        + $"{(double)attacking / frames:0.0} attack at once, at most {most}; "
        + $"{(double)overlaps / frames:0.0} pairs at the same place; longest idle time {longest / 60.0:0.0} s, {idleEnemy}");
    foreach (var enemy in crowd) enemy.Hide();
}

// Checks all maps whose name contains this part, with enemies of one kind.
void PrintWays(string part, string kind)
{
    DuelStage.HideMap();
    DuelStage.Hunters.canNotGetCC = true;
    var levels = from chapter in SheetDataManager.Instance.chapterData.chapterInfos
                 from episode in chapter.episodes
                 from level in episode.levels
                 select $"Platform Stage {chapter.chapter}_{episode.episode}_{level.level}";
    var dungeons = from country in new[] { 1, 2, 3, 4, 5, 101, 201, 100001 }
                   from place in Enumerable.Range(1, country > 5 ? 3 : 2)
                   select $"DungeonMap{country}_{place}";
    var (pairs, lost) = (0, 0);
    foreach (var map in levels.Concat(dungeons).Where(name => name.Contains(part)))
    {
        using var ways = new ArenaWays(stage, map);
        var (more, fewer) = ways.Check(kind);
        (pairs, lost) = (pairs + more, lost + fewer);
    }
    Console.WriteLine($"{lost} of {pairs} times the hunters were not reached");
}
