/*
 * Prepares the close view of a photo on a frame or board beside a post, and has the server delete
 * that photo on request. BuilderPhotoStrategy unpacks the frame or board and gives Show its
 * values, together with an action that blanks it. Show chooses between deleting and reporting by
 * Owner. Delete keeps the blanking action until the server has agreed. Subclasses supply the post,
 * its writer and the way to report.
 */
using System;

/// <summary>A photo on a thing beside somebody's post, seen from near. Its writer can take it away, others can report it.</summary>
public abstract class PostPhotoPreviewStrategy : BasePreviewStrategy
{
    protected const int PostScene = 104;
    const int FrameType = 3, BoardType = 11;
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    /// <summary>The post.</summary>
    public abstract string ShowOffId { get; }

    /// <summary>Who wrote it; empty when nobody may do anything with the photo.</summary>
    protected abstract string Owner { get; }

    protected abstract void Report(string objectId, string content);

    protected virtual void Entered() { }

    protected virtual void Deleted() { }

    /// <param name="args">A frame or a board.</param>
    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        // Anything but a frame or a board falls through both branches and leaves _renderCon as it
        // was.
        if (args[0] is PhotoFrame frame)
            Show(frame.GetObjectId(), frame.GetAssetId(), frame.GetContent(), frame.GetPreviewTexture(), FrameType, () =>
            {
                frame.SetContent("");
                frame.DTPhotoFrame.AsDefaultTexture();
            });
        else if (args[0] is PhotoBoard board)
            Show(board.GetObjectId(), board.GetAssetId(), board.GetContent(), board.GetPreviewTexture(), BoardType, () =>
            {
                board.SetContent(null);
                board.DtPhotoBoard.AsDefaultTexture();
            });
        return this;
    }

    void Show(
        string objectId, string assetId, string content, (Texture2D Border, Texture2D Own, Texture2D Ground, Texture2D Photo) pictures,
        int type, Action emptied)
    {
        // Decides both actions: the writer may delete, but only if there is content, and others
        // may report. A writer before an empty frame gets neither.
        bool isMine = DataManager.IsMe(Owner);
        _renderCon = new RenderContainerPhotoPreview
        {
            ObjectId = objectId, AssetId = assetId, ContainerOwnerId = Owner, ContentUrl = content,
            BorderBgTexture = pictures.Border, DefaultContentTexture = pictures.Own, BgBaseTexture = pictures.Ground,
            RemoteImageTexture = pictures.Photo,
            DeleteCallback = isMine && !string.IsNullOrEmpty(content) ? () => Delete(objectId, type, emptied) : null,
            ReportCallback = isMine ? null : () => Report(objectId, content),
            OnEnterFinish = Entered,
        };
    }

    void Delete(string objectId, int type, Action emptied)
    {
        // Stays up until the answer; both callbacks below have to take it down.
        UIManager.Instance.showWaiting(true, true);
        PersonalHomePageNet.Instance.PropsContentClean.Post(
            new() { object_id = objectId, object_userid = Owner, object_type = type, space_id = ShowOffId, scene_type = PostScene }, _ =>
            {
                UIManager.Instance.hideWaiting();
                UIManager.Instance.GetUI<KivoroFramework.ContainerPhotoPreviewPanel>(UIType.ContainerPhotoPreviewPanel).Alive()?
                    .SetNullContent();
                // The thing is blanked before Deleted runs, so an override finds it empty already.
                // After an error neither happens, and the photo stays.
                emptied();
                Deleted();
            }, _ =>
            {
                UIManager.Instance.hideWaiting();
                UIManager.Instance.ShowMessageWithKey(NetworkError);
            });
    }
}
