using Engine;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Village.Progression.Days;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>Shows the hunters of another player, opened from a leaderboard.</summary>
public sealed class EquipmentViewPanel : SinglePanel<EquipmentViewPanel>
{
    public CharacterBoard board = null!;
    public OfflineCombatTimeline combatTimeline = null!;
    public Label nameText = null!, levelText = null!, rankText = null!;
    public Image rankIcon = null!;

    /// <summary>Shows a player's save. If that fails, logs the error and calls back without opening.</summary>
    public void SetUp(FullSavePackage save, Action? onClosed = null)
    {
        WhenClosed(onClosed);
        try
        {
            board.visited = save;
            board.SetUp(0);
            combatTimeline.SetUp(save);
            Show();
        }
        catch (Exception error)
        {
            Log.Error(error, "showing a player's hunters");
            Deactive();   // calls back those who wait for the panel to close
            Object.Destroy();
        }
    }

    public override void Refresh()
    {
        var user = board.visited!.userSaveData;
        nameText.Text = user.userName ?? "";
        levelText.Text = string.Format(LocalizationHandler.GetText("Challenge/LevelText"), user.level);
        rankText.Text = SheetDataManager.Instance.rankCollection.Get(user.GetRank()).Title;
        rankIcon.Sprite = DiduzaRankSO.Medal(user.GetRank());
        board.WriteTexts();
    }
}
