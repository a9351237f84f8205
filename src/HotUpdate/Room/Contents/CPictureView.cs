/*
 * Keeps the picture on a piece of furniture in step with the server. InitParam finds the
 * furniture's view and listens for changes; once the model is loaded, OnModel shows a waiting
 * local choice, the cached content or what the server answers. Answers and messages end in Take,
 * which caches and shows, or in Forget, which goes back to the default. Publish uploads a local
 * file, saves its address and closes in End, which loads the result or brings back what was there.
 * Loads finish in any order, so each compares its number with wishes before it paints.
 */
using System;
using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>A thing that shows a picture which somebody put in: loads and shows it, follows what others change, and publishes a new one.</summary>
public abstract class CPictureView(string uid) : RoomBaseComponent(uid)
{
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    /// <summary>Of a picture in the room, where it is seen from afar.</summary>
    const int LongestSide = 384;

    const float TryAgainAfter = 30;

    readonly PictureFace face = new();
    CFurnitureView view;
    ImageRCResource web;
    /// <summary>
    /// At most one of web and file is set, as Release empties both before either is filled. This
    /// class has to free them.
    /// </summary>
    Texture2D file, defaultTexture, borderTexture, baseTexture;
    Lifetime asking;
    /// <summary>
    /// Set by Destroy, and asked by callbacks that may still come after it.
    /// </summary>
    bool isGone;

    /// <summary>Counts what it was asked to show: pictures on their way belong to an older wish.</summary>
    int wishes;

    protected RoomPropContentMsg contentMsg;

    public ET_Furniture Furniture => view?.Furniture;
    public FurnitureInfo Info { get; private set; }
    public FurnitureConf Conf { get; private set; }
    public string AssetId => Conf?.asset_id;
    public FunctionType FunctionType => (FunctionType)(Conf?.functionType ?? 0);

    /// <summary>It isn't bought yet: what is put in waits for that.</summary>
    public bool IsSku { get; } = RoomEntityFactory.GetObjectIdByUID(uid).Contains("sku");

    protected string CacheKey => RoomNet.GetCacheKey(SpaceId, BussinessId);
    CSkuItemData Unbought => World.GetCSkuItemData(SpaceId);

    /// <summary>Null without any.</summary>
    public RoomPropContentMsg GetContentMsgResult() => contentMsg;

    /// <summary>What somebody put in; null while its own picture shows.</summary>
    public Texture2D GetRemoteImageTexture() => web?.Result ?? file;

    public Texture2D GetDefaultContentTexture() => defaultTexture;

    /// <summary>What shows now.</summary>
    public Texture2D GetContentTexture() => GetRemoteImageTexture() ?? defaultTexture;

    /// <summary>Empty while its own picture shows.</summary>
    public string GetPhotoUrl() => contentMsg?.Content ?? "";

    /// <summary>
    /// False until OnModel has copied Info and Conf from the view.
    /// </summary>
    public override bool IsComplete() => Furniture != null && Info != null && Conf != null;

