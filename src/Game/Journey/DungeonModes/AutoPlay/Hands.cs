using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// The hands on the controls. They can do what a player's can and no more: the direction is held frame by frame, and what
/// a player may not use is locked for them too.
/// </summary>
public sealed class Hands
{
    int held;

    /// <summary>The direction held in this frame; it is let go unless a task holds it again.</summary>
    public int Way { get; set; }

    static PlayerController Hunter => PlayerController.Instance!;

    public void Begin() => Way = 0;

    public void Apply()
    {
        if (!Hunter.isCC && !Hunter.isDead)
        {
            Hunter.isPressing = Way != 0;
            Hunter.HorizontalInput(Way, Way != 0 && Way != held);
        }
        held = Way;
    }

    public void LetGo()
    {
        (held, Way) = (0, 0);
        Hunter.isPressing = false;
    }

    public bool Jump() => Hunter.Jump();
    public bool Attack() => Hunter.Attack();
    public bool Skill(int id) => Hunter.Skill(id);

    /// <summary>In the direction held, or where the hunter looks.</summary>
    public bool Dash(int way)
    {
        if (!Hunter.IsCooldDownDash()) return false;
        Way = way;
        Apply();
        return Hunter.Dash();
    }

    public static bool CanSwap => Hunter is { SecondsToSwap: 0, storeCurrentHp: > 1, isCC: false }
        && !Hunter.GetEffectHandler().IsEffectApplied(StyleBuffType.TwinTactic);

    public bool Swap() => CanSwap && Hunter.ChangeCharacter();
}
