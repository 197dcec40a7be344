using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Journey.Dungeon.Cards;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Lists the held cards and shows the selected one in large.</summary>
[TemplateAttribute("BuffCardCollectionPanel")]
public sealed class PlayerBuffCardCollectionPanel : SinglePanel<PlayerBuffCardCollectionPanel>
{
    public CellList list = null!;
    public BuffCard card = null!;   // the selected card

    /// <summary>Opens over an offer of cards or the pause menu.</summary>
    public override PanelLayer Layer => PanelLayer.Popup;

    Cells<BuffData, HeldCardView>? cells;

    public void SetUp(IReadOnlyList<BuffData> buffs)
    {
        cells ??= list.Bind<BuffData, HeldCardView>(static (view, held) => view.SetUp(held), OnSelected);
        cells.Items = buffs;
        card.Object.Shown = buffs.Count > 0;
        if (buffs.Count > 0) ShowCard(buffs[^1]);
        Show();
    }

    public override void Refresh()
    {
        cells!.Refresh();
        card.Refresh();
    }

    /// <summary>The player has selected a card in the list.</summary>
    void OnSelected(BuffData held)
    {
        SoundManager.Play("PlayerBuffCardCollectionPanel.selectSFX");
        ShowCard(held);
    }

    /// <summary>Marks a card in the list and shows it in large.</summary>
    void ShowCard(BuffData held)
    {
        cells!.Chosen = held;
        card.SetUp(null, held);
    }
}

/// <summary>A held card in the list: picture, name, current value and levels.</summary>
public sealed class HeldCardView : Component, ICell
{
    public Label title = null!, value = null!;
    public GameObject content = null!;   // hidden in an empty cell
    public GameObject chosen = null!;   // marks the selected card

    public bool Chosen { set => chosen.Shown = value; }

    public void SetUp(BuffData held)
    {
        content.Show();
        Get<SmallCard>()!.SetUp(held);
        title.Text = held.buffCard.title;
        var (card, look) = (held.buffCard, CardColors.Of(held.buffCard.rarelity));
        value.Text = card.rarelity == CardRarelity.Style ? LocalizationHandler.GetText("BuffCardCollectionPanel/Style")
            : card.HasLevels ? card.Figure(held.buffLevel)
            : LocalizationHandler.GetText($"Dungeon/Rarelity{(int)card.rarelity}");
        value.color = look.Ink;
    }

    public void Clear()
    {
        content.Hide();
        chosen.Hide();
    }
}
