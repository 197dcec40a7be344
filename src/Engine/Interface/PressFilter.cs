using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Decides whether a press was meant for the element that it meets. Players need a moment to notice that something else has
/// appeared under the finger or the selection, and keep pressing until then. Presses at one place without a rest in between are
/// a series. A press counts
/// <list type="bullet">
/// <item>at once for the element that was clicked last, unless the click has changed its meaning, see <see cref="MeaningChanged"/>;</item>
/// <item>for another element at the same place after a moment;</item>
/// <item>for a button that takes something from the player only if the series began on it, see <see cref="MayPay"/>;</item>
/// <item>for the answer to a question, or a price that was hidden meanwhile, once the player has had time to read or to stop,
/// unless the presses are hurried;</item>
/// <item>for an element that was selected because the previous one has disappeared, only in a new series, see <see cref="LoseKeyTarget"/>.</item>
/// </list>
/// Presses at other places start a new series. So do arrow keys, which move the selection on purpose.
/// </summary>
public static class PressFilter
{
    const double Rest = 0.6;          // seconds without a press that end a series
    const double Notice = 0.3;        // seconds until a press can be meant for what has just appeared
    const double DoubleClick = 0.4;   // seconds within which two presses at one place can be a double-click
    const double DoublePay = 0.5;     // seconds after a payment in which presses pay nothing more
    const double ReadQuestion = 0.8;  // seconds until a player who keeps pressing means the answer
    const double GoOn = 1.5;          // seconds until further presses can be meant for a price that was hidden meanwhile
    const double Play = 1;            // seconds after a key press for the game itself in which the key pays nothing

    const float SamePlace = 24;   // canvas units between two presses at "the same place"
    static readonly Vector2 keys = new(-10000);   // stands for the place of all key presses: far from every pixel

    // Elements. The references are weak, because they must not keep their scene.
    static readonly WeakReference<GameObject?> lastClicked = new(null);   // null once its meaning has changed
    static readonly WeakReference<GameObject?> firstOfSeries = new(null);   // null if the series may pay nothing more
    static readonly WeakReference<GameObject?> lastPressed = new(null);
    static readonly WeakReference<GameObject?> lastPaid = new(null);   // the button that took the last payment

    static Vector2 lastClickPlace, lastPressPlace;   // window pixels
    static double lastClickTime, seriesStart, lastPressTime;   // real time in seconds
    static double secondsBetweenPresses;   // between the last two
    static double lastPayTime;   // real time in seconds; minus infinity if the player has pressed elsewhere since
    static double lastPlayTime;   // of a key press for the game itself, in real time
    static bool hasLostTarget;   // the selected element disappeared during this series

    static PressFilter() => Reset();

    /// <summary>Forgets earlier presses and clicks.</summary>
    internal static void Reset() => lastClickTime = seriesStart = lastPressTime = lastPayTime = lastPlayTime = double.NegativeInfinity;

    /// <summary>Notes a press of finger or mouse. Returns false if it must be ignored.</summary>
    internal static bool Press(GameObject? met, Vector2 at) => Press(met, at, DoubleClick);

    /// <summary>Notes a press of the key that chooses. Returns false if it must be ignored.</summary>
    /// <param name="isExpected">The player knows what the key will choose without looking.</param>
    internal static bool PressKey(GameObject? selected, bool isExpected) => Press(selected, keys, Notice) && (isExpected || !hasLostTarget);

    /// <summary>Notes a press. Returns false if it must be ignored.</summary>
    /// <param name="notice">Seconds after a click in which presses at the same place are ignored, except on the clicked element.</param>
    static bool Press(GameObject? met, Vector2 at, double notice)
    {
        var isElsewhere = !IsSamePlace(at, lastPressPlace);
        if (isElsewhere) lastPayTime = double.NegativeInfinity;
        if (isElsewhere || HasRested)
        {
            firstOfSeries.SetTarget(met);
            (seriesStart, hasLostTarget) = (Clock.RealNow, false);
        }
        lastPressed.SetTarget(met);
        (lastPressPlace, lastPressTime, secondsBetweenPresses) = (at, Clock.RealNow, Clock.RealNow - lastPressTime);
        return Clock.RealNow >= lastClickTime + notice || IsClicked(met) || !IsSamePlace(at, lastClickPlace);
    }

