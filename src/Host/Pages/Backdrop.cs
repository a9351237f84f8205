using Host.Shell;

namespace Host.Pages;

/// <summary>What shows behind the 3D picture where that is transparent.</summary>
sealed class Backdrop : View
{
    public Backdrop()
    {
        Fill = Theme.Mix(Theme.Blush, Theme.Paper, 0.3f);
        FillBelow = Theme.Blush;
    }
}
