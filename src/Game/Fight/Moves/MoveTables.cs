using Game.Core.Registry;

namespace Game.Fight.Moves;

/// <summary>Adds the hunters' moves to the tables.</summary>
public static class MoveTables
{
    extension(SheetDataManager tables)
    {
        public HunterMoves hunterMoves => tables.Table<HunterMoves>();
    }
}
