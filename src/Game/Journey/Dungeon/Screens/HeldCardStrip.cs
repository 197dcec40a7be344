using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The held cards at the foot of the screen during a fight, the oldest first. From the ninth on they overlap.</summary>
public sealed class HeldCardStrip : Component, IFrame
{
    const int MaxWithoutOverlap = 8;   // with more cards, all move closer together
    const float Width = 66, Gap = 9;   // of a card, and between two, in canvas units

    readonly List<SmallCard> cards = [];
    Vector2 corner;   // the place in the template

    protected override void OnCreated() => corner = Object.Placement!.At;
    protected override void OnEnabled() => CardSpotlight.onWorked += Flash;
    protected override void OnDisabled() => CardSpotlight.onWorked -= Flash;

    /// <summary>Moves the cards from the lower left corner to the middle while the controls for touch fill both corners.</summary>
    public void Frame()
    {
        var place = (Rect)Object.Placement!;
        var dock = ControlsLayout.Device == Device.Touch ? Dock.Bottom : Dock.BottomLeft;
        if (place.Dock != dock) (place.Dock, place.At) = (dock, dock == Dock.Bottom ? corner with { X = 0 } : corner);
    }

    /// <summary>Makes a card hop that has worked.</summary>
    void Flash(BuffCardSO card)
    {
        foreach (var one in cards)
            if (one.Object.Shown && one.Card == card) one.Flash();
    }

    /// <summary>Shows the cards that the run holds now.</summary>
    public void Refresh()
    {
        var held = BattleDungeonController.Instance!.playerBuffs;
        while (cards.Count < held.Count) cards.Add(Assets.Copy("HeldCard", Object).Get<SmallCard>()!);
        var step = held.Count <= MaxWithoutOverlap ? Width + Gap : MaxWithoutOverlap * (Width + Gap) / held.Count;
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Object.Shown = i < held.Count;
            if (i >= held.Count) continue;
            cards[i].SetUp(held[i]);
            ((Rect)cards[i].Object.Placement!).At = new Vector2(i * step, 0);
        }
    }
}

/// <summary>A small card: its picture, the colour of its rarity, and a diamond for each level.</summary>
public sealed class SmallCard : Component, IFrame, IHasTooltip
{
    /// <summary>What is left of a hop, from 1 to 0.</summary>
    float hop;
    int level;

    public Graphic face = null!, inside = null!;   // the card's edge and its background
    public Image icon = null!;
    public List<Graphic> diamonds = [];

    /// <summary>The colour of a level that has not been reached.</summary>
    public Color empty = Color.Parse("#ffffff40");

    public BuffCardSO? Card { get; private set; }

    string? IHasTooltip.Tooltip => Card is null ? null : $"{Card.title}: {Card.GetDescription(level)}";

    public void SetUp(BuffData held)
    {
        (Card, level) = (held.buffCard, held.buffLevel);
        var look = CardColors.Of(held.buffCard.rarelity);
        (face.color, inside.color) = (look.Rim, look.Deep);
        icon.Sprite = held.buffCard.iconSprite is { } picture ? SpriteLibrary.Get(picture) : null;
        for (var i = 0; i < diamonds.Count; i++)
        {
            diamonds[i].Object.Shown = held.buffCard.HasLevels;
            diamonds[i].color = i <= held.buffLevel ? look.Rim : empty;
        }
    }

    /// <summary>Called when the card has worked: makes it hop.</summary>
    public void Flash() => hop = 1;

    /// <summary>One frame of the hop.</summary>
    public void Frame()
    {
        if (hop <= 0) return;
        hop = Math.Max(0, hop - Clock.FrameSeconds * 4);
        Object.Scale = new Vector2(1 + 0.22f * MathF.Sin(hop * MathF.PI));
    }
}
