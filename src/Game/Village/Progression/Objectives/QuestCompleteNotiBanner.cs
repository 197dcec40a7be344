using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.Home;

namespace Game.Village.Progression.Objectives;

/// <summary>Comes down when an objective is reached, in the village and in battles, and goes up by itself.</summary>
public sealed class QuestCompleteNotiBanner : SinglePanel<QuestCompleteNotiBanner>
{
    const float Stands = 3, Endless = 100_000;
    const float Shortest = 480, Longest = 1000, Beside = 255;   // units: the sign and the edges take their part

    /// <summary>How far it may reach to the left of the middle, and how deep it hangs: a level's goals and the village's medals stay in sight.</summary>
    static readonly Vector2 inLevel = new(315, -159), inVillage = new(141, -345);

    /// <summary>Who has the task, and what it was.</summary>
    public Label titleText = null!, detailText = null!;
    public Image sign = null!;

    /// <summary>Not in the village, where they would run through the wallet's numbers and the medals.</summary>
    public GameObject threads = null!;

    public override PanelLayer Layer => PanelLayer.Toast;

    /// <summary>Nothing of it would be cut off.</summary>
    public bool HasRoomFor(string detail)
    {
        detailText.Text = detail;
        ((Rect)Object.Placement!).Width = Endless;
        return detailText.TextSize.X <= Longest - Beside;
    }

    public void SetUp(string title, string detail, Sprite picture)
    {
        (titleText.Text, detailText.Text, sign.Sprite) = (title, detail, picture);
        var rect = (Rect)Object.Placement!;
        rect.Width = Longest;
        rect.Width = Math.Clamp(Beside + Math.Max(titleText.TextSize.X, detailText.TextSize.X), Shortest, Longest);
        threads.Shown = HomeController.Instance is not { Object.IsActive: true };
        var place = threads.Shown ? inLevel : inVillage;
        rect.At = new Vector2(Math.Max(0, rect.Width / 2 - place.X), place.Y);
        SoundManager.Play("QuestCompleteNotiBanner.showSFX");
        if (!IsOpen) Active();
        CancelCall(Close);
        CallLater(Close, Stands);
    }

    /// <summary>Its motion calls it.</summary>
    public void Stamp() => SoundManager.Play("QuestCompleteNotiBanner.stampSFX");
}
