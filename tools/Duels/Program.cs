using System.Globalization;
using Duels;
using Engine.Input;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.Moves;
using Game.Journey.Campaign;

// Measures how enemies fight. NAME is an enemy's template.
//   dotnet run -c Release --project tools/Duels reach [NAME]      from which distances each attack hits a hunter that stands still
//   dotnet run -c Release --project tools/Duels hold [NAME]       how long constant attacks keep an enemy staggered
//   dotnet run -c Release --project tools/Duels crowd [NAME...]   how six enemies share the space around a hunter that stands still
//   dotnet run -c Release --project tools/Duels ways [MAP [NAME]] whether enemies reach hunters anywhere in an arena from every spawn point

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
using var ring = new Ring();
switch (args.FirstOrDefault())
{
    case "reach": foreach (var name in Chosen()) TellReach(name); break;
    case "hold": foreach (var name in Chosen()) TellHold(name); break;
    case "crowd": TellCrowd([.. args[1..].Select(static name => Asked.OneOf(Ring.Cast, name))]); break;
    case "ways": TellWays(args.ElementAtOrDefault(1) ?? "", Asked.OneOf(Ring.Cast, args.ElementAtOrDefault(2) ?? "GoblinSoldier")); break;
    default: Asked.Refuse("usage: Duels reach | hold | crowd | ways [NAME...]"); break;
}

IEnumerable<string> Chosen() =>
    args.Length < 2 ? Ring.Cast : Ring.Cast.Where(name => name.Contains(args[1])).DefaultIfEmpty(args[1]).Select(static name => Asked.OneOf(Ring.Cast, name));

// Tries each attack from every unit of distance. In the range in which the enemy chooses it: # hits, O misses. Elsewhere: + hits, . misses.
void TellReach(string name)
{
    Ring.Hunters.canNotGetCC = true;
    var enemy = Ring.Call(name, 8);
    ring.Run(4);
    enemy.CancelAttack();
    var moves = (NormalEnemiesAttackHolder)enemy.attackHolder!;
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
    ring.Run(3);
}

bool HitsFrom(Game.Fight.Enemies.EnemyController enemy, AttackScriptableObject move, float away)
{
    var moves = (NormalEnemiesAttackHolder)enemy.attackHolder!;
    var hits = 0;
    void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Ring.Hunters && attacker == enemy) hits++; }
    enemy.CancelAttack();
    enemy.SetFreeze(true);
    enemy.SetPosition(new(Ring.Corner - away, Ring.Ground), 1);
    enemy.rb.Velocity = default;
    Ring.Hunters.Position = new(Ring.Corner, Ring.Ground);
    ring.Run(0.2);
    enemy.FaceCheck(Ring.Corner);
    Character.onHit += Count;
    moves.Begin(enemy, move);
    for (var t = 0; t < 60 && moves.isActivating; t++) ring.Run(0.1);
    for (var t = 0; t < 15 && hits == 0; t++) ring.Run(0.1);
    Character.onHit -= Count;
    return hits > 0;
}

// The hunter stands still and holds the attack key; the enemy fights normally.
void TellHold(string name)
{
    Ring.Hunters.canNotGetCC = false;
    foreach (var hunter in new[] { PlayerController.Zeduz, PlayerController.Rovo })
    {
        for (var tries = 0; Ring.Hunters.currentCharacter != hunter && tries < 60; tries++)
        {
            DeviceFeed.Press(Key.L);
            ring.Run(0.1);
            DeviceFeed.Release(Key.L);
            ring.Run(0.4);
        }
        var enemy = Ring.Call(name, 8);
        ring.Run(4);
        Ring.Hunters.Position = new(Ring.Corner, Ring.Ground);
        int held = 0, frames = 0, hits = 0, longest = 0, now = 0;
        void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Ring.Hunters) hits++; }
        Character.onHit += Count;
        ring.Run(60, () =>
        {
            enemy.currentHp = enemy.GetMaxHealth();
            DeviceFeed.Press(Key.J);
            var way = enemy.Position.X - Ring.Hunters.Position.X;
            if (Math.Abs(way) > 0.5f && Math.Sign(way) != Ring.Hunters.GetFacing() && !Ring.Hunters.isCC) Ring.Hunters.Flip(Math.Sign(way));
            frames++;
            if (enemy.isCC) { held++; now++; longest = Math.Max(longest, now); } else now = 0;
        });
        Character.onHit -= Count;
        DeviceFeed.Release(Key.J);
        var who = hunter == PlayerController.Zeduz ? "Zeduz" : "Rovo";
        Console.WriteLine($"{name,-20} {who,-6} staggered {100.0 * held / frames,3:0} %, longest {longest / 60.0:0.0} s, {hits} hits a minute");
        enemy.Hide();
        ring.Run(3);
    }
}

void TellCrowd(string[] names)
{
    if (names.Length == 0) names = ["GoblinSoldier"];
    Ring.Hunters.Position = new(Ring.Corner - 12, Ring.Ground);
    var crowd = Enumerable.Range(0, Math.Max(6, names.Length)).Select(i => Ring.Call(names[i % names.Length], 12 + (i % 2 == 0 ? 6 + i : -6 - i))).ToList();
    ring.Run(6);
    int hits = 0, frames = 0, most = 0, striking = 0, alike = 0;
    double damage = 0;
    var idle = crowd.ToDictionary(static enemy => enemy, static _ => 0);
    var (longest, laziest) = (0, crowd[0].Object.Name);
    void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Ring.Hunters) hits++; }
    Character.onHit += Count;
    var before = 0;
    ring.Run(60, () =>
    {
        frames++;
        damage += before - Ring.Hunters.currentHp;
        before = Ring.Hunters.GetMaxHealth();
        var now = crowd.Count(static enemy => enemy.attackHolder!.isAttacking
            && !((NormalEnemiesAttackHolder)enemy.attackHolder).listAttacks.Exists(static move => move.isRest));
        (most, striking) = (Math.Max(most, now), striking + now);
        foreach (var enemy in crowd)
        {
            idle[enemy] = enemy.attackHolder!.isActivating || enemy.isMoving || enemy.isCC ? 0 : idle[enemy] + (Ring.Hunters.isCC ? 0 : 1);
            if (idle[enemy] > longest) (longest, laziest) = (idle[enemy], enemy.Object.Name);
        }
        foreach (var (i, one) in crowd.Index())
            foreach (var other in crowd.Skip(i + 1))
                if (Math.Abs(one.Position.X - other.Position.X) < 0.9f) alike++;
    });
    Character.onHit -= Count;
    Console.WriteLine($"{string.Join(", ", names)}: {hits} hits a minute for {damage / Ring.Hunters.GetMaxHealth():0.0} lives, "
        + $"{(double)striking / frames:0.0} attack at once, at most {most}; "
        + $"{(double)alike / frames:0.0} pairs at the same place; longest idle time {longest / 60.0:0.0} s, {laziest}");
    foreach (var enemy in crowd) enemy.Hide();
}

void TellWays(string part, string kind)
{
    Ring.TakeMapAway();
    Ring.Hunters.canNotGetCC = true;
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
        using var ground = new Ground(ring, map);
        var (more, fewer) = ground.Walk(kind);
        (pairs, lost) = (pairs + more, lost + fewer);
    }
    Console.WriteLine($"{lost} of {pairs} times the hunters were not reached");
}
