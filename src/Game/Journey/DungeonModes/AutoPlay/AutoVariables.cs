using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>What the tasks of auto-play tell each other.</summary>
public sealed class AutoVariables
{
    public int dungeonPhase, numOfHitZeduz, numOfHitRovo;

    /// <summary>Of the walls to both sides, and half-way between them.</summary>
    public float rightBoundaryPosX, leftBoundaryPosX, centerPosX;

    /// <summary>Who has come and not died. Some may have left the stage by another way: see <see cref="Foes"/>.</summary>
    public readonly List<Character> listTarget = [];

    /// <summary>What may strike the hunter now.</summary>
    public readonly List<Collider> listHitBox = [];

    public Character? target;
    public Vector2 targetPos;

    /// <summary>Game time until which no danger keeps the hunter from the enemies.</summary>
    public double boldUntil;

    /// <summary>The hunter has just been on the ground.</summary>
    public bool isCrowdControl;

    /// <summary>Everybody who can be fought.</summary>
    public FoeList Foes => new(listTarget);

    public readonly struct FoeList(List<Character> all)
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
