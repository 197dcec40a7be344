using Engine.Objects;

namespace Game.Village.DressingRoom;

/// <summary>The pages of the dressing room, in the order of their tabs. Point is the one for ability points.</summary>
public enum InventoryTab { Bag, Point, Skill, Skin }

/// <summary>A page of the dressing room.</summary>
public abstract class BoardInf : Component
{
    /// <summary>Fills the page for the shown hunter and shows it.</summary>
    public abstract void SetUp();

    /// <summary>Shows the page without refilling it.</summary>
    public void Active() => Object.Show();

    public virtual void Deactive() => Object.Hide();
}
