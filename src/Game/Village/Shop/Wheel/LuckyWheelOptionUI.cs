using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Village.Shop.Market;

namespace Game.Village.Shop.Wheel;

/// <summary>A segment of the lucky wheel with its prize.</summary>
public sealed class LuckyWheelOptionUI : Component
{
    public ItemLine prize = null!;

    /// <summary>The prize's amount, or its chance.</summary>
    public Label amountTmp = null!;

    /// <summary>Shown when the wheel has stopped at this segment.</summary>
    public GameObject light = null!;

    /// <summary>Shows a prize, without the light.</summary>
    /// <param name="showsChance">Shows the prize's chance instead of its amount.</param>
    public void SetUp(LuckyWheelDataSO.LuckyWheelRewardOptionInfo info, bool showsChance = false)
    {
        prize.SetUp(info.id, info.amount);
        amountTmp.Text = showsChance ? GameUtility.Percent(info.rate) : GameUtility.Amount(info.amount);
        light.Hide();
    }

    public void Highlight() => light.Show();
}
