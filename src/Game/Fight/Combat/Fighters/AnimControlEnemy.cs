using Engine.Objects;
using Engine.Skeletons;

namespace Game.Fight.Combat.Fighters;

/// <summary>Animates an enemy: a single figure without weapon names, with additional animations for appearing.</summary>
public sealed class AnimControlEnemy : AnimControl, IAnimated
{
    public string scream = "scream", rise = "rise";
    public string blackhole = "appear/blackhole";   // the loop in a vortex; with "_2", the way out
    public string tussock = "appear/tussock";   // the loop in a bush; with "_2", the way out

    public AnimationPhase Phase => AnimationPhase.Controllers;

    /// <summary>Adapts the steps to the body's speed, since enemies and their moves differ in pace.</summary>
    public void Animate() => Player.WalkingSpeed = MathF.Abs(character.rb.Velocity.X);

    public override void SetUp(int startIndex) => anim = Below<SkeletonRenderer>()!;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetUp(0);
    }

    /// <summary>Plays the scream and returns its length in seconds; 0 for enemies without that animation.</summary>
    public float Scream() => Once(scream);

    /// <summary>Stands up from the ground. Returns the length in seconds; 0 for enemies without that animation.</summary>
    public float StandUp() => Once(rise);

    /// <summary>Loops in a vortex until the enemy comes out of it.</summary>
    public void WaitInVortex() => Loop(blackhole);

    /// <summary>Comes out of the vortex. Returns the length in seconds.</summary>
    public float LeaveVortex() => Once(blackhole + "_2");

    /// <summary>Loops in a bush until the enemy comes out of it. Returns the length of one loop in seconds.</summary>
    public float WaitInBush() => Loop(tussock);

    /// <summary>Comes out of the bush. Returns the length in seconds.</summary>
    public float LeaveBush() => Once(tussock + "_2");

    /// <summary>Plays an animation again and again. Returns its length in seconds, or 0 if the figure has none.</summary>
    float Loop(string name) => Has(name) ? SetAnim(name, true).Duration : 0;

    /// <summary>Plays an animation once. Returns its length in seconds, or 0 if the figure has none.</summary>
    float Once(string name) => Has(name) ? SetAnim(name).Duration : 0;
}
