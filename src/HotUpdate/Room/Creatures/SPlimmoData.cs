/*
 * Fills a creature's data component from the room's store: a component that asks for a refresh is
 * looked up by the space id and object id held in its uid, and ends as Done with its record and
 * the matching configuration row. Without a record in the store it stays at Preparing.
 */
using AssetCfg;
using KivoroFramework.RoomECS;

/// <summary>Finds each creature's record and kind.</summary>
public class SPlimmoData(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoData)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach<CPlimmoData>(group.MetaGroupIndex, Componenttypes, _worldBase, static (uid, data) =>
        {
            if (!data.IsRefresh())
                return;
            data.CurComState = COMPONENTSTATE.Preparing;
            InitData(data, uid);
        });

    public static void InitData(CPlimmoData data, string uid)
    {
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(RoomEntityFactory.GetSpaceIdByUID(uid))?.RoomDataModule
            .GetPlimmoInfo(RoomEntityFactory.GetObjectIdByUID(uid)) is not { } record)
            return;
        // Fresh data came since it was given a place.
        if (data.GetPlimmoInfo() is { } placed)
            (record.Position, record.Rotation, record.Direction) = (placed.Position, placed.Rotation, placed.Direction);
        // Must come after the copy above, which still needs the old record from GetPlimmoInfo.
        data.SetData(AssetConfig<BeansTypeItem>.Get(record.asset_id), record);
        data.CurComState = COMPONENTSTATE.Done;
    }
}
