/*
 * Loads a photo thing's model and paints a picture onto its materials. OnChange starts Load, which
 * settles the model, reads the config row and calls InitProp; that tags the objects, makes them
 * touchable, links the handle and starts the picture loads. The user's picture comes through
 * SetTexture, and the config's content texture stands in when that fails. Image callbacks compare
 * the shared counter wishes with the number they started with, so a late one cannot paint over a
 * newer choice. Release ends it all and works only once.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using AssetCfg;

/// <summary>Data of a thing that shows a user's picture, or its own while there is none.</summary>
public abstract class DT_PhotoProp(int skinId, string assetId) : DT_AnimatedThing(skinId, assetId)
{
    protected const string Tag = "DisplayBoard";

    readonly ImageLoader _imageLoader = new();
    readonly AssetHandleWrapperPool _handlePool = new();
    List<Renderer> _renders = [];
    bool isReleased;

    /// <summary>Counts what it was asked to show: pictures on their way belong to an older wish.</summary>
    int wishes;

    public PrivateRoomItem PrivateRoomItem { get; set; }
    public Texture2D DefaultTexture { get; private set; }
    public Texture2D BorderTexture { get; private set; }
    public Texture2D BaseTexture { get; private set; }

    /// <summary>The user's, once it has come.</summary>
    public Texture2D RemoteImageTexture { get; private set; }

    protected abstract PhotoParams Params { get; }

    public override void OnChange(object param)
    {
        YLog.Debug("furniture asset id changed: " + assetId);
        Component.Run(Load);
    }

    async Task<bool> Load()
    {
        string path = AssetUtility.LoadAssetItemResourcePath(assetId, 0);
        if (path == "")
        {
            YLog.Error("warning!!! asset path is empty in dt_furniture:" + assetId);
            return false;
        }
        var model = await SkinFurnitureModelMgr.Instance.CreateUni<SkinFurnitureModel>(skinId, path, Pos, E_ResLoadType.Async, true, 0);
        if (model == null || !IsWanted(model))
            return false;
        Settle();
        await Loop.NextFrame();
        // The entity may have gone during the frame just waited for, and InitProp needs its owner.
        if (Component.IsGone)
            return false;
        // Has to come before InitProp: the default, border and base textures take their keys from
        // this row, and without it they are skipped.
        PrivateRoomItem = AssetConfig<PrivateRoomItem>.Get(assetId);
        InitProp(owner, Tag);
        return true;
    }

    public void InitProp(ET_Entity etFurniture, string tag)
    {
        var o = etFurniture.SceneObject;
        if (o == null)
            return;
        SetTagsRecursively(o.Transform, tag);
        // Rays need something to hit. Boxes are added only when the whole model has no collider,
        // one fitted to each renderer; a single existing collider is enough to leave the model as
        // it is.
        if (o.GetAllInChildren<Collider>(true).Count == 0)
            foreach (var renderer in o.GetAllInChildren<Renderer>(true))
                renderer.SceneObject.GetOrAdd<BoxCollider>().Fit();
        // Without a handle, all of it can be touched.
        var handles = UnityUtility.FindDeepChildTransform(o.Transform, "Handles");
        // The first child of "Handles" carries the tag component; an empty "Handles" counts as
        // none.
        Link(handles != null && handles.ChildCount > 0 ? handles.GetChild(0).SceneObject : o);
        InnerSetup(etFurniture);
    }

    /// <summary>Puts the tag on the handle, by which rays find the picture.</summary>
    protected abstract void Link(SceneObject handle);

    static void SetTagsRecursively(Transform tran, string tag)
    {
        tran.SceneObject.Tag = tag;
        for (int i = 0; i < tran.ChildCount; i++)
            SetTagsRecursively(tran.GetChild(i), Tag);
    }

    void InnerSetup(ET_Entity entity)
    {
        // Gathered before any picture is asked for, because SetImageTexture paints only what is in
        // this list. Mesh renderers are used only when there are no skinned ones, so a model with
        // both has its picture on the skinned ones.
        _renders = [.. entity.SceneObject.GetAllInChildren<SkinnedRenderer>(true)];
        if (_renders.Count == 0)
            _renders = [.. entity.SceneObject.GetAllInChildren<MeshRenderer>(true)];
        SetTexture(Params?.UserContentImage);
        GetDefaultTexture();
        GetBorderTexture();
        GetBgBaseTexture();
    }

    public void SetTexture(string userContentImage)
    {
        // A bare host and path gets a scheme; anything that already starts with "http", which
        // includes "https", stays as it is.
        if (!string.IsNullOrEmpty(userContentImage) && !userContentImage.StartsWith("http"))
            userContentImage = "https://" + userContentImage;
        // Asking for A and then B gives them 1 and 2. If A arrives last, its 1 no longer matches
        // wishes, and B's picture stays.
        int mine = ++wishes;
        _imageLoader.Set(userContentImage, loaded =>
        {
            if (mine != wishes)
                return;
            RemoteImageTexture = loaded.Texture2D;
            SetImageTexture(RemoteImageTexture);
        }, () =>
        {
            if (mine == wishes)
                SetDefaultImage();
        });
    }

    public void AsDefaultTexture()
    {
        // Makes a user picture still on its way out of date. SetDefaultImage then picks up the new
        // number, so its own load still counts.
        wishes++;
        RemoteImageTexture = null;
        SetDefaultImage();
    }

    void SetDefaultImage()
    {
        if (PrivateRoomItem is not { } row)
            return;
        if (!string.IsNullOrEmpty(row.ContenTexture))
        {
            // Takes the current number without raising it, since the default belongs to the same
            // wish; a later SetTexture outdates it as well.
            int mine = wishes;
            LocalAssets.LoadAsset<Texture2D>(_handlePool, row.ID, row.ContenTexture, texture =>
            {
                if (mine == wishes)
                    SetImageTexture(texture);
            });
            return;
        }
        SetImageTexture(Texture2D.White);
        YLog.Debug(row.ID + " config not contain the property of contentTexture");
    }

    public void GetDefaultTexture() => LoadKeyed(PrivateRoomItem?.ContenTexture, t => DefaultTexture = t);
    public void GetBorderTexture() => LoadKeyed(PrivateRoomItem?.ModelTexture, t => BorderTexture = t);
    public void GetBgBaseTexture() => LoadKeyed(PrivateRoomItem?.BgBaseTexture, t => BaseTexture = t);

    void LoadKeyed(string key, System.Action<Texture2D> store)
    {
        if (!string.IsNullOrEmpty(key))
            LocalAssets.LoadAsset(_handlePool, PrivateRoomItem.ID, key, store);
    }

    void SetImageTexture(Texture2D texture)
    {
        foreach (var renderer in _renders)
        {
            if (renderer == null)
                continue;
            // Only materials with "Picture" or "text" in their name, in just this case, are
            // painted; frame and stand materials keep their look.
            foreach (var material in renderer.Materials)
                if (material != null && (material.Name.Contains("Picture") || material.Name.Contains("text")))
                    material.SetTexture("_BaseMap", texture);
        }
    }

    public override void Release()
    {
        if (isReleased)
            return;
        isReleased = true;
        // Raised before the loaders are torn down, so that a callback that still arrives finds its
        // number out of date and paints nothing.
        wishes++;
        _handlePool.Destroy();
        _imageLoader.Dispose();
        RemoteImageTexture = null;
        // The next one to use the model must not see this picture.
        SetImageTexture(string.IsNullOrEmpty(PrivateRoomItem?.ContenTexture) ? Texture2D.White : null);
        base.Release();
    }
}
