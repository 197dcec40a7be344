namespace Game.Core.Data.Saves;

/// <summary>
/// A part of the save. A field of its type in <see cref="FullSavePackage"/> is all it needs: it is made where a
/// save lacks it, saved, and called at each of these moments, part after part in the order of the file.
/// </summary>
public interface ISavePart
{
    /// <summary>Made new: what a new player has besides its fields' first values.</summary>
    void Fill() { }

    /// <summary>
    /// Just read: puts right what nobody can have played for, such as debts, and answers whether there was anything. An
    /// older copy of the save without it is taken then; where there is none, this one goes on.
    /// </summary>
    bool Mend() => false;

    /// <summary>Loaded or filled, before anybody plays. What cannot be played throws: an older copy of the save is taken then.</summary>
    void Begin() { }

    /// <summary>Every second from then on: begins what is due and ends what is over.</summary>
    void Look() { }

    /// <summary>At 07:00, before anybody else hears of the new day.</summary>
    void BeginDay(DateTime now) { }

    /// <summary>
    /// The calendar had run ahead by days and was set right: what is stamped later than now counts as now. After a small
    /// step back, or a journey west, a day that has begun stays begun, or its gifts could be had twice.
    /// </summary>
    void TurnBack(DateTime now) { }

    /// <summary>The clock was set back, however little: nobody waits longer for anything than it takes.</summary>
    void ShortenWaits(DateTime now) { }

    /// <summary>No longer the live record: stops listening.</summary>
    void End() { }

    /// <summary>Just before writing and just after reading, for moments that are saved as ticks.</summary>
    void UpdateTicks() { }
    void ReadTicks() { }
}
