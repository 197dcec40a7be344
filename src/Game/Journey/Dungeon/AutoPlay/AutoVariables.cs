using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>Data that the tasks of auto-play share.</summary>
public sealed class AutoVariables
{
    /// <summary>What the stage begins with: a number of <see cref="Dungeon.Run.DungeonPhase"/>.</summary>
    public int dungeonPhase;

    public int numOfHitZeduz;   // Zeduz flees if more attacks and projectiles than this are close
    public int numOfHitRovo;   // Rovo flees if more attacks and projectiles than this are close

    public float rightBoundaryPosX;   // X position of the nearest wall to the right
    public float leftBoundaryPosX;   // X position of the nearest wall to the left
    public float centerPosX;   // X position in the middle between both walls

    /// <summary>
    /// All enemies that have spawned and not died. Some may have left the stage otherwise: use <see cref="Enemies"/>.
    /// </summary>
    public readonly List<Character> listTarget = [];

    /// <summary>Hitboxes of attacking enemies that touched the hunter when <see cref="Tasks.IsDanger"/> last looked.</summary>
    public readonly List<Collider> listHitBox = [];

    /// <summary>The enemy to attack.</summary>
    public Character? target;

    /// <summary>The position to move to.</summary>
    public Vector2 targetPos;

    /// <summary>Until this game time the hunter ignores danger.</summary>
    public double ignoresDangerUntil;

    /// <summary>The hunter has been staggered or thrown since <see cref="Tasks.IsJustCrowdControl"/> last asked.</summary>
    public bool isCrowdControl;

    /// <summary>The enemies that can be fought now.</summary>
    public EnemyList Enemies => new(listTarget);

    /// <summary>Enumerates the living enemies of a list that are on the stage.</summary>
    public readonly struct EnemyList(List<Character> all)
    {
        public bool IsEmpty
        {
            get
            {
                foreach (var _ in this) return false;
                return true;
            }
        }

        public Enumerator GetEnumerator() => new(all);

        public struct Enumerator(List<Character> all)
        {
            int next;   // index in the list

            public Character Current { get; private set; } = null!;

            public bool MoveNext()
            {
                while (next < all.Count)
                {
                    Current = all[next++];
                    if (Current is { IsDestroyed: false, isDead: false, Object.IsActive: true }) return true;
                }
                return false;
            }
        }
    }
}
