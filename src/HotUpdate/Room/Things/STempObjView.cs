/*
 * Shows a parcel in place of a thing while its model is fetched, and opens and removes it once the
 * model is loaded. Start decides once per component whether to fetch the parcel now, on a failed
 * load, or not at all. Show then attaches, sizes and signs it. FurnitureViewLoadDone leads to
 * OnLoaded, which plays the opening and drops the component afterwards. Loads and delays can
 * outlive the component, so each callback checks IsDeleted first.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>
/// Puts a parcel where a thing will stand whose model must be fetched first, or can't be had. It opens when the thing is there.
/// </summary>
public class STempObjView : RoomSystemBase
{
    const string Parcel = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/Defaultbox.prefab";

    readonly Action<string, CFurnitureData, CTempObjView> start;

    public STempObjView(WorldBase world) : base(world) => start = Start;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CTempObjView)];

    public override void RegisterEvent() => Messenger<string, string>.AddListener(MsgType.FurnitureViewLoadDone, OnLoaded);

    public override void UnRegisterEvent() => Messenger<string, string>.RemoveListener(MsgType.FurnitureViewLoadDone, OnLoaded);

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, start);

    void Start(string uid, CFurnitureData data, CTempObjView box)
    {
        if (box.IsLoading || box.IsDeleted)
            return;
        // Set before anything else, as Start is called on each update and would otherwise fetch a
        // parcel each time.
        box.IsLoading = true;
        bool isHere = AssetUtility.HasLocalCache(data.RoomObjInfo?.asset_id);
        // Held items, expressions and poses get no parcel. If their file isn't cached the
        // component is removed, so OnLoaded finds nothing to open.
        if ((AnimType?)data.AssetConfArtItem?.AnimType is AnimType.HeldItem or AnimType.Expression or AnimType.Pose)
        {
            if (!isHere)
                _worldBase.RemoveComponent(uid, nameof(CTempObjView), false);
        }
        else if (isHere)
            FetchIfNeeded(data, box);
        else
            Fetch(data, box);
    }

    // Apart from the above, which runs every frame and would make room for what is captured here.
    void FetchIfNeeded(CFurnitureData data, CTempObjView box)
    {
        // A file that is here may be of no use.
        if (World.GetCFurnitureView(data.BussinessId, data.SpaceId) is { } view)
            view.OnLoadFailed += () =>
            {
                // By the time the load fails the component may be deleted or already have its
                // parcel; a second one would replace the first in BoxGameObject and leave it in
                // the scene.
                if (!box.IsDeleted && box.BoxGameObject == null)
                    Fetch(data, box);
            };
    }

    void Fetch(CFurnitureData data, CTempObjView box) => ResourcesMgr.Instantiate(Parcel, o => Show(o, data, box));

    void Show(SceneObject parcel, CFurnitureData data, CTempObjView box)
    {
        if (parcel == null)
            return;
        // The component went while the parcel was loading, and nothing else knows of this object,
        // so it is destroyed here.
        if (box.IsDeleted)
        {
            SceneObject.Destroy(parcel);
            return;
        }
        box.BoxGameObject = parcel;
        if (parcel.Transform.Find("Timelines") is { ChildCount: > 1 } timelines)
            box.SetBoxDirector(timelines.GetChild(0).Get<TimelinePlayer>(), timelines.GetChild(1).Get<TimelinePlayer>());
        YLog.Debug("SetBoxDirector");
        SetBoxParent(parcel.Transform, data);
        ResLoadDone(data, box);
        // This comes last because SetBoxParent sets the scale to one, and the size and collider
        // are worked out at that scale. The parcel then grows from nothing in .2 seconds.
        parcel.Transform.LocalScale = Vector3.Zero;
        parcel.Transform.TweenScale(1, .2f);
    }

    void SetBoxParent(Transform parcel, CFurnitureData data)
    {
        const int onWalls = (int)(FaceDirection.FaceX | FaceDirection.FaceZ);
        // Matches things whose flags are exactly FaceX and FaceZ, with no other. Their parcel is
        // lowered by half their height: ySize 8 gives -1.
        var place = new Vector3(0, data.FurnitureConf is { faceDirection: onWalls } conf ? -(conf.ySize / 2) * .25f : 0, 0);
        if (World.GetCFurnitureView(data.BussinessId, data.SpaceId) is { Go: { } shown } view)
        {
            // Without a model to hang on, the parcel keeps the parent it was made with. Ornaments
            // get a fixed place instead of the one worked out from their size.
            parcel.SetParent(shown.Transform, false);
            if (view is COrnamentView)
                place = new(1.75f, 4, 0);
        }
        (parcel.LocalPosition, parcel.LocalRotation, parcel.LocalScale) = (place, Quaternion.Identity, Vector3.One);
    }

    void ResLoadDone(CFurnitureData data, CTempObjView box)
    {
        var conf = data.FurnitureConf;
        var scale = conf?.furnitureType == nameof(FURNITURETYPE.ornament) ? Vector3.One : CDefaultBoxView.BoxScale(conf);
        // Removed at once and not later, because SetSignAndLayer looks for colliders next. One
        // still found there would keep it from fitting a new one to the resized parcel.
        if (box.BoxGameObject.Transform is { ChildCount: > 0 } parcel)
            SceneObject.DestroyNow(parcel.GetChild(0).Get<BoxCollider>());
        // Width and depth change places for photo walls: (1, 2, 3) becomes (3, 2, 1).
        if (conf?.functionType == (int)FunctionType.PhotoWall)
            scale = new(scale.Z, scale.Y, scale.X);
        box.BoxGameObject.Get<SelfAdaptionBox>()?.SetSizeScele(scale);
        SetSignAndLayer(conf?.furnitureType, box);
    }

    /// <summary>A tap on it chooses the thing.</summary>
    public virtual void SetSignAndLayer(string furnitureType, CTempObjView box)
    {
        if (box.BoxGameObject == null || CFurnitureView.IsShell(furnitureType))
            return;
        var parcel = box.BoxGameObject;
        // A collider is added just when there is none, inactive children included, and something
        // is drawn to fit it to. All colliders are then signed with the thing's id and space.
        if (parcel.GetInChildren<Collider>(true) == null && parcel.GetInChildren<MeshRenderer>() is { } drawn)
            drawn.SceneObject.Add<BoxCollider>().Fit();
        CFurnitureView.Sign(parcel, parcel.GetAllInChildren<Collider>(true), box.BussinessId, box.SpaceId);
    }

    void OnLoaded(string id, string spaceId)
    {
        if (World.GetFurnitureComponent<CTempObjView>(id, spaceId, nameof(CTempObjView)) is not { } box)
            return;
        box.PlayOpenBoxAnim();
        // Rounded up so that the animation isn't cut short: .51 seconds at a step of .02 is 25.5,
        // so 26 steps.
        int steps = (int)MathF.Ceiling(box.GetOpenBoxAnimDuration() / Time.FixedDelta);
        FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () =>
        {
            // The thing may have been made anew meanwhile, with a parcel of its own.
            if (box.IsDeleted)
                return;
            box.Destroy();
            _worldBase.RemoveComponent(box.UID, nameof(CTempObjView), false);
        }, steps, 0, true);
    }
}
