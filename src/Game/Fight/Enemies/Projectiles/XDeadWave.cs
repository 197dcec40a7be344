namespace Game.Fight.Enemies.Projectiles;

/// <summary>Two crossed cuts that fly along the ground and are spent by their first hit.</summary>
public sealed class XDeadWave : GroundWave;
