using System.Numerics;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Drawing;

/// <summary>
/// A short effect: a drawn clip that plays in place, or a burst of single sprites that fly and fall. Effects on objects
/// below it start and stop with it.
/// </summary>
public sealed class ParticleEffect : Renderer, IFrame
{
    struct Particle
    {
        public Vector2 Place;
        public Vector2 Velocity;
        public float Turn;
        public float Spin;
        public float Age;
        public float Life;
        public float Size;
        public int Picture;
        public int Number;
    }

    const float Degrees = MathF.PI / 180;
    const float Endless = float.MaxValue;   // lifetime of a particle that stays until the effect is stopped

    /// <summary>The drawn clip that each particle plays over its life; see SpriteLibrary.Effect.</summary>
    [NamesDrawnEffect] public string clip = "";

    /// <summary>Single sprites, used without a clip: each particle shows a random one.</summary>
    public List<Sprite> pieces = [];

    /// <summary>Drawing units per world unit.</summary>
    public float unitsPerWorldUnit = 88.9f;

    // How many, how long

    /// <summary>Particles that appear at once at the start.</summary>
    public int burst = 1;

    /// <summary>Further particles per second while it plays.</summary>
    public float rate;

    /// <summary>Seconds during which particles appear; 0 uses the clip's length. A looping effect continues until it is stopped.</summary>
    public float duration;
    public bool loops;

    /// <summary>Lifetime of a particle in seconds; 0 uses the clip's length.</summary>
    public float life;
    public float lifeSpread;

    // Where and how they move

    /// <summary>Particles start at a random place within this distance.</summary>
    public float radius;

    /// <summary>Size of a box in which particles start, added to the radius.</summary>
    public Vector2 area;

    /// <summary>Direction in degrees: 0 = forward, 90 = up. The spread is the largest difference to either side.</summary>
    public float angle = 90;
    public float angleSpread;
    public float speed;
    public float speedSpread;

    /// <summary>World units per second squared, downward.</summary>
    public float gravity;

    /// <summary>The part of the speed lost per second.</summary>
    public float drag;

    /// <summary>Highest turning speed, in degrees per second to either side.</summary>
    public float spin;
    public bool randomTurn;

    // How they look

    public float size = 1;
    public float sizeSpread;
    public float sizeAtEnd = 1;

    /// <summary>Last part of the lifetime, 0..1, in which a particle fades. A drawn clip needs none.</summary>
    public float fade;

    /// <summary>Particles follow the effect instead of staying in the world.</summary>
    public bool follows = true;

    public bool playsWhenShown;

    Particle[] particles = new Particle[8];
    int count, lastNumber;
    float emitted;
    float owed;
    bool isEmitting;
    EffectClip? shown;

    /// <summary>True while particles appear or are still visible.</summary>
    public bool IsPlaying => isEmitting || count > 0 || Parts.Any(static part => part.isEmitting || part.count > 0);

    ParticleEffect[] Parts => parts ??= [.. Object.AllBelow<ParticleEffect>(includeHidden: true).Where(part => part != this)];
    ParticleEffect[]? parts;

    /// <summary>Restarts the effect and all effects below it.</summary>
    public void Play()
    {
        Begin();
        foreach (var part in Parts) part.Begin();
    }

    /// <summary>Stops emitting. Existing particles finish, endless ones vanish.</summary>
    public void Stop()
    {
        isEmitting = false;
        foreach (var part in Parts) part.isEmitting = false;
    }

    /// <summary>Stops emitting and removes all particles.</summary>
    public void Clear()
    {
        (isEmitting, count) = (false, 0);
        foreach (var part in Parts) (part.isEmitting, part.count) = (false, 0);
    }

    protected internal override void OnEnabled() { if (playsWhenShown) Begin(); }
    protected internal override void OnDisabled() => (isEmitting, count) = (false, 0);

    void Begin()
    {
        shown = clip == "" ? null : SpriteLibrary.Effect(clip);
        (isEmitting, emitted, owed, count) = (true, 0, 0, 0);
        for (var i = 0; i < burst; i++) Throw();
    }

