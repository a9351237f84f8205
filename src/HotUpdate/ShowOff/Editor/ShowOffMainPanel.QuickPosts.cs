namespace KivoroFramework;

// Ready-made posts, of which one is chosen and sent.
public partial class ShowOffMainPanel
{
    /// <summary>Whether there are any.</summary>
    static bool HasQuickPosts => false;

    void EnterQuicklyShowOff() { }
    void DestroyQuicklyShowOff() { }
}
