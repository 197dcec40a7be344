namespace Game.Fight.Combat.Fighters;

/// <summary>Notices when something blocks the way of a walking or running fighter.</summary>
struct WayAhead
{
    const float ShortestMove = 0.001f;   // in units; less between two updates counts as standing
    const float LongestStandstill = 0.25f;   // seconds

    float? lastX;
    float stoodFor;   // seconds

    /// <summary>The fighter has stood still for a quarter of a second.</summary>
    public readonly bool IsBlocked => stoodFor >= LongestStandstill;

    /// <summary>Called in every frame or step.</summary>
    /// <param name="x">Position of the fighter.</param>
    /// <param name="seconds">Length of the frame or step.</param>
    public void Update(float x, float seconds)
    {
        stoodFor = lastX is { } last && Math.Abs(x - last) < ShortestMove ? stoodFor + seconds : 0;
        lastX = x;
    }
}
