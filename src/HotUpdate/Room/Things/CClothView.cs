/*
 * Shows clothes or ornaments as furniture. InitParam starts two loads, the stand as an entity of
 * its own and the worn model through LoadModel; each sets its flag and calls ResLoadDone, which
 * goes on only when both are there. It then scales the stand, hangs the model below it, gathers
 * the bones, poses the sleeves and fits the whole. From then on SyncPos moves the thing, and
 * Destroy gives up the stand as well.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Something to wear, shown on a stand that is as large as the cells it takes.</summary>
public partial class CClothView(string uid) : CFurnitureView(uid)
{
    const string Stand = "QV_gr_box01_mod", Holder = "earring";

    readonly Dictionary<string, Transform> m_Bones = [];
    ET_CommonEntity m_ClothBoxEntity;
    /// <summary>
    /// Gathered at the first SetBox and kept from then on.
    /// </summary>
    MeshRenderer[] _boxMeshRenderers;
    ClothArtItem _clothingConf;
    MultiMountArtItem _faceOrnamentConf;
    /// <summary>
    /// The model itself if it has a clothes row, else a holder with the model below it. Null until
    /// ResLoadDone has got through.
    /// </summary>
    SceneObject shownCloth;
    bool boxLoadFinish, clothLoadFinish;

    /// <summary>The stand; what is worn hangs below it.</summary>
    public override SceneObject Go => m_ClothBoxEntity is { SceneObject: { } shown } && shown != null ? shown : null;

    /// <summary>
    /// The stand's first child. The worn thing is hung there later, so the box has to be in place
    /// before it to stay first.
    /// </summary>
    Transform Box => Go is { } shown && shown.Transform.ChildCount > 0 ? shown.Transform.GetChild(0) : null;

    public override void InitParam()
    {
        Listen();
        _cFurnitureData = World.GetCFurnitureData(BussinessId, SpaceId);
        // Once a model was begun, a further call only renews the data above.
        if (Info == null || _etFurniture != null)
            return;
        FindRoom();
        if (Conf is { } conf)
            conf.canRotation = conf.canStackUpper = conf.canStackBelow = true;
        // At most one of the two is set; with neither, Fit places the thing by its size.
        var row = AssetConfig.GetByAssetId(Info.asset_id);
        (_clothingConf, _faceOrnamentConf) = (row as ClothArtItem, row as MultiMountArtItem);
        m_ClothBoxEntity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(Stand, Vector3.Zero);
        var box = m_ClothBoxEntity.GetCom<CM_CommonSkin>();
        box.onSkinComplete += () =>
        {
            boxLoadFinish = true;
            ResLoadDone();
        };
        // Only the wait ends: boxLoadFinish stays false, so ResLoadDone doesn't go on even if the
        // model arrives.
        box.onSkinFailed += EndWait;
        LoadModel(Info.asset_id, () =>
        {
            clothLoadFinish = true;
            ResLoadDone();
        });
    }

    public override void ResLoadDone()
    {
        if (!boxLoadFinish || !clothLoadFinish)
            return;
        // Comes before the next check, so the wait ends even if one of the objects is gone by now.
        EndWait();
        if (Go is not { } stand || _etFurniture?.SceneObject is not { } cloth || Box is not { } box)
            return;
        _isLoadModelDone = true;
        box.LocalScale = GetBoxScale();
        shownCloth = _clothingConf != null ? cloth : new SceneObject(Holder);
        shownCloth.Transform.SetParent(stand.Transform, false);
        // Takes away any offset the model brought along. AutoSet counts on this, as it measures
        // from here to where the foot should be.
        shownCloth.Transform.Position = stand.Transform.Position;
        if (_clothingConf == null)
            PutBelow(cloth.Transform, shownCloth.Transform);
        if (box.SceneObject.GetInChildren<BoxCollider>(true) == null)
            box.SceneObject.Add<BoxCollider>().Fit();
        SetSignAndLayer(Conf?.furnitureType);
        // Execute and SetOtherCloth look up parts by name and would find none before this.
        InitBones();
        Execute(new(2.282f, -52.204f, -3.515f), new(.509f, -7.111f, 3.486f));
        Fit();
        TellLoaded();
    }

    /// <summary>
    /// Half the outline on each axis, with X and Z changed over: an outline of X 2, Y 4, Z 6 gives
    /// (3, 2, 1). A size of 0 counts as scale 1, so the box never becomes flat. Without a clothes
    /// row the scale is one.
    /// </summary>
    public Vector3 GetBoxScale()
    {
        return _clothingConf is not { } conf ? Vector3.One : new(Half(conf.OutlineZ), Half(conf.OutlineY), Half(conf.OutlineX));

        static float Half(int size) => size == 0 ? 1 : size / 2f;
    }

    static void PutBelow(Transform model, Transform parent)
    {
        model.SetParent(parent, false);
        (model.LocalPosition, model.LocalRotation, model.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    /// <summary>
    /// Covers inactive nodes too. Where a name occurs twice, the first node found keeps it.
    /// </summary>
    public void InitBones()
    {
        m_Bones.Clear();
        foreach (var node in shownCloth.GetAllInChildren<Transform>(true))
            m_Bones.TryAdd(node.Name, node);
    }

    public virtual Transform GetBone(string boneName) => m_Bones.GetValueOrDefault(boneName);

    /// <summary>
    /// The same for both hands: true only if there is a clothes row and it has PrHasAnim.
    /// </summary>
    public bool IsUpdateHandBone(bool isLeft) => _clothingConf?.PrHasAnim == true;

    /// <summary>Lets the sleeves hang.</summary>
    public void Execute(Vector3 shoulder, Vector3 wrist)
    {
        foreach (string side in IsUpdateHandBone(true) ? ["_L", "_R"] : Array.Empty<string>())
        {
            if (GetBone("Shoulder" + side) is { } upper)
                upper.LocalEuler = shoulder;
            if (GetBone("Wrist" + side) is { } lower)
                lower.LocalEuler = wrist;
        }
    }

    public void ShowBox() => SetBox(true);

    /// <summary>While it is shown on a pier.</summary>
    public void HideBox() => SetBox(false);

    void SetBox(bool shown)
    {
        // True for no entity as well as for a destroyed one, since null is not false either.
        if (m_ClothBoxEntity?.data.isDestroy != false || Box is not { } box)
            return;
        foreach (var renderer in _boxMeshRenderers ??= [.. box.GetAllInChildren<MeshRenderer>(true)])
            if (renderer != null)
                renderer.Enabled = shown;
    }

    /// <summary>
    /// Moves it to its stored placement and notes the place. The overload with a placement of its
    /// own doesn't note it.
    /// </summary>
    public override void SyncPos(string id, bool withTween)
    {
        if (Info == null || Conf == null)
            return;
        Put(Placement, OffsetOf(id), FaceDirection.None, withTween);
        NotePlace();
    }

    public override void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset)
    {
        // The offset for the id counts only when no edit direction is given; otherwise the
        // caller's offset stands alone.
        if (Info != null && Conf != null)
            Put(placement, offset + (edit == FaceDirection.None ? OffsetOf(id) : default), edit, withTween);
    }

    void Put(FurniturePlacement placement, Vector3 offset, FaceDirection edit, bool withTween)
    {
        // Cells and direction give the centre and the angle; the caller's offset and the shift for
        // hung things are added to the centre only.
        var center = FurnitureHelper.GetClothCenterPosition(placement.Position, placement.Direction, Conf.size, placement.Rotation);
        SetPosition(Info.Direction, center.position + offset + HungShift(placement.Direction), edit, withTween);
        SetRotation(center.angle);
    }

    /// <summary>
    /// Top and bottom lie this far above and below the stand's position: for a height of 2 that is
    /// 0.5 each way.
    /// </summary>
    float QuarterHeight => FurnitureHelper.GetBoxSizeArt(_clothingConf).y * .25f;

    public override Vector3 GetTopPosition() => Go is { } shown ? shown.Transform.Position + new Vector3(0, QuarterHeight, 0) : default;

    public override Vector3 GetBottomPosition() => Go is { } shown ? shown.Transform.Position - new Vector3(0, QuarterHeight, 0) : default;

    public override void Destroy()
    {
        // Turns on again what HideBox turned off. It has to come first, because SetBox does
        // nothing once the entity is destroyed or let go.
        ShowBox();
        base.Destroy();
        m_ClothBoxEntity?.SetDestroy(true);
        m_ClothBoxEntity = null;
        m_Bones.Clear();
    }
}
