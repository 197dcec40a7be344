/*
 * Keeps one looping particle effect on the hunter for its whole life and switches only its
 * emission rate, so Start and Stop can alternate freely until Destroy removes it.
 */
using Engine.Drawing;
using Engine.Objects;

namespace Game.Fight.Hunters.Moves;

/// <summary>Leaves, feathers or sparks that an outfit sheds while its hunter runs.</summary>
sealed class RunningTrail
{
    /// <summary>
    /// With a life of about 0.8 seconds, roughly 9 × 0.8 ≈ 7 pieces are visible at once.
    /// </summary>
    const float PiecesPerSecond = 9;

    readonly ParticleEffect pieces;

    public RunningTrail(string effect, PlayerController hunter) =>
        pieces = new GameObject(effect, hunter.middlePointTrans ?? hunter.Object).Add(new ParticleEffect
        {
            clip = effect, burst = 0, loops = true, playsWhenShown = true, follows = false, order = -1,
            life = 0.8f, lifeSpread = 0.2f, radius = 0.5f, speed = 0.6f, speedSpread = 0.4f, angleSpread = 180,
            gravity = 1.2f, spin = 160, randomTurn = true, fade = 0.4f,
        });

    public void Start() => pieces.rate = PiecesPerSecond;
    public void Stop() => pieces.rate = 0;
    public void Destroy() => pieces.Object.Destroy();
}
