using Engine.Interface;
using Engine.Objects;
using Game.Core;

namespace Game.Shell;

/// <summary>The timer of a fight: counts seconds down, and calls back one second after it has shown 0. Visible while it runs.</summary>
public sealed class TimerWatch : Component
{
    public Label timeText = null!;

    /// <summary>Seconds left.</summary>
    int time;

    /// <summary>Reports the remaining seconds whenever they change.</summary>
    public event Action<int>? onTimePass;

    Action? onDone;   // called at the end

    /// <summary>
    /// Starts the countdown from a number of seconds, and returns the timer itself. Replaces a running countdown.
    /// </summary>
    public TimerWatch SetUp(int totalTime, Action onDone)
    {
        (time, this.onDone) = (totalTime, onDone);
        Object.Show();
        CancelCall(CountDown);
        CountDown();
        return this;
    }

    /// <summary>Shows and reports the remaining seconds, every second. Ends the countdown after 0.</summary>
    void CountDown()
    {
        if (time < 0)
        {
            Object.Hide();
            onDone?.Invoke();
            return;
        }
        timeText.Text = GameUtility.Duration(TimeSpan.FromSeconds(time));
        onTimePass?.Invoke(time--);
        CallLater(CountDown, 1);
    }

    /// <summary>Pauses the countdown until <see cref="Resume"/>.</summary>
    public void Pause() => CancelCall(CountDown);

    public void Resume()
    {
        if (Object.Shown && !HasCall(CountDown)) CallLater(CountDown, 1);
    }

    /// <summary>Stops without calling back.</summary>
    public void Clear()
    {
        CancelCall(CountDown);
        Object.Hide();
    }
}