    /// <summary>The series has ended: nothing was pressed for a while.</summary>
    static bool HasRested => Clock.RealNow > lastPressTime + Rest;
    static bool IsSamePlace(Vector2 a, Vector2 b) => (a - b).Length() <= SamePlace * Canvas.PixelsPerUnit;

    /// <summary>
    /// Notes that the choosing key was pressed for the game itself: on gamepads, it also lets the hunters jump. If a defeat ends
    /// the fight, the next presses may still be meant for that, however slow they are.
    /// </summary>
    internal static void PlayKey()
    {
        LoseKeyTarget();
        lastPlayTime = Clock.RealNow;
    }

    /// <summary>
    /// Until a rest, the choosing key only chooses what the player expects, and pays nothing. Call it when the selected
    /// element has disappeared: the next presses may still be meant for that.
    /// </summary>
    internal static void LoseKeyTarget()
    {
        firstOfSeries.SetTarget(null);
        (lastPressPlace, lastPressTime, hasLostTarget) = (keys, Clock.RealNow, true);
    }

    /// <summary>Notes that the latest press has clicked an element.</summary>
    internal static void Click(GameObject element, Vector2 at)
    {
        lastClicked.SetTarget(element);
        (lastClickPlace, lastClickTime) = (at, Clock.RealNow);
    }

    /// <summary>Notes that the latest press of the key has chosen an element.</summary>
    internal static void ClickByKey(GameObject element) => Click(element, keys);

    /// <summary>Whether the element was clicked last, and has not changed its meaning since.</summary>
    internal static bool IsClicked(GameObject? element) => lastClicked.TryGetTarget(out var last) && ReferenceEquals(last, element);

    /// <summary>
    /// Makes the second click of a double-click count for nothing. Call this when a click changes what the clicked element
    /// does next, for example because the next item has moved there.
    /// </summary>
    public static void MeaningChanged()
    {
        if (lastClicked.TryGetTarget(out var element)) Pointers.CancelClicks(element);
        lastClicked.SetTarget(null);
    }

    /// <summary>
    /// Until a rest, lets presses pay for nothing but answers. Call this after a payment that makes no sense several times in a row.
    /// </summary>
    public static void EndSeries() => firstOfSeries.SetTarget(null);

    /// <summary>
    /// Returns whether the latest press may take something from the player, and notes the payment. A double-click pays once.
    /// </summary>
    /// <param name="costsSince">When the button began to cost something, in seconds of real time.</param>
    /// <param name="shownSince">When the button appeared, in seconds of real time.</param>
    /// <param name="isSuggested">A lesson points to the button.</param>
    /// <param name="isAnswer">The button answers a question. A series of presses that has answered one can only pay for further answers.</param>
    internal static bool MayPay(double costsSince, double shownSince, bool isSuggested, bool isAnswer)
    {
        lastPressed.TryGetTarget(out var pressed);
        var isForGame = IsSamePlace(lastPressPlace, keys) && Clock.RealNow < lastPlayTime + Play;
        var isMeant = HasRested   // called by code, or held for long
            || !isForGame && (isSuggested || IsMeant(pressed, costsSince, shownSince, isAnswer)) && Clock.RealNow >= lastPayTime + DoublePay;
        if (!isMeant) return false;
        if (isAnswer) EndSeries();
        lastPaid.SetTarget(pressed);
        lastPayTime = Clock.RealNow;
        return true;
    }

    /// <summary>Whether the player has had time to notice the price, and does not just go on pressing.</summary>
    static bool IsMeant(GameObject? pressed, double costsSince, double shownSince, bool isAnswer)
    {
        firstOfSeries.TryGetTarget(out var first);
        lastPaid.TryGetTarget(out var paid);
        var since = Math.Max(costsSince, shownSince);
        var beganHere = ReferenceEquals(first, pressed) && seriesStart >= costsSince;
        var isBack = ReferenceEquals(paid, pressed) && double.IsFinite(lastPayTime) && lastPayTime < shownSince;   // hidden since it was paid
        if (beganHere && seriesStart >= shownSince && !isBack && Clock.RealNow >= since + Notice) return true;
        return (beganHere || isAnswer) && secondsBetweenPresses >= DoubleClick && Clock.RealNow >= since + (isAnswer ? ReadQuestion : GoOn);
    }
}
