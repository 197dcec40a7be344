using Engine.Objects;

namespace Game.Fight.Enemies.Bosses;

/// <summary>A boss only staggers when its poise is used up. Then it stays down longer than others.</summary>
public abstract partial class BossEnemy
{
    const float SecondsDown = 1.6f;   // for which a boss stays down after its stagger animation

    /// <summary>Ignores isTrueGetHit: no hit staggers a boss regardless of its poise.</summary>
    protected override void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit) => base.GetHitCheck(finalDmg, source, isTrueGetHit: false);

    /// <summary>Plays the stagger, then the resting animation. Returns the seconds of both.</summary>
    public override float GetHitAnim()
    {
        var stagger = base.GetHitAnim();
        animControl.AddAnim(animControl.restAnim, isLoop: true);
        return stagger + SecondsDown;
    }
}
