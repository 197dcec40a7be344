namespace Game.Village.DressingRoom;

/// <summary>The pages of the hunters' screen, in the order of their tabs.</summary>
public enum InventoryTab { Bag, Point, Skill, Skin }

/// <summary>One page of the hunters' screen.</summary>
public interface BoardInf
{
    void Deactive();
    void Active();

    /// <summary>Fills it for the hunter on the podium and shows it.</summary>
    void SetUp();

    /// <summary>Forgets what was chosen during this visit.</summary>
    void ClearOnCloseScreen();
}
