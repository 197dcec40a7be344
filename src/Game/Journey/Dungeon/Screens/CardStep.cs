using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;

namespace Game.Journey.Dungeon.Screens;

/// <summary>One of the three levels at the foot of a card.</summary>
public sealed class CardStep : Component
{
    static readonly Color laterFace = Color.Parse("#dfcdaa"), laterInk = Color.Parse("#7c6350");   // later levels: face and text
    static readonly Color earlierInk = Palette.Ink;   // text of earlier levels

    /// <summary>The large form, shown for the card's current level.</summary>
    public GameObject now = null!;

    /// <summary>The small form, shown for the levels before and after the current one.</summary>
    public GameObject other = null!;

    public Label level = null!, value = null!, otherValue = null!;   // level and value are in the large form
    public Graphic nowFace = null!, otherFace = null!;   // the backgrounds of the two forms

    /// <summary>Shows a level and its value: large if it is the card's current level.</summary>
    /// <param name="step">The level to show, counted from 0.</param>
    /// <param name="reached">The card's current level, counted from 0.</param>
    /// <param name="figure">The card's value at the level to show.</param>
    public void SetUp(int step, int reached, string figure, CardColors look)
    {
        (now.Shown, other.Shown) = (step == reached, step != reached);
        var rect = (Rect)Object.Placement!;
        rect.Size = ((Rect)(step == reached ? now : other).Placement!).Size;
        (value.Text, otherValue.Text) = (figure, figure);
        level.Text = $"{LocalizationHandler.GetText("Common/LevelText")} {step + 1}";
        nowFace.color = look.Ink;
        (otherFace.color, otherValue.color) = step < reached ? (look.Had, earlierInk) : (laterFace, laterInk);
    }
}
