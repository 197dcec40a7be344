using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.Home;

namespace Game.Village.Progression.Objectives;

/// <summary>A banner that announces a reached objective for some seconds, in the village and during fights.</summary>
public sealed class QuestCompleteNotiBanner : SinglePanel<QuestCompleteNotiBanner>
{
    const float SecondsShown = 3, Unlimited = 100_000;   // "Unlimited" is a width for measuring texts
    const float MinWidth = 480, MaxWidth = 1000, WidthWithoutText = 255;   // canvas units

    /// <summary>
    /// How far the banner may reach to the left of the middle, and its vertical position, so that it covers neither a level's goals
    /// nor the village's medals.
    /// </summary>
    static readonly Vector2 inLevel = new(315, -159), inVillage = new(141, -345);

    /// <summary>The kind of objective, such as "Daily quest", and its text.</summary>
    public Label titleText = null!, detailText = null!;
    public Image sign = null!;

    /// <summary>The threads that hold the banner. Hidden in the village, where they would cross the wallet.</summary>
    public GameObject threads = null!;

    public override PanelLayer Layer => PanelLayer.Toast;

    /// <summary>Whether the text fits into the banner. Writes it there to measure it.</summary>
    public bool HasRoomFor(string detail)
    {
        detailText.Text = detail;
        ((Rect)Object.Placement!).Width = Unlimited;
        return detailText.TextSize.X <= MaxWidth - WidthWithoutText;
    }

    /// <summary>Shows the banner and closes it after some seconds. If it is already open, replaces its text.</summary>
    public void SetUp(string title, string detail, Sprite picture)
    {
        (titleText.Text, detailText.Text, sign.Sprite) = (title, detail, picture);
        var rect = (Rect)Object.Placement!;
        rect.Width = MaxWidth;
        rect.Width = Math.Clamp(WidthWithoutText + Math.Max(titleText.TextSize.X, detailText.TextSize.X), MinWidth, MaxWidth);
        threads.Shown = HomeController.Instance is not { Object.IsActive: true };
        var place = threads.Shown ? inLevel : inVillage;
        rect.At = new Vector2(Math.Max(0, rect.Width / 2 - place.X), place.Y);
        SoundManager.Play("QuestCompleteNotiBanner.showSFX");
        if (!IsOpen) Active();
        CancelCall(Close);
        CallLater(Close, SecondsShown);
    }

    /// <summary>Called by the banner's animation: plays a sound.</summary>
    public void Stamp() => SoundManager.Play("QuestCompleteNotiBanner.stampSFX");
}
