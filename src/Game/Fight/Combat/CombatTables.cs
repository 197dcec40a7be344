using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Hud;

namespace Game.Fight.Combat;

/// <summary>The tables that every fight reads, as properties of <see cref="SheetDataManager"/>.</summary>
public static class CombatTables
{
    extension(SheetDataManager tables)
    {
        public ComboConfigSO comboData => tables.Table<ComboConfigSO>();   // the tiers of the hit counter
        public BattleEffectDataSO battleEffectData => tables.Table<BattleEffectDataSO>();   // the usual strength of burns
    }
}
