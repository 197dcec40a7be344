using Engine.Objects;

namespace Game.Core.Data.Wallet;

/// <summary>
/// A balance that refills by one point per interval of local time up to its limit, also while the game is closed.
/// The save holds when the point in progress began.
/// </summary>
abstract class Refill
{
    const int TickSeconds = 1;

    readonly Component owner;
    readonly Action tick;

    protected Refill(Component owner) => (this.owner, tick) = (owner, Tick);

    protected abstract ref int Balance { get; }
    protected abstract ref long Since { get; }
    protected abstract ref bool IsRunning { get; }
    protected abstract int Limit { get; }
    protected abstract int SecondsPerPoint { get; }

    /// <summary>Adds points through the wallet, which calls <see cref="BalanceChanged"/>.</summary>
    protected abstract void Credit(int points);

    protected abstract void Started();
    protected abstract void SecondsLeft(int seconds);

    double Elapsed => (TimeManager.GetCurrentTime() - GameDay.FromTicks(Since)).TotalSeconds;

    /// <summary>Starts a countdown unless one is running.</summary>
    public void Start()
    {
        if (IsRunning) return;
        IsRunning = true;
        Since = TimeManager.GetCurrentTime().Ticks;
        Started();
        owner.CallLater(tick, TickSeconds);
    }

    public void BalanceChanged()
    {
        if (Balance < Limit)
        {
            Start();
            return;
        }
        IsRunning = false;
        owner.CancelCall(tick);
    }

    /// <summary>Credits what was earned while nothing counted, and goes on from there.</summary>
    public void CatchUp()
    {
        owner.CancelCall(tick);
        if (Balance >= Limit) return;

        Balance = Math.Max(0, Balance);
        if (!IsRunning)
        {
            Start();
            return;
        }

        var points = SecondsPerPoint > 0 ? (int)Math.Clamp(Elapsed / SecondsPerPoint, 0, Limit - Balance) : 0;
        if (Balance + points < Limit)
        {
            Since += points * (long)SecondsPerPoint * TimeSpan.TicksPerSecond;
            Started();
            owner.CallLater(tick, TickSeconds);
        }
        else IsRunning = false;
        Credit(points);
    }

    public void Tick()
    {
        var elapsed = (long)Elapsed;
        var left = (int)Math.Clamp(SecondsPerPoint - elapsed, 0, int.MaxValue);
        SecondsLeft(left);
        if (left > 0) owner.CallLater(tick, TickSeconds);
        else if (SecondsPerPoint > 0 && elapsed >= 2L * SecondsPerPoint) CatchUp();   // the machine slept
        else
        {
            IsRunning = false;
            Credit(1);
        }
    }
}
