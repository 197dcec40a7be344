using System.Numerics;
using Engine.Drawing;
using Game.Fight.Combat.Hud;

namespace Game.Journey.Dungeon.Cards;

/// <summary>A card's picture and name, which rise from the place where it first works.</summary>
public sealed class CardText : PopText
{
    const float Seconds = 0.8f;   // how long the name stays at its full size before it fades

    public SpriteRenderer icon = null!;
    public Color nameColor = Color.White;

    public void Show(BuffCardSO card, Vector2 at)
    {
        Write(card.title);
        icon.sprite = card.iconSprite is { } picture ? SpriteLibrary.Get(picture) : null;
        text.Object.LocalPosition = new Vector2(pictureWidth / 2, 0);
        icon.Object.LocalPosition = new Vector2(-text.Extent.X - pictureWidth, pictureWidth) / 2;   // its upper left corner
        StopFollowing();
        Show(at, nameColor, 1.8f, 1.3f, Seconds);
    }

    /// <summary>Lets the picture fade together with the name.</summary>
    public override void Frame()
    {
        base.Frame();
        icon.color = Color.White.WithAlpha(text.color.A);
    }
}
