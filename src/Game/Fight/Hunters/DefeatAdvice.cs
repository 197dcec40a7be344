using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Registry;
using Game.Shell.Kit;

namespace Game.Fight.Hunters;

/// <summary>Watches how the player fights, to choose the advice that the old man gives after a defeat.</summary>
public sealed class DefeatAdvice
{
    /// <summary>A player with fewer dashes in a fight is advised to dodge.</summary>
    const int FewDashes = 3;

    readonly PlayerController hunters;
    int dashes;   // since the fight began
    int skills;   // hits of skills since the fight began
    bool hasBegun;   // false until the first fight
    bool beganWounded;   // the hunters together had less than half of their health when the fight began

    /// <summary>The hunters chose the healing at the last fountain, so the player is not advised to do that.</summary>
    public bool HasDrunk { get; set; }

    public DefeatAdvice(PlayerController hunters)
    {
        this.hunters = hunters;
        hunters.onDash += _ => dashes++;
        hunters.onSkillFinished += _ => skills++;
    }

    /// <summary>Resets the counters at the beginning of a fight, and notes whether the hunters are wounded.</summary>
    public void Begin()
    {
        (hasBegun, dashes, skills) = (true, 0, 0);
        beganWounded = hunters.currentHp + hunters.storeCurrentHp < (hunters.GetMaxHealth() + hunters.GetOtherMaxHealth()) / 2;
    }

    /// <summary>
    /// Key of the advice's text; null if the player made no mistake. Mistakes in the fight come before what was forgotten in the
    /// village.
    /// </summary>
    public string? Key
    {
        get
        {
            var worn = DataManager.Instance.cis.listCharacter;
            var isOwnFight = hasBegun && !hunters.isAuto;
            return isOwnFight && dashes < FewDashes ? "DefeatAdvice/Dash"
                : isOwnFight && skills == 0 ? "DefeatAdvice/Skill"
                : beganWounded && !HasDrunk ? "DefeatAdvice/Wounds"
                : worn.Exists(LeavesBetterPiece) ? "DefeatAdvice/Piece"
                : worn.Exists(static hunter => hunter.remainPoint > 0) ? "DefeatAdvice/Points"
                : null;
        }
    }

    /// <summary>Key of the text for players who keep losing without mistakes: how to get stronger.</summary>
    public static string KeyWithoutMistakes =>
        DataManager.Instance.userSaveData.IsOpen(FunctionType.BlackSmith)
        && DataManager.Instance.playerInventory.supportItems.Exists(static item => item is { itemType: EnhanceItemType.EnhanceStone, amount: > 0 })
            ? "DefeatAdvice/Smith" : "DefeatAdvice/Stages";

    /// <summary>Whether an unworn weapon or piece of armour in the bag would make the hunter stronger.</summary>
    static bool LeavesBetterPiece(CharacterInfo hunter)
    {
        var (bag, gainOf) = (DataManager.Instance.playerInventory, hunter.PowerGains());
        return bag.weaps.list.Where(weapon => weapon.weapName == hunter.Weapon).Concat(bag.equips.list)
            .Any(piece => piece.amount > 0 && ItemView.WearerOf(piece) < 0 && gainOf(piece) > 0);
    }
}
