using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>The size of a thrown bomb: sets its looks, sound and camera shake. Big bombs also have a larger radius.</summary>
public enum BombSize { Small, Middle, Big }

/// <summary>A bomb thrown by the hunters. It bounces, and explodes when it touches an enemy or when its time is up.</summary>
public sealed class HandBomb : ThrowInf
{
    const float TouchRadius = 0.45f;   // an enemy this near makes the bomb explode, in units
    const float MaxBombScale = 3.5f;   // most by which cards enlarge the bomb's picture
    const float MaxCloudScale = 1.5f;   // of the explosion's picture; the ring shows the true radius

    /// <summary>The explosion's effect for each size of bomb.</summary>
    static readonly string[] blastEffects = ["blast-small", "blast-mid", "blast-big"];

    /// <summary>The scale of the bomb's picture for each size.</summary>
    static readonly float[] bombScales = [1, 1.15f, 2];

    /// <summary>How strongly the camera shakes for each size.</summary>
    static readonly float[] shakePowers = [2, 4, 9];

    /// <summary>The explosion's radius in units, for small and middle-sized bombs and before cards enlarge it.</summary>
    public float radius = 2;

    /// <summary>Seconds until it explodes by itself.</summary>
    public float time = 1;

    /// <summary>Shown if the bomb sets enemies on fire.</summary>
    public ParticleEffect flame = null!;

    /// <summary>Shows the explosion's radius if cards have enlarged it.</summary>
    public ParticleEffect ring = null!;

    /// <summary>The bomb was duplicated by a card, so it is not duplicated again.</summary>
    public bool isTwin { get; private set; }

    readonly Blast blast = new();
    BuffCardSO? fire;   // the card that makes the bomb set enemies on fire, if any
    float fuse;   // seconds until the bomb explodes by itself

    public BombSize Size { get; private set; }   // looks, sound, camera shake and, for big bombs, radius; damage is separate
    public int Damage { get; private set; }
    public PlayerController Hunters => (PlayerController)owner;

    /// <summary>The explosion's true radius in units, enlarged by cards and for big bombs.</summary>
    float BlastRadius => radius * (Size == BombSize.Big ? 1.5f : 1) * owner.statBonusHandler.bombRange / 100;

    /// <summary>
    /// Throws the bomb in the direction that the hunters face, a bit differently each time. Held cards can then change or
    /// duplicate it.
    /// </summary>
    /// <param name="launchPower">Above 1 the bomb flies higher and steeper.</param>
    /// <param name="isTwin">The bomb is a card's copy of another one, so it is not duplicated again.</param>
    public void SetUp(Vector2 pos, int damage, PlayerController source, BombSize size = BombSize.Small, float launchPower = 1, bool isTwin = false)
    {
        (owner, Damage, Size, this.isTwin, fire) = (source, damage, size, isTwin, null);
        fuse = time + (isTwin ? 0.12f : 0);
        Object.Position = pos;
        var radiusFactor = source.statBonusHandler.bombRange / 100;
        Object.Scale = new Vector2(Math.Min(MaxBombScale, radiusFactor) * bombScales[(int)size]);
        var speed = new Vector2(source.GetFacing() * Math.Max(Dice.Range(0.2f, 3) / launchPower, 2), Math.Min(Dice.Range(0.5f, 4) * launchPower, 10));
        Launch(speed, speed.Length());
        if (radiusFactor > 1) ring.Play();
        source.GetBuffHandler().OnBomb(this);
    }

    /// <summary>Makes the bomb set enemies on fire when it explodes, with the numbers of a card.</summary>
    public void SetFire(BuffCardSO card)
    {
        fire = card;
        flame.Play();
    }

    /// <summary>Runs in every physics step: explodes if an enemy is near or the time is up.</summary>
    protected override void Fly(float seconds)
    {
        if ((fuse -= seconds) <= 0 || Physics.FirstInCircle(Position, TouchRadius, LayerMask.Of(Layers.Enemy)) is not null) Explode();
    }

    void Explode()
    {
        var at = Position;
        Deactive();
        blast.Burst(Hunters, at, BlastRadius, Damage);
        if (fire == null) return;
        foreach (var victim in blast.victims) victim.GetEffectHandler().ApplyBurnDamage(owner, fire.rates[1], fire.rates[2], fire.rates[0]);
    }

    /// <summary>Shows the explosion with its sound and camera shake.</summary>
    protected override void PlayImpact(Vector2 point)
    {
        EffectManager.Instance?.Drawn(blastEffects[(int)Size], Math.Min(MaxCloudScale, BlastRadius / radius)).Active(point);
        CameraController.Instance?.ShakeCam(shakePowers[(int)Size], 0.3f);
        Hunters.GetBuffHandler().Spotlight.Sound(CardFamily.Bombs, Size switch
        {
            BombSize.Small => "HandBomb.smallSFXs",
            BombSize.Middle => "HandBomb.middleSFXs",
            _ => "HandBomb.greatSFXs",
        });
    }
}
