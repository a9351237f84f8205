/// <summary>Picks a photo for a board that one has brought along to somebody's place.</summary>
public class POISpaceEditStrategy : BaseEditStrategy
{
    const string Bucket = "poi";
    const int Board = 11;

    string assetId, objectId;
    /// <summary>
    /// Tells a publish from a cancel: Publish sets it, and Exit reads it.
    /// </summary>
    bool isUseProp;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    /// <param name="args">The thing's asset and its id.</param>
    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        (assetId, objectId) = ((string)args[0], (string)args[1]);
        ContentType = ContainerType.Photo;
        _renderCon = new RenderContainerPhotoEdit { AssetId = assetId, PublishCallback = Publish };
        return this;
    }

    void Publish(string path)
    {
        // Set before the upload starts, so an Exit while that runs already counts as published. A
        // failed upload doesn't take it back.
        isUseProp = true;
        KivHelper.UploadImageToCDN(Bucket, path, sent =>
        {
            if (!sent.isSucces)
                return;
            // The cache is written before anything is drawn or put up, and a null id is stored
            // under an empty key.
            ContainerEditCacheHelper.SaveContainerCache(
                ContainerType.Photo, objectId ?? "", new ContainerCachePhoto { IsPure = ((RenderContainerPhotoEdit)_renderCon).isPure, LocalPath = path, ImageUrl = sent.url });
            // Off one's own stage it ends with the cache. On stage with a board of this asset,
            // Fill shows the photo and returns true, so nothing is broadcast; on stage without
            // one, the broadcast asks for the board.
            if (Room.RoomIsOnStageByUid(DataManager.GetMyUid()) && !Fill(path))
                Messenger.Broadcast(MsgType.RoomKnapsackClick, assetId, objectId);
        });
    }

    /// <summary>False when there is no such board yet: it has to be put up first.</summary>
    bool Fill(string path)
    {
        bool isFilled = false;
        foreach (string own in RoomTool.GetOwnFurnitureID(DataManager.GetMyUid()))
        {
            // A missing room, furniture entry or configuration comes out as null here and so fails
            // a comparison, which skips the item instead of throwing.
            if (Room.RoomInfo?.FindFurnitureInfo(own)?.asset_id != assetId || RoomNewDataUtil.GetConf(assetId)?.functionType != Board
                || RoomMgr.Instance.ECSRoomWorld.GetCPhotoBoardView(own, Room.SpaceId) is not { } view)
                continue;
            view.ShowDraft(path);
            view.OnPublishPhotoBoard(null);
            // The loop goes on after a hit, so with two boards of the same asset both get the
            // photo.
            isFilled = true;
        }
        return isFilled;
    }

    /// <summary>
    /// Leaving without a photo also closes the input panel; after a publish that panel is left
    /// alone.
    /// </summary>
    public override void Exit()
    {
        base.Exit();
        if (!isUseProp)
            Messenger.Broadcast(MsgType.CloseEventSpaceInputPanel, false);
    }
}

public class POISpacePreviewStrategy : BasePreviewStrategy
{
    readonly string _boardOwnerId = "";

    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        // No delete, report or edit action is set, so the panel has none to offer. The arguments
        // aren't read.
        _renderCon = new RenderContainerPhotoPreview { ObjectId = "", ContentUrl = "", ContainerOwnerId = _boardOwnerId, OnEnterFinish = static () => { } };
        return this;
    }
}

/// <summary>In front of the phone's camera.</summary>
public class AREditStrategy : BaseEditStrategy
{
    /// <param name="args">The thing's asset, and what becomes of the photo.</param>
    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        // Both are hard casts: a wrong type throws here, whereas BuilderMusicStrategy turns one
        // into a null container.
        _renderCon = new RenderContainerPhotoEdit { AssetId = (string)args[0], PublishCallback = (System.Action<string>)args[1] };
        return this;
    }

    /// <param name="args">What becomes of the record that is chosen.</param>
    public override BaseEditStrategy BuilderMusicStrategy(params object[] args)
    {
        (ContentType, _renderCon) = (ContainerType.Music, args[0] as RenderContainerMusicEdit);
        return this;
    }
}

/// <summary>On a square.</summary>
public class SquareEditStrategy : AREditStrategy
{
    public void OnPublishMusicCallback(string music) { }
}

/// <summary>
/// The asset comes with the constructor, so BuilderPhotoStrategy can be called without arguments.
/// </summary>
public class ARObjectKivEditStrategy(string assetId) : BaseEditStrategy
{
    public string AssetId { get; } = assetId;

    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        _renderCon = new RenderContainerPhotoEdit { AssetId = AssetId, PublishCallback = static _ => { } };
        return this;
    }

    /// <summary>
    /// Null means no records here, so a caller can't chain on the result unchecked.
    /// </summary>
    public override BaseEditStrategy BuilderMusicStrategy(params object[] args) => null;
}
