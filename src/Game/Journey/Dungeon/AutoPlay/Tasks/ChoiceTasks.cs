using Engine;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Panels;
using Game.Shell.Popups;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// Cards, questions and panels between the fights. Each waits a moment so that the player can read along.

/// <summary>
/// Chooses cards and confirms each a little later, until enough are taken. Keeps a card that the player has chosen.
/// </summary>
public abstract class SelectCard : BehaviorTask
{
    const float SecondsToLook = 3;   // before the first card is chosen

    /// <summary>Seconds between choosing and confirming a card, and before the next one.</summary>
    public float timeDelayConfirm = 2;

    double timer;   // game time of the next step
    BuffCard? buffCard;   // the card to confirm next

    protected sealed override void OnStart()
    {
        buffCard = null;
        timer = Clock.Now + SecondsToLook;
    }

    protected sealed override Outcome OnUpdate()
    {
        if (!IsOpen) return Outcome.Failure;
        if (Clock.Now < timer) return Outcome.Running;
        timer = Clock.Now + timeDelayConfirm;
        if (buffCard is { IsChosen: true, IsConfirmed: false } chosen)
        {
            chosen.Confirm();
            buffCard = null;
        }
        else if (Choice is { } card)
        {
            buffCard = card;
            if (!card.IsChosen) card.OnSelect();
        }
        return Outcome.Running;
    }

    /// <summary>The panel with the cards is open. Otherwise the task fails.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>The card to choose next; null if there is nothing to choose now.</summary>
    protected abstract BuffCard? Choice { get; }

    /// <summary>
    /// The card that the player has chosen, or else one of the rarest (with the style CommonPlay, a simple one), preferably an
    /// upgrade of a held card.
    /// </summary>
    protected static BuffCard? Best(List<BuffCard> cards)
    {
        var open = cards.FindAll(static card => card is { Object.Shown: true, IsConfirmed: false, Buff: not null });
        if (open.Count == 0) return null;
        if (open.Find(static card => card.IsChosen) is { } players) return players;
        var best = open.Max(static card => Worth(card.Buff!.buffCard));
        open.RemoveAll(card => Worth(card.Buff!.buffCard) != best);
        return open.Find(static card => card.Buff!.buffLevel > 0) ?? Dice.Pick(open);
    }

    /// <summary>Decides between cards: a simple one is worth more if the style rewards those, then a rarer one.</summary>
    static (bool, CardRarelity) Worth(BuffCardSO card) => (card.IsSimple && Hunter.GetEffectHandler().IsEffectApplied(StyleBuffType.CommonPlay), card.rarelity);
}

/// <summary>Takes the old man's cards, before a stage or as the reward of a side quest.</summary>
public sealed class SelectCardInDungeon : SelectCard
{
    protected override bool IsOpen => BuffSelectPanel.Instance is { IsOpen: true };
    protected override BuffCard? Choice => Best(BuffSelectPanel.Instance!.cards);
}

/// <summary>Chooses the style of a run.</summary>
public sealed class SelectStyle : SelectCard
{
    protected override bool IsOpen => StyleSelectPanel.Instance is { IsOpen: true };
    protected override BuffCard? Choice => Best(StyleSelectPanel.Instance!.cards);
}

/// <summary>At the fountain, takes the healing if the hunters are hurt, otherwise the card.</summary>
public sealed class SelectCardInFountain : SelectCard
{
    protected override bool IsOpen => BonusBuffSelectPanel.Instance is { IsOpen: true };

    protected override BuffCard? Choice
    {
        get
        {
            var (healing, card) = (BonusBuffSelectPanel.Instance!.healthCard, BonusBuffSelectPanel.Instance.buffCard);
            if (healing.IsConfirmed || card.IsConfirmed) return null;
            if (healing.IsChosen) return healing;
            if (card.IsChosen) return card;
            var (mine, other) = (PercentOf(Hunter.currentHp, Hunter.GetMaxHealth()), PercentOf(Hunter.storeCurrentHp, Hunter.GetOtherMaxHealth()));
            return card.Object.Shown && !NeedsDrink(mine, other) ? card : healing;
        }
    }

    /// <summary>Whether the hunters should heal, given the health of both in percent.</summary>
    public static bool NeedsDrink(int one, int other)
    {
        var info = Core.Registry.SheetDataManager.Instance.gameInfo;
        return Math.Min(one, other) < info.HpPercentCheckEachChar || Math.Max(one, other) < info.HpPercentCheckBothChar;
    }

    static int PercentOf(int health, int max) => max > 0 ? (int)(health * 100L / max) : 0;
}

/// <summary>Continues from the panel that a finished stage shows.</summary>
public sealed class MoveToNextInFountain : BehaviorTask
{
    /// <summary>Seconds for which the player can read the panel.</summary>
    public float timeDelayConfirm = 2;

    double timer;   // game time of the next step

    protected override void OnStart() => timer = Clock.Now + timeDelayConfirm;

    protected override Outcome OnUpdate()
    {
        if (DungeonWinPanel.Instance is not { IsOpen: true } page) return Outcome.Failure;
        if (Clock.Now < timer) return Outcome.Running;
        timer = Clock.Now + timeDelayConfirm;
        page.Continue();
        return Outcome.Running;
    }
}

/// <summary>Accepts side quests and turns the pages of dialogues.</summary>
public sealed class AnswerDialogs : BehaviorTask
{
    const float SecondsToRead = 1.5f;   // for each question or page

    double timer;   // game time of the next step

    protected override void OnStart() => timer = Clock.Now + SecondsToRead;

    protected override Outcome OnUpdate()
    {
        var question = Open(SideQuestConfirmPanel.Instance);
        var talk = Open(DialogBox.Instance);
        if (question is null && talk is null) return Outcome.Failure;
        if (Clock.Now < timer) return Outcome.Running;
        timer = Clock.Now + SecondsToRead;
        if (question is not null) question.Accept();
        else talk!.Next();
        return Outcome.Running;
    }

    /// <summary>The panel if it is open, otherwise null.</summary>
    static T? Open<T>(T? panel) where T : Panel => panel is { IsOpen: true } ? panel : null;
}

/// <summary>Waits while the hunters are dead or the run is lost: only the player decides about a revival.</summary>
public sealed class CheckRevive : BehaviorTask
{
    protected override Outcome OnUpdate() => Run is { isLost: true } || Hunter.isDead ? Outcome.Running : Outcome.Success;
}

/// <summary>Ends auto-play.</summary>
public sealed class StopAuto : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (!Auto.isActive) return Outcome.Success;
        if (DungeonGameUI.Instance is { } view) view.StopAuto();
        else Auto.StopAuto();
        return Outcome.Success;
    }
}
