// The window can get another size while panels are open.
public partial class UIManager
{
    (int, int) screen;

    void Update()
    {
        if (screen == (Screen.Width, Screen.Height))
            return;
        bool isFirst = screen == default;
        screen = (Screen.Width, Screen.Height);
        // Canvases take their size in this frame.
        if (!isFirst)
            this.Life.AfterFrames(2, TellPanels);
    }

    void TellPanels()
    {
        foreach (var panel in UIStack.ToArray())
            if (panel != null && !panel.IsLeaving)
                panel.ScreenResolutionChange();
    }
}
