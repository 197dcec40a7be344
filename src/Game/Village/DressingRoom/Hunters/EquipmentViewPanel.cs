using Engine.Drawing;
using Engine.Interface;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Village.Progression;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>Another player and his hunters, as the boards know them. They can be looked at, not changed.</summary>
public sealed class EquipmentViewPanel : SinglePanel<EquipmentViewPanel>
{
    public CharacterBoard board = null!;
    public Label nameText = null!, levelText = null!, rankText = null!;
    public Image rankIcon = null!;

    public void SetUp(FullSavePackage save, Action? onClosed = null)
    {
        WhenClosed(onClosed);
        var user = save.userSaveData;
        nameText.Text = user.userName ?? "";
        levelText.Text = string.Format(LocalizationHandler.GetText("Challenge/LevelText"), user.level);
        rankText.Text = SheetDataManager.Instance.rankCollection.Get(user.GetRank()).Title;
        rankIcon.Sprite = SpriteLibrary.Get($"icons/ranks/{user.GetRank()}");
        board.visited = save;
        board.SetUp(0);
        Show();
    }
}
