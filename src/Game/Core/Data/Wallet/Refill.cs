using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>
/// Refills a balance by one point per interval, up to its limit, also while the game is closed. The save holds when the
/// current interval began.
/// </summary>
sealed class Refill
{
    const int TickSeconds = 1;   // from one check of the countdown to the next

    readonly CurrencyManager owner;
    readonly CurrencyKind kind;
    readonly CurrencyKind.Refilling rule;
    readonly Action tick;

    public Refill(CurrencyManager owner, CurrencyKind kind) => (this.owner, this.kind, rule, tick) = (owner, kind, kind.Refills!, Tick);

    ref int Balance => ref kind.Balance!(owner.currency);

    /// <summary>When the refill of the next point began, in ticks of local time.</summary>
    ref long Since => ref rule.Since(owner.currency);
    ref bool IsRunning => ref rule.IsRunning(owner.currency);
    int Limit => rule.Limit(owner.currency);
    int SecondsPerPoint => rule.SecondsPerPoint(SheetDataManager.Instance.gameInfo);

    /// <summary>Adds points through the wallet, which calls <see cref="BalanceChanged"/>.</summary>
    void AddPoints(int points) => owner.Change(kind, points, Place.Recharge);

    /// <summary>Seconds until the next point.</summary>
    public int SecondsLeft => (int)Math.Clamp(SecondsPerPoint - (long)SecondsElapsed, 0, int.MaxValue);

    /// <summary>Seconds until the balance has risen to an amount.</summary>
    public double SecondsUntil(int amount) => SecondsLeft + (amount - Balance - 1.0) * SecondsPerPoint;

    /// <summary>Seconds since the refill of the next point began.</summary>
    double SecondsElapsed => (TimeManager.GetCurrentTime() - GameDay.FromTicks(Since)).TotalSeconds;

    /// <summary>Starts a countdown unless one is running.</summary>
    public void StartCountdown()
    {
        if (IsRunning) return;
        IsRunning = true;
        Since = TimeManager.GetCurrentTime().Ticks;
        CurrencyManager.ReportCountdown(kind);
        owner.CallLater(tick, TickSeconds);
    }

    /// <summary>Called after each change of the balance: starts the countdown if it is below its limit, else stops it.</summary>
    public void BalanceChanged()
    {
        if (Balance < Limit)
        {
            StartCountdown();
            return;
        }
        IsRunning = false;
        owner.CancelCall(tick);
    }

    /// <summary>Adds all points that are due, for example after the game was closed, and continues the countdown.</summary>
    public void CatchUp()
    {
        owner.CancelCall(tick);
        if (Balance >= Limit)
        {
            IsRunning = false;   // the tables may have lowered the limit since
            return;
        }

        Balance = Math.Max(0, Balance);
        if (!IsRunning)
        {
            StartCountdown();
            return;
        }

        var points = SecondsPerPoint > 0 ? (int)Math.Clamp(SecondsElapsed / SecondsPerPoint, 0, Limit - Balance) : 0;
        if (Balance + points < Limit)
        {
            Since += points * (long)SecondsPerPoint * TimeSpan.TicksPerSecond;
            CurrencyManager.ReportCountdown(kind);
            owner.CallLater(tick, TickSeconds);
        }
        else IsRunning = false;
        AddPoints(points);
    }

    /// <summary>Runs every second during a countdown: reports the time left, and adds the point at the end.</summary>
    public void Tick()
    {
        var left = SecondsLeft;
        owner.ReportSecondsLeft(kind, left);
        if (left > 0) owner.CallLater(tick, TickSeconds);
        else if (SecondsPerPoint > 0) CatchUp();   // several points may be due, if the game was stopped for a while
        else
        {
            IsRunning = false;
            AddPoints(1);
        }
    }
}
