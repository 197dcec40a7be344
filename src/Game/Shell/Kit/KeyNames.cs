/*
 * Finds the control behind an action, then names its key or pad button from the current language
 * and pad make, so a text that was kept goes stale when either changes.
 */
using Engine.Input;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>The names of keys and pad buttons, as they are printed on them.</summary>
static class KeyNames
{
    // Symbols, which texts show as pictures
    const string Cross = "<sprite=4>", Circle = "<sprite=5>", Square = "<sprite=6>", Triangle = "<sprite=7>";

    /// <summary>
    /// Touch gets the keyboard's name too, as only Pad is told apart.
    /// </summary>
    public static string Of(ControlAction action, Device device) =>
        device == Device.Pad ? Of(ControlOf(action).Button) : Of(ControlOf(action).Key);

    /// <summary>
    /// Skills are found by their distance from Skill1, which gives index 0, so their order must
    /// match Controls.Skills. A new action that is no skill needs its own case, or it becomes a
    /// wrong index.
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
    /// Digits are counted from Digit0: Digit7 gives '0' + 7, so "7".
    /// </summary>
    static string Of(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => ((char)('0' + (key - Key.Digit0))).ToString(),
        Key.Space => LocalizationHandler.GetText("Common/SpaceKey"),
        _ => Devices.Printed(key),
    };

    static string Of(PadButton button)
    {
        // Buttons are matched by position, not letter: FaceDown is A on Xbox but B on Nintendo.
        var (xbox, playStation, nintendo) = button switch
        {
            PadButton.FaceDown => ("A", Cross, "B"),
            PadButton.FaceRight => ("B", Circle, "A"),
            PadButton.FaceLeft => ("X", Square, "Y"),
            PadButton.FaceUp => ("Y", Triangle, "X"),
            PadButton.LeftShoulder => ("LB", "L1", "L"),
            PadButton.RightShoulder => ("RB", "R1", "R"),
            PadButton.LeftTrigger => ("LT", "L2", "ZL"),
            PadButton.RightTrigger => ("RT", "R2", "ZR"),
            _ => (button.ToString(), button.ToString(), button.ToString()),
        };
        // Any other make gets the Xbox names.
        return Devices.PadMake switch { PadMake.PlayStation => playStation, PadMake.Nintendo => nintendo, _ => xbox };
    }
}
