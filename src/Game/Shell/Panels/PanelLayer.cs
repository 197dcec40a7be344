namespace Game.Shell.Panels;

/// <summary>
/// What kind of sheet a panel is. Its number is the order in which it is painted, so every kind lies above those before it:
/// a reward is seen even if a screen opens in the same moment. Effects that fly over everything take numbers from 50 on.
/// </summary>
public enum PanelLayer
{
    /// <summary>The scene's own interface: the village, a battle's controls.</summary>
    Ground = 0,

    /// <summary>Passing words over the ground that take no taps and no back key.</summary>
    Banner = 11,

    Screen = 12,
    Popup = 14,
    Reward = 18,

    /// <summary>A short answer that goes by itself.</summary>
    Toast = 40,

    /// <summary>Explains what lies under the pointer.</summary>
    Tip = 45,

    /// <summary>The game itself cannot go on: above every curtain.</summary>
    Trouble = 99,
}
