/*
 * Holds a creature's record and its kind, and gives others one place to read, turn and move it.
 * SetData supplies both; until then the component isn't complete. The record is shared with the
 * room, so the setters change the room's own data at once. While it is missing, reads give null or
 * a default and writes are dropped. Destroy only lets go of the two references and leaves the
 * record as it is.
 */
using AssetCfg;
using KivoroFramework.RoomECS;

/// <summary>A creature's record, which is the room's own, and its kind.</summary>
public class CPlimmoData(string uid) : RoomBaseComponent(uid)
{
    PlimmoInfo _plimmoInfo;
    BeansTypeItem _beansTypeItem;

    /// <summary>It looks where its record says.</summary>
    public bool IsCheckRotation = true;

    /// <summary>It walks about, so nobody turns it.</summary>
    public bool isMove;

    /// <summary>One hears it come.</summary>
    public bool isPlayAudio;

    public override void InitParam() => CurComState = COMPONENTSTATE.None;
    /// <summary>
    /// InitParam sets None, so a refresh is due from then until something else moves the state on.
    /// </summary>
    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;
    /// <summary>
    /// Goes by the data and not by CurComState: both record and kind must be there.
    /// </summary>
    public override bool IsComplete() => _plimmoInfo != null && _beansTypeItem != null;
    public override void Destroy() => (_plimmoInfo, _beansTypeItem) = (null, null);

    /// <summary>
    /// Leaves the kind alone, so this call by itself doesn't complete a fresh component.
    /// </summary>
    public void SetPlimmoInfo(PlimmoInfo info) => _plimmoInfo = info;
    public void SetData(BeansTypeItem beansTypeItem, PlimmoInfo info) => (_beansTypeItem, _plimmoInfo) = (beansTypeItem, info);
    public PlimmoInfo GetPlimmoInfo() => _plimmoInfo;
    public string GetPlimmoInfoAssetId() => _plimmoInfo?.asset_id;
    public string GetAudioPath() => _beansTypeItem?.soundPath;
    /// <summary>
    /// Zero in all directions until the kind is known.
    /// </summary>
    public Cells GetSize() => _beansTypeItem is { } kind ? new(kind.xSize, kind.ySize, kind.zSize) : default;

    public string GetFurnitureId() => _plimmoInfo?.furniture_id;

    public void SetFurnitureId(string id)
    {
        if (_plimmoInfo != null)
            _plimmoInfo.furniture_id = id;
    }

    /// <summary>A quarter turn further.</summary>
    public void Rotation() => SetRotation(GetRotation() switch
    {
        ObjRotation.Zero => ObjRotation.Turn1,
        ObjRotation.Turn1 => ObjRotation.Turn2,
        ObjRotation.Turn2 => ObjRotation.Turn3,
        ObjRotation.Turn3 => ObjRotation.Zero,
        var other => other,
    });

    /// <summary>
    /// With no record this is the default, and Rotation() then changes nothing, as SetRotation
    /// drops the write.
    /// </summary>
    public ObjRotation GetRotation() => _plimmoInfo?.Rotation ?? default;

    public void SetRotation(ObjRotation rotation)
    {
        if (_plimmoInfo != null)
            _plimmoInfo.Rotation = rotation;
    }

    public void SetDirection(FaceDirection direction)
    {
        if (_plimmoInfo != null)
            _plimmoInfo.Direction = direction;
    }

    public void SetPosition(Cells cell)
    {
        if (_plimmoInfo != null)
            _plimmoInfo.Position = cell;
    }

    /// <summary>
    /// Built anew on each call; changing the result doesn't move the creature until it goes through
    /// SetFurniturePlacement.
    /// </summary>
    public FurniturePlacement GetFurniturePlacement() => _plimmoInfo is not { } info ? default
        : new() { Position = info.Position, Direction = info.Direction, Rotation = info.Rotation };

    public void SetFurniturePlacement(FurniturePlacement placement)
    {
        SetPosition(placement.Position);
        SetDirection(placement.Direction);
        SetRotation(placement.Rotation);
    }
}
