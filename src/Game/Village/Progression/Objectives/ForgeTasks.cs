using Game.Core.Data.Items;
using Game.Journey.Objectives;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;

namespace Game.Village.Progression.Objectives;

/// <summary>A task at the smithy. Derived tasks choose what is counted.</summary>
public abstract class ForgeTask : TaskDataSO
{
    /// <summary>Counts one, whatever the item.</summary>
    protected void OnWork(IconInf item) => CountOne();
}

/// <summary>Combine or convert materials and scrolls.</summary>
[Objective(17, "ui/icon-scroll", Door = "Combine")]
public sealed class TaskCombine : ForgeTask
{
    protected override void Subscribe() => CombinePanel.onCombine += OnWork;
    protected override void Unsubscribe() => CombinePanel.onCombine -= OnWork;
}

/// <summary>Craft equipment.</summary>
[Objective(18, "ui/icon-forge", Door = "Craft")]
public sealed class TaskCrafting : ForgeTask
{
    protected override void Subscribe() => CraftPanel.onCraft += OnWork;
    protected override void Unsubscribe() => CraftPanel.onCraft -= OnWork;
}

/// <summary>Craft or evolve equipment.</summary>
[Objective(19, "ui/icon-forge", Door = "Craft")]
public sealed class TaskCraftingEvolve : ForgeTask
{
    protected override void Subscribe()
    {
        CraftPanel.onCraft += OnWork;
        EvolutionPanel.onEvolve += OnWork;
    }

    protected override void Unsubscribe()
    {
        CraftPanel.onCraft -= OnWork;
        EvolutionPanel.onEvolve -= OnWork;
    }
}

/// <summary>Try to make equipment stronger, with or without success.</summary>
[Objective(20, "ui/icon-enhance", Door = "Enhance")]
public sealed class TaskEnhance : ForgeTask
{
    protected override void Subscribe() => EnhancePanel.onEnhance += OnWork;
    protected override void Unsubscribe() => EnhancePanel.onEnhance -= OnWork;
}

/// <summary>Evolve equipment.</summary>
[Objective(21, "ui/icon-enhance", Door = "Evolve")]
public sealed class TaskEvolve : ForgeTask
{
    protected override void Subscribe() => EvolutionPanel.onEvolve += OnWork;
    protected override void Unsubscribe() => EvolutionPanel.onEvolve -= OnWork;
}

/// <summary>Reforge equipment and choose between the old and the new stats.</summary>
[Objective(22, "ui/icon-ring", Door = "Reforge")]
public sealed class TaskReroll : ForgeTask
{
    protected override void Subscribe() => RerollPanel.onReroll += OnWork;
    protected override void Unsubscribe() => RerollPanel.onReroll -= OnWork;
}

/// <summary>Make wishes.</summary>
[Objective(23, "ui/icon-wish", Door = "Gacha")]
public sealed class TaskGacha : TaskDataSO
{
    protected override void Subscribe() => Wishing.onGacha += CountOne;
    protected override void Unsubscribe() => Wishing.onGacha -= CountOne;
}
