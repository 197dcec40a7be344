namespace Game.Core.Data.Saves;

/// <summary>
/// A part of the save. It needs a field in <see cref="FullSavePackage"/>: the game then creates the part if a save lacks it,
/// saves it, and calls these methods. Parts are called in the order of the file.
/// </summary>
public interface ISavePart
{
    /// <summary>Called once on a newly created part: sets what a new player starts with.</summary>
    void SetStartValues() { }

    /// <summary>
    /// Called after reading: repairs values that cannot come from playing, such as negative amounts, and returns whether
    /// there were any. The game then prefers an older copy of the save that is intact, and uses this one if there is none.
    /// </summary>
    bool Repair() => false;

    /// <summary>Called after loading, before the game starts. If this throws, an older copy of the save is loaded.</summary>
    void Begin() { }

    /// <summary>Called every second: starts and ends what depends on the time.</summary>
    void CheckTime() { }

    /// <summary>Called at the daily reset, before <see cref="TimeManager.onDailyRefresh"/> is raised.</summary>
    void BeginDay(DateTime now) { }

    /// <summary>
    /// Called after the clock was set back by more than a day: stamps in the future become the current time. Not called
    /// after smaller steps or a change of time zone, or players could take the gifts of a day twice.
    /// </summary>
    void CorrectFutureStamps(DateTime now) { }

    /// <summary>
    /// Called at the start and whenever the clock was set back: no running wait may last longer than its full duration.
    /// </summary>
    void ShortenWaits(DateTime now) { }

    /// <summary>Called when the save is no longer in use: removes event handlers.</summary>
    void End() { }

    /// <summary>Called before writing: converts times to the ticks that are saved.</summary>
    void UpdateTicks() { }

    /// <summary>Called after reading: converts the saved ticks back to times.</summary>
    void ReadTicks() { }
}
