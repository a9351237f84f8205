namespace HotUpdate.Tests;

/// <summary>Draws without a display, and only what is asked for: pictures that tests take. There is one window for all classes, as in the program.</summary>
public sealed class HiddenWindow
{
    static Window window;

    public HiddenWindow()
    {
        MainThread.Adopt();
        if (window != null)
            return;
        Drawing.Begin(window = new Window("tests", 64, 64, hidden: true));
        Drawing.FramesPerPicture = int.MaxValue;
    }
}
