public partial class GameSetting
{
    static partial void AskCommandWindow(ref bool isShown) => isShown = UIGMTools.instance != null && UIGMTools.instance.IsShow();

    /// <summary>
    /// Doesn't make the window: while there is none, this does nothing and AskCommandWindow answers
    /// false.
    /// </summary>
    static partial void ShowCommandWindow(bool isShown)
    {
        if (UIGMTools.instance != null)
            UIGMTools.instance.Show(isShown);
    }
}
