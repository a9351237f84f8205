/*
 * Shows a thing's photo from a RenderContainerPhotoPreview, whose callbacks decide which buttons
 * appear. SetData puts in the texture at hand and then loads a larger one by its URL; update and
 * delete messages for the same object later change the picture in place. Deleting, reporting and
 * replacing are left to the callbacks, after a menu, a question or a check of the account. Closing
 * drops the loader and tells ContainerMod that the preview is over.
 */
namespace KivoroFramework;

using static CommonHandlePanel;

/// <summary>The photo of a thing, close up; who may can put in another one, take it out or report it.</summary>
public class ContainerPhotoPreviewPanel : ContainerPhotoBasePanel
{
    public const int LongestSide = 1024;
    /// <summary>
    /// The user_status with which Replace shows a toast and doesn't call ToEditCallback.
    /// </summary>
    const int Frozen = 300;

    [Runtime] RenderContainerPhotoPreview _mData;
    [Runtime] ImageLoader _imageLoader;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    bool IsOwner => DataManager.IsMe(_mData.ContainerOwnerId);

    public override void OnAwake()
    {
        base.OnAwake();
        _imageLoader = new();
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.BlankSpace.OnClick.Add(() => Close());
        viewRef.MoreBtn.OnClick.Add(ShowMore);
        viewRef.SelectPictureBtn.OnClick.Add(Replace);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnUpdate);
        Life.Hear<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnDelete);
    }

    /// <param name="args">A <see cref="RenderContainerPhotoPreview"/>.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _mData = (RenderContainerPhotoPreview)args[0];
        SetBoardBg(_mData.AssetId, _mData.BorderBgTexture, _mData.BgBaseTexture);
        SetContent();
        // Comes after SetContent, so the frame isn't empty while the larger picture loads.
        UpdatePhotoWithRemoteImage(_mData.ContentUrl);
        // The button needs a photo and at least one thing to do with it; the ?? is null only when
        // both callbacks are.
        viewRef.MoreBtn.SceneObject.SetActive(_mData.RemoteImageTexture != null && (_mData.DeleteCallback ?? _mData.ReportCallback) != null);
        viewRef.SelectPictureBtn.SceneObject.SetActive(_mData.ToEditCallback != null);
        // An empty frame shows a plus.
        viewRef.Body.SceneObject.GetOrAdd<CustomButton>().onClick = () =>
        {
            // Tested at the tap, since SetNullContent may have emptied the frame after SetData.
            if (_mData.RemoteImageTexture == null && _mData.ToEditCallback != null)
                Replace();
        };
        _mData.OnEnterFinish?.Invoke();
    }

    public void SetContent() => SetPhotoImage(_mData.RemoteImageTexture != null ? _mData.RemoteImageTexture : _mData.DefaultContentTexture);

    /// <summary>Larger than the room needs it.</summary>
    public void UpdatePhotoWithRemoteImage(string imagePath) => _imageLoader.Set(imagePath, loaded =>
    {
        // The picture may arrive when the panel is closing or gone.
        if (this != null && !IsLeaving)
            SetPhotoImage(loaded.Texture2D);
    }, formart: "png_0x" + LongestSide);

    /// <summary>
    /// Clearing RemoteImageTexture does more than bring back the default picture: a tap on the
    /// frame then leads to Replace, if there is a ToEditCallback.
    /// </summary>
    public void SetNullContent()
    {
        viewRef.MoreBtn.SceneObject.SetActive(false);
        _mData.RemoteImageTexture = null;
        SetContent();
    }

    void OnUpdate(RoomPropContentMsg content)
    {
        if (content?.ObjectId == _mData?.ObjectId)
            UpdatePhotoWithRemoteImage(content.Content);
    }

    void OnDelete(RoomPropContentMsg content)
    {
        if (content?.ObjectId == _mData?.ObjectId)
            SetNullContent();
    }

    /// <summary>
    /// The thing's owner gets Delete alone, and so does anyone when there is no ReportCallback.
    /// Others get both entries if the room is theirs and a DeleteCallback is set, and otherwise
    /// Report alone.
    /// </summary>
    void ShowMore()
    {
        if (IsOwner || _mData.ReportCallback == null)
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Delete, (System.Action)AskToDelete);
        else if (Room.IsMeRoom && _mData.DeleteCallback != null)
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.All, (System.Action)AskToDelete, _mData.ReportCallback);
        else
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Report, _mData.ReportCallback);
    }

    void AskToDelete() => UIManager.Instance.ShowUI(UIType.CommonConfirmPanel,
        App.Common.Localization.LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletepicture"), (System.Action)Delete, null,
        "mine_personalspace_notes_delete_popup_discard", "mine_personalspace_notes_delete_popup_cancel", false);

    void Delete()
    {
        _mData.DeleteCallback?.Invoke();
        Close();
    }

    void Replace()
    {
        // A missing list or entry compares as null, which isn't Frozen, so the change goes ahead.
        if (Room.RoomAllUserInfo?.Find(u => DataManager.IsMe(u?.userid))?.user_status == Frozen)
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_frozen");
        else
            _mData.ToEditCallback?.Invoke();
    }

    public override void OnClose()
    {
        _imageLoader.Dispose();
        // ContainerPhotoEditCtr closes this panel in the middle of an edit. The status is Edit by
        // then, so this call leaves the edit running.
        ContainerMod.ExitPreview();
        base.OnClose();
    }
}
