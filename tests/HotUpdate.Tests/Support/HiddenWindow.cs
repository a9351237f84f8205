using System;

namespace HotUpdate.Tests;

/// <summary>Draws without a display while a class's tests run. There is one window for all classes, as in the program.</summary>
public sealed class HiddenWindow : IDisposable
{
    static Window window;

    public HiddenWindow()
    {
        MainThread.Adopt();
        if (window == null)
            Drawing.Begin(window = new Window("tests", 64, 64, hidden: true));
        else
            Loop.Add(FramePhase.Draw, Drawing.DrawFrame);
    }

    public void Dispose() => Loop.Remove(FramePhase.Draw, Drawing.DrawFrame);
}
