using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Fight.Moves;
using Game.Journey.DungeonModes.AutoPlay;

namespace Trials;

/// <summary>How somebody plays who does not use everything.</summary>
/// <param name="Attention">Of ten blows that a person could evade, so many are. Null: as auto-play does it for players.</param>
/// <param name="Without">What is left alone: skills, skill1, skill2, ultimate, swaps, dash.</param>
/// <param name="First">Who begins: 0 Zeduz, 1 Rovo. Without swaps the other one only steps in for a fallen one.</param>
sealed record Habits(float? Attention, string[] Without, int First)
{
    static readonly string[] skills = ["skill1", "skill2", "ultimate"];

    static PlayerController Hunters => PlayerController.Instance!;

    public void Begin()
    {
        if (Attention is { } attention) PlayerDungeonBehaviorController.Instance!.attention = attention;
        var info = SheetDataManager.Instance.gameInfo;
        var rest = info.timeCoolDownChangeCharacter;
        info.timeCoolDownChangeCharacter = 0;   // an earlier run may have forbidden it
        if (Hunters.currentCharacter != First && !Hunters.ChangeCharacter()) throw new InvalidOperationException("the hunters do not swap");
        info.timeCoolDownChangeCharacter = rest;
    }

    /// <summary>What is left alone never gets ready. Asked again and again, for each new fight readies everything.</summary>
    public void Keep()
    {
        const float Never = 1e6f;
        if (Without.Contains("swaps")) SheetDataManager.Instance.gameInfo.timeCoolDownChangeCharacter = Never;
        if (Without.Contains("dash")) (PlayerDungeonBehaviorController.Instance!.attention, Hunters.timeColdDownDash) = (0, Never);
        foreach (var moves in Hunters.attackHolders.OfType<AttackPlayerScriptable>())
            foreach (var (id, skill) in moves.listSkills.Index())
                if (Without.Contains("skills") || Without.Contains(skills[id])) skill.timeCoolDown = double.MaxValue;
    }
}
