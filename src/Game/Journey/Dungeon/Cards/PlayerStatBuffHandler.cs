using Engine.Objects;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>The cards that the hunters hold during a dungeon run. Passes the fight's events on to the cards.</summary>
public sealed class PlayerStatBuffHandler : Component, IHitBonus
{
    public readonly List<BuffData> currentBuffs = [];

    CardSpotlight? spotlight;

    PlayerController Hunters => Get<PlayerController>()!;

    /// <summary>Shows the effects of cards.</summary>
    public CardSpotlight Spotlight => spotlight ??= Object.Add<CardSpotlight>();

    /// <summary>
    /// Replaces the held cards and recalculates the hunters' bonuses. Called at the start of a stage and whenever the cards have
    /// changed. One-time effects are applied only once per run, and cards that are no longer held are cleared.
    /// </summary>
    public void SetUp(List<BuffData> buffs)
    {
        foreach (var held in currentBuffs)
            if (!buffs.Exists(one => one.buffCard == held.buffCard)) held.buffCard.Clear(Hunters);
        currentBuffs.Clear();
        currentBuffs.AddRange(buffs);
        Hunters.statBonusHandler.Clear();
        foreach (var held in currentBuffs)
        {
            held.buffCard.ApplyBuff(Hunters, held.buffLevel);
            if (!held.isUsed) held.buffCard.ApplyOnce(Hunters, held.buffLevel);
            held.isUsed = true;
        }
        Listen();
        Hunters.UpdateStateUI();
    }

    /// <summary>Removes all cards at the end of the run.</summary>
    public void Clear()
    {
        StopListening();
        foreach (var held in currentBuffs) held.buffCard.Clear(Hunters);
        currentBuffs.Clear();
        spotlight?.Clear();
    }

    protected override void OnDestroyed() => StopListening();

    // What happens in the fight

    /// <summary>
    /// Tells the cards about a hit, and returns the damage that they add to it, in percent of the hit's damage.
    /// </summary>
    public int OnAttack(Character target, bool isFinal, int skill)
    {
        if (currentBuffs.Count == 0) return 0;
        var hit = new HunterHit(Hunters, target, isFinal, skill);
        var bonus = ArmourCard.BonusOn(target.GetEffectHandler().BrokenArmour);
        foreach (var held in currentBuffs)
            if (held.buffCard.OnAttack(hit, held.buffLevel, ref bonus)) Spotlight.Offer(held);
        return bonus;
    }

    /// <summary>Shows one of the cards that worked on the hit, and returns the status that colours the damage number.</summary>
    public BattleEffectType ShowHit(Character target, bool isFinal, int skill, bool isCrit)
    {
        if (currentBuffs.Count == 0) return BattleEffectType.None;
        var hit = new HunterHit(Hunters, target, isFinal, skill);
        if (isCrit)
            foreach (var held in currentBuffs)
                if (held.buffCard.OnCritical(hit)) Spotlight.Offer(held);
        return Spotlight.ShowChosen(target)?.mark ?? BattleEffectType.None;
    }

    /// <summary>Additional damage that the hunters take because of their cards, in percent.</summary>
    public int DamageTaken
    {
        get
        {
            var sum = 0;
            foreach (var held in currentBuffs) sum += held.buffCard.OnTakingDamage();
            return sum;
        }
    }

    /// <summary>The hunters have thrown a bomb: the held cards can change it.</summary>
    public void OnBomb(HandBomb bomb)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnBomb(bomb, held.buffLevel)) Spotlight.Show(held, null);
    }

    /// <summary>Subscribes to the fight's events, once even if called again.</summary>
    void Listen()
    {
        StopListening();
        Hunters.onDash += OnDash;
        Hunters.onSkill += OnSkill;
        Hunters.onSkillFinished += OnSkillFinished;
        Hunters.onUpdateState += OnSecond;
        PlayerController.onSwap += OnSwap;
        Character.onDie += OnDie;
        Character.onHit += OnHit;
    }

    void StopListening()
    {
        PlayerController.onSwap -= OnSwap;
        Character.onDie -= OnDie;
        Character.onHit -= OnHit;
        if (Get<PlayerController>() is not { } hunters) return;
        hunters.onDash -= OnDash;
        hunters.onSkill -= OnSkill;
        hunters.onSkillFinished -= OnSkillFinished;
        hunters.onUpdateState -= OnSecond;
    }

    void OnDash(Character hunters)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnDash(Hunters, held.buffLevel)) Spotlight.Show(held, null);
    }

    void OnSwap(int hunter)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnSwap(Hunters, held.buffLevel)) Spotlight.Show(held, null);
    }

    void OnSkill(int skill)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnSkill(Hunters, skill, held.buffLevel)) Spotlight.Show(held, null);
    }

    void OnSkillFinished(int skill)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnSkillFinished(Hunters, skill, held.buffLevel)) Spotlight.Show(held, null);
    }

    /// <summary>Called once a second during fights.</summary>
    void OnSecond(Character hunters)
    {
        foreach (var held in currentBuffs)
            if (held.buffCard.OnSecond(Hunters, held.buffLevel)) Spotlight.Show(held, null);
    }

    /// <summary>Tells the cards if the hunters have killed an enemy.</summary>
    void OnDie(Character victim, Character? killer, int skillSource)
    {
        if (killer != Hunters || victim == killer) return;
        foreach (var held in currentBuffs)
            if (held.buffCard.OnKill(Hunters, victim, held.buffLevel)) Spotlight.Show(held, victim);
    }

    /// <summary>Tells the cards if the hunters have been hit.</summary>
    void OnHit(Character victim, Character? attacker, bool isFirstHit)
    {
        if (victim != Hunters || !isFirstHit) return;
        foreach (var held in currentBuffs)
            if (held.buffCard.OnHurt(Hunters)) Spotlight.Offer(held);
        Spotlight.ShowChosen(victim);
    }
}

/// <summary>Finds the cards that the hunters hold.</summary>
public static class HeldCardsExtension
{
    /// <summary>The component that holds the hunters' cards, added on first use.</summary>
    public static PlayerStatBuffHandler GetBuffHandler(this Character hunters) =>
        hunters.Get<PlayerStatBuffHandler>() ?? hunters.Object.Add<PlayerStatBuffHandler>();
}
