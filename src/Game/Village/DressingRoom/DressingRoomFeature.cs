using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Shell.Features;
using Game.Village.DressingRoom.Details;
using Game.Village.DressingRoom.Hunters;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.DressingRoom;

sealed class DressingRoomFeature : Feature
{
    public static readonly Door
        Inventory = new(static () => DressingRoom.Inventory.Create(static room => room.SetUp()), FunctionType.Inventory),
        Profile = new(static () => PlayerInfoPanel.Create(static panel => panel.SetUp()));

    protected internal override void Register()
    {
        LeaderBoardHandler.Visit = static (save, closed) => EquipmentViewPanel.Create(panel => panel.SetUp(save, closed));
        Waits(NoticeType.PointSkill, static () =>
            Inventory.IsUnlocked ? DataManager.Instance.cis.listCharacter.Sum(static hunter => hunter?.remainPoint ?? 0) : 0);
        Waits(NoticeType.PointSkillRovo, static () => DataManager.Instance.cis.listCharacter[1].remainPoint > 0);
        Waits(NoticeType.NewOutfit, static () => SkinBoard.HasNewSkins);
        Explains(static (item, _) => ItemPreviewPanel.Create(panel => panel.SetUp(item)), ItemType.Weapon, ItemType.Armour);
        Explains(static (item, _) => ResourceDetailPanel.Create(panel => panel.SetUpPreview(item)), ItemType.Material, ItemType.Support, ItemType.Currency);
        Explains(static (item, _) => SkinPreviewPanel.Create(panel => panel.SetUp(item)), ItemType.Outfit, ItemType.WeaponSkin);
        Sample("Profile", Profile.Open);
        Sample("Steel", static () => ResourceDetailPanel.Create(static panel => panel.SetUpPreview(ItemData.Of("04000002"))));
        Sample("Piece", static () => ItemPreviewPanel.Create(static panel => panel.SetUp(ItemData.Of("01010303"))));
        Sample("Skin", static () => SkinPreviewPanel.Create(static panel => panel.SetUp(ItemData.Of("06000305"))));
        Sample("Visit", static () => EquipmentViewPanel.Create(static panel => panel.SetUp(DataManager.Instance.fullSavePackage)));
        Sample("Inventory", Inventory.Open);
        Sample("Better", static () =>
        {
            var katanas = DataManager.Instance.playerInventory.weaps.list.FindAll(static piece => piece.weapName == WeaponName.katana);
            CompareEquipPanel.Create(panel => panel.SetUp(katanas[^1], katanas[0]));
        });
    }
}
