using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>Data that the tasks of auto-play share.</summary>
public sealed class AutoVariables
{
    /// <summary>
    /// The stage's <see cref="Dungeon.Run.DungeonPhase"/>, and how many attacks each hunter tolerates at once before it flees.
    /// </summary>
    public int dungeonPhase, numOfHitZeduz, numOfHitRovo;

    /// <summary>The nearest walls on both sides, and the middle between them.</summary>
    public float rightBoundaryPosX, leftBoundaryPosX, centerPosX;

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
            int next;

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
