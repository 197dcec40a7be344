/*
 * Follows the recharge of one currency: SetUp subscribes to the manager's event and shows the
 * object, matching events rewrite the label, and OnDisabled unsubscribes.
 */
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Wallet;

namespace Game.Shell.Wallet;

/// <summary>The time below a counter until the next energy point or tower ticket.</summary>
public sealed class EnergyTimeRestorePopUp : Component
{
    public Label? timeText;
    public CurrencyType currency;

    public void SetUp()
    {
        // Without this, a repeated SetUp would subscribe twice and handle each event twice.
        StopListening();
        CurrencyManager.Instance.onChargeTimeUpdate += OnChargeTime;
        // Fills the label now, so that no old time stays until the next event.
        Write(CurrencyManager.Instance.SecondsLeft(CurrencyKind.Of(currency)!));
        Object.Show();
    }

    void OnChargeTime(CurrencyKind kind, int second)
    {
        if (kind.Type == currency) Set(second);
    }

    /// <summary>Shows the remaining time. Hides at 0.</summary>
    public void Set(int second)
    {
        Write(second);
        if (second <= 0) Hide();
    }

    /// <summary>
    /// A negative time, such as -3, is written as 0 seconds.
    /// </summary>
    void Write(int second) => timeText?.Text = GameUtility.Duration(TimeSpan.FromSeconds(Math.Max(0, second)));

    public void Hide() => Object.Hide();

    protected override void OnDisabled() => StopListening();

    void StopListening()
    {
        if (CurrencyManager.Instance != null) CurrencyManager.Instance.onChargeTimeUpdate -= OnChargeTime;
    }
}
