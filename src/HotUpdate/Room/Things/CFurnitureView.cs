/*
 * Loads the model of one thing, reports how that went and cleans up at the end. InitParam finds
 * the record and starts the load through FindRoom and LoadModel. ResLoadDone then makes the model
 * pickable and starts its animation, while EndWait takes it off the room's waiting list on success
 * and failure alike. The fields _etFurniture, isAwaited and _isLoadModelDone together tell how far
 * a load has got. Destroy frees users and displayed things while record and model are still at
 * hand.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>The model of a thing and where it stands.</summary>
public partial class CFurnitureView(string uid) : RoomBaseComponent(uid)
{
    const string BoxMark = "defaultbox";
    /// <summary>
    /// A cell far outside any room, so that the first comparison with a record finds a difference.
    /// </summary>
    static readonly Cells Unplaced = new(100000, 100000, 100000);

    /// <summary>Once, when the view ends.</summary>
    public Action OnFurnitureViewDeleteCallBack;

    protected CFurnitureData _cFurnitureData;
    protected CFurnitureAnim _cFurnitureAnim;
    protected CRoomGrid _cRoomGrid;
    protected CRoomDataModuleData cRoomDataModuleData;
    protected ET_Furniture _etFurniture;
    protected bool _isLoadModelDone;
    /// <summary>
    /// Worked out at the first reading of FSType and then kept, so later changes of users or owners
    /// don't alter it.
    /// </summary>
    FurnitureSource? _fsType;
    /// <summary>
    /// True from the entry in the room's waiting list until EndWait or Destroy.
    /// </summary>
    bool isAwaited;

    public MeshRenderer[] Render { get; private set; } = [];

    public ET_Furniture Furniture => _etFurniture;
    public FurnitureInfo Info => _cFurnitureData?.FurnitureInfo;
    public FurnitureConf Conf => _cFurnitureData?.FurnitureConf;

    /// <summary>Null without a model.</summary>
    public virtual SceneObject Go => _etFurniture is { SceneObject: { } shown } && shown != null ? shown : null;

    CM_Furniture Skin => _etFurniture?.GetCom<CM_Furniture>();

    /// <summary>It won't have a model.</summary>
    public bool HasFailed => _etFurniture != null && !isAwaited && !_isLoadModelDone;

    public bool SkinComplete => Skin?.isSkinComplete == true;

    /// <summary>Told at once when nothing is under way.</summary>
    public event Action OnLoadComplete
    {
        add
        {
            // A handler added during loading waits for the skin. One added later, or before there
            // is a model, runs inside the add, so the caller must be ready for it.
            if (Skin is { isSkinComplete: false } skin)
                skin.onSkinComplete += value;
            else
                value?.Invoke();
        }
        remove
        {
            if (Skin is { } skin)
                skin.onSkinComplete -= value;
        }
    }

    /// <summary>Its model can't be had; told at once when that is known already.</summary>
    public event Action OnLoadFailed
    {
        add
        {
            // Without loading data isAwaited is never raised and HasFailed holds during the load
            // too; SkinComplete keeps that from being told as a failure. With no skin at all the
            // handler is dropped.
            if (HasFailed && SkinComplete)
                value();
            else if (Skin is { } skin)
                skin.onSkinFailed += value;
        }
        remove
        {
            if (Skin is { } skin)
                skin.onSkinFailed -= value;
        }
    }

    public FurniturePlacement Placement
    {
        get => _cFurnitureData?.Placement ?? default;
        set
        {
            // Without data the value is dropped silently.
            if (_cFurnitureData != null)
                _cFurnitureData.Placement = value;
        }
    }

    protected bool IsBlock => Conf?.functionType == (int)FunctionType.Block;

    /// <summary>
    /// A model object exists from the start of the load, so _isLoadModelDone is needed to tell that
    /// it can be used.
    /// </summary>
    public override bool IsComplete() => _etFurniture != null && Info != null && Conf != null && _isLoadModelDone;

    public override void InitParam()
    {
        Listen();
        _cFurnitureData = World.GetCFurnitureData(BussinessId, SpaceId);
        // Safe to repeat: a thing with a model keeps it, and one without a record can be tried
        // again later.
        if (Info == null || _etFurniture != null)
            return;
        FindRoom();
        LoadModel(Info.asset_id, ResLoadDone);
        // It is in somebody's hands already, so its own model starts out hidden.
        if (_cFurnitureData.AssetConfArtItem?.AnimType == (int)AnimType.HeldItem && Info.interacted_by is { Count: > 0 })
            Hide();
    }

    protected void Listen()
    {
        // Removed first, so that a repeated InitParam doesn't make it answer twice.
        Messenger<string>.RemoveListener(MsgType.ShowFurnitureView, ShowFurnitureView);
        Messenger<string>.AddListener(MsgType.ShowFurnitureView, ShowFurnitureView);
    }

    protected void FindRoom()
    {
        (PrePosition, PreRotation, PreFaceDirection, _isLoadModelDone) = (Unplaced, -1, -1, false);
        _cFurnitureAnim = World.GetCFurnitureAnim(BussinessId, SpaceId);
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        // The grid is looked up by the space of the room's data, which falls back to this
        // component's own.
        _cRoomGrid = World.GetCRoomGrid(cRoomDataModuleData?.RoomDataModule?.SpaceId ?? SpaceId);
    }

    /// <summary>The room waits for it until it is there, can't be had or is no longer wanted.</summary>
    protected void LoadModel(string assetId, Action onLoaded)
    {
        if (World.GetCRoomLoadingData(SpaceId) is { } loading)
        {
            isAwaited = true;
            // Entered before the model is created: one that is ready at once runs ResLoadDone
            // within this method, and its Done must find the entry.
            loading.AddItem(UID);
        }
        _etFurniture = RoomMgr.Instance.CurRoomWord.CreateFurniture(assetId);
        _etFurniture.ForceLodLevel(0);
        Skin.onSkinFailed += EndWait;
        // May call onLoaded immediately, which is why FindRoom has to reset the load state
        // beforehand.
        OnLoadComplete += onLoaded;
        _cFurnitureAnim?.SetFurniture(_etFurniture);
        PutInRoom();
    }

    protected void EndWait()
    {
        // Done is reported once per wait, however many outcomes arrive; World may already be gone.
        if (isAwaited)
            World?.GetCRoomLoadingData(SpaceId)?.Done(UID);
        isAwaited = false;
    }

    protected void PutInRoom()
    {
        if (Go is { } shown)
            RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
    }

    /// <summary>The model is there.</summary>
    public virtual void ResLoadDone()
    {
        // Comes before the test for a model, so the room doesn't go on waiting for one that came
        // back empty.
        EndWait();
        if (Go is not { } shown)
            return;
        // Set only with a model in hand; otherwise HasFailed becomes true.
        _isLoadModelDone = true;
        shown.Transform.LocalScale = System.Numerics.Vector3.One;
        TellLoaded();
        if (_etFurniture.GetSkinEntity() is { } model)
            model.Transform.LocalScale = System.Numerics.Vector3.One;
        // Not earlier, since the timelines play on the model that has just arrived.
        _cFurnitureAnim?.InitialTimelines();
        SetSignAndLayer(Conf?.furnitureType);
        PutInRoom();
        // Leaves out parts of the stock box, which may still hang under the model.
        Render = [.. shown.GetAllInChildren<MeshRenderer>(true).Where(IsOwn)];
        if (Info is FurnitureInfoOutRoom { ShowBy: { Count: > 0 } stands }
            && stands.Keys.Any(id => RoomEntityFactory.IsTooNew(World.GetCFurnitureData(id, SpaceId)?.FurnitureConf?.furnitureType)))
            Hide();
    }

    protected void TellLoaded() => Messenger<string, string>.Broadcast(MsgType.FurnitureViewLoadDone, BussinessId, SpaceId);

    /// <summary>So that a finger finds it.</summary>
    public virtual void SetSignAndLayer(string furnitureType)
    {
        // Floors, walls and backgrounds are left untagged here.
        if (Go is not { } shown || IsShell(furnitureType))
            return;
        var colliders = shown.GetAllInChildren<Collider>(true);
        // A model whose only colliders belong to the stock box counts as having none, and gets one
        // fitted to its first own renderer.
        if (!colliders.Exists(IsOwn) && shown.GetAllInChildren<Renderer>(true).Find(IsOwn) is { } drawn)
        {
            YLog.Error("There is no collider added to this furniture. For the program to run, one is automatically added!, Art should be revised as soon as possible : " + shown.Name);
            var box = drawn.SceneObject.Add<BoxCollider>();
            box.Fit();
            colliders.Add(box);
        }
        Sign(shown, colliders, BussinessId, SpaceId);
    }

    // The parcel that stood for it may still be opening.
    static bool IsOwn(Component part) => !part.Name.Contains(BoxMark, StringComparison.OrdinalIgnoreCase);

    /// <summary>What is picked by tags of its own.</summary>
    internal static bool IsShell(string furnitureType) => furnitureType
        is nameof(FURNITURETYPE.floor) or nameof(FURNITURETYPE.background) or nameof(FURNITURETYPE.wallleft) or nameof(FURNITURETYPE.wallright);

    internal static void Sign(SceneObject shown, List<Collider> colliders, string id, string spaceId)
    {
        int layer = Layers.Index("Furniture");
        foreach (var collider in colliders)
        {
            // Each collider carries the ids, so a hit on any part leads to the thing; GetOrAdd
            // keeps repeated calls from stacking tags.
            collider.SceneObject.GetOrAdd<Furniture>().Init(id, spaceId);
            collider.SceneObject.Layer = layer;
        }
        // With nothing to hit, the root is tagged instead.
        if (colliders.Count == 0)
            shown.GetOrAdd<Furniture>().Init(id, spaceId);
        shown.Layer = layer;
    }

    /// <summary>On materials of its own: many things share one.</summary>
    public virtual void UpdateMatColor(Color color)
    {
        foreach (var renderer in Go?.GetAllInChildren<MeshRenderer>() ?? [])
            foreach (var material in renderer.Materials)
                material.SetColor("_BaseColor", color);
    }

    /// <summary>Whether an avatar brought it.</summary>
    public FurnitureSource FSType => _fsType ??= Users.Any(IsOwner) ? FurnitureSource.FurnitureSourceFromBag : FurnitureSource.FurnitureSourceNormal;

    /// <summary>
    /// Those who use it, then those who hold it; either list may be missing.
    /// </summary>
    IEnumerable<string> Users => (Info?.interacted_by?.Keys ?? Enumerable.Empty<string>()).Concat(Info?.hold_with?.Keys ?? Enumerable.Empty<string>());

    /// <summary>
    /// Unknown avatars count as not owning it.
    /// </summary>
    bool IsOwner(string userId) => World.GetCRoomAvatarData(userId, SpaceId)?.Info?.OwnFurnitureID?.Contains(BussinessId) == true;

    public bool FurnitureSourceFromBag() => FSType == FurnitureSource.FurnitureSourceFromBag;

    public void Show() => Go?.SetActive(true);

    public void Hide() => Go?.SetActive(false);

    public void ShowFurnitureView(string uid)
    {
        // The message goes to every listening view, and only the one with this uid reacts.
        if (uid == UID)
            Show();
    }

    public override void Destroy()
    {
        Messenger<string>.RemoveListener(MsgType.ShowFurnitureView, ShowFurnitureView);
        // Must precede the release of the model, which Clear searches for displayed things.
        if (Info is FurnitureInfoOutRoom stand && IsBlock)
            Clear(stand);
        if (Conf?.furnitureType == nameof(FURNITURETYPE.messageboard))
            Messenger.Broadcast(MsgType.ClearNote);
        // Needs the record's lists of users, and the animations are stopped while the model still
        // exists.
        LetGo();
        Messenger<string, string>.Broadcast(MsgType.DeleteFurnitureEntity, UID, SpaceId);
        // Drops the entry without reporting it done, for a load that was cut short.
        World?.GetCRoomLoadingData(SpaceId)?.Forget(UID);
        isAwaited = false;
        _etFurniture?.SetDestroy(true);
        // From here on Go is null, so callbacks that arrive late find no model and stop.
        _etFurniture = null;
        (var told, OnFurnitureViewDeleteCallBack) = (OnFurnitureViewDeleteCallBack, null);
        // The field was emptied before the call, so a handler that destroys the view again isn't
        // told twice.
        told?.Invoke();
    }

    // What stands on it outlives its model.
    void Clear(FurnitureInfoOutRoom stand)
    {
        // Taking out child 0 moves the next one up, so the loop ends when the node is empty.
        if (Go?.Transform.FindDeep("props_point") is { } place)
            while (place.ChildCount > 0)
            {
                var shown = place.GetChild(0);
                // Detached first, or it would be destroyed along with the stand's model.
                shown.SetParent(null);
                shown.LocalPosition = default;
            }
        // Works on a copy of the keys, because destroying an entity may change the list.
        foreach (string id in stand.ShowBy?.Keys.ToArray() ?? [])
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(SpaceId, id));
    }

    // Whoever sits on it or holds it.
    void LetGo()
    {
        // Null without a table entry, and then neither kind of holder is stopped.
        var kind = (AnimType?)_cFurnitureData?.AssetConfArtItem?.AnimType;
        // Copied as well, since stopping an animation may take its user off the list.
        foreach (string userId in Info?.hold_with?.Keys.ToArray() ?? [])
            if (kind == AnimType.SitItem)
                World.GetCSitAnim(userId, SpaceId)?.Stop();
            else if (kind == AnimType.State)
                World.GetCStateAnim(userId, SpaceId)?.Stop();
        if (Info?.interacted_by is { Count: > 0 })
            World.GetCHeldAnim(BussinessId, SpaceId)?.Stop(true);
    }
}
