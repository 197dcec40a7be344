using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;

namespace Game.Shell.Kit;

/// <summary>A line of a leaderboard. The first three places are larger and have a medal.</summary>
public sealed class RankView : Component
{
    static readonly Color[] metals = [Color.Parse("#ffe199"), Color.Parse("#e0e3f1"), Color.Parse("#f1c5a3")];   // paper of the first three places
    static readonly Color odd = Color.White, even = Color.Parse("#f5ecd9");   // paper of the other places

    const float MedalRowHeight = 84, RowHeight = 63;   // canvas units

    public Image paper = null!, medal = null!;
    public Label placeText = null!, nameText = null!;
    public Label firstText = null!;   // the number at the right end
    public Label secondText = null!;   // the number to the left of firstText
    public Image firstSign = null!;   // the icon beside firstText
    public Image secondSign = null!;   // the icon beside secondText

    /// <summary>Marks the player's own line.</summary>
    public bool IsMine { set => paper.outline = value ? Palette.Ember : Color.Clear; }

    /// <summary>Shows a player and their place, which starts at 1.</summary>
    /// <param name="first">An icon and a number at the right end. <paramref name="second"/> is shown to its left.</param>
    public void SetUp(int place, string name, (Sprite Sign, string Text) first, (Sprite Sign, string Text)? second = null)
    {
        var wins = place is >= 1 and <= 3;
        ((Rect)Object.Placement!).Height = wins ? MedalRowHeight : RowHeight;
        paper.color = wins ? metals[place - 1] : place % 2 == 0 ? even : odd;
        medal.Object.Shown = wins;
        if (wins) medal.Sprite = SpriteLibrary.Get($"icons/signs/place-{place}");
        (placeText.Text, nameText.Text) = (wins ? "" : GameUtility.Amount(place), name);
        nameText.Kind = wins ? TextKind.PanelTitle : TextKind.Body;
        (firstSign.Sprite, firstText.Text) = first;
        (secondSign.Sprite, secondText.Text) = second ?? (null!, "");
    }
}
