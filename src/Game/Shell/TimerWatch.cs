using Engine.Interface;
using Engine.Objects;
using Game.Core;

namespace Game.Shell;

/// <summary>Counts whole seconds down on the screen and calls back one second after it has shown 0.</summary>
public sealed class TimerWatch : Component
{
    public Label? timeText;

    [NotAuthored] public int time;
    Action? onDone;

    public TimerWatch SetUp(int seconds, Action? onDone)
    {
        (time, this.onDone) = (seconds, onDone);
        Object.Show();
        CancelCall(CountDown);
        CountDown();
        return this;
    }

    public void CountDown()
    {
        if (time < 0)
        {
            onDone?.Invoke();
            Object.Hide();
            return;
        }
        if (timeText is not null) timeText.Text = GameUtility.Clock(TimeSpan.FromSeconds(time));
        time--;
        CallLater(CountDown, 1);
    }

    /// <summary>Stops without calling back.</summary>
    public void Clear()
    {
        CancelCall(CountDown);
        Object.Hide();
    }
}
