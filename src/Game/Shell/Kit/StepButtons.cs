using Engine.Interface;
using Engine.Time;

namespace Game.Shell.Kit;

/// <summary>
/// A minus and a plus button. A click is one step; a held button repeats, faster and faster. The owner calls
/// <see cref="Run"/> every frame.
/// </summary>
public sealed class StepButtons
{
    const double SecondsBeforeRepeat = 0.4, FirstInterval = 0.07, LeastInterval = 0.02;   // seconds
    const double IntervalFactor = 0.95;

    readonly Button minus, plus;
    readonly Action<int> step;
    double next, interval;   // real time of the next repetition; seconds between two
    bool hasRepeated;

    /// <param name="step">Called with -1 or 1.</param>
    public StepButtons(Button minus, Button plus, Action<int> step)
    {
        (this.minus, this.plus, this.step) = (minus, plus, step);
        minus.Clicked += () => Click(-1);
        plus.Clicked += () => Click(1);
        foreach (var button in new[] { minus, plus }) button.Pressed += Begin;
    }

    /// <summary>Starts the wait for the first repetition.</summary>
    void Begin() => (next, interval, hasRepeated) = (Clock.RealNow + SecondsBeforeRepeat, FirstInterval, false);

    /// <summary>Ignores the click at the end of a repetition. Keys click when they are pressed, not when they are released.</summary>
    void Click(int direction)
    {
        if (!hasRepeated) step(direction);
        Begin();
    }

    /// <summary>Called every frame. Makes a step if a held button has to repeat, and returns whether it did.</summary>
    public bool Run()
    {
        var direction = IsHeld(plus) ? 1 : IsHeld(minus) ? -1 : 0;
        if (direction == 0 || Clock.RealNow < next) return false;
        interval = Math.Max(LeastInterval, interval * IntervalFactor);
        (next, hasRepeated) = (Clock.RealNow + interval, plus.IsPressed || minus.IsPressed);
        step(direction);
        return true;
    }

    static bool IsHeld(Button button) => button.IsPressed || button is { Clickable: true, IsActive: true } && Selection.Holds(button.Object);
}
