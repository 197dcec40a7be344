using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>Shows the key or pad button of a control. Hidden while the player uses touch.</summary>
public sealed class KeyCap : Component, IFrame
{
    const float LeastWidth = 42, MostWidth = 400;   // canvas units
    const float Border = 11;   // on each side of the text, in canvas units

    public Label keyName = null!;

    ControlAction action;
    Device device;
    (PadMake, LanguageKey) shown;   // the pad and language for which the name was written

    /// <summary>Shows the key for this device. Hides the cap for touch.</summary>
    public void Show(ControlAction action, Device device)
    {
        (this.action, this.device, shown) = (action, device, Current);
        Object.Shown = device != Device.Touch;
        keyName.Text = KeyNames.Of(action, device);
        var cap = Get<Rect>()!;
        cap.Width = MostWidth;   // measured without shrinking the text
        cap.Width = Math.Max(LeastWidth, keyName.TextSize.X + 2 * Border);
    }

    /// <summary>
    /// Writes the name again when the pad or the language has changed: pads differ in their symbols, languages in the names
    /// of keys.
    /// </summary>
    public void Frame()
    {
        if (shown != Current) Show(action, device);
    }

    /// <summary>The pad and the language that are in use now.</summary>
    static (PadMake, LanguageKey) Current => (Devices.PadMake, LocalizationHandler.LANGUAGE);
}
