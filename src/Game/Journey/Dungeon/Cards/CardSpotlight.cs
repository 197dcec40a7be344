using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Cards;

/// <summary>
/// Shows and plays the effects of cards without cluttering the fight: of all cards that work on a hit, only the rarest is shown,
/// or among equals the one not seen for longest. The others only flash at the foot of the screen.
/// </summary>
public sealed class CardSpotlight : Component
{
    const float SecondsBetweenSounds = 0.3f;   // shortest time between two sounds of the same family
    const float SecondsPerName = 1.6f;   // shortest time between two cards' names

    /// <summary>Factor on the size of a card's effect, for each level.</summary>
    static readonly float[] sizes = [0.8f, 1, 1.25f];

    /// <summary>A card has worked. The card strip at the foot of the screen lets it flash.</summary>
    public static event Action<BuffCardSO>? onWorked;

    /// <summary>When each card was last shown.</summary>
    readonly Dictionary<BuffCardSO, double> lastShown = [];

    /// <summary>The cards whose names have been shown in this run.</summary>
    readonly HashSet<BuffCardSO> shownNames = [];

    /// <summary>When each family's sound last played.</summary>
    readonly double[] lastPlayed = new double[Enum.GetValues<CardFamily>().Length];
    double lastNamed;   // when a card's name was last shown
    BuffData? chosen;   // the card to show for the current hit
    SoundHandler? soundHandler;

    PlayerController Hunters => Get<PlayerController>()!;

    /// <summary>Resets everything for a new run, in which cards show their names again.</summary>
    public void Clear()
    {
        lastShown.Clear();
        shownNames.Clear();
        lastNamed = 0;
        chosen = null;
    }

    /// <summary>
    /// Reports a card that works on the current hit. <see cref="ShowChosen"/> then shows one of those reported.
    /// </summary>
    public void Offer(BuffData held)
    {
        onWorked?.Invoke(held.buffCard);
        if (chosen == null || IsPreferred(held.buffCard, chosen.buffCard)) chosen = held;
    }

    /// <summary>A card is preferred if it is rarer, or equally rare and not seen for longer.</summary>
    bool IsPreferred(BuffCardSO card, BuffCardSO other) =>
        card.rarelity != other.rarelity ? card.rarelity > other.rarelity : lastShown.GetValueOrDefault(card) < lastShown.GetValueOrDefault(other);

    /// <summary>Shows the most important card that worked on this hit, and returns it; null if no card worked.</summary>
    public BuffCardSO? ShowChosen(Character target)
    {
        var shown = chosen;
        chosen = null;
        if (shown != null) Present(shown, target);
        return shown?.buffCard;
    }

    /// <summary>Shows a card that has worked without a hit.</summary>
    public void Show(BuffData held, Character? target)
    {
        onWorked?.Invoke(held.buffCard);
        Present(held, target);
    }

    /// <summary>Plays a card's effect and sound, and shows its name the first time.</summary>
    void Present(BuffData held, Character? target)
    {
        var card = held.buffCard;
        var at = Place(card.place, target ?? Hunters);
        lastShown[card] = Clock.Now;
        ShowName(card, target ?? Hunters);
        if (card.effect != "")
        {
            var picture = EffectManager.Instance?.Drawn(card.effect, card.size * sizes[held.buffLevel]);
            if (picture != null) picture.par.color = card.color;
            picture?.Active(at, Hunters.GetFacing());
        }
        Sound(card.family, card.worksSFX);
    }

    /// <summary>Shows a card's name when it first works in a run, but not while another name is shown.</summary>
    void ShowName(BuffCardSO card, Character at)
    {
        if (Clock.Now < lastNamed + SecondsPerName || !shownNames.Add(card)) return;
        lastNamed = Clock.Now;
        ((CardText?)EffectManager.Instance?.Get(EffectName.CardName))?.Show(card, at.GetMidPos());
    }

    /// <summary>The position at which a card's effect is drawn.</summary>
    Vector2 Place(CardPlace place, Character target) => place switch
    {
        CardPlace.Target => target.GetMidPos(),
        CardPlace.TargetSoles => target.Position,
        CardPlace.HunterSoles => Hunters.Position,
        CardPlace.Weapon => Hunters.WeaponPoint.Position,
        _ => Hunters.GetMidPos(),
    };

    /// <summary>Plays a sound, unless its family has just played one. It is quieter if another family has.</summary>
    /// <param name="moment">The sound's key.</param>
    public void Sound(CardFamily family, string moment)
    {
        if (Clock.Now - lastPlayed[(int)family] < SecondsBetweenSounds) return;
        var isAlone = true;
        foreach (var last in lastPlayed) isAlone &= Clock.Now - last >= SecondsBetweenSounds;
        lastPlayed[(int)family] = Clock.Now;
        (soundHandler ??= Hunters.soundHandler)?.Play(moment, isAlone ? 1 : 0.5f);
    }
}
