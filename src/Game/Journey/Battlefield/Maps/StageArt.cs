namespace Game.Journey.Battlefield.Maps;

/// <summary>Units of all stage drawings.</summary>
static class StageArt
{
    /// <summary>Drawing units in one world unit; a stage drawing's unit is one pixel of a window 720 high.</summary>
    public const float UnitsPerWorldUnit = 56;

    public const float ScreenHeight = 720;   // of the whole window, in drawing units
}
