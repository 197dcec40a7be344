using Engine.Drawing;
using Engine.Templates;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.Moves;

/// <summary>How an outfit changes the effects of moves, and what it sheds while the hunter runs.</summary>
public sealed class EffectInSkin
{
    /// <summary>Endings of effect names, by <see cref="value"/>.</summary>
    public static readonly string[] Endings = ["", "-demon", "-halloween", "-christmas"];

    /// <summary>The effect's variant for an outfit, or the effect itself if there is none.</summary>
    public static string VariantOf(string effect, int effectSkin) =>
        SpriteLibrary.HasEffect(effect + Endings[effectSkin]) ? effect + Endings[effectSkin] : effect;

    /// <summary>The sound clip for an outfit, or null if the catalogue has none.</summary>
    public static string? SoundFor(string sound, int effectSkin) => SoundCatalogue.Clip($"{sound} (effect index {effectSkin})");

    /// <summary>Name of the figure's skin; "-1" without an outfit.</summary>
    public string id = "-1";

    /// <summary>Index of the effects: 0 plain, 1 demon hunter, 2 Halloween, 3 Christmas.</summary>
    public int value;

    /// <summary>The drawn effect of leaves or feathers shed while running; empty for none.</summary>
    [NamesDrawnEffect] public string runningEffect = "";

    RunningTrail? trail;

    /// <summary>
    /// Creates the effect for running, if the outfit has one. It starts with <see cref="ActiveRunningEffect"/>.
    /// </summary>
    public void Init(PlayerController hunter)
    {
        trail?.Destroy();
        trail = runningEffect == "" ? null : new RunningTrail(runningEffect, hunter);
    }

    public void ActiveRunningEffect() => trail?.Start();
    public void StopRunningEffect() => trail?.Stop();
}

/// <summary>All outfits. Unknown ones use the first entry.</summary>
public sealed class EffectInSkins
{
    public List<EffectInSkin> list = [new()];

    /// <summary>The outfit with that ID, or the first entry if there is none.</summary>
    public EffectInSkin FindEffectInSkin(string id) => list.Find(entry => entry.id == id) ?? list[0];
}
