using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Hunters.Moves;

/// <summary>The arrow of Rovo's ultimate. It accelerates, flies through all enemies and ends after a fixed distance.</summary>
public sealed class UltimateArrow : ThrowInf, ITriggerEnter
{
    /// <summary>The drawn arrow, which depends on the outfit.</summary>
    public ParticleEffect look = null!;

    float speedPerStep;   // speed added in each physics step, in units per second; negative to the left
    float distance;   // units after which the arrow disappears
    float startPoint;   // x position
    int bonusOnGiants;   // how much more damage giants and bosses take, in percent

    /// <summary>Sets the drawn arrow. Some outfits show a figure instead and have none.</summary>
    public void SetLook(string effect, int effectSkin)
    {
        look.Object.Shown = effect != "";
        if (effect != "") look.clip = EffectInSkin.VariantOf(effect, effectSkin);
    }

    /// <summary>Shoots the arrow, even if it is still flying.</summary>
    /// <param name="speed">Speed gained in each physics step, in units per second.</param>
    public void SetUp(PlayerController hunter, Vector2 pos, float distance, float speed, ComboHit? hit, int bonusOnGiants)
    {
        (owner, this.hit, this.distance, startPoint, this.bonusOnGiants) = (hunter, hit, distance, pos.X, bonusOnGiants);
        speedPerStep = speed * hunter.GetFacing();
        Object.Hide();   // it may still be flying
        Object.Position = pos;
        Object.Facing = hunter.GetFacing();
        Launch(new Vector2(hunter.GetFacing(), 0), speed: 0);
    }

    protected override void Fly(float seconds)
    {
        rb.Velocity += new Vector2(speedPerStep, 0);
        if (Math.Abs(Object.Position.X - startPoint) > distance) Hide();
    }

    /// <summary>Hits every enemy and breakable object that the arrow touches, and flies on.</summary>
    public void TriggerEnter(Collider other)
    {
        if (isDeactive || other.Tag != BattleGameUtility.ENEMY_TAG && other.Get<DestroyableObject>() is null) return;
        var isBig = HitBox.FighterOf(other) is { isGiant: true } or { isBoss: true };
        ((PlayerController)owner).HitCollider(other, isFinalAttack: false, hit, skillType: 3, isBig ? (hit?.damage ?? 100) * bonusOnGiants / 100 : 0);
    }
}
