using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Shell.Kit;

namespace Game.Fight.Combat.Flow;

/// <summary>Watches the hunters fight. Whoever loses hears from the old man what would have helped most.</summary>
public sealed class DefeatAdvice
{
    /// <summary>Whoever dashed less often was on the way, not out of the way.</summary>
    const int FewDashes = 3;

    readonly PlayerController hunters;
    int dashes, skills;
    bool hasBegun, beganWounded;

    public DefeatAdvice(PlayerController hunters)
    {
        this.hunters = hunters;
        hunters.onDash += _ => dashes++;
        hunters.onSkillFinished += _ => skills++;
    }

    /// <summary>Each fight is judged by itself.</summary>
    public void Begin()
    {
        (hasBegun, dashes, skills) = (true, 0, 0);
        beganWounded = hunters.currentHp + hunters.storeCurrentHp < (hunters.GetMaxHealth() + hunters.GetOtherMaxHealth()) / 2;
    }

    /// <summary>The text's key; none for who left nothing out. What was left out of the fight comes before what was left at home.</summary>
    public string? Key
    {
        get
        {
            var worn = DataManager.Instance.cis.listCharacter;
            var isOwnFight = hasBegun && !hunters.isAuto;
            return isOwnFight && dashes < FewDashes ? "DefeatAdvice/Dash"
                : isOwnFight && skills == 0 ? "DefeatAdvice/Skill"
                : beganWounded ? "DefeatAdvice/Wounds"
                : worn.Exists(LeavesBetterPiece) ? "DefeatAdvice/Piece"
                : worn.Exists(static hunter => hunter.remainPoint > 0) ? "DefeatAdvice/Points"
                : null;
        }
    }

    /// <summary>The key of what can be done at home, for players who keep losing a stage and leave nothing out.</summary>
    public static string AtHome =>
        DataManager.Instance.userSaveData.IsOpen(FunctionType.BlackSmith)
        && DataManager.Instance.playerInventory.supportItems.Exists(static item => item is { itemType: EnhanceItemType.EnhanceStone, amount: > 0 })
            ? "DefeatAdvice/Smith" : "DefeatAdvice/Stages";

    static bool LeavesBetterPiece(CharacterInfo hunter)
    {
        var (bag, gainOf) = (DataManager.Instance.playerInventory, hunter.PowerGains());
        return bag.weaps.list.Where(weapon => weapon.weapName == hunter.Weapon).Concat(bag.equips.list)
            .Any(piece => piece.amount > 0 && ItemView.WearerOf(piece) < 0 && gainOf(piece) > 0);
    }
}
