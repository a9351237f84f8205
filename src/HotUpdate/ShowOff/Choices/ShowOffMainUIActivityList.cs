public partial class ShowOffMainUIActivityList
{
    /// <summary>
    /// The editor has to be a ShowOffMainPanel, or the cast throws.
    /// </summary>
    static partial void OpenAllActivities(UIBasePanel editor)
    {
        KivoroFramework.ShowOffMainPanel.ClickAllActivityBtn();
        ((KivoroFramework.ShowOffMainPanel)editor).OpenAllActivities();
    }
}
