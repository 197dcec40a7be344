using Engine.Input;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>What stands on the key or pad button of a control.</summary>
static class KeyNames
{
    public static string Of(ControlAction action, Device device)
    {
        var control = action switch
        {
            ControlAction.MoveLeft => Control.Left,
            ControlAction.MoveRight => Control.Right,
            ControlAction.Jump => Control.Jump,
            ControlAction.Attack => Control.Attack,
            ControlAction.Switch => Control.Switch,
            ControlAction.Dash => Control.Dash,
            _ => (Control)((int)Control.Skill1 + (action - ControlAction.Skill1)),
        };
        return device == Device.Pad ? Of(Controls.ButtonOf(control)) : Of(Controls.KeyOf(control));
    }

    static string Of(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => ((char)('0' + (key - Key.Digit0))).ToString(),
        _ => key.ToString(),
    };

    static string Of(PadButton button) => button switch
    {
        PadButton.FaceDown => "A",
        PadButton.FaceRight => "B",
        PadButton.FaceLeft => "X",
        PadButton.FaceUp => "Y",
        PadButton.LeftShoulder => "LB",
        PadButton.RightShoulder => "RB",
        PadButton.LeftTrigger => "LT",
        PadButton.RightTrigger => "RT",
        _ => button.ToString(),
    };
}
