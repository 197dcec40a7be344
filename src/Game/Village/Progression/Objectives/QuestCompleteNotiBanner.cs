using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.Home;

namespace Game.Village.Progression.Objectives;

/// <summary>Comes down on two threads when an objective is reached, in the village and in battles, and goes up by itself.</summary>
public sealed class QuestCompleteNotiBanner : SinglePanel<QuestCompleteNotiBanner>
{
    const float Stands = 3;
    const float Shortest = 480, Longest = 1000, Beside = 255;   // units: the sign and the edges take their part
    const float RoomToLeft = 315;   // from the middle: there stand a level's goals
    const float BelowTop = -159, BelowMedals = -345;   // the village's medals stay in sight

    /// <summary>Who has the task, and what it was.</summary>
    public Label titleText = null!, detailText = null!;
    public Image sign = null!;

    public override PanelLayer Layer => PanelLayer.Toast;

    public void SetUp(string title, string detail, Sprite picture)
    {
        (titleText.Text, detailText.Text, sign.Sprite) = (title, detail, picture);
        var rect = (Rect)Object.Placement!;
        rect.Width = Longest;
        rect.Width = Math.Clamp(Beside + Math.Max(titleText.TextSize.X, detailText.TextSize.X), Shortest, Longest);
        rect.At = new Vector2(Math.Max(0, rect.Width / 2 - RoomToLeft), HomeController.Instance is { Object.IsActive: true } ? BelowMedals : BelowTop);
        SoundManager.Play("QuestCompleteNotiBanner.showSFX");
        if (!IsOpen) Active();
        CancelCall(Close);
        CallLater(Close, Stands);
    }

    /// <summary>Its motion calls it.</summary>
    public void Stamp() => SoundManager.Play("QuestCompleteNotiBanner.stampSFX");
}
