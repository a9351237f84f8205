/// <summary>Ask for a double tap at each tap, and for a single one in each frame.</summary>
public static class DoubleClickDetector
{
    const double Window = 0.3, SingleDelay = 0.4;

    static double? lastClickTime;
    static double singleClickTime;
    static bool isSingleClickPending;

    static DoubleClickDetector() => TestReset.Register(static () => (lastClickTime, isSingleClickPending) = (null, false));

    public static bool IsDoubleClick()
    {
        double now = Time.Now;
        // With no earlier tap the comparison with null is false, so a first tap is never double.
        bool isDouble = now - lastClickTime < Window;
        // A double tap uses up both taps: at 0, 0.2 and 0.4 seconds the answers are no, yes, no.
        lastClickTime = isDouble ? null : now;
        singleClickTime = now;
        isSingleClickPending = !isDouble;
        return isDouble;
    }

    public static bool IsSingleClick()
    {
        // Waits longer than Window, so a tap reported as single can't become half of a double one
        // afterwards.
        if (!isSingleClickPending || Time.Now - singleClickTime < SingleDelay)
            return false;
        isSingleClickPending = false;
        return true;
    }
}
