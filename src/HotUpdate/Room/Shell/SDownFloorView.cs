/*
 * Loads an underside model below each floor, paints it, and shows only the edge parts that border
 * on no other space. Refresh runs for entities that have both components: it starts the load, and
 * hands over the colour once the underside is there. Fit decides which parts are seen, first when
 * the model arrives and again for all undersides when the room's spaces change.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Gives each floor its underside, and that the colour of the surroundings.</summary>
public class SDownFloorView : RoomSystemBase
{
    const string Underside = "241223062626101900006510";

    /// <summary>
    /// A neighbouring space begins this many cells further on; the pairs in parts are multiplied by
    /// it.
    /// </summary>
    const int Cube = 16;

    static readonly (string Part, (int X, int Z)[] Neighbours)[] parts =
    [
        ("front", [(0, 1)]), ("side", [(1, 0)]), ("corner", [(0, 1), (1, 0), (1, 1)]),
        ("frontEnd", [(0, 1), (-1, 0), (-1, 1)]), ("sideEnd", [(1, 0), (0, -1), (1, -1)]),
    ];

    /// <summary>
    /// Made once, so that OnUpdate needs no new delegate each time.
    /// </summary>
    readonly Action<string, CDownFloorView, COutRoomFurnitureColor> refresh;
    readonly List<(string, CDownFloorView)> undersides = [];

    public SDownFloorView(WorldBase world) : base(world) => refresh = Refresh;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CDownFloorView), nameof(COutRoomFurnitureColor)];

    public override void RegisterEvent() => Life.Hear(MsgType.OnRoomSpaceChange, FitAll);

    void FitAll()
    {
        ECSUtil.All(_worldBase, undersides, nameof(CDownFloorView));
        foreach (var (_, part) in undersides)
            Fit(part);
    }

    /// <summary>Each part ends where one of these neighbours is.</summary>
    void Fit(CDownFloorView part)
    {
        if (part.FloorPart == null || World.GetCFloorView(part.BussinessId, part.SpaceId) is not { } floor
            || World.GetCRoomDataModuleData(part.SpaceId)?.RoomDataModule is not { } room)
            return;
        // A part is hidden as soon as one of its neighbours exists. For a floor at (0, 0, 0) the
        // corner looks at (0, 0, 16), (16, 0, 0) and (16, 0, 16).
        foreach (var (name, neighbours) in parts)
            if (part.FloorPart.Transform.Find(name) is { } shown)
                shown.SceneObject.SetActive(!Array.Exists(neighbours, n => room.IsHasSpace(floor.Position + new Cells(n.X * Cube, 0, n.Z * Cube))));
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, refresh);

    void Refresh(string uid, CDownFloorView part, COutRoomFurnitureColor color)
    {
        if (part.IsRefresh())
            Load(part);
        // The colour keeps its state until the underside is complete, so one that comes early is
        // applied later.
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
            // The load is asynchronous: the floor or this system may be gone by now, and then the
            // model has nothing to hang on.
            if (floor == null || Life.HasEnded)
            {
                SceneObject.Destroy(made);
                return;
            }
            made.Transform.SetParent(floor.Transform, false);
            (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            part.InitLeftRightPart(made);
            Fit(part);
            part.CurComState = COMPONENTSTATE.Done;
        }, E_ResLoadType.Async);
    }
}
