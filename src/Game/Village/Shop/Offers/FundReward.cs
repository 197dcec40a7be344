using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Offers;

/// <summary>A reward of a growth fund, drawn as a fruit. It glows when it can be claimed.</summary>
public sealed class FundReward : Component, IHasTooltip
{
    static readonly Color LockedColor = Color.Parse("#b9a3c8"), ClaimedColor = Color.Parse("#5b4a78");   // tints of the picture

    Action? onClick;
    RewardPackage? reward;

    /// <summary>The picture of the reward.</summary>
    public Image picture = null!;

    /// <summary>The tag behind the amount. Its drawing shows whether the reward can be claimed.</summary>
    public Image tag = null!;
    public Label amount = null!;

    public GameObject glow = null!;   // marks a reward that can be claimed
    public GameObject check = null!;   // marks a claimed reward
    public GameObject notice = null!;   // the red dot on a reward that can be claimed

    string? IHasTooltip.Tooltip => reward is { } line ? ItemDetails.NameOf(line.item) : null;

    /// <param name="isAvailable">The reward can be claimed now.</param>
    /// <param name="onClick">Called for each click, even if the reward cannot be claimed.</param>
    public void SetUp(RewardPackage reward, bool isClaimed, bool isAvailable, Action onClick)
    {
        (this.reward, this.onClick) = (reward, onClick);
        picture.Sprite = reward.item.Picture;
        picture.color = isClaimed ? ClaimedColor : isAvailable ? Color.White : LockedColor.WithAlpha(0.8f);
        tag.Sprite = SpriteLibrary.Get(isClaimed ? "shop/fund-tag-done" : isAvailable ? "shop/fund-tag-ready" : "shop/fund-tag");
        amount.Text = GameUtility.Amount(reward.amount);
        amount.color = isClaimed ? Palette.Ink2 : Palette.Ink;
        (glow.Shown, notice.Shown, check.Shown) = (isAvailable, isAvailable, isClaimed);
    }

    /// <summary>Reports a click on the reward. The fund then claims all rewards that are due.</summary>
    public void Click() => onClick?.Invoke();
}
