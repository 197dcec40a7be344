using System.Globalization;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Kit;

/// <summary>Lets the player choose a number, with a minus and a plus button or by typing it.</summary>
public sealed class Stepper : Component, IFrame
{
    int value = 1, least = 1, most = 99;
    StepButtons steps = null!;

    public Button minus = null!, plus = null!;
    public TextField field = null!;

    /// <summary>Raised with the new number, also if code has set it.</summary>
    public event Action<int>? Changed;

    /// <summary>The chosen number. Numbers beyond the bounds are moved to the nearest bound.</summary>
    public int Value
    {
        get => value;
        set
        {
            var wanted = Math.Clamp(value, least, Math.Max(least, most));
            var isNew = wanted != this.value;
            this.value = wanted;
            Refresh();
            if (isNew) Changed?.Invoke(wanted);
        }
    }

    /// <summary>Sets the bounds, both included, and the value.</summary>
    public void SetUp(int least, int most, int value)
    {
        (this.least, this.most) = (least, most);
        Value = value;
    }

    protected override void OnCreated()
    {
        steps = new StepButtons(minus, plus, direction => Value += direction);
        field.Changed += Read;   // a price follows while the player types, not only with the click that pays it
        field.Finished += Read;
        Refresh();
    }

    public void Frame()
    {
        if (steps.Run()) SoundManager.Play("Stepper.stepSFX");
    }

    /// <summary>Takes over the typed number. For any other text, the old number returns.</summary>
    void Read(string text)
    {
        // Keyboards of some languages type other digits, such as ３ or ๓.
        var plain = string.Concat(text.Select(static letter => char.IsDigit(letter) ? (char)('0' + (int)char.GetNumericValue(letter)) : letter));
        Value = long.TryParse(plain, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var typed) ? (int)Math.Clamp(typed, least, most) : value;
    }

    void Refresh()
    {
        if (!field.IsEditing) field.SetSilently(value.ToString(CultureInfo.InvariantCulture));
        (minus.Clickable, plus.Clickable) = (value > least, value < most);
    }
}
