/*
 * Shows one board's picture, given by the opener as a texture or as an address to load, and offers
 * a menu for it. Both ways end in SetPhotoImage, which ignores a picture that comes too late. The
 * menu offers deleting to the board's owner and to the owner of the room, and reporting to others.
 */
namespace KivoroFramework;

using static CommonHandlePanel;

/// <summary>The picture of a board, whoever opened it has given one.</summary>
public class RoomPhotoBoardPanel : UIPanelViewRef<APP.RoomPhotoBoardPanelRef>
{
    readonly ImageLoader loader = new();

    /// <summary>Whose board it is; without it nothing can be done with the picture.</summary>
    [Runtime] public string _boardOwnerId;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.MoreBtn.OnClick.Add(MoreBtnClicked);
    }

    public void UpdatePhotoWithRemoteImage(string address) => loader.Set(address, loaded => SetPhotoImage(loaded.Texture2D));

    /// <summary>
    /// A null picture leaves the present one standing; SetDefaultPhoto is the way to clear it.
    /// </summary>
    public void SetPhotoImage(Texture2D picture)
    {
        if (this != null && !IsLeaving && picture != null)
            viewRef.PhotoImage.Sprite = new(picture);
    }

    public void SetDefaultPhoto() => viewRef.PhotoImage.Sprite = null;

    void MoreBtnClicked()
    {
        if (!string.IsNullOrEmpty(_boardOwnerId))
            ShowMore(DataManager.IsMe(_boardOwnerId) || DataManager.Instance.RoomDataModule.IsMeRoom);
    }

    /// <summary>
    /// Type and action are chosen by the same flag, so the entry shown and what it calls stay
    /// together.
    /// </summary>
    internal static void ShowMore(bool isMine) =>
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel, isMine ? HandleType.Delete : HandleType.Report, (System.Action)(isMine ? OnClickDeleteAction : OnClickReportAction));

    static void OnClickDeleteAction() => UIManager.Instance.ShowUI(UIType.CommonConfirmPanel,
        App.Common.Localization.LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletepicture"), (System.Action)OnConfirmDeleteAction);

    // Left to whoever opens boards with it.
    static void OnConfirmDeleteAction() { }
    static void OnClickReportAction() { }

    public override void OnClose()
    {
        loader.Dispose();
        base.OnClose();
    }
}
