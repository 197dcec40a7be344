using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Wallet;

namespace Game.Shell.Wallet;

/// <summary>The small countdown below a counter: minutes and seconds until the next point of energy or the next tower ticket.</summary>
public sealed class EnergyTimeRestorePopUp : Component
{
    public Label? timeText;
    public CurrencyType currency;

    public void SetUp()
    {
        StopListening();
        CurrencyManager.Instance.onChargeTimeUpdate += OnChargeTime;
        Write(CurrencyManager.Instance.SecondsLeft(CurrencyKind.Of(currency)!));
        Object.Show();
    }

    void OnChargeTime(CurrencyKind kind, int second)
    {
        if (kind.Type == currency) Set(second);
    }

    /// <summary>Writes the time left; at 0 it hides.</summary>
    public void Set(int second)
    {
        Write(second);
        if (second <= 0) Hide();
    }

    void Write(int second) => timeText?.Text = GameUtility.Duration(TimeSpan.FromSeconds(Math.Max(0, second)));

    public void Hide() => Object.Hide();

    protected override void OnDisabled() => StopListening();

    void StopListening()
    {
        if (CurrencyManager.Instance != null) CurrencyManager.Instance.onChargeTimeUpdate -= OnChargeTime;
    }
}
