using System.Globalization;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Sound;

namespace Game.Shell.Kit;

/// <summary>Chooses a number: with minus and plus, which run on while they are held, or typed into the field between them.</summary>
public sealed class Stepper : Component, IFrame
{
    const double RunsAfter = 0.4, Between = 0.07;   // seconds

    int value = 1, least = 1, most = 99;
    double next;
    bool hasRun;

    public Button minus = null!, plus = null!;
    public TextField field = null!;

    public event Action<int>? Changed;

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

    /// <summary>The bounds, both included; the value stays within them.</summary>
    public void SetUp(int least, int most, int value)
    {
        (this.least, this.most) = (least, most);
        Value = value;
    }

    protected override void OnCreated()
    {
        minus.Clicked += () => Click(-1);
        plus.Clicked += () => Click(1);
        foreach (var button in new[] { minus, plus })
            button.Pressed += () => (next, hasRun) = (Clock.RealNow + RunsAfter, false);
        field.Finished += Read;
        Refresh();
    }

    void Click(int way)
    {
        if (!hasRun) Value += way;
        hasRun = false;
    }

    public void Frame()
    {
        var way = plus.IsPressed ? 1 : minus.IsPressed ? -1 : 0;
        if (way == 0 || Clock.RealNow < next) return;
        (next, hasRun) = (Clock.RealNow + Between, true);
        Value += way;
        SoundManager.Play("Stepper.stepSFX");
    }

    /// <summary>What is no number leaves it as it was.</summary>
    void Read(string text) =>
        Value = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var typed) ? (int)Math.Clamp(typed, least, most) : value;

    void Refresh()
    {
        field.SetSilently(value.ToString(CultureInfo.InvariantCulture));
        (minus.Clickable, plus.Clickable) = (value > least, value < most);
    }
}
