using Engine.Input;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Enter, Space and the pad's lower button. Hands are faster than eyes: a stroke counts only for what the player can have
/// meant by it.
/// </summary>
static class ChoosingKey
{
    const double DoubleStroke = 0.3;   // seconds: a key that is struck twice this soon means one thing
    const double StillStriking = 0.5;

    static readonly WeakReference<GameObject?> chosen = new(null);

    /// <summary>When something was last chosen, when a stroke was last meant for what had gone, and when for the game.</summary>
    static double chosenAt, strayedAt, playedAt;

    static ChoosingKey() => Reset();

    public static bool IsStruck => Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown);

    static bool IsDown => Devices.IsDown(Key.Enter) || Devices.IsDown(Key.Space) || Devices.IsDown(PadButton.FaceDown);

    /// <summary>The stroke that has chosen it goes on.</summary>
    public static bool Holds(GameObject element) => IsChosen(element) && IsDown;

    static bool IsChosen(GameObject? element) => chosen.TryGetTarget(out var one) && ReferenceEquals(one, element);

    public static void Choose(GameObject element)
    {
        chosen.SetTarget(element);
        chosenAt = Clock.RealNow;
        Taps.Strike(element);
    }

    /// <summary>What was just chosen counts as something else from now on.</summary>
    public static void Renew() => chosen.SetTarget(null);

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

    /// <summary>
    /// The key was struck twice, and something else came up under it meanwhile; or it is still struck for what has gone, and
    /// not for what the player is being shown.
    /// </summary>
    public static bool IsEcho(GameObject? met, bool isShown)
    {
        if (isShown || Clock.RealNow >= strayedAt + StillStriking) return Clock.RealNow < chosenAt + DoubleStroke && !IsChosen(met);
        strayedAt = Clock.RealNow;
        return true;
    }

    /// <summary>Another key was struck in between.</summary>
    public static void Rest() => chosenAt = strayedAt = double.NegativeInfinity;

    public static void Reset()
    {
        Rest();
        playedAt = double.NegativeInfinity;
    }
}
