namespace Game.Fight.Enemies.Projectiles;

/// <summary>The Crimson Blade's X-shaped wave along the ground, which ends with its first hit.</summary>
public sealed class XDeadWave : GroundWave;
