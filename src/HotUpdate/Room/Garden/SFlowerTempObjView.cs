/*
 * Puts a parcel on a flower while its model is not yet in the local cache. Start reacts to a fresh
 * CTempObjView and loads the parcel, which is then attached to the flower, given a collider and
 * grown in. When the flower's view reports that it is loaded, the opening animation plays, and
 * after its duration the parcel and the component are removed. Loading and removal both finish
 * later, so each callback checks IsDeleted first.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>A parcel in the place of a flower whose model must be fetched first.</summary>
public class SFlowerTempObjView : RoomSystemBase
{
    const string Parcel = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/Defaultbox.prefab";
    const float Low = -.5f, Size = 2, ShowSeconds = .2f;

    readonly Action<string, CFlowerView, CTempObjView> start;

    public SFlowerTempObjView(WorldBase world) : base(world) => start = Start;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerView), nameof(CTempObjView)];

    public override void RegisterEvent() => Life.Hear<string, string>(MsgType.FlowerViewLoadDone, OnFlowerViewLoadDone);
    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, start);

    void Start(string uid, CFlowerView view, CTempObjView box)
    {
        if (!box.IsRefresh() || box.IsDeleted)
            return;
        // Set for cached models too, though no parcel is loaded for them.
        box.IsLoading = true;
        if (!AssetUtility.HasLocalCache(view.AssetId ?? view.FlowerInfo?.asset_id))
            LoadBox(box);
    }

    void LoadBox(CTempObjView box) => ResourcesMgr.Instantiate(Parcel, parcel =>
    {
        if (parcel == null)
            return;
        // The component may have been deleted during loading; nobody would then own the new
        // parcel, so it is destroyed here.
        if (box.IsDeleted)
        {
            SceneObject.Destroy(parcel);
            return;
        }
        box.BoxGameObject = parcel;
        if (parcel.Transform.Find("Timelines") is { ChildCount: > 1 } timelines)
            box.SetBoxDirector(timelines.GetChild(0).Get<TimelinePlayer>(), timelines.GetChild(1).Get<TimelinePlayer>());
        SetBoxParent(box);
        ResLoadDone(box);
        // Comes after SetBoxParent, which sets the scale to one; the other way round an attached
        // parcel would appear at full size instead of growing.
        parcel.Transform.LocalScale = Vector3.Zero;
        parcel.Transform.TweenScale(1, ShowSeconds);
    });

    void SetBoxParent(CTempObjView box)
    {
        if (World.GetCFlowerView(box.BussinessId, box.SpaceId)?.Go is not { } shown || shown == null)
            return;
        var parcel = box.BoxGameObject.Transform;
        parcel.SetParent(shown.Transform, false);
        (parcel.LocalPosition, parcel.LocalRotation, parcel.LocalScale) = (new(0, Low, 0), Quaternion.Identity, Vector3.One);
    }

    void ResLoadDone(CTempObjView box)
    {
        // Removed at once rather than later, so that SetSignAndLayer doesn't still find this
        // collider when it looks for one.
        if (box.BoxGameObject.Transform is { ChildCount: > 0 } parcel)
            SceneObject.DestroyNow(parcel.GetChild(0).Get<BoxCollider>());
        box.BoxGameObject.Get<SelfAdaptionBox>()?.SetSizeScele(new(Size));
        SetSignAndLayer(box);
    }

    public virtual void SetSignAndLayer(CTempObjView box)
    {
        // Adds a collider just where none exists, inactive children included. This has to precede
        // Sign, which is given the list of colliders.
        if (box.BoxGameObject.GetInChildren<Collider>(true) == null && box.BoxGameObject.GetInChildren<MeshRenderer>() is { } drawn)
            drawn.SceneObject.Add<BoxCollider>().Fit();
        SFlowerView.Sign(box.BoxGameObject, box.BoxGameObject.GetAllInChildren<Collider>(), box.BussinessId, box.SpaceId);
    }

    void OnFlowerViewLoadDone(string id, string spaceId)
    {
        if (World.GetFurnitureComponent<CTempObjView>(id, spaceId, nameof(CTempObjView)) is not { } box)
            return;
        box.PlayOpenBoxAnim();
        // Rounded up so the animation isn't cut short: .51 s at steps of .02 s is 25.5, so 26
        // steps.
        int steps = (int)MathF.Ceiling(box.GetOpenBoxAnimDuration() / Time.FixedDelta);
        FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () =>
        {
            if (box.IsDeleted)
                return;
            box.Destroy();
            _worldBase.RemoveComponent(box.UID, nameof(CTempObjView), false);
        }, steps, 0, true);
    }
}
