using Engine.Drawing;
using Engine.Templates;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Fight.Moves;

/// <summary>How an outfit changes the look of moves: the dress of the effects and a trail while running.</summary>
public sealed class EffectInSkin
{
    /// <summary>Endings of effect names by dress.</summary>
    public static readonly string[] Endings = ["", "-demon", "-halloween", "-christmas"];

    /// <summary>The effect's name in that dress; many effects look the same in all.</summary>
    public static string Dressed(string effect, int dress) =>
        SpriteLibrary.HasEffect(effect + Endings[dress]) ? effect + Endings[dress] : effect;

    /// <summary>The clip that the catalogue lists for that dress.</summary>
    public static string? Sound(string serves, int dress) => SoundCatalogue.Clip($"{serves} (effect index {dress})");

    /// <summary>The figure's skin; "-1" without an outfit.</summary>
    public string id = "-1";

    /// <summary>The dress: 0 plain, 1 demon hunter, 2 Halloween, 3 Christmas.</summary>
    public int value;

    /// <summary>The effect of loose pieces that trail behind a runner; empty for none.</summary>
    [NamesDrawnEffect] public string runningEffect = "";

    RunningTrail? trail;

    public void Init(PlayerController hunter)
    {
        trail?.Destroy();
        trail = runningEffect == "" ? null : new RunningTrail(runningEffect, hunter);
    }

    public void ActiveRunningEffect() => trail?.Start();
    public void StopRunningEffect() => trail?.Stop();
}

/// <summary>All outfits. An unknown one is treated like the first entry.</summary>
public sealed class EffectInSkins
{
    public List<EffectInSkin> list = [new()];

    public EffectInSkin FindEffectInSkin(string id) => list.Find(entry => entry.id == id) ?? list[0];
}
