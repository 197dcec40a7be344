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
    const float SecondsShown = 3;
    const float WidthWhileMeasuring = 100_000;   // width of the banner while a text is measured, in canvas units
    const float MinWidth = 480;   // of the banner, in canvas units
    const float MaxWidth = 1000;   // of the banner, in canvas units
    const float WidthWithoutText = 255;   // of the icon and the margins, in canvas units

    /// <summary>
    /// In a level: how far the banner may reach to the left of the middle, and its vertical position, in canvas units. Otherwise
    /// it would cover the level's goals.
    /// </summary>
    static readonly Vector2 inLevel = new(315, -159);

    /// <summary>Like <see cref="inLevel"/>, but in the village, where the banner must not cover the medals.</summary>
    static readonly Vector2 inVillage = new(141, -345);

    public Label titleText = null!;   // the kind of objective, such as "Daily quest"
    public Label detailText = null!;   // the objective
    public Image sign = null!;

    /// <summary>The threads that hold the banner. Hidden in the village, where they would cross the wallet.</summary>
    public GameObject threads = null!;

    public override PanelLayer Layer => PanelLayer.Toast;

    /// <summary>Whether the text fits into the banner. Writes it there to measure it.</summary>
    public bool HasRoomFor(string detail)
    {
        detailText.Text = detail;
        ((Rect)Object.Placement!).Width = WidthWhileMeasuring;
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
