using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Moves;

/// <summary>The drawn effect of a move or skill, in the dress of the hunter's outfit: made once, played at each strike.</summary>
public sealed class ComboEffectSO
{
    /// <summary>The drawn effect without the ending of its dress, or a template.</summary>
    [NamesEffect] public string effect = "";

    /// <summary>Where it plays, seen from the hunter's soles or from what it hangs on.</summary>
    public Vector2 at;
    public float size = 1;
    public float turn;

    /// <summary>Goes on until it is stopped.</summary>
    public bool loops;

    /// <summary>The fastest it may turn, to either side, in degrees per second.</summary>
    public float spin;
    public Color color = Color.White;

    /// <summary>In front of the fighters from 20 on, behind them below 0.</summary>
    public int order = 20;

    /// <summary>Its entry in the catalogue of sounds, which lists one clip for each dress.</summary>
    [NamesSound] public string sound = "";

    ParticleEffect? live;
    string? clip;

    /// <summary>A copy for one hunter. With a mount it hangs there, else it stays where it was played.</summary>
    public ComboEffectSO Init(int effectSkin, GameObject? mount = null)
    {
        var copy = (ComboEffectSO)MemberwiseClone();
        if (sound != "") copy.clip = EffectInSkin.Sound(sound, effectSkin);
        if (effect == "") return copy;

        copy.live = Assets.Has(effect) ? Assets.Copy(effect, mount).Get<ParticleEffect>()! : Drawn(EffectInSkin.Dressed(effect, effectSkin), mount);
        copy.live.color = color;
        copy.live.Object.LocalPosition = mount is null ? Vector2.Zero : at;
        copy.live.Object.Rotation = turn;
        return copy;
    }

    ParticleEffect Drawn(string clip, GameObject? mount) =>
        new GameObject(clip, mount).Add(new ParticleEffect { clip = clip, size = size, loops = loops, order = order, spin = spin });

    /// <summary>Plays it at the fighter, facing like the fighter.</summary>
    public void Action(Character character)
    {
        if (clip != null) SoundManager.Instance?.PlaySFX(clip, 1);
        if (live == null) return;
        var home = live!.Object;
        if (home.Parent is null)
        {
            home.Facing = character.GetFacing();
            home.LocalPosition = character.Object.Position + at with { X = at.X * character.GetFacing() };
        }
        live.Play();
    }

    /// <summary>Plays it where something is, turned like it.</summary>
    public void ActionAt(GameObject place)
    {
        if (live == null) return;
        (live.Object.Position, live.Object.WorldRotation) = (place.Position, place.WorldRotation);
        live.Play();
    }

    public void Cancel() => live?.Clear();
    public void Stop() => live?.Stop();

    public void Clear()
    {
        if (live != null) live!.Object.Destroy();
        live = null;
    }
}
