using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Rewards;

namespace Game.Village.Progression.Days;

/// <summary>A choice of the forest watch: its reward, and a candle whose length shows its duration.</summary>
public sealed class ForestWatchOption : Component, IFrame
{
    const float LongestCandleHeight = 128;   // for the longest watch, in canvas units, without the 12 that every candle has
    const float LongestWatchHours = 12;
    const float HoverOffset = -12;   // how far the sheet moves while the choice is selected, in canvas units; negative is down
    const float ShakeFrames = 24;   // how long the sheet shakes when the daily limit is reached

    public Image rewardImg = null!;
    public Image ring = null!;   // around the sheet, shown while the choice is selected
    public Label detailText = null!;   // the reward and the duration
    public Label limitText = null!;   // how often the choice is left today

    /// <summary>The choice's paper. Moves down a little while the mouse is over it or the choice is selected.</summary>
    public GameObject sheet = null!;

    public Rect wax = null!;   // the candle's body
    public GameObject flame = null!;   // the candle's flame, hidden when the choice is used up today

    int index;   // in the list of choices
    Vector2 restPosition;   // of the sheet while the choice is not selected
    float offset;   // the sheet's current vertical offset, in canvas units
    float shakeFramesLeft;
    bool isLeft;   // the choice can still be made today

    /// <param name="numClaim">How often this choice was made today.</param>
    /// <param name="index">The index in the list of choices.</param>
    public void SetUp(OfflineRewardDataSO.OfflineRewardOptionInfo info, int numClaim, int index)
    {
        this.index = index;
        var item = ItemData.Of(info.id);
        rewardImg.Sprite = item.Picture;
        var hours = string.Format(LocalizationHandler.GetText("Common/Hours", "{0}h"), info.timeClaim);
        var time = string.Format(LocalizationHandler.GetText("ForestWatch/DetailText", "in {0}"), hours);
        detailText.Text = $"{ItemDetails.Counted(item, OfflineRewardPanel.AmountOf(info))}\n{time}";
        wax.Height = 12 + LongestCandleHeight * MathF.Pow(info.timeClaim / LongestWatchHours, 0.62f);   // even an hour's candle is visible
        UpdateOption(info.num, numClaim);
    }

    /// <summary>Shows how often the choice is left today. It turns grey once it is used up.</summary>
    /// <param name="num">How often this choice can be made per day.</param>
    /// <param name="numClaim">How often this choice was made today.</param>
    public void UpdateOption(int num, int numClaim)
    {
        isLeft = numClaim < num;
        limitText.Text = string.Format(LocalizationHandler.GetText("Dungeon/AutoRemain"), Math.Max(0, num - numClaim));
        flame.Shown = isLeft;
        foreach (var image in sheet.AllBelow<Image>(includeHidden: true)) image.grey = isLeft ? 0 : 1;
    }

    /// <summary>Called by a click: starts this watch, or shakes if its daily limit is reached.</summary>
    public void OnSelect()
    {
        if (!OfflineRewardPanel.Instance!.OnSelect(index)) shakeFramesLeft = ShakeFrames;
    }

    protected override void OnCreated() => restPosition = sheet.Placement!.At;

    public void Frame()
    {
        var isChosen = isLeft && (Pointers.Hovered?.Get<ForestWatchOption>()?.Object ?? Selection.Current) == Object;
        ring.Object.Shown = isChosen;
        offset += ((isChosen ? HoverOffset : 0) - offset) * 0.3f;
        if (shakeFramesLeft > 0) shakeFramesLeft--;
        sheet.Placement!.At = restPosition + new Vector2(MathF.Sin(shakeFramesLeft * MathF.PI / 4) * shakeFramesLeft / 2, offset);
    }
}
