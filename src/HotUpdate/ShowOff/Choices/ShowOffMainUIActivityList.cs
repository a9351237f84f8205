public partial class ShowOffMainUIActivityList
{
    static partial void OpenAllActivities(UIBasePanel editor)
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageEditShowOff").SetCard("click_all_activity"));
        ((KivoroFramework.ShowOffMainPanel)editor).OpenAllActivities();
    }
}
