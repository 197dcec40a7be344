using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Fight.Moves;

namespace Game.Journey.Sandbox;

/// <summary>Prepares the hunters of the developers' stage: all skills learnt, and any outfit. The player's save stays as it is.</summary>
static class SandboxHunters
{
    /// <summary>From this account level on every skill may be cast.</summary>
    const int LevelOfAllSkills = 8;

    /// <summary>Endings of the outfits and weapons that change how skills look, and the plain ones.</summary>
    static readonly string[] outfits = ["", "0402", "0408", "0412"];

    /// <summary>Weapons glow in three strengths; each outfit shows another one.</summary>
    const int LevelsPerGlow = 5;

    static int worn;

    public static void SetUp(PlayerController player, FullSavePackage own)
    {
        var copy = SaveJson.FromText<FullSavePackage>(SaveJson.ToText(own))!;
        copy.playerInventory.Init();
        copy.userSaveData.level = Math.Max(copy.userSaveData.level, LevelOfAllSkills);
        foreach (var hunter in copy.cis.listCharacter) hunter.pointInSkills = [.. hunter.pointInSkills.Select(static points => Math.Max(points, 1))];
        (player.save, player.isUser, worn) = (copy, false, 0);
        player.SetUp();
    }

    /// <summary>The hunter in front casts the other forms of the skills, or the usual ones again.</summary>
    public static void ChangeSkills(PlayerController player)
    {
        var moves = SheetDataManager.Instance.hunterMoves.Of(player.WeaponOf(player.currentCharacter));
        moves.castsOtherForms = !moves.castsOtherForms;
        player.SetUp();
    }

    public static void ChangeOutfit(PlayerController player)
    {
        worn = (worn + 1) % outfits.Length;
        if (worn == 0) player.Figure.isTrialSkin = false;
        else player.Figure.SetSkin(outfits[worn], isTrial: true);
        foreach (var hunter in player.save.cis.listCharacter)
            if (hunter.GetEquipment(0, player.save.playerInventory) is { } weapon) weapon.level = worn * LevelsPerGlow;
        player.SetUp();
    }
}
