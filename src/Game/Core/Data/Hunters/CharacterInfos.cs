using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Hunters;

/// <summary>The two hunters of a save.</summary>
public sealed class CharacterInfos : ISavePart
{
    public List<CharacterInfo> listCharacter = [];   // Zeduz, Rovo

    bool ISavePart.Repair()
    {
        var isRepaired = false;
        foreach (var hunter in listCharacter)
        {
            isRepaired |= SaveRepair.RaiseToZero(ref hunter.attPoint) | SaveRepair.RaiseToZero(ref hunter.hpPoint)
                | SaveRepair.RaiseToZero(ref hunter.defPoint) | SaveRepair.RaiseToZero(ref hunter.remainPoint);
            foreach (ref var point in hunter.pointInSkills.AsSpan()) isRepaired |= SaveRepair.RaiseToZero(ref point);
        }
        return isRepaired;
    }

    /// <summary>Creates missing hunters, and removes used-up items that they wear in older saves.</summary>
    void ISavePart.Begin()
    {
        if (listCharacter is not { Count: 2 }) Init();
        listCharacter[1].id = 1;   // in some saves both hunters have the id 0
        foreach (var hunter in listCharacter)
        {
            RemoveUsedUpItems(hunter);
            hunter.CheckCurrentSet();
        }
        DataManager.Instance.playerInventory.RemoveUsedUpPieces();   // now that no hunter wears one
    }

    /// <summary>Removes used-up items that hunters still wear in older saves. A weapon is replaced by another one.</summary>
    static void RemoveUsedUpItems(CharacterInfo hunter)
    {
        for (var slot = 0; slot < hunter.listEquips.Count; slot++)
        {
            if (hunter.GetEquipment(slot) is not { amount: <= 0 } piece) continue;
            hunter.Equip(slot == (int)EquipName.weapon ? BestWeapon(piece.weapName).uniqueId! : "", slot);
        }
    }

    /// <summary>The best weapon of this kind in the inventory, or a new one if there is none.</summary>
    static Equipment BestWeapon(WeaponName weapon)
    {
        var left = DataManager.Instance.playerInventory.weaps.list.Where(one => one.amount > 0 && one.weapName == weapon);
        return left.MaxBy(static one => (one.rank, one.level)) ?? NewWeapon(weapon);
    }

    /// <summary>Creates a common weapon and adds it to the inventory.</summary>
    static Equipment NewWeapon(WeaponName weapon)
    {
        var piece = new Equipment(EquipName.weapon, weapon, SetEffect.none, EquipRank.Common);
        DataManager.Instance.playerInventory.weaps.AddEquipment(piece);
        return piece;
    }

    /// <summary>Creates the hunters of a new profile, each with a common weapon, which is also added to the inventory.</summary>
    public void Init()
    {
        listCharacter = [];
        foreach (var weapon in (WeaponName[])[WeaponName.katana, WeaponName.bow])
        {
            var hunter = new CharacterInfo { id = listCharacter.Count };
            hunter.Init();
            hunter.Equip(NewWeapon(weapon).uniqueId!, (int)EquipName.weapon);
            listCharacter.Add(hunter);
        }
    }
}
