using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Cards;

/// <summary>
/// Lets cards be seen and heard without burying the fight: a hit has one picture and one sound, those of the rarest card
/// that worked, of equals the one not seen longest. The others only tell whoever shows the hand.
/// </summary>
public sealed class CardSpotlight : Component
{
    const float SecondsBetweenSounds = 0.3f, SecondsPerName = 1.6f;

    static readonly float[] sizes = [0.8f, 1, 1.25f];

    /// <summary>A card has worked; the hand at the foot of the screen lets it flash.</summary>
    public static event Action<BuffCardSO>? onWorked;

    readonly Dictionary<BuffCardSO, double> seen = [];
    readonly HashSet<BuffCardSO> named = [];
    readonly double[] heard = new double[Enum.GetValues<CardFamily>().Length];
    double lastNamed;
    BuffData? star;
    SoundHandler? voice;

    PlayerController Hunters => Get<PlayerController>()!;

    /// <summary>The cards of a new run show their names again.</summary>
    public void Clear()
    {
        seen.Clear();
        named.Clear();
        lastNamed = 0;
        star = null;
    }

    /// <summary>One of the cards that work on the hit at hand.</summary>
    public void Offer(BuffData held)
    {
        onWorked?.Invoke(held.buffCard);
        if (star == null || IsBefore(held.buffCard, star.buffCard)) star = held;
    }

    bool IsBefore(BuffCardSO card, BuffCardSO other) =>
        card.rarelity != other.rarelity ? card.rarelity > other.rarelity : seen.GetValueOrDefault(card) < seen.GetValueOrDefault(other);

    /// <summary>Shows the one card of this hit and answers it.</summary>
    public BuffCardSO? ShowChosen(Character target)
    {
        var chosen = star;
        star = null;
        if (chosen != null) Present(chosen, target);
        return chosen?.buffCard;
    }

    /// <summary>A card that works by itself, and not on a hit.</summary>
    public void Show(BuffData held, Character? target)
    {
        onWorked?.Invoke(held.buffCard);
        Present(held, target);
    }

    void Present(BuffData held, Character? target)
    {
        var card = held.buffCard;
        var at = Place(card.place, target ?? Hunters);
        seen[card] = Clock.Now;
        Introduce(card, target ?? Hunters);
        if (card.effect != "")
        {
            var picture = EffectManager.Instance?.Drawn(card.effect, card.size * sizes[held.buffLevel]);
            if (picture != null) picture.par.color = card.color;
            picture?.Active(at, Hunters.GetFacing());
        }
        Sound(card.family, card.worksSFX);
    }

    /// <summary>Once in a run it tells its name; two at a time would cover each other.</summary>
    void Introduce(BuffCardSO card, Character at)
    {
        if (Clock.Now < lastNamed + SecondsPerName || !named.Add(card)) return;
        lastNamed = Clock.Now;
        ((CardText?)EffectManager.Instance?.Get(EffectName.CardName))?.Show(card, at.GetMidPos());
    }

    Vector2 Place(CardPlace place, Character target) => place switch
    {
        CardPlace.Target => target.GetMidPos(),
        CardPlace.TargetSoles => target.Position,
        CardPlace.HunterSoles => Hunters.Position,
        CardPlace.Weapon => Hunters.WeaponPoint.Position,
        _ => Hunters.GetMidPos(),
    };

    /// <summary>A family that has just spoken is silent; another one speaks softly meanwhile.</summary>
    public void Sound(CardFamily family, string moment)
    {
        if (Clock.Now - heard[(int)family] < SecondsBetweenSounds) return;
        var isAlone = true;
        foreach (var last in heard) isAlone &= Clock.Now - last >= SecondsBetweenSounds;
        heard[(int)family] = Clock.Now;
        (voice ??= Hunters.soundHandler)?.Play(moment, isAlone ? 1 : 0.5f);
    }
}
