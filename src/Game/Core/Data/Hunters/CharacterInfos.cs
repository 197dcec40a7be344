using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Hunters;

/// <summary>The two hunters of a save.</summary>
public sealed class CharacterInfos : ISavePart
{
    public List<CharacterInfo> listCharacter = [];

    void ISavePart.Begin()
    {
        if (listCharacter is not { Count: 2 }) Init();
        listCharacter[1].id = 1;   // some saves hold the first hunter's number twice
        foreach (var hunter in listCharacter) hunter.CheckCurrentSet();
    }

    /// <summary>The hunters of a new profile, each with a common weapon, which is put into the inventory.</summary>
    public void Init()
    {
        listCharacter = [];
        foreach (var weapon in (WeaponName[])[WeaponName.katana, WeaponName.bow])
        {
            var piece = new Equipment(EquipName.weapon, weapon, SetEffect.none, EquipRank.Common);
            DataManager.Instance.playerInventory.weaps.AddEquipment(piece);

            var hunter = new CharacterInfo { id = listCharacter.Count };
            hunter.Init();
            hunter.Equip(piece.uniqueId!, (int)EquipName.weapon);
            listCharacter.Add(hunter);
        }
    }
}
