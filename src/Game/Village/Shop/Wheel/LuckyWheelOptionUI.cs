using System.Globalization;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Wheel;

/// <summary>One field of the wheel with its prize. The pointer names it.</summary>
public sealed class LuckyWheelOptionUI : Component, INamed
{
    public Image rewardIcon = null!;
    public Label amountTmp = null!;

    /// <summary>Lit when the wheel has come to rest here.</summary>
    public GameObject light = null!;

    [NotAuthored] public LuckyWheelDataSO.LuckyWheelRewardOptionInfo info;

    string? INamed.Name => string.IsNullOrEmpty(info.id) ? null : ItemDetails.NameOf(SheetDataManager.Instance.itemDictionaryData.GetById(info.id));

    /// <param name="showsChance">Its chance in place of the amount.</param>
    public void SetUp(LuckyWheelDataSO.LuckyWheelRewardOptionInfo info, bool showsChance = false)
    {
        this.info = info;
        var item = SheetDataManager.Instance.itemDictionaryData.GetById(info.id);
        rewardIcon.Sprite = item.ToIcon() is { } icon ? SpriteLibrary.Get(icon) : null;
        amountTmp.Text = showsChance ? info.rate.ToString("0.##", CultureInfo.InvariantCulture) + "%" : GameUtility.Amount(info.amount);
        light.Hide();
    }

    public void Glow() => light.Show();
}
