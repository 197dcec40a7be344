namespace Engine.Input;

/// <summary>What a player can ask of the game with keys or a pad.</summary>
public enum Control : byte { Left, Right, Jump, Attack, Switch, Dash, Skill1, Skill2, Skill3, Back, Auto }

/// <summary>Keys and pad as controls, whichever of a control's keys is used.</summary>
public static class Controls
{
    readonly record struct Binding(Control Control, Key[] Keys, PadButton[] Buttons);

    /// <summary>The one place where keys are bound, in the order of the controls; the README lists the same.</summary>
    static readonly Binding[] Bindings =
    [
        new(Control.Left, [Key.A, Key.Left], [PadButton.Left, PadButton.StickLeft]),
        new(Control.Right, [Key.D, Key.Right], [PadButton.Right, PadButton.StickRight]),
        new(Control.Jump, [Key.Space, Key.W, Key.Up], [PadButton.FaceDown]),
        new(Control.Attack, [Key.J, Key.X, Key.MouseRight], [PadButton.FaceLeft]),
        new(Control.Switch, [Key.L, Key.Q, Key.Tab], [PadButton.FaceUp]),
        new(Control.Dash, [Key.K, Key.C, Key.LeftShift], [PadButton.FaceRight]),
        new(Control.Skill1, [Key.U, Key.Digit1], [PadButton.LeftShoulder]),
        new(Control.Skill2, [Key.I, Key.Digit2], [PadButton.RightShoulder]),
        new(Control.Skill3, [Key.O, Key.Digit3], [PadButton.RightTrigger]),
        new(Control.Back, [Key.Escape], [PadButton.Select, PadButton.Start]),
        new(Control.Auto, [Key.R], [PadButton.LeftTrigger]),
    ];

    static readonly bool[] down = new bool[Bindings.Length], before = new bool[Bindings.Length];

    /// <summary>-1 to the left, 1 to the right. Of two directions held, the one pressed last counts.</summary>
    public static int Move { get; private set; }

    /// <summary>The direction was pressed in this frame; a change of direction counts.</summary>
    public static bool MoveIsFresh { get; private set; }

    /// <summary>Escape or the pad's back button: closes the top panel.</summary>
    public static bool BackWentDown => WentDown(Control.Back);

    public static bool IsDown(Control control) => down[(int)control];
    public static bool WentDown(Control control) => down[(int)control] && !before[(int)control];
    public static bool WentUp(Control control) => !down[(int)control] && before[(int)control];

    /// <summary>The first key or button of a control, for hints on the screen.</summary>
    public static Key KeyOf(Control control) => Bindings[(int)control].Keys[0];
    public static PadButton ButtonOf(Control control) => Bindings[(int)control].Buttons[0];

    internal static void BeginFrame()
    {
        down.CopyTo(before, 0);
        foreach (var binding in Bindings) down[(int)binding.Control] = IsHeld(binding);

        var direction = (IsDown(Control.Left), IsDown(Control.Right)) switch
        {
            (true, true) => WentDown(Control.Left) ? -1 : WentDown(Control.Right) ? 1 : Move,
            (true, false) => -1,
            (false, true) => 1,
            _ => 0,
        };
        MoveIsFresh = direction != 0 && direction != Move;
        Move = direction;
    }

    static bool IsHeld(in Binding binding)
    {
        if (!Devices.IsTyping)
            foreach (var key in binding.Keys)
                if (Devices.IsDown(key)) return true;
        foreach (var button in binding.Buttons)
            if (Devices.IsDown(button)) return true;
        return false;
    }

    internal static void Reset()
    {
        Array.Clear(down);
        Array.Clear(before);
        (Move, MoveIsFresh) = (0, false);
    }
}
