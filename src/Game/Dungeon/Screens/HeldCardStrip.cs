using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Dungeon.Cards;
using Game.Dungeon.Run;

namespace Game.Dungeon.Screens;

/// <summary>The held cards at the foot of the fight, the oldest first. From the ninth on they overlap.</summary>
public sealed class HeldCardStrip : Component
{
    const int SideBySide = 8;
    const float Width = 66, Gap = 9;

    readonly List<SmallCard> cards = [];

    public void Refresh()
    {
        var held = BattleDungeonController.Instance!.playerBuffs;
        while (cards.Count < held.Count) cards.Add(Assets.Copy("HeldCard", Object).Get<SmallCard>()!);
        var step = held.Count <= SideBySide ? Width + Gap : SideBySide * (Width + Gap) / held.Count;
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Object.Shown = i < held.Count;
            if (i >= held.Count) continue;
            cards[i].SetUp(held[i]);
            ((Rect)cards[i].Object.Placement!).At = new System.Numerics.Vector2(i * step, 0);
        }
    }
}

/// <summary>A card small enough to be one of many: its picture, its quality's colour, and diamonds for its levels.</summary>
public sealed class SmallCard : Component
{
    public Graphic face = null!;
    public Image icon = null!;
    public List<Graphic> diamonds = [];

    public void SetUp(BuffData held)
    {
        var look = CardColors.Of(held.buffCard.rarelity);
        face.color = look.Ink;
        icon.Sprite = held.buffCard.iconSprite is { } picture ? SpriteLibrary.Get(picture) : null;
        for (var i = 0; i < diamonds.Count; i++)
        {
            diamonds[i].Object.Shown = held.buffCard.GetBonus(0) != 0 && held.buffCard.rarelity != CardRarelity.Style;
            diamonds[i].color = i <= held.buffLevel ? look.Had : new Color(0, 0, 0, 0.35f);
        }
    }
}
