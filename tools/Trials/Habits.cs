using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Fight.Moves;
using Game.Journey.DungeonModes.AutoPlay;

namespace Trials;

/// <summary>How well the simulated player fights, and what it does not use.</summary>
/// <param name="Attention">How many of ten attacks are noticed in time to dodge. Null: as in the game's auto-play.</param>
/// <param name="Without">What the player never uses: skills, skill1, skill2, ultimate, swaps, dash.</param>
/// <param name="First">The hunter that starts: 0 Zeduz, 1 Rovo. Without swaps, the other one only replaces a fallen one.</param>
sealed record Habits(float? Attention, string[] Without, int First)
{
    static readonly string[] skills = ["skill1", "skill2", "ultimate"];

    static PlayerController Hunters => PlayerController.Instance!;

    /// <summary>Call it at the start of a run: sets the attention and swaps to the first hunter.</summary>
    public void Begin()
    {
        if (Attention is { } attention) PlayerDungeonBehaviorController.Instance!.attention = attention;
        var info = SheetDataManager.Instance.gameInfo;
        var rest = info.timeCoolDownChangeCharacter;
        info.timeCoolDownChangeCharacter = 0;   // an earlier run may have disabled swaps
        if (Hunters.currentCharacter != First && !Hunters.ChangeCharacter()) throw new InvalidOperationException("the hunters cannot swap");
        info.timeCoolDownChangeCharacter = rest;
    }

    /// <summary>Gives everything unused an endless cooldown. Call it all the time, since each new fight resets cooldowns.</summary>
    public void Apply()
    {
        const float Never = 1e6f;
        if (Without.Contains("swaps")) SheetDataManager.Instance.gameInfo.timeCoolDownChangeCharacter = Never;
        if (Without.Contains("dash")) (PlayerDungeonBehaviorController.Instance!.attention, Hunters.timeColdDownDash) = (0, Never);
        foreach (var moves in Hunters.attackHolders.OfType<AttackPlayerScriptable>())
            foreach (var (id, skill) in moves.listSkills.Index())
                if (Without.Contains("skills") || Without.Contains(skills[id])) skill.timeCoolDown = double.MaxValue;
    }
}
