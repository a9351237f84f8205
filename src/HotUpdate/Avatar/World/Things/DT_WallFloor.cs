/*
 * Loads a wall or floor tile and shows or hides a wall by the room's grid. The setters record
 * changes as bits in mask, and OnChange turns a changed asset id into a load. When the model is in
 * place, its bounds and level of detail are set up and CheckWallVisible asks the parent room's
 * cell for the flag. The room's grid flags have to be worked out by then, or walls go by their
 * starting value, true.
 */
using System.Numerics;

public enum DT_WallFloorType { AssetId, Pos, EntityType }

/// <summary>One wall or floor tile. A wall shows only where the room ends.</summary>
public class DT_WallFloor : DT_Thing<CM_WallFloor>, DT_Base
{
    string _assetId;
    Vector3 _pos;
    E_EntityType _entityType;
    Bounds boundingBox;

    public string AssetId { get => _assetId; set => Tracked.Set(ref mask, (int)DT_WallFloorType.AssetId, ref _assetId, value); }

    /// <summary>In the room.</summary>
    public Vector3 Pos { get => _pos; set => Tracked.Set(ref mask, (int)DT_WallFloorType.Pos, ref _pos, value); }
    public E_EntityType EntityType { get => _entityType; set => Tracked.Set(ref mask, (int)DT_WallFloorType.EntityType, ref _entityType, value); }

    public Bounds GetBounds() => boundingBox;

    public void RecalculateBounds() => GameUtility.RecalculateBounds(owner.SceneObject, out boundingBox);

    public override void Bind()
    {
        if (Model is { } model)
            model.Transform.PutBelow(owner.Transform);
    }

    public override void OnChange(object param = null)
    {
        // Read before ClearMask wipes it. Only a new asset id starts a load.
        bool isOther = mask.GetBit((int)DT_WallFloorType.AssetId);
        ClearMask();
        if (isOther)
            com.Run(async () =>
            {
                if (!await Load(AssetUtility.LoadAssetItemResourcePath(AssetId, 0)))
                    return false;
                // Load has already called Bind, so the bounds are measured with the model below
                // the entity.
                RecalculateBounds();
                GameUtility.AddSkinEntityLOD(skinId, com.lODGroup);
                CheckWallVisible();
                return true;
            });
    }

    public void CheckWallVisible()
    {
        // Floors, tiles outside an ET_Room and places with no cell leave the model as visible as
        // it was.
        if (EntityType is not (E_EntityType.LefWall or E_EntityType.RightWall) || owner.parentEntity is not ET_Room room)
            return;
        // Pos is in the room's own space, as are the keys of the grid. A wall at X 8, Z 4 asks
        // cell (2, 1).
        var (x, z) = RoomCellData.IndexOf(Pos);
        if (room.roomGridData?.allCells.TryGetValue((x, z), out var cell) != true)
            return;
        YLog.Debug($"cell index x:{x} y:{z} left:{cell.showLeftWall} right:{cell.showRightWall} type:{EntityType}");
        SetVisible(EntityType == E_EntityType.RightWall ? cell.showRightWall : cell.showLeftWall);
    }

    public void SetVisible(bool flag)
    {
        if (flag)
            Model?.Show();
        else
            Model?.Hide();
    }
}

public class CM_WallFloor : CM_ChangingThing<DT_WallFloor>;

public class ET_WallFloor : ET_Entity
{
    public override bool IsSkinComplete() => GetCom<CM_WallFloor>().isSkinComplete;

    public void ForceLodLevel(int level) => GetCom<CM_WallFloor>().lODGroup.forceLevel = level;
}

public class ET_Floor : ET_Entity
{
    public override bool IsSkinComplete() => true;
}
