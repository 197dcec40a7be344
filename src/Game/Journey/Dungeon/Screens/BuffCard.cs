using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Journey.Dungeon.Cards;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>
/// A large card with its text, the numbers of its level, and its three levels. Frame, colour and light show its rarity. In an
/// offer it can be chosen and then taken.
/// </summary>
public sealed partial class BuffCard : Component
{
    const float ChosenScale = 0.9f;
    const float FlySeconds = 0.25f;   // how long a dealt card flies to its place
    const float TurnSeconds = 0.3f;   // how long it then takes to turn over
    const int Levels = 3;
    const float TextHeight = 138, TextHeightWithoutLevels = 234;   // room for the description, in canvas units

    public Image frame = null!, icon = null!;
    public Label title = null!, rarity = null!, description = null!;

    /// <summary>The card's three levels with their values. Hidden for cards without levels.</summary>
    public GameObject levels = null!;

    /// <summary>The line with the rarity, which styles do not have.</summary>
    public GameObject rarityLine = null!;

    public GameObject front = null!, back = null!;   // the card's two sides
    public GameObject light = null!;   // behind epic and legendary cards
    public GameObject rim = null!;   // the frame of a chosen card
    public GameObject confirmBtn = null!;   // takes the chosen card

    IOnSelect? offer;   // null if the card cannot be chosen
    Routine scaling;   // runs beside the deal, since a card can be chosen before it has turned over

    /// <summary>What the card shows; null for the fountain's healing.</summary>
    public BuffData? Buff { get; private set; }

    /// <summary>The card has been taken, not only chosen.</summary>
    public bool IsConfirmed { get; private set; }

    /// <summary>The card is chosen. It may also have been taken.</summary>
    public bool IsChosen => rim.Shown;

    /// <summary>Shows a card.</summary>
    /// <param name="offer">The offer that the card belongs to; null if it cannot be chosen.</param>
    public void SetUp(IOnSelect? offer, BuffData buff)
    {
        (this.offer, Buff) = (offer, buff);
        var (card, look) = (buff.buffCard, CardColors.Of(buff.buffCard.rarelity));
        frame.Sprite = SpriteLibrary.Get(look.Frame);
        icon.Sprite = card.iconSprite is { } picture ? SpriteLibrary.Get(picture) : null;
        rarityLine.Shown = card.rarelity != CardRarelity.Style;
        rarity.color = look.Ink;
        light.Shown = look.Light != null;
        if (look.Light is { } shine) light.Get<Image>()!.Sprite = SpriteLibrary.Get(shine);
        Refresh();
        ShowFaceUp();
    }

    /// <summary>Writes the card's texts in the current language. Does nothing for the fountain's healing.</summary>
    public void Refresh()
    {
        if (Buff is not { buffCard: var card, buffLevel: var level }) return;
        var look = CardColors.Of(card.rarelity);
        title.Text = card.title;
        rarity.Text = rarityLine.Shown ? LocalizationHandler.GetText($"Dungeon/Rarelity{(int)card.rarelity}") : "";
        description.Text = card.InsertNumbers(WithColoredNumbers(card.Text, look.Ink, card.Drawback), level);
        ShowLevels(card, level, look);
    }

    /// <summary>Shows the fountain's healing. The template contains everything but its text.</summary>
    /// <param name="words">The text in the player's language.</param>
    public void SetUp(IOnSelect offer, string words)
    {
        (this.offer, Buff) = (offer, null);
        description.Text = WithColoredNumbers(words, CardColors.Drink);
        ShowFaceUp();
    }

    /// <summary>Shows the card face up, neither chosen nor taken.</summary>
    void ShowFaceUp()
    {
        IsConfirmed = false;
        ShowChosen(false);
        front.Show();
        back.Hide();
        Object.Scale = Vector2.One;
        Object.Show();
    }

    /// <summary>
    /// Shows the three levels, if the card has any: reached ones coloured, the current one larger, later ones pale.
    /// </summary>
    void ShowLevels(BuffCardSO card, int level, CardColors look)
    {
        levels.Shown = card.HasLevels;
        ((Rect)description.Object.Placement!).Height = levels.Shown ? TextHeight : TextHeightWithoutLevels;
        if (!levels.Shown) return;
        for (var i = 0; i < Levels; i++) levels.Child(i).Get<CardStep>()!.SetUp(i, level, card.Figure(i), look);
    }

    /// <summary>Returns the text with all numbers and their placeholders coloured, so that cards are easy to compare.</summary>
    /// <param name="drawback">The placeholder of a number that is bad for the hunters, which becomes red.</param>
    static string WithColoredNumbers(string words, Color ink, int? drawback = null) => Numbers().Replace(words, number =>
        $"<color={(number.Value.Contains($"{{{drawback}}}") ? Palette.Missing : ink).ToHex()}>{number.Value}</color>");

