using Engine.Interface;
using Game.Core.Data.Localization;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The fountain's choice: healing for both hunters, or a card.</summary>
public sealed class BonusBuffSelectPanel : SinglePanel<BonusBuffSelectPanel>, IOnSelect
{
    const int BaseHealing = 20;   // percent of the health without cards; cards add to it

    /// <summary>The player has taken the card or the healing.</summary>
    public static event Action? onCardSelected;

    public BuffCard healthCard = null!, buffCard = null!;

    /// <summary>Each hunter's health bar on the healing card.</summary>
    public List<Image> now = [];

    /// <summary>Behind each hunter's health bar: the health that it would have after healing.</summary>
    public List<Image> after = [];

    /// <summary>The healing, in percent of the health without cards.</summary>
    int health;

    /// <summary>Offers the healing and a card. If the run was left here, it is the same card as before.</summary>
    /// <param name="onFinished">Called after the choice, once the panel is closed.</param>
    public void SetUp(Action onFinished)
    {
        var bonus = PlayerController.Instance!.statBonusHandler;
        health = (int)(bonus.healthRecoveryRate * (bonus.healthCheckPointBonus + BaseHealing));
        healthCard.SetUp(this, string.Format(LocalizationHandler.GetText("Dungeon/BonusHealthCard", "+{0}% health for both hunters"), health));
        for (var hunter = 0; hunter < now.Count; hunter++) ShowHealth(PlayerController.Instance, hunter);
        var run = BattleDungeonController.Instance!;
        var drawn = run.SavedOffer is { Count: > 0 } kept ? kept : BuffPool.GetAvailableBuffs(1, run.playerBuffs);
        run.SaveOffer(drawn, exchanges: 0);
        if (drawn.Count > 0) buffCard.SetUp(this, drawn[0]);
        else buffCard.Object.Hide();
        WhenClosed(onFinished);
        Show();
        run.OnCardsOffered();
    }

    /// <summary>Shows a hunter's health now and after healing.</summary>
    /// <param name="hunter">0 is Zeduz, 1 is Rovo.</param>
    void ShowHealth(PlayerController player, int hunter)
    {
        var (hp, max) = hunter == player.currentCharacter ? (player.currentHp, player.GetMaxHealth()) : (player.storeCurrentHp, player.GetOtherMaxHealth());
        now[hunter].Fill = (float)hp / max;
        after[hunter].Fill = Math.Min(1, (hp + player.cInfos[hunter].hp * health / 100f) / max);
    }

    /// <summary>Chooses the card and undoes the choice of the other one. Returns false if one has already been taken.</summary>
    public bool OnSelect(BuffCard card)
    {
        if (healthCard.IsConfirmed || buffCard.IsConfirmed) return false;
        var other = card == healthCard ? buffCard : healthCard;
        if (other.IsChosen) other.ClearSelection();
        return true;
    }

    /// <summary>
    /// Takes the card, or heals. Saves the run at the next stage immediately, so that closing the game does not allow another
    /// choice.
    /// </summary>
    public void OnConfirm(BuffCard card)
    {
        var run = BattleDungeonController.Instance!;
        onCardSelected?.Invoke();
        if (card.Buff is { } buff)
        {
            SoundManager.Play("BonusBuffSelectPanel.takeSFX");
            run.AddBuff(buff);
            run.ReportCards([buff]);
        }
        else
        {
            SoundManager.Play("BonusBuffSelectPanel.drinkSFX");
            Heal(PlayerController.Instance!, health);
        }
        run.OnCardsChosen();
        run.OnFountainChosen(isHealing: card.Buff is null);
        run.Advance();
        CallLater(Close, 1);   // seconds, so that the healing can be seen
    }

    /// <summary>Heals both hunters by a percentage of their health without cards.</summary>
    static void Heal(PlayerController player, int percent)
    {
        player.Heal(player.cInfo.hp * percent / 100);
        player.HealOther(player.cInfos[1 - player.currentCharacter].hp * percent / 100);
    }
}
