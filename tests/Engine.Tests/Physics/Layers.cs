/*
 * Opens the shared layer table before other code of the test assembly runs, so tests can name a
 * layer by constant and templates by text. The constants, dictionary and matrix must list the same
 * layers.
 */
using System.Runtime.CompilerServices;
using Engine.Physics;

namespace Engine.Tests.Physics;

/// <summary>The layers of a small game of fighters.</summary>
static class Layers
{
    public const int Default = 0, Player = 11, Enemy = 12, HitBox = 13, Platform = 14, Wall = 15, BoundingBox = 16;

    /// <summary>
    /// The third row needs three marks, one per layer up to itself.
    /// </summary>
    [ModuleInitializer]
    internal static void SetUp() => LayerTable.Open(
        new Dictionary<string, int>
        {
            ["Default"] = Default, ["Player"] = Player, ["Enemy"] = Enemy, ["HitBox"] = HitBox,
            ["Platform"] = Platform, ["Wall"] = Wall, ["BoundingBox"] = BoundingBox,
        },
        """
        Default      #
        Player       # .
        Enemy        # o .
        HitBox       . o o .
        Platform     # # # . .
        Wall         # # # . . .
        BoundingBox  . . . . . . .
        """);
}
