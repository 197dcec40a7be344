using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;

namespace Game.Village.Blacksmith;

/// <summary>Registers the smithy with its forge screens, and the screen for wishes (Gacha).</summary>
sealed class BlacksmithFeature : Feature
{
    public static readonly Door
        BlackSmith = Door.To<BlackSmithPanel>(static panel => panel.SetUp(), FunctionType.BlackSmith),
        Craft = new(static item => CraftPanel.Create(panel => panel.SetUp(item)), FunctionType.Craft),
        Enhance = new(static item => EnhancePanel.Create(panel => panel.SetUp(item))),
        Evolve = new(static item => EvolutionPanel.Create(panel => panel.SetUp(item)), FunctionType.Evolve),
        Combine = new(static item => CombinePanel.Create(panel => panel.SetUp(item)), FunctionType.Combine),
        Reforge = new(static item => RerollPanel.Create(panel => panel.Open(item)), FunctionType.Reroll),
        Gacha = Door.To<GachaPanel>(static panel => panel.SetUp(), FunctionType.Gacha);

    /// <summary>All existing panels, open or not.</summary>
    static IReadOnlyList<Panel> Open => PanelManager.Instance!.Panels;

    /// <summary>
    /// The smithy's panels and the inventory. They stay open while the player gets missing materials elsewhere.
    /// </summary>
    public static Panel?[] SmithyPanels() => [.. Open.Where(static panel => panel is BlackSmithPanel or IForge or DressingRoom.Inventory)];

    /// <summary>Updates all open forge screens after the player's items have changed elsewhere.</summary>
    public static void UpdateForges()
    {
        foreach (var forge in Open.Where(static panel => panel.IsOpen).OfType<IForge>().ToList()) forge.UpdateMainItem();
    }

    protected internal override void Register()
    {
        AddPlace(Place.Combine, static () => CombinePanel.Create(static panel =>
        {
            panel.SetUp();
            panel.tabs.Current = 1;
            panel.SetMode();   // lets the player choose a material
        }), FunctionType.Combine, static () => [.. SmithyPanels().Where(static panel => panel is not CombinePanel)]);
        AddPlace(Place.Gacha, Gacha.Open);
        AddNotice(NoticeType.NormalWishing, static () => Wishing.HasFreeNormal);
        AddNotice(NoticeType.PremiumWishing, static () => Wishing.HasFreePremium);
        AddDetails(static (item, _) => RecipeDetailPanel.Create(panel => panel.Preview(item)), ItemType.WeaponScroll, ItemType.ArmourScroll);
        foreach (var door in new[] { Gacha, BlackSmith, Craft, Enhance, Evolve, Combine, Reforge })
            AddSample(door.Name, door.Open);
    }
}
