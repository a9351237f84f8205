/*
 * Keeps a model for each flower that matches its stage, status, bloom and place. Update builds a
 * flower that isn't created yet and otherwise compares the record with the values cached on the
 * view; a difference leads through RefreshFlowerState and Rebuild back to CreateFlower. Models and
 * growth effects load later, so the end of each step lies in the skin callbacks, and Loaded
 * finishes the flower. Picking the model also starts or ends the effects of the side and of the
 * whole garden. Rebuild resets the indices that SFlowerTransform compares, so that the flower is
 * placed again.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Shows each flower as it is by now, and what happens around it.</summary>
public partial class SFlowerView : RoomSystemBase
{
    /// <summary>How a flower's model is numbered; the open ones follow each other.</summary>
    const int Seedling = 1, FirstBloom = 3, FirstEnd = 6, LastEnd = 7, Dead = 8;
    const int Growing = 1;
    const float TryAgainAfter = 5;
    /// <summary>
    /// Parts with this in their name, in any case, don't count as the flower's own when
    /// SetSignAndLayer looks for something to touch.
    /// </summary>
    const string BoxMark = "defaultbox";

    /// <summary>
    /// RefreshFlowerState passes these as numbers, 0, 1 and 2, when it asks for an effect, so their
    /// order matters.
    /// </summary>
    public enum EdgePositionType { Normal, Leftmost, Rightmost }

    readonly Action<string, CFlowerView, CFlowerTransform> update;
    /// <summary>
    /// Scratch space for Views, which empties it on each call; don't keep a reference to it.
    /// </summary>
    readonly List<(string Uid, CFlowerView View)> all = [];
    SceneObject _flowerRoot;

    public SFlowerView(WorldBase world) : base(world) => update = Update;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static RoomData Room => Store.PersonalRoomData;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerView), nameof(CFlowerTransform)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CFlowerView view, CFlowerTransform place)
    {
        if (view.IsFlowerCreated)
            CheckAndHandlePositionChange(view, place);
        else
            CreateFlower(view);
    }

    /// <summary>
    /// The first call makes the root and puts it under the furniture root of its spaceId; later
    /// calls return that same root while it exists.
    /// </summary>
    Transform RootOf(string spaceId)
    {
        if (_flowerRoot == null)
        {
            _flowerRoot = new("FlowerRoot");
            RoomUtil.SetFurnitureToRoot(_flowerRoot.Transform, spaceId);
            (_flowerRoot.Transform.LocalPosition, _flowerRoot.Transform.LocalRotation, _flowerRoot.Transform.LocalScale) =
                (default, Quaternion.Identity, Vector3.One);
        }
        return _flowerRoot.Transform;
    }

    static void Lay(SceneObject model, Transform parent)
    {
        model.Transform.SetParent(parent, false);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) =
            (default, Quaternion.Identity, Vector3.One);
    }

    /// <summary>The model of its state. The one before stays until the new one is there, so that nothing blinks.</summary>
    public void CreateFlower(CFlowerView cFlowerView)
    {
        var view = cFlowerView;
        if (view.FlowerInfo == null)
            return;
        // More than a lookup: for a mature flower it may create effects, and for other states it
        // may end the full-screen one.
        string assetId = GetFlowerAssetIdByState(view);
        var detail = Room?.GetFlowerDetailByObjectId(view.BussinessId);
        (view.Stage, view.Status, view.BloomStatus) = (detail?.stage ?? 1, detail?.status ?? Growing, detail?.bloom_status ?? 0);
        // Set before the model has loaded, or Update would come here again on each pass and ask
        // anew.
        view.IsFlowerCreated = true;
        // With the right model already there nothing is loaded. If it is complete, Loaded runs at
        // once; if not, its own callback will run it.
        if (view.FlowerEntity != null && view.AssetId == assetId)
        {
            if (view.IsComplete())
                Loaded(view);
            return;
        }
        // The callbacks need the old model and its asset: to end it when the new one is ready, or
        // to put both back when that fails.
        var (before, assetBefore) = (view.FlowerEntity, view.AssetId);
        var made = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(assetId, Vector3.Zero);
        (view.FlowerEntity, view.AssetId) = (made, assetId);
        view.Go.Transform.SetParent(RootOf(view.SpaceId), true);
        Lay(made.SceneObject, view.Go.Transform);
        var model = made.GetCom<CM_CommonSkin>();
        model.onSkinComplete = () =>
        {
            // The old model ends even if a newer one has been asked for meanwhile. If A gives way
            // to B and B to C before B is ready, B's callback ends A but skips Loaded, and C's
            // callback ends B.
            CFlowerView.End(ref before);
            if (view.FlowerEntity == made)
                Loaded(view);
        };
        model.onSkinFailed = () =>
        {
            if (view.FlowerEntity != made)
            {
                CFlowerView.End(ref before);
                return;
            }
            // What stood there stays, and the new model is asked for again.
            CFlowerView.End(ref made);
            (view.FlowerEntity, view.AssetId) = (before, assetBefore);
            // Clearing the flag lets Update call CreateFlower again. AssetId was put back as well,
            // so the early return for an unchanged asset doesn't take the failed one for the model
            // that stands there.
            Timers.After(TryAgainAfter, () => view.IsFlowerCreated = false);
        };
    }

    /// <summary>
    /// Runs once a model is complete, since SetSignAndLayer searches its children for colliders.
    /// IsShowLvUpEffect is cleared last, after both reads, so a growth effect plays once for each
    /// time it was set.
    /// </summary>
    void Loaded(CFlowerView view)
    {
        Messenger.Broadcast(MsgType.FlowerViewLoadDone, view.BussinessId, view.SpaceId);
        SetSignAndLayer(view);
        if (view.IsShowLvUpEffect)
            Messenger.Broadcast(MsgType.FlowerPlayGrowthAnim, view.BussinessId);
        if (view.FlowerEffectEntity?.SceneObject is { } effect && effect != null)
            effect.SetActive(view.IsShowLvUpEffect);
        view.IsShowLvUpEffect = false;
    }

    /// <summary>
    /// Returns "" without a record, and the record's own asset for a status not handled here.
    /// Otherwise the model number depends on the status, and the room manager turns number and
    /// asset into the id.
    /// </summary>
    public string GetFlowerAssetIdByState(CFlowerView cFlowerView)
    {
        if (cFlowerView.FlowerInfo is not { asset_id: var asset } info)
            return "";
        var detail = Room?.GetFlowerDetailByObjectId(cFlowerView.BussinessId);
        int style;
        switch (detail?.status)
        {
            case null:
                style = Seedling;
                break;
            case Growing:
                style = detail.stage;
                break;
            case FlowerDetail.Mature:
                CheckSameSideFlowersMature(cFlowerView);
                // This call also shows the full-screen effect when the last flower has opened, so
                // it can't be dropped as a mere test.
                if (!AreAllFlowersMature(cFlowerView.SpaceId))
                    DeleteFullScreenEffect();
                return Style(BloomOf(detail, info, cFlowerView.SpaceId));
            case FlowerDetail.Withering:
                // Withered flowers of level SS keep their open model; the others take the dead
                // one, number 8.
                style = detail.Level == nameof(FlowerLevel.SS) ? BloomOf(detail, info, cFlowerView.SpaceId) : Dead;
                break;
            default:
                return asset;
        }
        // A flower that is a seedling, growing or withering means the garden isn't all mature, so
        // the full-screen effect ends.
        DeleteFullScreenEffect();
        return Style(style);

        string Style(int number) => RoomMgr.Instance.GetCurStateFlowerAssetId(number, asset);
    }

    /// <summary>
    /// The garden's two ends have models of their own, 6 and 7, whatever the bloom_status.
    /// Elsewhere a bloom_status of 1 gives 1 - 1 + 3 = 3, and 2 gives 4.
    /// </summary>
    int BloomOf(FlowerDetail detail, FlowersInfo info, string spaceId) => GetEdgePositionType(World.GetCGardenSlot(spaceId),
        info.posIndex, info.spaceIndex) switch
    {
        EdgePositionType.Leftmost => FirstEnd,
        EdgePositionType.Rightmost => LastEnd,
        _ => detail.bloom_status - 1 + FirstBloom,
    };

    public static EdgePositionType GetEdgePositionType(CGardenSlot cGardenSlot, int posIndex, int spaceIndex)
    {
        // Comparing with true also covers a missing garden, which counts as having no ends.
        if (cGardenSlot?.GetLeftmostAndRightmostSlots(out var left, out var right) != true)
            return EdgePositionType.Normal;
        // If one slot were both ends, it would count as the leftmost.
        return Is(left) ? EdgePositionType.Leftmost : Is(right) ? EdgePositionType.Rightmost : EdgePositionType.Normal;

        // Both indices are needed, as the posIndex values 0 to 7 repeat in each cube. A null slot
        // matches nothing.
        bool Is(GardenSlotData? slot) => slot?.PosIndex == posIndex && slot?.SpaceIndex == spaceIndex;
    }

    public static bool IsEdgePosition(CGardenSlot cGardenSlot, int posIndex, int spaceIndex) =>
        GetEdgePositionType(cGardenSlot, posIndex, spaceIndex) != EdgePositionType.Normal;

    /// <summary>
    /// Compares the record and the slot with what the view last showed, and refreshes once even if
    /// several things differ. Without a detail record, only a change of place can count.
    /// </summary>
    public void CheckAndHandlePositionChange(CFlowerView cFlowerView, CFlowerTransform cFlowerTransform)
    {
        var view = cFlowerView;
        if (view.FlowerInfo is not { } info || World.GetCGardenSlot(view.SpaceId) is not { } garden)
            return;
        var detail = Room?.GetFlowerDetailByObjectId(view.BussinessId);
        bool hasChanged = detail != null && (detail.stage != view.Stage || detail.status != view.Status
            || detail.bloom_status != view.BloomStatus);
        // While it hangs from a finger it has no place, and stays as it is.
        if (garden.GetSlotDataByFlowerObjectId(view.BussinessId) is { } slot)
        {
            // Before the first pass the cached indices are below 0; that pass only fills the
            // cache, as the model has just been built.
            bool isEdge = IsEdgePosition(garden, info.posIndex, info.spaceIndex),
                isKnown = view.CachedPosIndex >= 0 && view.CachedSpaceIndex >= 0;
            hasChanged |= isKnown && (slot.Position != view.CachedSlotPosition || info.posIndex != view.CachedPosIndex
                || info.spaceIndex != view.CachedSpaceIndex
                || isEdge != view.CachedIsEdgePosition);
            // The old place is kept because the next lines overwrite it, and the side left behind
            // is checked with it. SGardenView also reads this cache to find where a flower last
            // stood.
            var (posBefore, spaceBefore) = (view.CachedPosIndex, view.CachedSpaceIndex);
            (view.CachedPosIndex, view.CachedSpaceIndex, view.CachedSlotPosition, view.CachedIsEdgePosition) =
                (info.posIndex, info.spaceIndex, slot.Position, isEdge);
            // Those that it left behind may not be a whole side any more.
            if ((posBefore, spaceBefore) != (info.posIndex, info.spaceIndex) && SideOf(posBefore) is var (start, end))
                AreMature(spaceBefore, start, end);
        }
        if (hasChanged)
            RefreshFlowerState(view, cFlowerTransform);
    }

    /// <summary>
    /// Plays a growth effect only when the status changes and neither the old nor the new one is
    /// withering. A change of stage, bloom or place alone rebuilds the model without one.
    /// </summary>
    public void RefreshFlowerState(CFlowerView cFlowerView, CFlowerTransform cFlowerTransform)
    {
        var (view, detail) = (cFlowerView, Room?.GetFlowerDetailByObjectId(cFlowerView.BussinessId));
        if (detail == null || view.Status == FlowerDetail.Withering || detail.status == view.Status
            || detail.status == FlowerDetail.Withering)
        {
            Rebuild(view, cFlowerTransform);
            return;
        }
        // Only mature flowers have effects for the garden's ends; others ask with 0.
        int slotType = detail.status == FlowerDetail.Mature && view.FlowerInfo is { } info
            ? (int)GetEdgePositionType(World.GetCGardenSlot(view.SpaceId), info.posIndex, info.spaceIndex) : 0;
        string effectId = RoomMgr.Instance.GetFlowerEffectAssetId(detail.Level, slotType);
        view.IsShowLvUpEffect = true;
        // With no effect to load, or with the same one already on the view, the flower is rebuilt
        // at once, and Loaded switches the existing effect on.
        if (string.IsNullOrEmpty(effectId) || view.FlowerEffectEntity != null && view.LvUpEffectAssetId == effectId)
        {
            if (view.FlowerEffectEntity != null)
                PlaceAt(view.FlowerEffectEntity, view);
            Rebuild(view, cFlowerTransform);
            return;
        }
        // Till the effect is there it isn't asked for again.
        (view.Status, view.Stage, view.BloomStatus, view.LvUpEffectAssetId) = (detail.status, detail.stage, detail.bloom_status, effectId);
        CFlowerView.End(ref view.FlowerEffectEntity);
        var effect = view.FlowerEffectEntity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(effectId, Vector3.Zero);
        PlaceAt(effect, view);
        // Hidden until Loaded switches it on, so that it appears together with the new model and
        // not before.
        effect.SceneObject.SetActive(false);
        var model = effect.GetCom<CM_CommonSkin>();
        // Failure takes the same path as success: the flower must still get its new model when the
        // effect can't be loaded.
        model.onSkinComplete = model.onSkinFailed = () =>
        {
            if (view.Go != null)
                Rebuild(view, cFlowerTransform);
        };
    }

    void PlaceAt(ET_CommonEntity effect, CFlowerView view)
    {
        effect.Transform.SetParent(RootOf(view.SpaceId), true);
        effect.Transform.Place(view.Go.Transform.Position, view.Go.Transform.Rotation);
        effect.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Ends the effect of the flower's side first; CreateFlower starts it again if the side is
    /// still whole. The indices of -1 match no slot, so SFlowerTransform places the flower on its
    /// next update.
    /// </summary>
    void Rebuild(CFlowerView view, CFlowerTransform place)
    {
        if (view.FlowerEntity != null)
            DeleteFlowerGroupEffect(view.BussinessId);
        CreateFlower(view);
        (place.PosIndex, place.SpaceIndex) = (-1, -1);
    }

    public void OnFlowerStateChanged(string flowerId)
    {
        if (World.GetCFlowerView(flowerId, Store.SpaceId) is { } view && World.GetCFlowerTransform(flowerId, Store.SpaceId) is { } place)
            RefreshFlowerState(view, place);
    }

    /// <summary>Fingers find it.</summary>
    public void SetSignAndLayer(CFlowerView cFlowerView)
    {
        var shown = cFlowerView.Go;
        if (shown == null)
            return;
        var colliders = shown.GetAllInChildren<Collider>(true);
        // A box is fitted to the first mesh of the flower's own only if it has no collider of its
        // own. It joins the list by hand, since the list was read before it existed.
        if (!colliders.Exists(IsOwn) && shown.GetAllInChildren<MeshRenderer>(true).Find(IsOwn) is { } drawn)
        {
            var box = drawn.SceneObject.GetOrAdd<BoxCollider>();
            box.Fit();
            colliders.Add(box);
        }
        Sign(shown, colliders, cFlowerView.BussinessId, cFlowerView.SpaceId);
    }

    static bool IsOwn(Component part) => !part.Name.Contains(BoxMark, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Puts id and layer on each collider's object, including those marked as default boxes.
    /// Without colliders the flower's root takes the id itself.
    /// </summary>
    internal static void Sign(SceneObject shown, List<Collider> colliders, string id, string spaceId)
    {
        int layer = Layers.Index("Flower");
        foreach (var collider in colliders)
        {
            collider.SceneObject.GetOrAdd<Flower>().Init(id, spaceId);
            collider.SceneObject.Layer = layer;
        }
        if (colliders.Count == 0)
            shown.GetOrAdd<Flower>().Init(id, spaceId);
        shown.Layer = layer;
    }
}
