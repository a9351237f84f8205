/*
 * Shows a bar with a notice where a room can't be shown, and offers an update when the room's data
 * calls for one. SetData takes the screen type first and the text second; for the centre it goes
 * on to MoveToCenter, which shows the back button, moves the bar and may open the dialog.
 */
namespace KivoroFramework;

/// <summary>Instead of a room that this program can't show.</summary>
public class RoomVersionCheckPanel : UIPanelViewRef<APP.RoomVersionCheckPanelRef>
{
    /// <summary>
    /// A shift from the first height at the top, but the height itself in the centre: from -40 the
    /// bar goes to 70 or to 110.
    /// </summary>
    const float offsetY = 110;

    bool isInCenter;
    float anchorY;

    public override void OnAwake()
    {
        base.OnAwake();
        anchorY = viewRef.BarContent.Rect.AnchoredPosition.Y;
        viewRef.BackBtn.OnClick.Add(Leave);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Hidden before the arguments are read, since MoveToCenter below may show it again.
        viewRef.BackBtn.SceneObject.SetActive(false);
        if (args is [_, string tip, ..])
            viewRef.Text.Text = tip;
        // The phone app shows nothing over the full window that would lead back.
        if (args is [ScreenType.Center, ..])
            MoveToCenter();
    }

    static void Leave() => NAModuleMgr.Instance.PopModule(null);

    public void MoveToTop()
    {
        isInCenter = false;
        MoveBar(anchorY + offsetY);
    }

    public void MoveToCenter()
    {
        // Keeps a repeated call from opening the dialog twice; MoveToTop resets the flag.
        if (isInCenter)
            return;
        isInCenter = true;
        viewRef.BackBtn.SceneObject.SetActive(true);
        MoveBar(offsetY);
        ShowUpdatePanel();
    }

    void MoveBar(float y)
    {
        var bar = viewRef.BarContent.Rect;
        bar.AnchoredPosition = bar.AnchoredPosition with { Y = y };
    }

    public void ShowUpdatePanel()
    {
        if (DataManager.Instance.RoomDataModule.CodeVersionHighNeedUpdate)
            UIManager.Instance.ShowUI(UIType.CommonDialogPanel1, new DialogActionParam
            {
                TitleKey = "mine_personalspace_otherspace_updatepopup_title", DescKey = "mine_personalspace_otherspace_updatepopup_text",
                Key = "mine_personalspace_otherspace_updatepopup_updatebutton", TextColor = Color.White,
                Action = GoUpdate,
            });
    }

    static void GoUpdate() => NetManager.Instance.GlobalNet.OpenMarket();
}
