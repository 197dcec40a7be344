using Engine.Physics;

namespace Game.Core;

/// <summary>The layers of everything that stands, walks and flies on a stage.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Interface = 5;
    public const int Player = 11;
    public const int Enemy = 12;
    public const int HitBox = 13;
    public const int Platform = 14;
    public const int Wall = 15;
    public const int BoundingBox = 16;

    /// <summary>Enemy shots: auto-play dodges them.</summary>
    public const int Projectile = 17;

    /// <summary>The capsule that carries a hunter. It meets ground and walls alone, so a dash keeps its footing.</summary>
    public const int Footing = 18;

    /// <summary>What the hunters shoot and throw.</summary>
    public const int PlayerShot = 19;

    /// <summary>Fighters touch each other (o), but walk through one another; the ground (#) holds everybody.</summary>
    public static void GiveToEngine() => LayerTable.Open(
        new Dictionary<string, int>
        {
            [nameof(Default)] = Default, [nameof(Interface)] = Interface, [nameof(Player)] = Player, [nameof(Enemy)] = Enemy,
            [nameof(HitBox)] = HitBox, [nameof(Platform)] = Platform, [nameof(Wall)] = Wall, [nameof(BoundingBox)] = BoundingBox,
            [nameof(Projectile)] = Projectile, [nameof(Footing)] = Footing, [nameof(PlayerShot)] = PlayerShot,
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
        Footing      . . . . . # # . . .
        PlayerShot   o . . o o # # . . . .
        """);
}
