using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>
/// An effect that consists of particles. It becomes idle when they have ended. Its flash lies over the fighters; the smoke that
/// follows goes behind the hunters, so that the player always sees them.
/// </summary>
public sealed class Effecter : EffectAbstract
{
    const int OverFighters = 30, BehindHunters = 8;   // drawing orders
    const float FlashSeconds = 0.12f;   // real time, since slow motion would cover the hunters for longer

    public ParticleEffect par = null!;

    float playedSeconds;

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
        var particles = plain.Add(new ParticleEffect { clip = name, order = OverFighters });
        return plain.Add(new Effecter { par = particles });
    }

    public override bool IsUsing() => Object.Shown && par.IsPlaying;

    public override EffectAbstract Active()
    {
        if (par.order == BehindHunters) par.order = OverFighters;
        playedSeconds = 0;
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
        par.order = body.animControl.anim.order + 2;   // an attack moves an enemy's body forward by 1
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
        playedSeconds += Clock.RealFrameSeconds;
        if (par.order == OverFighters && playedSeconds > FlashSeconds) par.order = BehindHunters;
        if (!par.IsPlaying) Object.Hide();
    }
}