    [GeneratedRegex(@"[+\-]?(\d+|{\d})\s?%?")]
    private static partial Regex Numbers();

    // In an offer

    /// <summary>Called by a press: chooses the card. With keys, a second press on a chosen card takes it.</summary>
    public void OnSelect()
    {
        if (IsChosen)
        {
            if (Selection.Current == Object) Confirm();
            return;
        }
        if (offer is null || IsConfirmed || !offer.OnSelect(this)) return;
        SoundManager.Play(Buff switch
        {
            null => "BonusBuffSelectPanel.drinkChosenSFX",
            { buffCard.rarelity: CardRarelity.Style } => "StyleSelectPanel.selectSFX",
            _ => "BuffCard.selectSFX",
        });
        ShowChosen(true);
        ScaleTo(ChosenScale);
    }

    /// <summary>Takes the card, if it belongs to an offer.</summary>
    public void Confirm()
    {
        if (IsConfirmed || offer is null) return;
        IsConfirmed = true;
        confirmBtn.Hide();
        SoundManager.Play("BuffCard.confirmSFX");
        offer.OnConfirm(this);
    }

    /// <summary>Undoes the choice: the card grows back to its full size.</summary>
    public void ClearSelection()
    {
        IsConfirmed = false;
        ShowChosen(false);
        ScaleTo(1);
    }

    /// <summary>
    /// Shows whether the card is chosen. With keys, the selection ring of a chosen card surrounds the button that takes it.
    /// </summary>
    void ShowChosen(bool isChosen)
    {
        rim.Shown = confirmBtn.Shown = isChosen;
        (Get<Button>()!.ringed, Get<Button>()!.IsMain) = (isChosen ? confirmBtn : null, isChosen);
    }

    /// <summary>Changes the card's scale gradually.</summary>
    void ScaleTo(float size)
    {
        scaling.Stop();
        scaling = StartRoutine(DoScale(size));
    }

    IEnumerator<Wait> DoScale(float size)
    {
        while (Math.Abs(Object.Scale.X - size) > 0.005f)
        {
            Object.Scale += (new Vector2(size) - Object.Scale) * 0.3f;
            yield return Wait.Frame;
        }
        Object.Scale = new Vector2(size);
    }

    // Animation

    /// <summary>Lets the card fly to its place face down and turn over.</summary>
    /// <param name="from">Where it starts, relative to its place, in canvas units.</param>
    /// <param name="delay">Seconds until it starts.</param>
    public void Deal(Vector2 from, float delay)
    {
        StopAllRoutines();
        StartRoutine(DoDeal(from, delay));
    }

    IEnumerator<Wait> DoDeal(Vector2 from, float delay)
    {
        var face = (Rect)front.Parent!.Placement!;
        front.Hide();
        back.Show();
        light.Hide();
        face.At = from;
        for (var t = -delay; t < FlySeconds; t += Clock.RealFrameSeconds)
        {
            face.At = from * MathF.Pow(1 - Math.Clamp(t / FlySeconds, 0, 1), 2);
            yield return Wait.Frame;
        }
        face.At = Vector2.Zero;

        SoundManager.Play("BuffCard.turnSFX");
        for (var t = 0f; t < TurnSeconds; t += Clock.RealFrameSeconds)
        {
            var turn = MathF.Cos(t / TurnSeconds * MathF.PI);
            if (turn < 0 && !front.Shown) ShowFront();
            face.Object.Scale = new Vector2(Math.Max(0.02f, Math.Abs(turn)), 1);
            yield return Wait.Frame;
        }
        if (!front.Shown) ShowFront();
        face.Object.Scale = Vector2.One;
    }

    /// <summary>Shows the card's front, and the light of its rarity.</summary>
    void ShowFront()
    {
        front.Show();
        back.Hide();
        if (Buff is not { } buff) return;
        light.Position = Object.Position;
        light.Shown = CardColors.Of(buff.buffCard.rarelity).Light != null;
        if (buff.buffCard.rarelity == CardRarelity.Legendary) SoundManager.Play("BuffCard.legendarySFX");
    }
}

/// <summary>An offer of cards. The cards tell it when the player chooses or takes one.</summary>
public interface IOnSelect
{
    /// <summary>The player wants to choose a card. Returns false if it cannot be chosen now.</summary>
    bool OnSelect(BuffCard card);

    /// <summary>The player has taken a chosen card.</summary>
    void OnConfirm(BuffCard card);
}
