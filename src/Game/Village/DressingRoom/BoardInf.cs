using Engine.Objects;
using Game.Shell.Panels;

namespace Game.Village.DressingRoom;

/// <summary>The pages of the hunters' screen, in the order of their tabs.</summary>
public enum InventoryTab { Bag, Point, Skill, Skin }

/// <summary>One page of the hunters' screen.</summary>
public abstract class BoardInf : Component
{
    /// <summary>Fills it for the hunter on the podium and shows it.</summary>
    public abstract void SetUp();

    public void Active()
    {
        Object.Show();
        Get<PanelFadeAnimation>()?.Open();
    }

    public virtual void Deactive() => Object.Hide();
}
