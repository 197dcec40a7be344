using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>An effect that consists of particles. It becomes idle when they have ended.</summary>
public sealed class Effecter : EffectAbstract
{
    public ParticleEffect par = null!;

    /// <summary>Makes a hidden effect from a template or, if there is none of that name, from a drawn effect.</summary>
    public static Effecter Make(string name, GameObject? parent = null)
    {
        if (Assets.Has(name))
        {
            var copy = Assets.Copy(name, parent);
            copy.Hide();
            return copy.Get<Effecter>() ?? copy.Add(new Effecter { par = copy.Below<ParticleEffect>()! });
        }
        var plain = new GameObject(name, parent, shown: false);
        var particles = plain.Add(new ParticleEffect { clip = name, order = 30 });
        return plain.Add(new Effecter { par = particles });
    }

    public override bool IsUsing() => Object.Shown && par.IsPlaying;

    public override EffectAbstract Active()
    {
        Object.Show();
        par.Play();
        return this;
    }

    public override EffectAbstract Active(Vector2 pos)
    {
        Object.Position = pos;
        return Active();
    }

    public override EffectAbstract Active(Vector2 pos, int facing)
    {
        Object.Facing = facing;
        return Active(pos);
    }

    /// <summary>
    /// Plays on a fighter's whole body and follows the fighter: for flames. Drawn just in front of the body, so that a burning
    /// enemy does not hide the hunter.
    /// </summary>
    public override EffectAbstract Active(Character body)
    {
        par.order = body.animControl.anim.order + 1;
        par.area = new Vector2(body.getDmgBox.Bounds.Size.X, body.getDmgBox.Bounds.Size.Y * 0.6f);
        Active(body.GetMidPos());
        return Follow(body.middlePointTrans ?? body.Object, Vector2.Zero);
    }

    /// <summary>Ends the effect at once.</summary>
    public void ImediatelyStop()
    {
        par.Clear();
        Object.Hide();
    }

    /// <summary>Emits nothing more. Existing particles fade.</summary>
    public void Stop() => par.Stop();

    public override void Frame()
    {
        base.Frame();
        if (!par.IsPlaying) Object.Hide();
    }
}
