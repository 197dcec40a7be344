namespace Game.Shell.Panels;

/// <summary>
/// The layers of panels, drawn in this order: a reward stays visible even if a screen opens at the same time. Effects above
/// all panels use numbers from 50 on.
/// </summary>
public enum PanelLayer
{
    /// <summary>The interface of the scene itself: the village, or a battle's controls.</summary>
    Ground = 0,

    /// <summary>Short texts and rewards over the ground. They take neither taps nor the back key.</summary>
    Banner = 11,

    /// <summary>Panels that fill the window.</summary>
    Screen = 12,

    /// <summary>Smaller panels over a screen.</summary>
    Popup = 14,

    /// <summary>Rewards and other news, and the row of currencies.</summary>
    Reward = 18,

    /// <summary>A short message that closes by itself.</summary>
    Toast = 40,

    /// <summary>Explains the element under the pointer.</summary>
    Tip = 45,

    /// <summary>The game cannot continue. Drawn above every loading screen.</summary>
    Trouble = 99,
}
