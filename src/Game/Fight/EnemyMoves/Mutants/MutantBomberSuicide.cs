/*
 * Supplies the inherited BomberSuicide with its own animation name prefix and explosion sound; the
 * run itself is the base class's work.
 */
using Game.Fight.EnemyMoves.Shared;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>The bomb king's last run.</summary>
public sealed class MutantBomberSuicide : BomberSuicide
{
    static readonly string? blast = SoundCatalogue.Clip("MutantBomberSuicide.explodeSFX");

    public MutantBomberSuicide() => comboName = "mutant/attack/combo_2_";

    protected override string? explodeSFX => blast;
}
