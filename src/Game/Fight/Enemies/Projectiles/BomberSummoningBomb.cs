using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Enemies.Mutants;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>The bomb king's bomb with a goblin bomber inside.</summary>
public sealed class BomberSummoningBomb : GoblinCarrier
{
    /// <summary>Throws the bomb at that angle above the horizontal, in degrees. The hit only gives the speed.</summary>
    public void SetUp(MutantBomber own, GameObject hand, ComboHit? hit, float angle)
    {
        Carry(own, passenger, own.listChildren);
        Object.Position = hand.Position;
        Launch(Math3d.Direction(float.DegreesToRadians(angle), own.GetFacing()), SpeedFor(hit));
        rb.AngularVelocity = -360 * own.GetFacing();
    }
}
