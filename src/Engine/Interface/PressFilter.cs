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
    const double Notice = 0.3;   // seconds until a press can be meant for what has just appeared
    const double DoubleClick = 0.4;   // seconds within which two presses at one place can be a double-click
    const double DoublePay = 0.5;   // seconds after a payment in which presses pay nothing more
    const double ReadQuestion = 0.8;   // seconds until repeated presses can be meant for the answer
    const double GoOn = 1.5;   // seconds until further presses can be meant for a price that was hidden meanwhile
    const double Play = 1;   // seconds after a key press for the game itself in which the key pays nothing

    static PressSeries series = PressSeries.None;

    static readonly WeakReference<GameObject?> lastClicked = new(null);   // null once its meaning has changed
    static Vector2 lastClickPlace;   // window pixels
    static double lastClickTime;   // real time, like the others

    static readonly WeakReference<GameObject?> lastPaid = new(null);   // the button that took the last payment
    static double lastPayTime;   // minus infinity if the player has pressed elsewhere since

    static double lastPlayTime;   // of a key press for the game itself

    static PressFilter() => Reset();

    /// <summary>Forgets earlier presses and clicks.</summary>
    internal static void Reset()
    {
        series = PressSeries.None;
        lastClickTime = lastPayTime = lastPlayTime = double.NegativeInfinity;
    }

    // Presses

    /// <summary>Notes a press of finger or mouse. Returns false if it must be ignored.</summary>
    internal static bool Press(GameObject? met, Vector2 at) => Press(met, at, DoubleClick);

    /// <summary>Notes a press of the key that chooses. Returns false if it must be ignored.</summary>
    /// <param name="isExpected">The player knows what the key will choose without looking.</param>
    internal static bool PressKey(GameObject? selected, bool isExpected) =>
        Press(selected, PressSeries.Keys, Notice) && (isExpected || !series.HasLostTarget);

    /// <summary>Notes a press. Returns false if it must be ignored.</summary>
    /// <param name="notice">Seconds after a click in which presses at the same place are ignored, except on the clicked element.</param>
    static bool Press(GameObject? met, Vector2 at, double notice)
    {
        if (!series.IsAt(at)) lastPayTime = double.NegativeInfinity;
        series = series.Add(met, at);
        return Clock.RealNow >= lastClickTime + notice || IsClicked(met) || !PressSeries.AreSame(at, lastClickPlace);
    }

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
    internal static void LoseKeyTarget() => series.LoseTarget();

    // Clicks

    /// <summary>Notes that the latest press has clicked an element.</summary>
    internal static void Click(GameObject element, Vector2 at)
    {
        lastClicked.SetTarget(element);
        (lastClickPlace, lastClickTime) = (at, Clock.RealNow);
    }

    /// <summary>Notes that the latest press of the key has chosen an element.</summary>
    internal static void ClickByKey(GameObject element) => Click(element, PressSeries.Keys);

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

    // Payments

    /// <summary>
    /// Until a rest, lets presses pay for nothing but answers. Call this after a payment that makes no sense several times in a row.
    /// </summary>
    public static void EndSeries() => series.ForgetStart();

    /// <summary>Returns whether the latest press may take something from the player, and notes the payment.</summary>
    /// <param name="costsSince">When the button began to cost something, in seconds of real time.</param>
    /// <param name="shownSince">When the button appeared, in seconds of real time.</param>
    /// <param name="isSuggested">A lesson points to the button.</param>
    /// <param name="isAnswer">The button answers a question. A series of presses that has answered one can only pay for further answers.</param>
    internal static bool MayPay(double costsSince, double shownSince, bool isSuggested, bool isAnswer)
    {
        var isByCode = series.IsOver;   // or the press was held for long
        if (!isByCode && !IsMeant(costsSince, shownSince, isSuggested, isAnswer)) return false;
        if (isAnswer) EndSeries();
        lastPaid.SetTarget(series.Latest);
        lastPayTime = Clock.RealNow;
        return true;
    }

    /// <summary>Whether the player has had time to notice the price, and does not just go on pressing. The first rule that fits decides.</summary>
    static bool IsMeant(double costsSince, double shownSince, bool isSuggested, bool isAnswer)
    {
        if (IsForGame || IsDoublePay) return false;
        if (isSuggested) return true;

        var visibleFor = Clock.RealNow - Math.Max(costsSince, shownSince);
        var beganHere = series.BeganHere && series.Start >= costsSince;
        var wasHidden = series.Start < shownSince || IsPaidBefore(shownSince);   // since the player began to press it, or last paid here
        if (beganHere && !wasHidden && visibleFor >= Notice) return true;

        if (series.Interval < DoubleClick) return false;   // the player still presses hurriedly
        return isAnswer ? visibleFor >= ReadQuestion : beganHere && visibleFor >= GoOn;
    }

    /// <summary>Whether the latest press may still be meant for the game itself.</summary>
    static bool IsForGame => series.IsAt(PressSeries.Keys) && Clock.RealNow < lastPlayTime + Play;

    /// <summary>Whether the latest press may be the second half of a double-click that has already paid.</summary>
    static bool IsDoublePay => Clock.RealNow < lastPayTime + DoublePay;

    /// <summary>Whether the pressed button took the last payment, and did so before a time.</summary>
    static bool IsPaidBefore(double time) =>
        lastPaid.TryGetTarget(out var paid) && ReferenceEquals(paid, series.Latest) && double.IsFinite(lastPayTime) && lastPayTime < time;
}
