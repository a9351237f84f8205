using App.Data.Models;

/// <summary>Picks the photo that an avatar holds in a post.</summary>
public class ShowOffEditStrategy : BaseEditStrategy
{
    const string Bucket = "poi";

    AnimIdsInfo _animIdsInfo;
    string objectId;

    /// <param name="args">The movement with the photo, and what the thing is called in the post.</param>
    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        (_animIdsInfo, objectId) = ((AnimIdsInfo)args[0], (string)args[1]);
        ContentType = ContainerType.Photo;
        _renderCon = new RenderContainerPhotoEdit { AssetId = _animIdsInfo.AssetId, ObjectId = objectId, PublishCallback = Publish };
        return this;
    }

    void Publish(string path)
    {
        UIManager.Instance.ShowLoading();
        KivHelper.UploadImageToCDN(Bucket, path, sent =>
        {
            UIManager.Instance.HideLoading();
            if (sent.isSucces)
                Messenger.Broadcast(MsgType.ShowOffPhotoUpLoadCallBack, _animIdsInfo, string.IsNullOrEmpty(sent.url_full) ? sent.url : sent.url_full);
            else
                UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
        });
    }
}
