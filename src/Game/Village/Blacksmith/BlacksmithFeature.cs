using Game.Core.Data;
using Game.Shell.Features;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;

namespace Game.Village.Blacksmith;

sealed class BlacksmithFeature : Feature
{
    protected internal override void Register()
    {
        Opens(Door.BlackSmith, static () => BlackSmithPanel.Create(static panel => panel.SetUp()), FunctionType.BlackSmith);
        Opens(Door.Craft, static item => CraftPanel.Create(panel => panel.SetUp(item)));
        Opens(Door.Enhance, static item => EnhancePanel.Create(panel => panel.SetUp(item)));
        Opens(Door.Evolve, static item => EvolutionPanel.Create(panel => panel.SetUp(item)));
        Opens(Door.Combine, static item => CombinePanel.Create(panel => panel.SetUp(item)));
        Opens(Door.Reforge, static item => RerollPanel.Create(panel => panel.Open(item)));
        Leads(Place.Convert, static () => FeatureBook.Open(Door.Combine), FunctionType.Combine);
        Opens(Door.Gacha, static () => GachaPanel.Create(static panel => panel.SetUp()));
        Leads(Place.Gacha, static () => FeatureBook.Open(Door.Gacha));
        Explains(static (item, _) => RecipeDetailPanel.Create(panel => panel.Preview(item)), 2, 3);
        foreach (var door in new[] { Door.Gacha, Door.BlackSmith, Door.Craft, Door.Enhance, Door.Evolve, Door.Combine, Door.Reforge })
            Sample(door.ToString(), () => FeatureBook.Open(door));
    }
}
