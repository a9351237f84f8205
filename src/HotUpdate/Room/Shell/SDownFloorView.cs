using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Gives each floor its underside, and that the colour of the surroundings.</summary>
public class SDownFloorView : RoomSystemBase
{
    const string Underside = "241223062626101900006510";

    readonly Action<string, CDownFloorView, COutRoomFurnitureColor> refresh;

    public SDownFloorView(WorldBase world) : base(world) => refresh = Refresh;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CDownFloorView), nameof(COutRoomFurnitureColor)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, refresh);

    void Refresh(string uid, CDownFloorView part, COutRoomFurnitureColor color)
    {
        if (part.IsRefresh())
            Load(part);
        if (!color.IsRefresh() || !part.IsComplete())
            return;
        part.SetFloorColor(color.TargetColor);
        color.CurComState = COMPONENTSTATE.Done;
    }

    void Load(CDownFloorView part)
    {
        if (World.GetCFloorView(part.BussinessId, part.SpaceId)?.Go is not { } floor)
            return;
        part.CurComState = COMPONENTSTATE.Preparing;
        AssetUtility.InstanceByAssetId(Underside, made =>
        {
            if (made == null)
                return;
            made.Transform.SetParent(floor.Transform, false);
            (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            part.InitLeftRightPart(made);
            part.CurComState = COMPONENTSTATE.Done;
        }, E_ResLoadType.Sync);
    }
}
