using System;
using System.Linq;

/// <summary>A screen with somebody's video. The phone app plays it; here the screen says that there is one.</summary>
public class CVideoView(string uid) : RoomBaseComponent(uid)
{
    CFurnitureView view;
    bool isGone;

    public FurnitureInfo Info => view?.Info;
    public FurnitureConf Conf => view?.Conf;

    /// <summary>Empty without a video.</summary>
    public string videoUrl { get; private set; } = "";
    public RoomPropContentMsg Content { get; private set; }

    public override bool IsComplete() => Conf != null && view.IsComplete();

    public override void InitParam()
    {
        if (view != null)
            return;
        view = World.GetCFurnitureView(BussinessId, SpaceId);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnUpdate);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnDelete);
        if (view?.Furniture != null && !BussinessId.Contains("sku"))
            view.OnLoadComplete += Ask;
    }

    public void Ask() => NetManager.Instance.RoomNet.GetPropsContent(new() { spaceId = SpaceId, propsList = [BussinessId] }).completedResult += reply =>
    {
        if (!isGone && reply.Error == null)
            Show(reply.Result?.ContentList?.Find(c => c?.ObjectId == BussinessId));
    };

    void OnUpdate(RoomPropContentMsg content)
    {
        if (content?.ObjectId == BussinessId)
            Show(content);
    }

    void OnDelete(RoomPropContentMsg content)
    {
        if (content?.ObjectId == BussinessId)
            Show(null);
    }

    void Show(RoomPropContentMsg content)
    {
        Content = content;
        // An address that came from others may only lead to the web.
        videoUrl = LocalPictures.IsWeb(content?.Content ?? "") ? content.Content : "";
        if (Conf == null || view.Go is not { } model)
            return;
        LocalAssets.LoadAssetInCurrentModule<Texture2D>(Conf.asset_id, videoUrl == "" ? Conf.contentTexture : Conf.bgBaseTexture, (picture, _) =>
        {
            if (isGone || model == null)
                return;
            foreach (var renderer in model.GetAllInChildren<MeshRenderer>(true).Where(r => Array.Exists(r.SharedMaterials, ContainerViewHelper.ShowsPictures)))
                foreach (var material in renderer.Materials)
                    ContainerViewHelper.ContainerMaterialBaseMapUpdate(material, picture);
        }, E_ResLoadType.Async);
    }

    public override void Destroy()
    {
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnUpdate);
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnDelete);
        if (videoUrl != "")
            Show(null);
        isGone = true;
    }
}
