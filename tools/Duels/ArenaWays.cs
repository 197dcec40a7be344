using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Game.Core;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;

namespace Duels;

/// <summary>Checks on a map whether enemies get from every spawn point of an arena to hunters anywhere in it.</summary>
sealed class ArenaWays(DuelStage stage, string map) : IDisposable
{
    const double SecondsPerTry = 15;   // until an enemy counts as not arriving
    const double LongestIdleSeconds = 5;   // until a standing enemy is reported
    const int EnemiesAtOnce = 4;   // tried together, each from its own spawn point
    const float PositionSpacing = 4;   // world units from one of the hunters' positions to the next
    const float DistanceFromWalls = 2;   // world units from the arena's walls to the hunters
    const float Headroom = 3;   // free height above the hunters, in world units
    const float DeepestPit = 5;   // world units below the arena's ground; hunters never stand deeper

    readonly GameObject mapObject = Assets.Copy(map);
    readonly Dictionary<EnemyController, bool> hasHit = [];   // whether each enemy has hit the hunters in this try

    static PlayerController Hunters => DuelStage.Hunters;

    /// <summary>
    /// Tries all pairs of spawn point and hunters' position, for each set of a dungeon map. Prints those where the enemy does
    /// not arrive, and returns how many pairs there are and how many failed.
    /// </summary>
    /// <param name="kind">The enemies' template.</param>
    public (int Pairs, int Lost) Check(string kind)
    {
        CameraController.Instance!.SetUp(mapObject.Find("Camera")?.Below<Collider>());   // enemies that fall far below the picture are put back on the ground
        // Traps only delay the enemies.
        foreach (var trap in mapObject.AllBelow<Collider>(includeHidden: true).Where(static one => one.Layer == Layers.Projectile)) trap.Object.Hide();
        var sets = mapObject.AllBelow<StageSet>(includeHidden: true);
        if (sets.Count == 0) return Check(kind, map);
        var (pairs, lost) = (0, 0);
        foreach (var (number, set) in sets.Index())
        {
            StageSet.Change(mapObject, number);
            stage.Run(0.1);
            var (more, fewer) = Check(kind, $"{map}, {set.Object.Name}");
            (pairs, lost) = (pairs + more, lost + fewer);
        }
        return (pairs, lost);
    }

    /// <summary>Tries all pairs of spawn point and hunters' position in the arenas that are shown now.</summary>
    /// <param name="name">The name of map and set, for the output.</param>
    (int Pairs, int Lost) Check(string kind, string name)
    {
        var (pairs, lost) = (0, 0);
        foreach (var (number, zone) in mapObject.AllBelow<BattleArenaZone>().Index())
        {
            var walls = zone.AllBelow<ArenaBoundary>(includeHidden: true).Select(static wall => wall.Object.Position.X).ToList();
            var (left, right) = (walls.Min(), walls.Max());
            Crowd.FenceIn(left, right);
            var all = zone.Object.Find("Spawns")!.Children.Select(static spot => BattleArenaZone.SurfaceAbove(spot.Position)).ToList();
            foreach (var stand in HunterPositions(left + DistanceFromWalls, right - DistanceFromWalls, all[0].Y))
                foreach (var group in all.Chunk(EnemiesAtOnce))
                {
                    var spawns = group.ToList();
                    var (missing, idle) = TryToReach(kind, stand, spawns);
                    pairs += spawns.Count;
                    lost += missing.Count;
                    if (missing.Count == 0 && idle <= LongestIdleSeconds) continue;
                    var stranded = missing.Select(i => $"{i + 1} ({spawns[i].X - left:0.0}, {spawns[i].Y:0.0}) now {ends[i].X - left:0.0}, {ends[i].Y:0.0}");
                    Console.WriteLine($"{name}, fight {number + 1}: hunters at {stand.X - left:0.0} of {right - left:0}, {stand.Y:0.0}: "
                        + $"not reached from {string.Join(", ", stranded)}; idle {idle:0.0} s");
                }
            Crowd.OpenFence();
        }
        return (pairs, lost);
    }

    readonly List<Vector2> ends = [];   // where each enemy was at the end of the last try

    /// <summary>Returns the spawn points whose enemy never hit the hunters, and the longest time in seconds that an enemy stood idle.</summary>
    (List<int> Missing, double LongestIdle) TryToReach(string kind, Vector2 stand, List<Vector2> spawns)
    {
        hasHit.Clear();
        Hunters.rb.Velocity = Vector2.Zero;
        Hunters.Object.Position = stand + new Vector2(0, 0.1f);
        var all = spawns.Select(spot => DuelStage.Spawn(kind, spot)).ToList();
        foreach (var one in all) hasHit[one] = false;
        void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Hunters && attacker is EnemyController one) hasHit[one] = true; }
        Character.onHit += Count;
        var (rest, longest) = (new int[all.Count], 0);
        for (var left = SecondsPerTry; left > 0 && hasHit.ContainsValue(false); left -= 0.1)
            stage.Run(0.1, () =>
            {
                Hunters.rb.Velocity = Vector2.Zero;
                Hunters.Object.Position = stand + new Vector2(0, 0.1f);
                foreach (var (i, one) in all.Index())
                {
                    one.currentHp = one.GetMaxHealth();
                    rest[i] = one.isFreezeUpdate || one.isMoving || one.isCC || one.attackHolder!.isActivating ? 0 : rest[i] + 1;
                    longest = Math.Max(longest, rest[i]);
                }
            });
        Character.onHit -= Count;
        var missing = all.Index().Where(one => !hasHit[one.Item]).Select(static one => one.Index).ToList();
        ends.Clear();
        ends.AddRange(all.Select(static one => one.Position));
        foreach (var one in all)
        {
            one.Hide();   // ends its attack, or it would still shoot in this frame
            one.Object.Destroy();
        }
        PoolingManager.Instance?.ClearAll();   // hits of shots still in flight need their shooters
        return (missing, longest / 60.0);
    }

    /// <summary>Positions for the hunters, 4 units apart, on everything they can stand on except moving platforms and pits.</summary>
    /// <param name="middleY">The height of the arena's ground, above and below which to look.</param>
    List<Vector2> HunterPositions(float left, float right, float middleY)
    {
        var pits = mapObject.AllBelow<PitThorns>();
        var stands = new List<Vector2>();
        for (var x = left; x <= right; x += PositionSpacing)
            for (var (y, ceiling) = (middleY + 10, middleY + 10); y > middleY - DeepestPit;)
            {
                var hit = Physics.Ray(new Vector2(x, y), -Vector2.UnitY, 30, LayerMask.Of(Layers.Platform));
                if (!hit.IsHit || hit.Point.Y < middleY - DeepestPit) break;
                if (hit.Distance == 0) { ceiling = y -= 0.5f; continue; }
                if (hit.Collider!.Tag != "MovingPlatform" && ceiling - hit.Point.Y > Headroom && !pits.Exists(pit => pit.Contains(hit.Point)))
                    stands.Add(hit.Point);
                y = hit.Point.Y - 0.5f;
                if (!hit.Collider.IsOneWay) ceiling = y;
            }
        return stands;
    }

    public void Dispose()
    {
        mapObject.Destroy();
        stage.Run(0.1);
    }
}
