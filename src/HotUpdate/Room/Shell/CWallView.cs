/*
 * Builds a left or right wall on top of the floor view, hides it where RoomUtil.ShowWall says so,
 * and adds columns to it. InitEntity makes the entity; its callback then adds the corner column,
 * registers the view with the room space and paints it. Columns are copies of a template, placed
 * below the model's column part and held in columnObj, at most one for each slot. _isDestroy is
 * cleared by InitParam and set by Destroy, and AddColumn checks it both before its load and in the
 * callback.
 */
using System.Linq;

/// <summary>A wall of a cube; where two outer walls meet stands a column.</summary>
public class CWallView(string assetId, string uid) : CFloorView(assetId, uid)
{
    const string Column = "column";
    static readonly string[] ColumnNames = ["column1Obj", "column2Obj"];

    // The one in the corner, and the one at the far end.
    readonly SceneObject[] columnObj = new SceneObject[2];
    bool _isDestroy;

    bool IsLeft => _conf?.FurnitureType == nameof(FURNITURETYPE.wallleft);
    bool IsRight => _conf?.FurnitureType == nameof(FURNITURETYPE.wallright);

    public override void InitParam()
    {
        // Each InitParam needs a Destroy after it, which takes this listener off again.
        Messenger.AddListener<string>(MsgType.ShowFurnitureView, ShowFurnitureView);
        _isDestroy = false;
        base.InitParam();
    }

    public override bool IsComplete() => _entity != null;

    public override void Destroy()
    {
        Messenger.RemoveListener<string>(MsgType.ShowFurnitureView, ShowFurnitureView);
        // The columns are this class's own, so they go before the base class cleans up.
        DestroyColumn();
        DestroyColumn2();
        base.Destroy();
        _isDestroy = true;
    }

    void ShowFurnitureView(string uid)
    {
        if (uid == UID && Go is { } shown)
            shown.SetActive(true);
    }

    protected override void InitEntity()
    {
        // Without one of the two types there is no entity type to pick, so nothing is made.
        if (!IsLeft && !IsRight)
            return;
        Make(IsLeft ? E_EntityType.LefWall : E_EntityType.RightWall, () =>
        {
            TellLoaded();
            InitColumn();
            if (IsLeft)
                InitLeftWall();
            else
                InitRightWall();
            if (Go is { } shown)
                shown.GetOrAdd<Wall>().Init(BussinessId, SpaceId);
        });
    }

    public override void PlaceWallObj()
    {
        base.PlaceWallObj();
        if (_ownSpaceInfo is not { } space || Go is not { } shown)
            return;
        var (left, right) = RoomUtil.ShowWall(space.Position);
        // Each flag counts only for its own side: with left false and right true, a left wall is
        // hidden and a right wall stays as it was. Nothing is switched on here.
        if (IsLeft && !left || IsRight && !right)
            shown.SetActive(false);
    }

    public virtual void InitLeftWall() => Register(_ownSpaceInfo?.WallLeft, ItemCategory.LeftWall);

    public virtual void InitRightWall() => Register(_ownSpaceInfo?.WallRight, ItemCategory.RightWall);

    void Register(WallInfo wall, ItemCategory category)
    {
        if (_ownSpaceInfo is { } space)
            _roomSpace?.GetRoomSpaceItem(space.Index)?.SetView(wall?.object_id, this, category);
        UpdateMatColor();
    }

    public override void UpdateMatColor()
    {
        if (HasDefaultColour && (IsLeft ? _ownSpaceInfo?.WallLeft : _ownSpaceInfo?.WallRight) is { } wall)
            UpdateMatColor(wall.colorParam.ToUnityColor());
    }

    public void InitColumn()
    {
        // Runs for left and right walls alike. The colour comes from the left wall in both cases,
        // and without a left wall there is no column.
        if (_ownSpaceInfo is not { WallLeft: { } wall } space)
            return;
        var (left, right) = RoomUtil.ShowWall(space.Position);
        if (left && right)
            AddColumn(RoomUtil.GetColor(wall.colorParam, ItemCategory.LeftWallColor));
    }

    public void AddColumn(Color color) => AddColumn(0, HasDefaultColour ? color : Color.White, default);

    /// <summary>
    /// Slot 1 stands 4 along the x axis of the column part. Assets whose id begins with default_
    /// take the colour too; others without HasDefaultColour get white.
    /// </summary>
    public void AddColumn2(Color color) => AddColumn(1, HasDefaultColour || _assetId.StartsWith("default_") ? color : Color.White, new(4, 0, 0));

    void AddColumn(int which, Color color, System.Numerics.Vector3 place)
    {
        // A filled slot is left alone, so calling again neither doubles nor repaints the column.
        if (_isDestroy || columnObj[which] != null || string.IsNullOrEmpty(_conf?.WallColumn) || Go?.Transform.FindDeep(Column) is not { } root)
            return;
        LocalAssets.LoadAssetInCurrentModule<SceneObject>(_assetId, _conf.WallColumn, (template, _) =>
        {
            // Checked again because the wall, the root or the slot may have changed by the time
            // the template is handed over.
            if (_isDestroy || template == null || root == null || columnObj[which] != null)
                return;
            var made = SceneObject.Instantiate(template, root);
            made.Name = ColumnNames[which];
            (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) = (place, System.Numerics.Quaternion.Identity, System.Numerics.Vector3.One);
            UpdateColumnMatColor(made, color);
            columnObj[which] = made;
        }, E_ResLoadType.Sync);
    }

    public void DestroyColumn() => DestroyColumn(0);

    public void DestroyColumn2() => DestroyColumn(1);

    void DestroyColumn(int which)
    {
        if (columnObj[which] != null)
            EngineObject.DestroyNow(columnObj[which]);
        // An empty slot lets AddColumn build the column anew.
        columnObj[which] = null;
    }

    public void UpdateColumnMatColor(SceneObject column, Color color) => column.PaintAll(color);

    public void SetWallShadowActive(bool active)
    {
        if (Go is not { } shown)
            return;
        // The wall model is treated like the columns; empty slots are passed over, and each object
        // gives one renderer to SetShadow.
        foreach (var part in columnObj.Where(c => c != null).Append(shown))
            SetShadow(active, part.GetInChildren<MeshRenderer>());
    }

    public static void SetShadow(bool active, MeshRenderer renderer)
    {
        if (renderer == null)
            return;
        renderer.CastsShadow = active;
        // The float and the keyword say the same in opposite senses and must change together:
        // inactive gives 0 and switches the keyword on.
        renderer.Material.SetFloat("_ReceiveShadows", active ? 1 : 0);
        renderer.Material.SetKeyword("_RECEIVE_SHADOWS_OFF", !active);
    }
}
