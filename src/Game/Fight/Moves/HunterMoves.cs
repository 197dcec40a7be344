using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Moves;

/// <summary>What hunters can do with each weapon, and how outfits dress it.</summary>
public sealed class HunterMoves : TableData
{
    /// <summary>The move sets by <see cref="WeaponName"/>.</summary>
    public List<AttackPlayerScriptable> weapons = [];

    public EffectInSkins effectInSkins = new();

    public AttackPlayerScriptable Of(WeaponName weapon) => weapons[(int)weapon];

    protected internal override void Read(Spreadsheets sheets)
    {
        foreach (var (name, weapon) in weapons.Index()) weapon.Read(sheets, (WeaponName)name, Tables.gameInfo.skillUpgradeInfos);
    }
}
