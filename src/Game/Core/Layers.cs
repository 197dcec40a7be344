using Engine.Physics;

namespace Game.Core;

/// <summary>The physics layers, which decide what collides with what.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Interface = 5;
    public const int Player = 11;   // the hunters
    public const int Enemy = 12;

    /// <summary>Weapons of fighters, traps, and things that can be smashed.</summary>
    public const int HitBox = 13;
    public const int Platform = 14;   // all solid ground of maps, also their walls
    public const int Wall = 15;   // only barriers in lessons
    public const int BoundingBox = 16;   // touches nothing

    /// <summary>Projectiles of enemies.</summary>
    public const int Projectile = 17;

    /// <summary>The collider on which a fighter stands. It touches only platforms and walls.</summary>
    public const int Feet = 18;

    /// <summary>Projectiles of hunters.</summary>
    public const int PlayerShot = 19;

    /// <summary>
    /// Sets the engine's layers. Pairs marked # block each other, o only touch: fighters can walk through one another.
    /// </summary>
    public static void SetUp() => LayerTable.Open(
        new Dictionary<string, int>
        {
            [nameof(Default)] = Default, [nameof(Interface)] = Interface, [nameof(Player)] = Player, [nameof(Enemy)] = Enemy,
            [nameof(HitBox)] = HitBox, [nameof(Platform)] = Platform, [nameof(Wall)] = Wall, [nameof(BoundingBox)] = BoundingBox,
            [nameof(Projectile)] = Projectile, [nameof(Feet)] = Feet, [nameof(PlayerShot)] = PlayerShot,
        },
        """
        Default      #
        Interface    . .
        Player       # . .
        Enemy        # . o .
        HitBox       o . o o .
        Platform     # . # # . .
        Wall         # . # # . . .
        BoundingBox  . . . . . . . .
        Projectile   . . o o o # # . .
        Feet         . . . . . # # . . .
        PlayerShot   o . . o o # # . . . .
        """);
}
