/*
 * Gives the inherited BomberSuicide run this goblin's own clip and blast sound.
 */
using Game.Fight.EnemyMoves.Shared;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Goblins;

/// <summary>The dying goblin bomber's last run.</summary>
public sealed class GoblinBomberSuicide : BomberSuicide
{
    static readonly string? blast = SoundCatalogue.Clip("GoblinBomberSuicide.explodeSFX");

    /// <summary>
    /// Runs after the base constructor, so this name replaces any default set there.
    /// </summary>
    public GoblinBomberSuicide() => comboName = "attack/combo_3_";

    protected override string? explodeSFX => blast;
}
