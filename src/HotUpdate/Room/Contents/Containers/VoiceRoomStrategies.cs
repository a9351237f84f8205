/*
 * Lets somebody in a voice room choose the photo they hold up, and lets others look at it closely.
 * Both strategies keep the asset, the id and ctrl from the builder call, because the upload's
 * answer and the taps come later. Publishing and deleting both end in ctrl.PublishPlay, the one
 * with the uploaded photo's address and the other with an empty one.
 */
using KivoroFramework;

/// <summary>Picks the photo that somebody holds up in a voice room.</summary>
public class GeneralVoiceRoomEditStrategy : BaseEditStrategy
{
    const string Bucket = "poi";

    string assetId, objectId;
    GeneralRoomPropAnimInterface ctrl;

    /// <param name="args">The thing's asset, its id, and who shows it.</param>
    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        (assetId, objectId, ctrl) = ((string)args[0], (string)args[1], (GeneralRoomPropAnimInterface)args[2]);
        ContentType = ContainerType.Photo;
        _renderCon = new RenderContainerPhotoEdit { AssetId = assetId, PublishCallback = Publish };
        return this;
    }

    void Publish(string path)
    {
        UIManager.Instance.showWaiting();
        KivHelper.UploadImageToCDN(Bucket, path, sent =>
        {
            // Taken down before the result is looked at, so a failure doesn't leave it up.
            UIManager.Instance.hideWaiting();
            if (!sent.isSucces)
            {
                UIManager.Instance.ShowMessage("UploadImage failed");
                return;
            }
            // Cached before it is shown, and also when there is no ctrl to show it.
            ContainerEditCacheHelper.SaveContainerCache(ContainerType.Photo, objectId ?? "", new ContainerCachePhoto { LocalPath = path, ImageUrl = sent.url });
            ctrl?.PublishPlay(assetId, objectId, sent.url);
        });
    }
}

/// <summary>A photo that somebody holds up, seen from near.</summary>
public class GeneralVoiceRoomPreviewStrategy : BasePreviewStrategy
{
    const string Scene = "104", Content = "REPORT_CONTENT";

    string assetId, objectId, _boardOwnerId;
    GeneralRoomPropAnimInterface ctrl;

    /// <param name="args">A frame or a board, and who shows it.</param>
    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        // May be left out. Deleting then does nothing, and a report goes off with a null user id.
        ctrl = args.Length > 1 ? args[1] as GeneralRoomPropAnimInterface : null;
        // A frame passes null for deleting, so that isn't offered; a board can be cleared by
        // whoever looks, with or without a photo on it.
        if (args[0] is PhotoFrame frame)
            Show(frame.GetAssetId(), frame.GetObjectId(), frame.PhotoFrameParams?.showoffId, frame.GetPreviewTexture(), null);
        else if (args[0] is PhotoBoard board)
            Show(board.GetAssetId(), board.GetObjectId(), board.PhotoBoardParams?.showoffId, board.GetPreviewTexture(), () => ctrl?.PublishPlay(assetId, objectId, ""));
        return this;
    }

    /// <summary>
    /// Fills the fields that the delete action and Report read when tapped, so a second build on
    /// the same strategy also redirects the actions of the first.
    /// </summary>
    void Show(string asset, string id, string owner, (Texture2D Border, Texture2D Own, Texture2D Ground, Texture2D Photo) pictures, System.Action delete)
    {
        (assetId, objectId, _boardOwnerId) = (asset, id, owner);
        _renderCon = new RenderContainerPhotoPreview
        {
            ObjectId = objectId, ContainerOwnerId = _boardOwnerId, BorderBgTexture = pictures.Border, DefaultContentTexture = pictures.Own, BgBaseTexture = pictures.Ground,
            RemoteImageTexture = pictures.Photo, DeleteCallback = delete, ReportCallback = Report,
        };
    }

    void Report() => ReportExamineMdu.Instance.MReportCtrl.Report(
        ReportProcessKey.Report_Poi_Container_Brand, new Report_Poi_Container_Brand_ContainerModel { poiSpaceId = "", pushScene = Scene, businessId = objectId }, ctrl?.GetUserId(), "", Content);

    public override void Exit()
    {
        base.Exit();
        // Nothing here keeps track of which kind was opened, so all three are closed.
        foreach (var panel in new[] { UIType.ContainerPhotoPreviewPanel, UIType.ContainerTextPreviewPanel, UIType.ContainerMusicPreviewPanel })
            UIManager.Instance.CloseUI(panel);
    }
}
