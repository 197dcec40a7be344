using Engine.Input;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Enter, Space and the pad's lower button. Besides what <see cref="PressFilter"/> ignores for all presses, repeated ones do
/// not choose what the ring has gone on to by itself, nor what comes up while the player still plays.
/// </summary>
static class ChoosingKey
{
    const double StillStriking = 0.5;   // seconds

    /// <summary>When a press was last meant for an element that had gone, and when for the game.</summary>
    static double strayedAt, playedAt;

    static ChoosingKey() => Reset();

    public static bool IsStruck => Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown);

    static bool IsDown => Devices.IsDown(Key.Enter) || Devices.IsDown(Key.Space) || Devices.IsDown(PadButton.FaceDown);

    /// <summary>The stroke that has chosen it goes on.</summary>
    public static bool Holds(GameObject element) => PressFilter.IsClicked(element) && IsDown;

    /// <summary>The ring has gone on by itself, since its element was gone. Whoever still strikes does not mean the neighbour.</summary>
    public static void Stray() => strayedAt = Clock.RealNow;

    /// <summary>Something new has come up, and the next press means that.</summary>
    public static void Settle() => strayedAt = double.NegativeInfinity;

    /// <summary>The press belongs to the game, since no sheet is open, or follows such a one closely.</summary>
    /// <param name="isNothingOpen">A sheet that only waits or closes is still open.</param>
    public static bool IsForGame(bool isNothingOpen)
    {
        if (!isNothingOpen && Clock.RealNow >= playedAt + StillStriking) return false;
        playedAt = Clock.RealNow;
        return true;
    }

    /// <summary>The press still belongs to repeated ones for an element that has gone.</summary>
    public static bool IsStray()
    {
        if (Clock.RealNow >= strayedAt + StillStriking) return false;
        strayedAt = Clock.RealNow;
        return true;
    }

    public static void Reset() => strayedAt = playedAt = double.NegativeInfinity;
}
