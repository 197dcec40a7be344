using Engine.Interface;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The old man's offer of cards. Also shown after a side quest.</summary>
public sealed class BuffSelectPanel : CardOffer<BuffSelectPanel>
{
    /// <summary>Raised for each card that the player has taken.</summary>
    public static event Action? onCardSelected;

    public Label titleText = null!;

    protected override List<BuffData> Draw(int count) => BuffPool.GetAvailableBuffs(count, Held);

    public override void Refresh()
    {
        base.Refresh();
        titleText.Text = GameUtility.Pluralize(LocalizationHandler.GetText("Dungeon/SelectCardTitle", "Take {0} [card|cards] of your choice"), Allowed);
    }

    protected override void OnTaken(BuffCard card) => onCardSelected?.Invoke();
}
