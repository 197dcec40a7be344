using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;

namespace Game.Journey.Sandbox;

/// <summary>Prepares the hunters of the sandbox, with all skills learnt and any outfit. Changes only a copy of the player's save.</summary>
static class SandboxHunters
{
    /// <summary>The account level at which all skills are unlocked.</summary>
    const int LevelOfAllSkills = 8;

    /// <summary>Ends of the item ids of outfits that change how skills look; "" for the player's own.</summary>
    static readonly string[] outfits = ["", "0402", "0408", "0412"];

    /// <summary>Weapon levels from one strength of their glow to the next. Each outfit shows another one.</summary>
    const int LevelsPerGlow = 5;

    static int outfitIndex;

    /// <summary>Sets the hunters up from a copy of a save, with all skills learnt.</summary>
    public static void SetUp(PlayerController player, FullSavePackage own)
    {
        var copy = SaveJson.FromText<FullSavePackage>(SaveJson.ToText(own))!;
        copy.playerInventory.Init();
        copy.userSaveData.level = Math.Max(copy.userSaveData.level, LevelOfAllSkills);
        foreach (var hunter in copy.cis.listCharacter) hunter.pointInSkills = [.. hunter.pointInSkills.Select(static points => Math.Max(points, 1))];
        (player.save, player.isUser, outfitIndex) = (copy, false, 0);
        player.SetUp();
    }

    /// <summary>Switches the active hunter's skills between their two forms.</summary>
    public static void ChangeSkills(PlayerController player)
    {
        player.Halt();   // a dash or an attack in the air would leave the hunter without gravity
        var moves = SheetDataManager.Instance.hunterMoves.Of(player.WeaponOf(player.currentCharacter));
        moves.castsOtherForms = !moves.castsOtherForms;
        player.SetUp();
    }

    /// <summary>Puts on the next outfit, and changes the glow of the weapons.</summary>
    public static void ChangeOutfit(PlayerController player)
    {
        player.Halt();
        outfitIndex = (outfitIndex + 1) % outfits.Length;
        if (outfitIndex == 0) player.Figure.isTrialSkin = false;
        else player.Figure.SetSkin(outfits[outfitIndex], isTrial: true);
        foreach (var hunter in player.save.cis.listCharacter)
            if (hunter.GetEquipment(0, player.save.playerInventory) is { } weapon) weapon.level = outfitIndex * LevelsPerGlow;
        player.SetUp();
    }
}
