/*
 * Keeps what the server knows of a screen's video and paints a still picture on the furniture's
 * model. InitParam finds the furniture and starts listening; once the model is loaded, OnModel
 * finds the surface to paint and asks the server. Answers and broadcast changes all end in Show,
 * which sets the addresses and loads the cover, or falls back to Reset. Pictures load
 * asynchronously, so each checks against wishes whether it is still wanted before it is painted.
 */
using System.Collections.Generic;

/// <summary>A screen with somebody's video. The phone app plays it; here the screen says that there is one.</summary>
public class CVideoView(string uid) : RoomBaseComponent(uid)
{
    const string Cover = "video_cover_path", ContentId = "content_id";
    const int LongestSide = 384;

    readonly PictureFace face = new();
    CFurnitureView view;
    /// <summary>
    /// The cover now on the screen, held until another has replaced it or Reset has taken it off.
    /// </summary>
    WebImagePool.ImageRCResource still;
    Lifetime asking;
    bool isGone;

    /// <summary>Counts what it was told to show: pictures on their way belong to an older one.</summary>
    int wishes;

    public FurnitureInfo Info => view?.Info;
    public FurnitureConf Conf => view?.Conf;

    /// <summary>Empty without a video.</summary>
    public string videoUrl { get; private set; } = "";

    /// <summary>A picture of it; empty without one.</summary>
    public string coverUrl { get; private set; } = "";
    public RoomPropContentMsg Content { get; private set; }

    /// <summary>By which it is reported; empty when the server gave none.</summary>
    public string videoUrl_report => Content?.ExtraContent?.GetValueOrDefault(ContentId) as string ?? "";

    public override bool IsComplete() => Conf != null && view.IsComplete();

    public override void InitParam()
    {
        // Once the furniture is found, further calls must not add the listeners again.
        if (view != null)
            return;
        view = World.GetCFurnitureView(BussinessId, SpaceId);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnUpdate);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnDelete);
        // With "sku" in its id a screen doesn't wait for the model and so doesn't ask the server
        // from here.
        if (view?.Furniture != null && !BussinessId.Contains("sku"))
            view.OnLoadComplete += OnModel;
    }

    void OnModel()
    {
        // Destroy leaves this handler attached, so a model may still arrive afterwards.
        if (isGone || view.Go is not { } model)
            return;
        face.Find(model);
        Ask();
    }

    /// <summary>
    /// After a bad answer the screen keeps what it shows.
    /// </summary>
    public void Ask()
    {
        var net = NetManager.Instance.RoomNet;
        net.GetPropContent(net.Visit.Instead(ref asking), SpaceId, BussinessId, answer =>
        {
            if (answer.IsGood)
                Show(answer.Value);
        });
    }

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
        // Addresses that came from others may only lead to the web.
        videoUrl = LocalPictures.IsWeb(content?.Content ?? "") ? content.Content : "";
        // An empty videoUrl ends the test early, which matters as content may be null then.
        coverUrl = videoUrl != "" && content.ExtraContent?.GetValueOrDefault(Cover) is string cover && LocalPictures.IsWeb(cover) ? cover : "";
        if (coverUrl == "")
        {
            Reset(videoUrl == "");
            return;
        }
        int mine = ++wishes;
        var coming = ImageCache.Instance.LoadWebRCImage(coverUrl, "png", LongestSide, 0);
        coming.completed += () =>
        {
            // Outdated or failed, the picture is given back. Only the newest wish may fall back to
            // Reset; an older one would wipe out what came after it.
            if (mine != wishes || coming.Result == null)
            {
                coming.Dispose();
                if (mine == wishes)
                    Reset(videoUrl == "");
                return;
            }
            // Painted before the old one is disposed, so that the surface never shows a picture
            // already given back.
            face.Paint(coming.Result, Shape);
            still?.Dispose();
            still = coming;
        };
    }

    /// <summary>
    /// Width by height, such as 160 by 90 giving 1.78; 1 if either is missing or not positive.
    /// </summary>
    float Shape => Conf is { contentWidth: > 0, contentHeight: > 0 } conf ? conf.contentWidth / (float)conf.contentHeight : 1;

    /// <summary>Dark, or with the picture that all screens of its kind have.</summary>
    public void Reset(bool isBlack)
    {
        // Counts as a wish as well, so a cover still loading can't appear over it.
        int mine = ++wishes;
        face.Restore();
        still?.Dispose();
        still = null;
        if (!isBlack && Conf != null)
            LocalAssets.LoadAssetInCurrentModule<Texture2D>(Conf.asset_id, Conf.bgBaseTexture, (picture, _) =>
            {
                if (mine == wishes && picture != null)
                    face.Paint(picture, Shape);
            }, E_ResLoadType.Async);
    }

    public override void Destroy()
    {
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, OnUpdate);
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, OnDelete);
        isGone = true;
        asking?.End();
        // Makes pictures still loading outdated, so they are disposed of on arrival and not
        // painted.
        wishes++;
        face.Leave();
        still?.Dispose();
        still = null;
        videoUrl = "";
    }
}