    public override void InitParam()
    {
        // With a view found the listeners are in place; adding them again would handle each
        // message twice.
        if (view != null)
            return;
        view = World.GetCFurnitureView(BussinessId, SpaceId);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, BoardContentUpdateMsg);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, BoardContentDeleteMsg);
        if (view?.Furniture != null)
            view.OnLoadComplete += OnModel;
    }

    void OnModel()
    {
        // The handler stays on the view after Destroy, so a model may still arrive then.
        if (isGone || view.Go is not { } model)
            return;
        (Info, Conf) = (view.Info, view.Conf);
        face.Find(model);
        GetDefaultTexture(null);
        // A choice made before buying goes before cache and server. While IsSku still holds,
        // Publish only stores the path again.
        if (Unbought?.PopSkuEditData(BussinessId) is string chosen)
        {
            UpdatePhotoWithLocalImage(chosen);
            Publish(chosen, null);
        }
        else if (ContainerDataCacheHelper.GetContainerCache(CacheKey) is { } known)
            Show(known, () => GetImageFromServer());
        else if (!IsSku)
            GetImageFromServer();
    }

    public virtual void GetImageFromServer() => Ask(null);

    /// <param name="onNothing">Answers whether it asks again.</param>
    protected void Ask(Func<bool> onNothing)
    {
        var net = NetManager.Instance.RoomNet;
        net.GetPropContent(net.Visit.Instead(ref asking), SpaceId, BussinessId, answer =>
        {
            // An unknown answer changes nothing. A bad one drops the cache entry but leaves the
            // picture that shows.
            if (answer.IsUnknown)
                return;
            if (!answer.IsGood)
                ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
            else if (answer.Value is { } found)
                Take(found);
            else if (onNothing?.Invoke() != true)
                Forget();
        });
    }

    void Take(RoomPropContentMsg content)
    {
        ContainerDataCacheHelper.SaveContainerCache(CacheKey, content);
        Show(content, ShowDefault);
    }

    void Forget()
    {
        ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
        BackToDefaultImage();
    }

    /// <summary>
    /// A message without a space counts for any space; the object id has to match in either case.
    /// </summary>
    bool IsMine(RoomPropContentMsg content) => content?.ObjectId == BussinessId && (string.IsNullOrEmpty(content.SpaceId) || content.SpaceId == SpaceId);

    public void BoardContentUpdateMsg(RoomPropContentMsg content)
    {
        if (IsMine(content))
            Take(content);
    }

    public void BoardContentDeleteMsg(RoomPropContentMsg content)
    {
        if (IsMine(content))
            Forget();
    }

    void Show(RoomPropContentMsg content, Action onError)
    {
        contentMsg = content;
        // If this is wish 4 and another makes it 5 before the picture comes, 4 no longer matches
        // and the picture is disposed unseen.
        int mine = ++wishes;
        // An address that came from others may only lead to the web.
        if (!LocalPictures.IsWeb(content.Content ?? ""))
        {
            onError();
            return;
        }
        var (width, height) = SizeWithin(LongestSide);
        var coming = ImageCache.Instance.LoadWebRCImage(content.Content, "png", width, height);
        coming.completed += () =>
        {
            var picture = mine == wishes ? coming.Result : null;
            if (picture == null)
            {
                coming.Dispose();
                if (mine != wishes)
                    return;
                onError();
                // Read after onError, because ShowDefault raises the count itself: wish 5 becomes
                // 6, and the retry runs only if it is still 6 after 30 seconds. Compared with
                // mine, it would never run.
                int failed = wishes;
                Timers.After(TryAgainAfter, () =>
                {
                    if (!isGone && failed == wishes)
                        Show(content, onError);
                });
                return;
            }
            // The new picture is painted before the old one is freed, so the face doesn't show a
            // texture that is gone.
            var before = Release();
            web = coming;
            face.Paint(picture, Shape);
            before();
        };
    }

    /// <summary>The shape that pictures are cut to.</summary>
    public (int Width, int Height) SizeWithin(int longest)
    {
        // The longer side gets the full length. At 384, a shape of 4 to 3 gives 384 by 288, and 3
        // to 4 gives 288 by 384.
        float shape = Shape;
        return shape >= 1 ? (longest, (int)MathF.Round(longest / shape)) : ((int)MathF.Round(longest * shape), longest);
    }

    /// <summary>
    /// Width divided by height; 1, a square, while Conf is missing or one of its sizes isn't
    /// positive, which also avoids dividing by zero.
    /// </summary>
    public float Shape => Conf is { contentWidth: > 0, contentHeight: > 0 } ? Conf.contentWidth / (float)Conf.contentHeight : 1;

    /// <summary>At once, before it is uploaded.</summary>
    public async void UpdatePhotoWithLocalImage(string path)
    {
        // contentMsg stays as it was, so End can show the earlier content again if publishing
        // fails.
        int mine = ++wishes;
        var picture = await PhotoFile.Load(path, LongestSide);
        if (picture == null || mine != wishes)
        {
            EngineObject.Destroy(picture);
            return;
        }
        var before = Release();
        face.Paint(file = picture, Shape);
        before();
    }

    /// <summary>What it showed may go once something else shows.</summary>
    Action Release()
    {
        // Empties the fields at once but frees nothing yet. The caller has to run the returned
        // action after painting, or the old textures stay in memory.
        var (oldWeb, oldFile) = (web, file);
        (web, file) = (null, null);
        return () =>
        {
            oldWeb?.Dispose();
            EngineObject.Destroy(oldFile);
        };
    }

    public void BackToDefaultImage()
    {
        contentMsg = null;
        ShowDefault();
    }

    /// <summary>
    /// Leaves contentMsg alone, unlike BackToDefaultImage: after a failed load the address is still
    /// known. Raising wishes turns away pictures still on their way.
    /// </summary>
    void ShowDefault()
    {
        wishes++;
        var before = Release();
        face.Restore();
        before();
    }

    /// <summary>Its own picture, for as long as nobody has put one in.</summary>
    public void GetDefaultTexture(Action<Texture2D> back) => Load(Conf?.contentTexture, defaultTexture, t => defaultTexture = t, back);

    /// <summary>The thing from the front, clear where the picture goes.</summary>
    public void GetBorderTexture(Action<Texture2D> back) => Load(Conf?.modelTexture, borderTexture, t => borderTexture = t, back);

    /// <summary>What a picture is cut out with; null for a plain one.</summary>
    public void GetBgBaseTexture(Action<Texture2D> back) => Load(Conf?.bgBaseTexture, baseTexture, t => baseTexture = t, back);

    void Load(string key, Texture2D known, Action<Texture2D> keep, Action<Texture2D> back)
    {
        // Answers at once, with null if there is no key. Otherwise the answer comes later, after
        // keep has stored the texture for the next call.
        if (known != null || string.IsNullOrEmpty(key))
            back?.Invoke(known);
        else
            LocalAssets.LoadAssetInCurrentModule<Texture2D>(AssetId, key, (texture, _) =>
            {
                keep(texture);
                back?.Invoke(texture);
            }, E_ResLoadType.Async);
    }

    /// <summary>Uploads a picture of this device and puts it in for everybody. If that fails the one before shows again.</summary>
    /// <param name="onFinish">Whether it hangs now, and by which id it is reviewed.</param>
    protected void Publish(string path, Action<bool, string> onFinish, bool isPure = false)
    {
        // Nothing is uploaded and no error is shown; the caller hears false, though the path is
        // kept for OnModel.
        if (IsSku)
        {
            Unbought?.PushSkuEditData(BussinessId, path);
            onFinish?.Invoke(false, null);
            return;
        }
        // From here each way out has to reach End, which hides the waiting sign again.
        UIManager.Instance.showWaiting();
        var upload = KivHelper.UploadImageToCDN(DataManager.Instance.RoomDataModule.RoomType == App.RoomType.POI ? "poi" : "userspace", path, sent =>
        {
            if (sent.isSucces && !string.IsNullOrEmpty(sent.url))
                SavePhotoToServer(sent.url, isPure, onFinish);
            else
                End(false, null, onFinish);
        });
        // Without an upload object no report is expected, so the failure is closed here.
        if (upload == null)
            End(false, null, onFinish);
    }

    void SavePhotoToServer(string address, bool isPure, Action<bool, string> onFinish) => NetManager.Instance.RoomNet.UpdatePropContent(new()
    {
        objectId = BussinessId, objectType = FunctionType, content = address, spaceId = SpaceId, scene_type = (int)DataManager.Instance.RoomDataModule.RoomType,
        type = ContentUpdateRequsetParams.Picture, space_name = "", color_block = isPure,
    }).completedResult += saved => End(saved.Error == null, saved.Result?.AuditBusinessId, onFinish);

    /// <summary>
    /// Success drops the cached content, which is now outdated, and asks the server for the new
    /// one. Failure shows the last known content, or the default if there is none, in place of the
    /// local preview. onFinish is called even after Destroy.
    /// </summary>
    void End(bool isDone, string auditId, Action<bool, string> onFinish)
    {
        UIManager.Instance.hideWaiting();
        if (isDone)
            ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
        else
            UIManager.Instance.ShowMessageWithKey(NetworkError);
        if (!isGone && isDone)
            GetImageFromServer();
        else if (!isGone && contentMsg != null)
            Show(contentMsg, ShowDefault);
        else if (!isGone)
            ShowDefault();
        onFinish?.Invoke(isDone, auditId);
    }

    public override void Destroy()
    {
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, BoardContentUpdateMsg);
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentDeleteMessage, BoardContentDeleteMsg);
        // Set before the clean-up, so that a late model, retry or upload doesn't show anything
        // again. Going back to the default also raises wishes and frees the textures, and the face
        // is left only after that.
        isGone = true;
        asking?.End();
        BackToDefaultImage();
        face.Leave();
    }
}
