using Engine.Interface;
using Engine.Time;

namespace Game.Shell.Kit;

/// <summary>
/// A minus and a plus button. A click is one step; a held button repeats, faster and faster. The owner calls
/// <see cref="Run"/> every frame.
/// </summary>
public sealed class StepButtons
{
    const double SecondsBeforeRepeat = 0.4;
    const double FirstInterval = 0.07, LeastInterval = 0.02;   // seconds between two steps of a held button
    const double IntervalFactor = 0.95;   // each interval relative to the one before

    readonly Button minus, plus;
    readonly Action<int> step;   // called with -1 or 1
    double next;   // real time of the next step of a held button
    double interval;   // seconds from that step to the following one
    bool hasRepeated;   // since the button was pressed

    /// <param name="step">Called with -1 or 1.</param>
    public StepButtons(Button minus, Button plus, Action<int> step)
    {
        (this.minus, this.plus, this.step) = (minus, plus, step);
        minus.Clicked += () => Click(-1);
        plus.Clicked += () => Click(1);
        foreach (var button in new[] { minus, plus }) button.Pressed += WaitForRepeat;
    }

    /// <summary>Waits for the first repetition again.</summary>
    void WaitForRepeat() => (next, interval, hasRepeated) = (Clock.RealNow + SecondsBeforeRepeat, FirstInterval, false);

    /// <summary>
    /// Makes a step, unless the click only ends a repetition. Keys click when they are pressed, not when they are released.
    /// </summary>
    void Click(int direction)
    {
        if (!hasRepeated) step(direction);
        WaitForRepeat();
    }

    /// <summary>Called every frame. Makes a step if a held button has to repeat, and returns whether it did.</summary>
    public bool Run()
    {
        var direction = IsHeld(plus) ? 1 : IsHeld(minus) ? -1 : 0;
        hasRepeated &= direction != 0;   // a key may click next, without a press
        if (direction == 0 || Clock.RealNow < next) return false;
        interval = Math.Max(LeastInterval, interval * IntervalFactor);
        (next, hasRepeated) = (Clock.RealNow + interval, plus.IsPressed || minus.IsPressed);
        step(direction);
        return true;
    }

    static bool IsHeld(Button button) => button.IsPressed || button is { Clickable: true, IsActive: true } && Selection.Holds(button.Object);
}
