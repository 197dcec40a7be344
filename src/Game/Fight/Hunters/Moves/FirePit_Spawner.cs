using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Attacks;

namespace Game.Fight.Hunters.Moves;

/// <summary>Lights a row of fire pits one after the other, each on the ground.</summary>
public sealed class FirePit_Spawner : Component
{
    const float Above = 5;   // height above a pit's planned position from which ground is searched, in units
    const float Depth = 20;   // how far down from there ground is searched, in units

    public static FirePit_Spawner? Instance { get; private set; }

    readonly List<FirePit_Remake> firePits = [];

    // The row that is being lit, in fields, so that one routine can light all rows without garbage
    PlayerController hunter = null!;
    ComboHit? hit;
    Vector2 nextPit;
    float delay, stride, burnSeconds;
    IEnumerable<Wait>? lighting;

    protected override void OnCreated()
    {
        Instance = this;
        firePits.AddRange(AllBelow<FirePit_Remake>(includeHidden: true));
    }

    /// <summary>Gives the flames the look for an outfit.</summary>
    public void SetEffectSkin(int effectSkin)
    {
        foreach (var fire in AllBelow<ParticleEffect>(includeHidden: true)) fire.clip = EffectInSkin.VariantOf(fire.clip, effectSkin);
    }

    /// <summary>Extinguishes the previous row and begins a new one.</summary>
    /// <param name="pos">Where the first pit burns.</param>
    /// <param name="hit">What each pit does to enemies.</param>
    /// <param name="delayTime">Seconds between lighting two pits.</param>
    /// <param name="distance">Units from pit to pit.</param>
    /// <param name="timeAlive">Seconds for which each pit burns.</param>
    public void SetUp(PlayerController hunter, Vector2 pos, ComboHit? hit, float delayTime, float distance, float timeAlive)
    {
        Deactive();
        Object.Show();
        if (FindGround(pos) is null) pos = hunter.Position;   // at an edge, the row begins at her feet
        (this.hunter, this.hit, nextPit, delay, stride, burnSeconds) = (hunter, hit, pos, delayTime, distance * hunter.GetFacing(), timeAlive);
        StartRoutine(lighting ??= LightPits());
    }

    /// <summary>Extinguishes all pits.</summary>
    public void Deactive()
    {
        foreach (var pit in firePits) pit.Deactive();
        Object.Hide();
    }

    /// <summary>Lights the pits one after the other, and waits until all have burnt out.</summary>
    IEnumerable<Wait> LightPits()
    {
        foreach (var pit in firePits)
        {
            if (FindGround(nextPit) is { } spot) pit.SetUp(hunter, spot, hit, burnSeconds);   // above a pit, the row has a gap
            nextPit.X += stride;
            yield return Wait.Seconds(delay);
        }
        while (firePits.Exists(static pit => pit.Object.Shown)) yield return Wait.Frame;
        Object.Hide();
    }

    /// <summary>The nearest ground below a position or a little above it, or null if there is none.</summary>
    internal static Vector2? FindGround(Vector2 place)
    {
        Vector2? spot = null;
        var nearest = float.MaxValue;
        foreach (var floor in Physics.RayAll(place + new Vector2(0, Above), -Vector2.UnitY, Depth, LayerMask.Of(Layers.Platform)))
            if (floor.Distance > 0.1f && Math.Abs(floor.Point.Y - place.Y) < nearest) (spot, nearest) = (floor.Point, Math.Abs(floor.Point.Y - place.Y));
        return spot;
    }
}
