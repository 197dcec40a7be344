using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// The controls of auto-play. They follow the same rules as a player's: cooldowns and locked actions count, and a direction
/// only counts for the frames in which it is held.
/// </summary>
public sealed class AutoControls
{
    int lastDirection;   // held in the frame before

    /// <summary>The direction held in this frame: -1, 0 or 1. A task must set it again in every frame.</summary>
    public int Direction { get; set; }

    static PlayerController Hunter => PlayerController.Instance!;

    /// <summary>Called once per frame, before the tasks: releases the direction.</summary>
    public void BeginFrame() => Direction = 0;

    /// <summary>Called once per frame, after the tasks: passes the held direction to the hunter.</summary>
    public void Apply()
    {
        if (Hunter.CanMove())
        {
            Hunter.isPressing = Direction != 0;
            Hunter.HorizontalInput(Direction, Direction != 0 && Direction != lastDirection);
        }
        lastDirection = Direction;
    }

    /// <summary>Releases the held direction at once, for the end of auto-play.</summary>
    public void LetGo()
    {
        (lastDirection, Direction) = (0, 0);
        Hunter.isPressing = false;
    }

    public bool Jump() => Hunter.Jump();
    public bool Attack() => Hunter.Attack();

    /// <summary>Uses skill 0, 1 or 2. Returns false if the hunter cannot use it now.</summary>
    public bool Skill(int id) => Hunter.Skill(id);

    /// <summary>Dashes to the left (-1) or right (1). Returns false if the hunter cannot dash now.</summary>
    public bool Dash(int direction)
    {
        if (!Hunter.IsCooldDownDash()) return false;
        Direction = direction;
        Apply();
        return Hunter.Dash();
    }

    /// <summary>
    /// False during the cooldown or a stagger, if the other hunter is dead, and with the style that swaps the hunters by itself.
    /// </summary>
    public static bool CanSwap => Hunter is { SecondsToSwap: 0, storeCurrentHp: > 1, isCC: false }
        && !Hunter.GetEffectHandler().IsEffectApplied(StyleBuffType.TwinTactic);

    public bool Swap() => CanSwap && Hunter.ChangeCharacter();
}
