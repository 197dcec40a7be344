using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Sandbox;

/// <summary>
/// Tries out dungeon cards in the sandbox: B replaces the last card with the next one, V with the one before; N raises its
/// level; M keeps it, so that the next one is added; Backspace removes all cards.
/// </summary>
public sealed class CardTester : Component, IFrame
{
    /// <summary>Lists the held cards.</summary>
    public Label label = null!;

    readonly List<BuffData> held = [];
    int next = -1;   // index of the card given last
    BuffData? current;   // the card that the next one replaces; null if it is kept

    static BuffCardSO[] Cards => SheetDataManager.Instance.buffCardCollectionData.collection;

    /// <summary>One frame: does what the pressed keys ask for.</summary>
    public void Frame()
    {
        if (PlayerController.Instance is not { IsReady: true }) return;
        if (Devices.WentDown(Key.B)) GiveNextCard(1);
        else if (Devices.WentDown(Key.V)) GiveNextCard(-1);
        else if (Devices.WentDown(Key.N) && current != null) RaiseLevel(current);
        else if (Devices.WentDown(Key.M)) current = null;
        else if (Devices.WentDown(Key.Backspace))
        {
            held.Clear();
            current = null;
            ApplyCards();
        }
    }

    /// <summary>Replaces the current card by the next one (1) or the one before (-1), skipping cards that are held.</summary>
    void GiveNextCard(int step)
    {
        if (current != null) held.Remove(current);
        do next = (next + step + Cards.Length) % Cards.Length;
        while (held.Exists(one => one.buffCard == Cards[next]));
        held.Add(current = new BuffData(Cards[next], 0));
        ApplyCards();
    }

    /// <summary>Raises the card's level by one; the lowest follows the highest.</summary>
    void RaiseLevel(BuffData card)
    {
        card.buffLevel = card.buffCard.HasLevels ? (card.buffLevel + 1) % (BuffPool.MaxLevel + 1) : 0;
        ApplyCards();
    }

    /// <summary>Gives the held cards to the hunters, and lists them.</summary>
    void ApplyCards()
    {
        var hunters = PlayerController.Instance!;
        hunters.isAction = true;   // some cards work only during a fight
        hunters.GetBuffHandler().SetUp(held);
        label.SetText(string.Join("\n", held.Select(static one => $"{one.buffCard.title} {one.buffLevel + 1}: {one.buffCard.GetDescription(one.buffLevel)}")));
    }
}
