namespace KivoroFramework;

/// <summary>A tab of the home page's posts: black while it is chosen.</summary>
public class HomePageShowoOffItem : UIPanelViewRef<APP.HomePageShowoOffItemRef>
{
    public void SwitchItemState(bool isSelected, string timeStr, bool showTimeStr, bool needAnim)
    {
        viewRef.Black.SetActive(isSelected);
        viewRef.Grey.SetActive(!isSelected);
    }

    public void SetTimeText(string text, bool showTimeStr, bool needAnim) { }
}
