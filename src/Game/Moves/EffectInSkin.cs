using Game.Combat;

namespace Game.Moves;

/// <summary>How an outfit changes the look of moves: the dress of the effects and a trail while running.</summary>
public sealed class EffectInSkin
{
    /// <summary>Endings of effect names by dress.</summary>
    public static readonly string[] Endings = ["", "-demon", "-halloween", "-christmas"];

    /// <summary>The figure's skin; "-1" without an outfit.</summary>
    public string id = "-1";

    /// <summary>The dress: 0 plain, 1 demon hunter, 2 Halloween, 3 Christmas.</summary>
    public int value;

    /// <summary>The effect of loose pieces that trail behind a runner; empty for none.</summary>
    public string runningEffect = "";

    RunningTrail? trail;

    public void Init(PlayerController hunter) => trail = runningEffect == "" ? null : new RunningTrail(runningEffect, hunter);
    public void ActiveRunningEffect() => trail?.Start();
    public void StopRunningEffect() => trail?.Stop();
}

/// <summary>All outfits. An unknown one is treated like the first entry.</summary>
public sealed class EffectInSkins
{
    public List<EffectInSkin> list = [new()];

    public EffectInSkin FindEffectInSkin(string id) => list.Find(entry => entry.id == id) ?? list[0];
}
