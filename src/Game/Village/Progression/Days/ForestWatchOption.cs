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
    // Height and offset in canvas units. The sheet shakes when the daily limit is reached.
    const float LongestCandleHeight = 128, LongestWatchHours = 12, HoverOffset = -12, ShakeFrames = 24;

    public Image rewardImg = null!, ring = null!;
    public Label detailText = null!, limitText = null!;

    /// <summary>Moves forward while the mouse is over it.</summary>
    public GameObject sheet = null!;

    /// <summary>The candle's body and flame.</summary>
    public Rect wax = null!;
    public GameObject flame = null!;

    int index;   // in the list of choices
    Vector2 restPosition;   // of the sheet while the mouse is elsewhere
    float offset, shakeFramesLeft;   // the sheet's current vertical offset; frames
    bool isLeft;   // it can still be chosen today

    /// <param name="numClaim">How often it was chosen today.</param>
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
    /// <param name="num">How often it can be chosen per day.</param>
    /// <param name="numClaim">How often it was chosen today.</param>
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
        var isChosen = isLeft && (Get<Button>()!.IsHovered || Selection.Current == Object);
        ring.Object.Shown = isChosen;
        offset += ((isChosen ? HoverOffset : 0) - offset) * 0.3f;
        if (shakeFramesLeft > 0) shakeFramesLeft--;
        sheet.Placement!.At = restPosition + new Vector2(MathF.Sin(shakeFramesLeft * MathF.PI / 4) * shakeFramesLeft / 2, offset);
    }
}
