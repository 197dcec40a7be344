/*
 * Looks up the control behind an action, then names that control's pad button or its key,
 * depending on the device.
 */
using Engine.Input;
using Game.Shell;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>What stands on the key or pad button of a control.</summary>
static class KeyNames
{
    public static string Of(ControlAction action, Device device) =>
        device == Device.Pad ? Devices.LabelOf(ControlOf(action).Button) : Of(ControlOf(action).Key);

    /// <summary>
    /// Skills fall to the last case, so their actions must follow Skill1 in the order of
    /// Controls.Skills.
    /// </summary>
    public static Control ControlOf(ControlAction action) => action switch
    {
        ControlAction.MoveLeft => Controls.Left,
        ControlAction.MoveRight => Controls.Right,
        ControlAction.Jump => Controls.Jump,
        ControlAction.Attack => Controls.Attack,
        ControlAction.Switch => Controls.Switch,
        ControlAction.Dash => Controls.Dash,
        _ => Controls.Skills[action - ControlAction.Skill1],
    };

    /// <summary>
    /// Digit5 gives '0' + 5, so "5" instead of the enum name "Digit5".
    /// </summary>
    static string Of(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => ((char)('0' + (key - Key.Digit0))).ToString(),
        _ => key.ToString(),
    };
}
