using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Hunters.Moves;

/// <summary>The hunters' moves with each weapon, and the effects of their outfits.</summary>
public sealed class HunterMoves : TableData
{
    /// <summary>The moves with each weapon, indexed by <see cref="WeaponName"/>.</summary>
    public List<AttackPlayerScriptable> weapons = [];

    public EffectInSkins effectInSkins = new();

    public AttackPlayerScriptable Of(WeaponName weapon) => weapons[(int)weapon];

    protected internal override void Read(Spreadsheets sheets)
    {
        foreach (var (name, weapon) in weapons.Index()) weapon.Read(sheets, (WeaponName)name, Tables.gameInfo.skillUpgradeInfos);
    }
}
