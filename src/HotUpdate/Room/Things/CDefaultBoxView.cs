/*
 * Puts a scaled stock box and a floating sign where a thing's own model would be. InitParam loads
 * the box, and ResLoadDone sizes it, makes it pickable, asks for the sign and places it. The sign
 * arrives by callback and is turned to the camera on each update until Destroy ends the
 * registration.
 */
using System.Numerics;

/// <summary>A box for furniture that this program is too old for, with a sign over it.</summary>
public class CDefaultBoxView(string uid) : CFurnitureView(uid)
{
    const string Box = "QV_gr_defaultbox01_mod", Icon = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/zone/defaultBoxIcon.prefab";

    Camera _mainCamera;
    SceneObject _iconObj;

    public override void InitParam()
    {
        _cFurnitureData = World.GetCFurnitureData(BussinessId, SpaceId);
        // With a model in hand a repeated call only refreshes the record.
        if (_etFurniture != null)
            return;
        FindRoom();
        LoadModel(Box, ResLoadDone);
    }

    public override void ResLoadDone()
    {
        base.ResLoadDone();
        if (_etFurniture?.GetSkinEntity() is not { } model)
            return;
        SceneObject.DestroyNow(model.Get<BoxCollider>());
        if (model.Transform.ChildCount > 0)
            model.Transform.GetChild(0).LocalScale = GetBoxScale();
        SetSignAndLayer(Conf?.furnitureType);
        AddIcon();
        SyncPos(UID, false);
    }

    /// <summary>The box is two cells wide.</summary>
    public Vector3 GetBoxScale() => BoxScale(Conf);

    internal static Vector3 BoxScale(FurnitureConf conf)
    {
        // Half of each size, so sizes 2, 1, 0 give scales 1, 0.5, 0.1; a zero size would otherwise
        // flatten the box.
        return conf == null ? new(.1f) : new(Half(conf.xSize), Half(conf.ySize), Half(conf.zSize));

        static float Half(int size) => size == 0 ? .1f : size * .5f;
    }

    public void AddIcon()
    {
        if (_mainCamera == null)
            _mainCamera = Camera.Main;
        // Removed first, so that a second call doesn't leave the update registered twice.
        AppEntry.UnRegisterUpdate(UpdateIcon);
        AppEntry.RegisterUpdate(UpdateIcon);
        ResourcesMgr.Instantiate(Icon, icon =>
        {
            if (icon == null)
                return;
            // By the time the sign arrives the model may be gone, or an earlier request may have
            // brought one; the newcomer is then destroyed.
            if (Go is not { } shown || _iconObj != null)
            {
                SceneObject.Destroy(icon);
                return;
            }
            _iconObj = icon;
            icon.Transform.SetParent(shown.Transform);
            icon.Transform.Position = GetCenterPos();
        });
    }

    public void UpdateIcon()
    {
        if (_iconObj == null || _mainCamera == null)
            return;
        _iconObj.Transform.LookAt(_mainCamera.Transform.Position);
        // LookAt turns the sign's forward axis to the camera; the half turn shows its other side.
        _iconObj.Transform.Turn(new(0, 180, 0));
    }

    public override Vector3 GetTopPosition() => Above(1);

    public Vector3 GetCenterPos() => Above(.5f);

    /// <summary>
    /// A cell is 0.25 high, so ySize 4 gives 1 above the origin for the top and 0.5 for the centre.
    /// </summary>
    Vector3 Above(float part) => Go is { } shown ? shown.Transform.Position + new Vector3(0, (Conf?.ySize ?? 0) * .25f * part, 0) : default;

    public override void SyncPos(string id, bool withTween)
    {
        Put(OffsetOf(id), FaceDirection.None, withTween);
        // What a stand shows has no box of its own to be seen, so it is hidden again after
        // SetPosition has activated it.
        if (Info is FurnitureInfoOutRoom { ShowBy.Count: > 0 })
            Hide();
    }

    public override void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset) =>
        Put(offset + (edit == FaceDirection.None ? OffsetOf(id) : default), edit, withTween);

    void Put(Vector3 offset, FaceDirection edit, bool withTween)
    {
        if (Info == null || Conf == null)
            return;
        // Uses the record's place even when called for a drag; there only the offset moves the
        // box.
        var center = FurnitureHelper.GetClothCenterPosition(Info.Position, Info.Direction, Conf.size, Info.Rotation);
        SetPosition(Info.Direction, center.position + offset + HungShift(Info.Direction), edit, withTween);
        SetRotation(center.angle);
    }

    public override void Destroy()
    {
        _mainCamera = null;
        _iconObj = null;
        AppEntry.UnRegisterUpdate(UpdateIcon);
        base.Destroy();
    }
}
