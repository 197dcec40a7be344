using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Village.Shop.Market;

namespace Game.Village.Shop.Wheel;

/// <summary>One field of the wheel with its prize. The pointer names it.</summary>
public sealed class LuckyWheelOptionUI : Component
{
    public ItemLine prize = null!;
    public Label amountTmp = null!;

    /// <summary>Lit when the wheel has come to rest here.</summary>
    public GameObject light = null!;

    /// <param name="showsChance">Its chance in place of the amount.</param>
    public void SetUp(LuckyWheelDataSO.LuckyWheelRewardOptionInfo info, bool showsChance = false)
    {
        prize.SetUp(info.id, info.amount);
        amountTmp.Text = showsChance ? GameUtility.Percent(info.rate) : GameUtility.Amount(info.amount);
        light.Hide();
    }

    public void Glow() => light.Show();
}
