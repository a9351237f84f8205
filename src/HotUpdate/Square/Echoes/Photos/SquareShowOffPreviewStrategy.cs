using System;

namespace HotUpdate.Application.Module._Common.Container.Module.Square;

public class ContainerParams
{
    /// <summary>Of whoever the thing belongs to.</summary>
    public SquareViewDataComponent SquareViewDataComponent;
}

/// <summary>A photo that somebody on a square holds or has beside them, seen from near.</summary>
public class SquareShowOffPreviewStrategy : BasePreviewStrategy
{
    public enum From { None, SquareFocus }

    const int PostScene = 104, FrameType = 3, BoardType = 11;
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    readonly object _item;

    public SquareShowOffPreviewStrategy(ContainerParams containerParams)
    {
        _item = containerParams?.SquareViewDataComponent is { } owner && owner != null ? owner.SquareItem : null;
        ShowOffId = _item switch
        {
            EchoListInfo { echo_show_off_id: { Length: > 0 } echo } => echo,
            SquareShowOffInfo post => post.ShowOffId,
            _ => null,
        };
    }

    public string ShowOffId { get; }

    SquareShowOffInfo Post => _item as SquareShowOffInfo;

    /// <param name="args">A frame or a board.</param>
    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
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
        string objectId, string assetId, string content, (Texture2D Border, Texture2D Own, Texture2D Ground, Texture2D Photo) pictures, int type, Action emptied)
    {
        string owner = Post?.UserId ?? "";
        bool isMine = DataManager.IsMe(owner);
        _renderCon = new RenderContainerPhotoPreview
        {
            ObjectId = objectId, AssetId = assetId, ContainerOwnerId = owner, ContentUrl = content,
            BorderBgTexture = pictures.Border, DefaultContentTexture = pictures.Own, BgBaseTexture = pictures.Ground, RemoteImageTexture = pictures.Photo,
            DeleteCallback = isMine && !string.IsNullOrEmpty(content) ? () => Delete(objectId, owner, type, emptied) : null,
            ReportCallback = isMine ? null : () => Report(objectId),
            OnEnterFinish = static () => GlobalNet.MuteChange(true),
        };
    }

    void Delete(string objectId, string owner, int type, Action emptied)
    {
        UIManager.Instance.showWaiting(true, true);
        PersonalHomePageNet.Instance.PropsContentClean.Post(
            new() { object_id = objectId, object_userid = owner, object_type = type, space_id = Post?.ShowOffId ?? "", scene_type = PostScene }, _ =>
            {
                UIManager.Instance.hideWaiting();
                UIManager.Instance.GetUI<KivoroFramework.ContainerPhotoPreviewPanel>(UIType.ContainerPhotoPreviewPanel).Alive()?.SetNullContent();
                emptied();
                Messenger.Broadcast(MsgType.ContainerDeletePhoto, ShowOffId);
            }, _ =>
            {
                UIManager.Instance.hideWaiting();
                UIManager.Instance.ShowMessageWithKey(NetworkError);
            });
    }

    void Report(string objectId) => ReportExamineMdu.Instance.MReportCtrl.Report(
        ReportProcessKey.Report_Poi_Container_Brand, new Report_Poi_Container_Brand_ContainerModel
        {
            contentId = "", pushScene = PostScene.ToString(), poiSpaceId = "", showOffId = ShowOffId, businessId = objectId,
            pushPosition = Post is { } post ? EchoReports.Position(post.Lon, post.Lat) : ",",
        }, Post?.UserId);

    public override void Exit()
    {
        foreach (var panel in new[] { UIType.ContainerPhotoPreviewPanel, UIType.ContainerTextPreviewPanel, UIType.ContainerMusicPreviewPanel })
            UIManager.Instance.CloseUI(panel);
    }

    /// <summary>False when it isn't a photo that was touched.</summary>
    public static bool TryOpen(Transform touched)
    {
        if (touched == null || touched.GetInParents<Furniture>(true).Alive() is not { } thing || thing is not (PhotoFrame or PhotoBoard)
            || thing.Transform.GetInParents<SquareViewDataComponent>(true).Alive() is not { } owner)
            return false;
        ContainerMod.EnterPreview(new SquareShowOffPreviewStrategy(new() { SquareViewDataComponent = owner }).BuilderPhotoStrategy(thing, From.SquareFocus), false);
        return true;
    }
}
