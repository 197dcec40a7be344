/*
 * Connects the dressing room to the rest of the game: two doors open its main screens, and
 * Register hands callbacks to the leaderboard, the notices, the item details and the samples. The
 * callbacks read the player's data when they run, not at registration, so they see its current
 * state. Panels open through Create, whose callback passes the data to the panel's own set-up
 * method.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Shell.Features;
using Game.Village.DressingRoom.Details;
using Game.Village.DressingRoom.Hunters;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.DressingRoom;

/// <summary>Registers inventory and player profile, the notices for skill points and new outfits, and the panels with item details.</summary>
sealed class DressingRoomFeature : Feature
{
    public static readonly Door
        Inventory = Door.To<DressingRoom.Inventory>(static room => room.SetUp(), FunctionType.Inventory),
        Profile = Door.To<PlayerInfoPanel>(static panel => panel.SetUp());

    protected internal override void Register()
    {
        // The panel takes the closed callback before it reads the save, so the leaderboard is
        // called back even if the save can't be shown.
        LeaderBoardHandler.Visit = static (save, closed) => EquipmentViewPanel.Create(panel => panel.SetUp(save, closed));
        // Adds up the free points of the hunters: 3 and 2 give 5. A null hunter counts as 0, as
        // does everything while the inventory is locked.
        AddNotice(NoticeType.PointSkill, static () =>
            Inventory.IsUnlocked ? DataManager.Instance.cis.listCharacter.Sum(static hunter => hunter?.remainPoint ?? 0) : 0);
        AddNotice(NoticeType.PointSkillRovo, static () => DataManager.Instance.cis.listCharacter[1].remainPoint > 0);
        AddNotice(NoticeType.NewOutfit, static () => SkinBoard.HasNewSkins);
        AddDetails(static (item, _) => ItemPreviewPanel.Create(panel => panel.SetUp(item)), ItemType.Weapon, ItemType.Armour);
        // SetUpPreview passes 0 as the required amount, so the panel shows just the owned number.
        AddDetails(static (item, _) => ResourceDetailPanel.Create(panel => panel.SetUpPreview(item)), ItemType.Material, ItemType.Support, ItemType.Currency);
        AddDetails(static (item, _) => SkinPreviewPanel.Create(panel => panel.SetUp(item)), ItemType.Outfit, ItemType.WeaponSkin);
        AddSample("Profile", Profile.Open);
        AddSample("Steel", static () => ResourceDetailPanel.Create(static panel => panel.SetUpPreview(ItemData.Of("04000002"))));
        AddSample("Piece", static () => ItemPreviewPanel.Create(static panel => panel.SetUp(ItemData.Of("01010303"))));
        AddSample("Skin", static () => SkinPreviewPanel.Create(static panel => panel.SetUp(ItemData.Of("06000305"))));
        AddSample("Visit", static () => EquipmentViewPanel.Create(static panel => panel.SetUp(DataManager.Instance.fullSavePackage)));
        AddSample("Inventory", Inventory.Open);
        AddSample("Better", static () =>
        {
            var katanas = DataManager.Instance.playerInventory.weaps.list.FindAll(static piece => piece.weapName == WeaponName.katana);
            // Needs at least one katana in the inventory, since both indices throw on an empty
            // list; a single katana is compared with itself.
            CompareEquipPanel.Create(panel => panel.SetUp(katanas[^1], katanas[0]));
        });
    }
}
