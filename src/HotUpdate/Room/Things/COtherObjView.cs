using System.Linq;
using System.Numerics;

/// <summary>What shows one model and is no furniture.</summary>
public class COtherObjView(string assetId, string uid) : RoomBaseComponent(uid)
{
    /// <summary>What is named so keeps its own colour, with all that is in it.</summary>
    public const string Uncoloured = "floorblocks";

    protected readonly string _assetId = assetId;
    protected ET_Entity _entity;
    CM_Thing awaited;

    public string AssetId => _assetId;

    /// <summary>Null until there is a model.</summary>
    public SceneObject Go => _entity is { SceneObject: { } shown } && shown != null ? shown : null;

    protected CRoomLoadingData Loading => World?.GetCRoomLoadingData(SpaceId);

    public override void Destroy()
    {
        // Its model may still arrive, while another view of the same thing waits for one.
        if (awaited != null)
            awaited.onSkinComplete = awaited.onSkinFailed = null;
        awaited = null;
        Loading?.Forget(UID);
        _entity?.SetDestroy(true);
    }

    /// <summary>Tells the room what it waits for, and that it has come or never will.</summary>
    protected void Await(CM_Thing model, System.Action onShown)
    {
        awaited = model;
        Loading?.AddItem(UID);
        model.onSkinComplete = () =>
        {
            Loading?.Done(UID);
            onShown();
        };
        model.onSkinFailed = () => Loading?.Done(UID);
    }

    protected void PutInRoom()
    {
        if (Go is { } shown)
            RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
    }

    public virtual void SetPosition(FaceDirection faceDirection, Vector3 pos, bool edit)
    {
        if (Go is not { } shown)
            return;
        shown.SetActive(true);
        shown.Transform.KillTweens();
        if (edit)
            shown.Transform.TweenLocalPosition(FurnitureHelper.GetEditPosition(faceDirection, pos), .1f);
        else
            shown.Transform.LocalPosition = pos;
    }

    public void SetRotation(Quaternion rotation)
    {
        if (Go is { } shown)
            shown.Transform.LocalRotation = rotation;
    }

    public virtual void UpdateMatColor(Color color)
    {
        if (Go is not { } shown)
            return;
        foreach (var renderer in shown.GetAllInChildren<MeshRenderer>().Where(IsColoured))
            renderer.Paint(color);
    }

    protected static bool IsColoured(MeshRenderer renderer) =>
        !renderer.Name.Contains(Uncoloured) && renderer.Transform.Parent?.Name.Contains(Uncoloured) != true;

    /// <summary>So that the whole cube can be picked by it.</summary>
    public void AddSpaceSign(int spaceIndex)
    {
        if (Go is not { } shown)
            return;
        var boxes = shown.GetAllInChildren<BoxCollider>();
        boxes.RemoveAll(b => b.Get<SpaceSign>() != null);
        // Beside the wall or floor itself there are its edge, a column, an outline.
        if (boxes.Count == 0 && shown.GetAllInChildren<MeshRenderer>().Where(r => r.Mesh != null).MaxBy(r => r.Mesh.Bounds.Size.LengthSquared()) is { } drawn)
        {
            boxes.Add(drawn.SceneObject.Add<BoxCollider>());
            boxes[0].Fit();
        }
        foreach (var box in boxes)
        {
            var sign = box.GetInChildren<SpaceSign>(true);
            if (sign == null)
                sign = new SceneObject("SpaceCollider").Add<SpaceSign>();
            sign.Init(spaceIndex);
            sign.SceneObject.Layer = Layers.Index("Space");
            sign.Transform.SetParent(box.Transform, false);
            (sign.Transform.LocalPosition, sign.Transform.LocalRotation, sign.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            var own = sign.SceneObject.GetOrAdd<BoxCollider>();
            (own.Center, own.Size) = (box.Center, box.Size);
        }
    }

    /// <summary>Of a floor or wall, roughly.</summary>
    public Vector3 GetCenterPos(ItemCategory category) => (Go is { } shown ? shown.Transform.LocalPosition : default) + category switch
    {
        ItemCategory.NewFloor => new(2, 0, 2),
        ItemCategory.RightWall => new(0, 2, 2),
        ItemCategory.LeftWall => new(2, 2, 0),
        _ => Vector3.Zero,
    };

    public void SetLayerAndSign(FunctionType type)
    {
        if (Go is not { } shown)
            return;
        if (type == FunctionType.TextWall)
            shown.GetOrAdd<WallContainer>().Init(_assetId);
        shown.Layer = Layers.Index("WallContainer");
    }
}
