namespace Engine;

/// <summary>The canvas's place in the frame.</summary>
static class UiFrame
{
    static bool started;

    public static void Start()
    {
        if (started)
            return;
        started = true;
        Loop.Add(FramePhase.Layout, Canvas.RefreshAll);
    }
}
