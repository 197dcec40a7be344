using Game.Core.Data.Hunters;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Stage;

/// <summary>Watches the hunters of one level. Whoever loses it hears the one thing that would have helped most.</summary>
sealed class DefeatAdvice
{
    /// <summary>Whoever dashed less often was on the way, not out of the way.</summary>
    const int FewDashes = 3;

    int dashes, skills;

    public DefeatAdvice(PlayerController hunters)
    {
        hunters.onDash += _ => dashes++;
        hunters.onSkillFinished += _ => skills++;
    }

    /// <summary>The text's key. What was left out of the fight comes before what was left at home.</summary>
    public string Key
    {
        get
        {
            var hunters = DataManager.Instance.cis.listCharacter;
            return "CampaignLosePanel/" + (
                dashes < FewDashes ? "Dash"
                : skills == 0 ? "Skill"
                : hunters.Exists(LeavesBetterPiece) ? "Piece"
                : hunters.Exists(static hunter => hunter.remainPoint > 0) ? "Points"
                : "Text");
        }
    }

    static bool LeavesBetterPiece(CharacterInfo hunter)
    {
        var bag = DataManager.Instance.playerInventory;
        return bag.weaps.list.Where(weapon => weapon.weapName == hunter.Weapon).Concat(bag.equips.list)
            .Any(piece => piece.amount > 0 && ItemView.WearerOf(piece) < 0 && hunter.GainOf(piece) > 0);
    }
}
