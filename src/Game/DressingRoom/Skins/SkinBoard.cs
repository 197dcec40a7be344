/*
 * Shows and hides one board; SetUp goes through Active, which shows the object before it opens any
 * fade found on it.
 */
using Engine.Objects;
using Game.Shell.Panels;

namespace Game.DressingRoom.Skins;

/// <summary>Looks for weapons and outfits.</summary>
public sealed class SkinBoard : Component, BoardInf
{
    public void Deactive() => Object.Hide();
    public void ClearOnCloseScreen() { }

    public void Active()
    {
        Object.Show();
        Get<PanelFadeAnimation>()?.Open();
    }

    public void SetUp() => Active();
}
