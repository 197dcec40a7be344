using Game.Core.Registry;

namespace Game.Fight.Hunters.Moves;

/// <summary>The table of the hunters' moves, as a property of <see cref="SheetDataManager"/>.</summary>
public static class MoveTables
{
    extension(SheetDataManager tables)
    {
        public HunterMoves hunterMoves => tables.Table<HunterMoves>();
    }
}
