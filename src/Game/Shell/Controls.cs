using Engine.Input;

namespace Game.Shell;

/// <summary>The keys and pad buttons of every action. The README lists the same.</summary>
public static class Controls
{
    public static readonly Control
        Left = new([Key.A, Key.Left], [PadButton.Left, PadButton.StickLeft]),
        Right = new([Key.D, Key.Right], [PadButton.Right, PadButton.StickRight]),
        Jump = new([Key.Space, Key.W, Key.Up], [PadButton.FaceDown]),
        Attack = new([Key.J, Key.X, Key.MouseRight], [PadButton.FaceLeft]),
        Switch = new([Key.L, Key.Q, Key.Tab], [PadButton.FaceUp]),
        Dash = new([Key.K, Key.C, Key.LeftShift], [PadButton.FaceRight]);

    /// <summary>Closes the topmost panel, or pauses a fight.</summary>
    public static readonly Control Back = new([Key.Escape], [PadButton.Select, PadButton.Start]);

    /// <summary>Switches auto-play in the dungeon on or off.</summary>
    public static readonly Control Auto = new([Key.R], [PadButton.LeftTrigger]);

    /// <summary>The hunters' three skills. The last one is the ultimate.</summary>
    public static readonly Control[] Skills =
    [
        new([Key.U, Key.Digit1], [PadButton.LeftShoulder]),
        new([Key.I, Key.Digit2], [PadButton.RightShoulder]),
        new([Key.O, Key.Digit3], [PadButton.RightTrigger]),
    ];

    /// <summary>The controls that move a hunter or use a skill: all but <see cref="Back"/> and <see cref="Auto"/>.</summary>
    public static readonly List<Control> HunterActions = [Left, Right, Jump, Attack, Switch, Dash, .. Skills];
}
