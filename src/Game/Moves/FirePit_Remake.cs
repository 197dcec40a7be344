/*
 * Runs one patch of fire that can be lit again: SetUp places and lights it, Frame counts aliveTime
 * down, Stop puts the flames out, and Deactive hides the object once they have faded. The pit
 * counts as burning only while aliveTime is above zero, and TriggerEnter ignores contacts at other
 * times.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Campaign.Props;
using Game.Combat;
using Game.Enemies.Projectiles;
using Game.Shell.Sound;

namespace Game.Moves;

/// <summary>One burning spot. It sets on fire who steps into it, and makes arrows that fly through it stronger.</summary>
public sealed class FirePit_Remake : Component, IFrame, ITriggerEnter
{
    const int ArrowBonus = 20, CageBurns = 5;
    const float SecondsToFade = 1;

    public ParticleEffect flames = null!;
    public ParticleEffect? start;
    public SoundHandler? audioHandler;
    [NotAuthored] public string fireStartSFX = "", fireLoopSFX = "", fireEndSFX = "";

    /// <summary>Seconds left to burn.</summary>
    float aliveTime;
    PlayerController hunter = null!;
    ComboHit? hit;

    protected override void OnCreated() => SoundCatalogue.Fill(this, "FirePit");

    public void SetUp(PlayerController hunter, Vector2 pos, ComboHit? hit, float timeAlive)
    {
        (this.hunter, this.hit, aliveTime) = (hunter, hit, timeAlive);
        Object.Position = pos;
        Object.Show();
        flames.Play();
        start?.Play();
        audioHandler?.PlaySFX(fireStartSFX, 1);
        audioHandler?.PlayLoop(fireLoopSFX, 1);
    }

    public void Frame()
    {
        // Lets Stop run once per burn, in the frame that crosses zero; without it, each later
        // frame would repeat the end sound and schedule another Deactive.
        if (aliveTime <= 0) return;
        aliveTime -= Clock.FrameSeconds;
        if (aliveTime <= 0) Stop();
    }

    /// <summary>Burnt out; the last sound may end.</summary>
    void Stop()
    {
        flames.Stop();
        audioHandler?.StopLoop();
        audioHandler?.PlaySFX(fireEndSFX, 1);
        CallLater(Deactive, SecondsToFade);
    }

    public void Deactive()
    {
        // May also be called in mid-burn: the zero keeps Frame from calling Stop afterwards, and
        // cancelling the calls drops a pending Deactive that would otherwise hide a pit lit again
        // during the fade.
        aliveTime = 0;
        audioHandler?.StopLoop();
        CancelAllCalls();
        Object.Hide();
    }

    public void TriggerEnter(Collider other)
    {
        if (aliveTime <= 0) return;
        // A hit box names its character; without one, the collider's own object is asked.
        if (other.Tag == "Enemy" && (other.Get<HitBox>()?.character ?? other.Get<Character>()) is { } target)
        {
            // Who already burns is not struck again, for instance when walking from one pit into
            // the next.
            if (!target.GetEffectHandler().IsBurning) hunter.GetAttackHandler().Attack(target, isFinalAttack: false, isUpdate: false, hit, skillType: 2);
        }
        else if (other.Tag == "Projectile") other.Get<ThrowInf>()?.Enhance(ArrowBonus);
        else other.Get<TrapCage>()?.OnBurnt(CageBurns);
    }
}
