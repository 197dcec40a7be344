using System.Text.Json.Serialization;
using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Core.Data.Hunters;

/// <summary>
/// A hunter in the save: equipment, skill levels and ability points, and the stats and combat power that follow from them.
/// </summary>
public sealed partial class CharacterInfo : BaseInfo
{
    const int Slots = 6, StatKinds = 8, Sets = 3;   // numbers of EquipName, StatName and SetEffect without none

    /// <summary>0 Zeduz with the katana, 1 Rovo with the bow.</summary>
    public int id;

    /// <summary>Unique ids of the worn pieces by <see cref="EquipName"/>; an empty text is an empty slot.</summary>
    public List<string> listEquips = [];

    /// <summary>The unique id of the worn skin; null or empty without one.</summary>
    public string? weaponSkin, outfitSkin;

    /// <summary>By how many percent equipment raises the stat. The stat already includes it.</summary>
    [JsonIgnore] public float attackPercent, defPercent, hpPercent;

    /// <summary>One number for the hunter's strength, calculated from its stats and equipment.</summary>
    public int combatPower;

    /// <summary>Sums of the active sub-stats of all worn pieces, by <see cref="StatName"/>.</summary>
    public float[] vlSubStats = new float[StatKinds];

    /// <summary>The worn pieces of each set, also of sets without any.</summary>
    public List<SetHolder> listSetHolders = [];

    /// <summary>The set with the most worn pieces.</summary>
    public SetEffect currentSetEffect;

    /// <summary>How many pieces of <see cref="currentSetEffect"/> are worn.</summary>
    public int numOfSetEquiped;

    [JsonPropertyName("dpp")] public int defPoint;   // ability points spent on defence
    [JsonPropertyName("hpp")] public int hpPoint;   // ability points spent on health
    [JsonPropertyName("atpp")] public int attPoint;   // ability points spent on attack
    [JsonPropertyName("rmp")] public int remainPoint;   // free ability points

    /// <summary>Levels of the three skills; 0 if not learnt.</summary>
    public int[] pointInSkills = [1, 0, 0];

    /// <summary>Resets equipment, skill levels and ability points to those of a new hunter. Skins stay on.</summary>
    public void Init()
    {
        pointInSkills = [1, 0, 0];
        defPoint = hpPoint = attPoint = remainPoint = 0;
        listEquips = [.. Enumerable.Repeat("", Slots)];
        listSetHolders = [];
        CheckCurrentSet();
        FinalStat();
    }

    /// <summary>Turns all spent ability points into free ones. Stats change with the next <see cref="FinalStat()"/>.</summary>
    public void OnResetPoint()
    {
        remainPoint += attPoint + hpPoint + defPoint;
        attPoint = hpPoint = defPoint = 0;
    }

    // Equipment

    /// <summary>The kind of the worn weapon. Without one: katana for Zeduz, bow for Rovo.</summary>
    [JsonIgnore] public WeaponName Weapon => GetEquipment(0)?.weapName ?? (id == 0 ? WeaponName.katana : WeaponName.bow);

    /// <summary>The piece worn in a slot, numbered as in <see cref="EquipName"/>; null if the slot is empty.</summary>
    public Equipment? GetEquipment(int slot) => GetEquipment(slot, DataManager.Instance.playerInventory);

    /// <summary>The piece worn in a slot, looked up in this inventory; null if the slot is empty.</summary>
    public Equipment? GetEquipment(int slot, PlayerInventory inventory) => inventory.FindItem(listEquips.ElementAtOrDefault(slot)) as Equipment;

    public WeaponSkin? GetWeapSkin(PlayerInventory inventory) => inventory.FindItem(weaponSkin) as WeaponSkin;
    public OutfitSkin? GetOutfitSkin(PlayerInventory inventory) => inventory.FindItem(outfitSkin) as OutfitSkin;

    /// <summary>The item id that decides how the weapon looks: the skin's, else the weapon's own. Empty without either.</summary>
    public string GetWeaponSkinID() => GetWeaponSkinID(DataManager.Instance.playerInventory);

    /// <summary>The same, with the skin and weapon looked up in this inventory.</summary>
    public string GetWeaponSkinID(PlayerInventory inventory) => ((IconInf?)GetWeapSkin(inventory) ?? GetEquipment(0, inventory))?.GetId() ?? "";

    /// <summary>The item id of the worn outfit; "-1" without one.</summary>
    public string GetSkinID() => GetSkinID(DataManager.Instance.playerInventory);

    /// <summary>The item id of the worn outfit, looked up in this inventory; "-1" without one.</summary>
    public string GetSkinID(PlayerInventory inventory) => GetOutfitSkin(inventory)?.GetId() ?? "-1";

    /// <summary>
    /// Puts a piece into a slot and returns the unique id of the previous one. The stats change with the next
    /// <see cref="FinalStat()"/>. If the player has used the piece up, the slot stays as it is.
    /// </summary>
    /// <param name="uniqueId">The piece's unique id; an empty text empties the slot.</param>
    public string Equip(string uniqueId, int slot)
    {
        while (listEquips.Count < Slots) listEquips.Add("");
        var before = listEquips[slot];
        if (DataManager.Instance.playerInventory.FindItem(uniqueId) is { amount: <= 0 }) return before;
        listEquips[slot] = uniqueId;
        CheckCurrentSet();
        return before;
    }

    /// <summary>Empties a slot and returns the unique id of the piece that was in it.</summary>
    public string Unequip(int slot) => Equip("", slot);

    /// <summary>
    /// The combat power that the hunter gains by wearing a piece, below 0 if it loses some. Screens call a piece better or
    /// worse by this number.
    /// </summary>
    public int PowerGain(Equipment piece) => PowerGains()(piece);

    /// <summary>Returns a function that does the same as <see cref="PowerGain"/>, faster for many pieces.</summary>
    public Func<Equipment, int> PowerGains()
    {
        var trial = Clone();
        trial.FinalStat();
        var now = trial.combatPower;
        return piece =>
        {
            var before = trial.Equip(piece.uniqueId!, (int)piece.name);
            trial.FinalStat();
            var gain = trial.combatPower - now;
            trial.Equip(before, (int)piece.name);
            return gain;
        };
    }

    /// <summary>Counts the worn pieces of each set, and stores which set has the most. Weapons belong to no set.</summary>
    public void CheckCurrentSet()
    {
        listSetHolders = [.. Enumerable.Range(1, Sets).Select(set => new SetHolder((SetEffect)set, WornPieceIds((SetEffect)set)))];
        var fullest = listSetHolders.MaxBy(static holder => holder.list.Count)!;
        numOfSetEquiped = fullest.list.Count;
        currentSetEffect = numOfSetEquiped > 0 ? fullest.name : SetEffect.none;
    }

    /// <summary>The unique ids of the worn armour pieces of a set.</summary>
    IEnumerable<string> WornPieceIds(SetEffect set)
    {
        for (var slot = (int)EquipName.helmet; slot < listEquips.Count; slot++)
            if (GetEquipment(slot)?.setName == set) yield return listEquips[slot];
    }
}
