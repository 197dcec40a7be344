using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;

namespace Game.Journey.Dungeon.Screens;

/// <summary>One of the three levels at the foot of a card.</summary>
public sealed class CardStep : Component
{
    static readonly Color pale = Color.Parse("#dfcdaa"), paleInk = Color.Parse("#7c6350"), hadInk = Palette.Ink;

    /// <summary>The large form for the current level, and the small one for the others.</summary>
    public GameObject now = null!, other = null!;
    public Label level = null!, value = null!, otherValue = null!;
    public Graphic nowFace = null!, otherFace = null!;

    /// <summary>Shows a level, counted from 0, and its value: large if the card has reached exactly this level.</summary>
    public void SetUp(int step, int reached, string figure, CardColors look)
    {
        (now.Shown, other.Shown) = (step == reached, step != reached);
        var rect = (Rect)Object.Placement!;
        rect.Size = ((Rect)(step == reached ? now : other).Placement!).Size;
        (value.Text, otherValue.Text) = (figure, figure);
        level.Text = $"{LocalizationHandler.GetText("Common/LevelText")} {step + 1}";
        nowFace.color = look.Ink;
        (otherFace.color, otherValue.color) = step < reached ? (look.Had, hadInk) : (pale, paleInk);
    }
}
