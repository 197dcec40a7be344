using Engine.Interface;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The old man deals.</summary>
public sealed class BuffSelectPanel : CardOffer<BuffSelectPanel>
{
    /// <summary>The choice is made: once for each card.</summary>
    public static event Action? onCardSelected;

    public Label titleText = null!;

    protected override List<BuffData> Draw(int count) => BuffPool.GetAvailableBuffs(count, Held);

    protected override void OnDealt(int allowed) =>
        titleText.Text = GameUtility.Pluralize(LocalizationHandler.GetText("Dungeon/SelectCardTitle", "Take {0} [card|cards] of your choice"), allowed);

    protected override void OnTaken(BuffCard card) => onCardSelected?.Invoke();
}
