using Game.Core.Registry;

namespace Game.Fight.Moves;

/// <summary>What hunters can do.</summary>
public static class MoveTables
{
    extension(SheetDataManager tables)
    {
        public HunterMoves hunterMoves => tables.Table<HunterMoves>();
    }
}
