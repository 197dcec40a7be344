using Engine.Objects;
using Engine.Skeletons;

namespace Game.Fight.Combat.Fighters;

/// <summary>Animates an enemy: one figure, no weapon before the names, and states for appearing.</summary>
public sealed class AnimControlEnemy : AnimControl, IAnimated
{
    public string scream = "scream", rise = "rise";
    public string blackhole = "appear/blackhole";
    public string tussock = "appear/tussock";

    public AnimationPhase Phase => AnimationPhase.Controllers;

    /// <summary>Enemies differ in speed, and their moves rush or creep: the legs keep step with the body.</summary>
    public void Animate() => Player.WalkingSpeed = MathF.Abs(character.rb.Velocity.X);

    public override void SetUp(int startIndex) => anim = Below<SkeletonRenderer>()!;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetUp(0);
    }

    /// <summary>Seconds of the growl; 0 for those who cannot.</summary>
    public float Scream() => Once(scream);

    /// <summary>Gets up from where it lay.</summary>
    public float Rise() => Once(rise);

    /// <summary>Waits in a vortex or a bush, then comes out of it.</summary>
    public void WaitInVortex() => Loop(blackhole);
    public float LeaveVortex() => Once(blackhole + "_2");

    /// <summary>Answers how long one turn lasts.</summary>
    public float WaitInBush() => Loop(tussock);
    public float LeaveBush() => Once(tussock + "_2");

    float Loop(string name) => Has(name) ? SetAnim(name, true).Duration : 0;
    float Once(string name) => Has(name) ? SetAnim(name).Duration : 0;
}
