using Engine.Interface;
using Engine.Objects;
using Game.Core;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>The badge on a control that cannot be used yet, with the account level that opens it.</summary>
public sealed class ControlLockIcon : Component
{
    public Label? lockText;

    /// <summary>Shows the badge.</summary>
    public void SetUp() => SetActive(true);
    public void SetActive(bool active) => Object.Shown = active;

    /// <summary>Only writes the level. Does not show the badge.</summary>
    public void SetLockLevel(int level)
    {
        if (lockText is not null) lockText.Text = GameUtility.Level(level);
    }
}
