using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// The drawn effect and sound of a move or skill. They depend on the hunter's outfit. The effect is created once and
/// played with each hit.
/// </summary>
public sealed class ComboEffectSO
{
    /// <summary>
    /// A drawn effect, without the ending for the outfit, or a template. A template has its own size, order and spin, and loops
    /// or not by itself.
    /// </summary>
    [NamesEffect] public string effect = "";

    /// <summary>Position relative to the hunter's feet, or to the object that the effect is attached to.</summary>
    public Vector2 at;
    public float size = 1;   // factor on the drawn size

    /// <summary>Rotation in degrees.</summary>
    public float turn;

    /// <summary>Plays until it is stopped.</summary>
    public bool loops;

    /// <summary>Fastest random rotation in degrees per second.</summary>
    public float spin;
    public Color color = Color.White;   // tints the drawing; white leaves it as it is

    /// <summary>From 20 on in front of the fighters, below 0 behind them.</summary>
    public int order = 20;

    /// <summary>Its name in the sound catalogue, which has one clip for each outfit.</summary>
    [NamesSound] public string sound = "";

    ParticleEffect? particles;
    string? clip;   // of the sound

    /// <summary>Creates a copy for one hunter. Only copies can be played.</summary>
    /// <param name="mount">What the effect is attached to. Without it, the effect stays where it was played.</param>
    public ComboEffectSO Init(int effectSkin, GameObject? mount = null)
    {
        var copy = (ComboEffectSO)MemberwiseClone();
        if (sound != "") copy.clip = EffectInSkin.SoundFor(sound, effectSkin);
        if (effect == "") return copy;

        copy.particles = Assets.Has(effect) ? Assets.Copy(effect, mount).Get<ParticleEffect>()!
            : MakeParticles(EffectInSkin.VariantOf(effect, effectSkin), mount);
        copy.particles.color = color;
        copy.particles.Object.LocalPosition = mount is null ? Vector2.Zero : at;
        copy.particles.Object.Rotation = turn;
        return copy;
    }

    ParticleEffect MakeParticles(string clip, GameObject? mount) =>
        new GameObject(clip, mount).Add(new ParticleEffect { clip = clip, size = size, loops = loops, order = order, spin = spin });

    /// <summary>
    /// Plays effect and sound. An effect that is not attached to anything appears at the fighter, facing the same way.
    /// </summary>
    public void Action(Character character)
    {
        if (clip != null) SoundManager.Instance?.PlaySFX(clip, 1);
        if (particles == null) return;
        var home = particles.Object;
        if (home.Parent is null)
        {
            home.Facing = character.GetFacing();
            home.LocalPosition = character.Object.Position + at with { X = at.X * character.GetFacing() };
        }
        particles.Play();
    }

    /// <summary>Plays the effect, without its sound, with the position and rotation of an object.</summary>
    public void ActionAt(GameObject place)
    {
        if (particles == null) return;
        (particles.Object.Position, particles.Object.WorldRotation) = (place.Position, place.WorldRotation);
        particles.Play();
    }

    public void Cancel() => particles?.Clear();   // removes the effect at once
    public void Stop() => particles?.Stop();   // lets the effect fade out

    /// <summary>Destroys the effect. This copy can no longer play it.</summary>
    public void Clear()
    {
        if (particles != null) particles.Object.Destroy();
        particles = null;
    }
}