    public void Frame()
    {
        var seconds = Clock.FrameSeconds;
        if (seconds == 0 || !isEmitting && count == 0) return;

        Move(seconds);
        if (!isEmitting) return;

        emitted += seconds;
        if (!loops && emitted >= EmittingSeconds) isEmitting = false;
        for (owed += rate * seconds; owed >= 1; owed--) Throw();
    }

    float ClipSeconds => shown?.Seconds ?? 0.5f;

    /// <summary>How long particles appear, unless the effect loops. A burst alone takes no time.</summary>
    float EmittingSeconds
    {
        get
        {
            if (duration > 0) return duration;
            return rate > 0 ? ClipSeconds : 0;
        }
    }

    /// <summary>Lifetime of a particle. A looping effect with a single one keeps it until it is stopped.</summary>
    float LifeSeconds
    {
        get
        {
            if (life > 0) return life;
            return loops && burst == 1 && rate == 0 ? Endless : ClipSeconds;
        }
    }

    void Throw()
    {
        if (count == particles.Length) Array.Resize(ref particles, count * 2);

        var place = Dice.InDisc() * radius + new Vector2(Dice.Range(-0.5f, 0.5f), Dice.Range(-0.5f, 0.5f)) * area;
        var (sin, cos) = MathF.SinCos((angle + Dice.Range(-angleSpread, angleSpread)) * Degrees);
        var velocity = new Vector2(cos, sin) * (speed + Dice.Range(-speedSpread, speedSpread));
        if (!follows)
        {
            var world = Object.WorldMatrix;
            place = Vector2.Transform(place, world);
            velocity = Vector2.TransformNormal(velocity, world);
        }
        particles[count++] = new Particle
        {
            Place = place,
            Velocity = velocity,
            Turn = randomTurn ? Dice.Range(0f, 360f) : 0,
            Spin = Dice.Range(-spin, spin),
            Life = Math.Max(0.01f, LifeSeconds + Dice.Range(-lifeSpread, lifeSpread)),
            Size = size + Dice.Range(-sizeSpread, sizeSpread),
            Picture = pieces.Count > 0 ? Dice.Range(0, pieces.Count) : 0,
            Number = ++lastNumber,
        };
    }

    void Move(float seconds)
    {
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life || particle.Life == Endless && !isEmitting)
            {
                particle = particles[--count];
                continue;
            }
            particle.Velocity.Y -= gravity * seconds;
            particle.Velocity *= Math.Max(0, 1 - drag * seconds);
            particle.Place += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        var home = follows ? Object.WorldMatrix * state.ToWindow : state.ToWindow;
        var look = Look with { Additive = Look.Additive || shown is { Additive: true } };
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var age = particle.Life == Endless ? 0 : particle.Age / particle.Life;
            if (PictureOf(particle) is not { } picture) continue;

            var scale = particle.Size * (1 + (sizeAtEnd - 1) * age) / unitsPerWorldUnit;
            var alpha = fade > 0 ? Math.Min(1, (1 - age) / fade) : 1;
            var place = Matrix3x2.CreateScale(scale, -scale);
            if (particle.Turn != 0) place *= Matrix3x2.CreateRotation(particle.Turn * Degrees);
            place.Translation = particle.Place;
            list.BeginThing(Id, Vector2.Transform(particle.Place, home), particle.Number);
            list.AddSprite(picture, place * home, color.WithAlpha(color.A * alpha) * state.Tint, look);
        }
    }

    /// <summary>The sprite that a particle shows now; null if the effect has none.</summary>
    Sprite? PictureOf(in Particle particle)
    {
        if (shown == null) return pieces.Count > 0 ? pieces[particle.Picture] : null;
        var frames = shown.Sprites;
        var at = (int)(particle.Age / shown.Seconds * frames.Length);
        return frames[shown.Loops || particle.Life == Endless ? at % frames.Length : Math.Min(at, frames.Length - 1)];
    }
}
