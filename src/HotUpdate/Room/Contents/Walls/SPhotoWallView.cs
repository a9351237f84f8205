/*
 * Places a wall's model and keeps its title current. Follow waits until the furniture's model is
 * there, completes the CPhotoWallView with it once, and afterwards moves it only when position or
 * direction differ from what was placed last. Two messages step in between updates: one writes a
 * dragged cube's place into the furniture record, the other places the model right away.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Keeps walls of photos where their records have them: in the place of a cube's wall.</summary>
public class SPhotoWallView : RoomSystemBase
{
    const float Cell = .25f;

    readonly Action<string, CPhotoWallView, CFurnitureView, CPhotoWallData> follow;

    public SPhotoWallView(WorldBase world) : base(world) => follow = Follow;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallView), nameof(CFurnitureView), nameof(CPhotoWallData)];

    public override void RegisterEvent()
    {
        Life.Hear<PhotoWallSpaceInfo>(MsgType.RefreshPhotoWallPosWhenDragSpaceGrid, OnRefreshPhotoWallPosWhenDragSpaceGrid);
        Life.Hear<string, string>(MsgType.UsePhotoWall, OnUsePhotoWall);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, follow);

    void Follow(string uid, CPhotoWallView wall, CFurnitureView view, CPhotoWallData data)
    {
        if (!view.IsComplete() || view.Go is not { } model || view.Info is not { } info)
            return;
        // The title is compared at each update, ahead of the early return below, because it can
        // change while the wall stays put.
        if (wall.IsComplete())
            wall.ShowTitle(data.photoWallInfo?.title ?? "");
        // A wall that isn't complete passes even if Placed happens to match, so its first placing
        // isn't skipped.
        if (wall.IsComplete() && wall.Placed == (info.Position, info.Direction))
            return;
        if (!wall.IsComplete())
            wall.SetComplete(model, view.Conf);
        wall.Placed = (info.Position, info.Direction);
        Place(model.Transform, info, view.Conf.size);
    }

    /// <summary>By the middle of its back. The model looks along x.</summary>
    public static void Place(Transform model, FurnitureInfo info, Cells size)
    {
        // The size is the unturned one, with its width in z, so for FaceZ that width is laid along
        // x. Size y 8 and z 16 at cell (4, 0, 0) gives (4 + 8, 4, 0) cells, which is (3, 1, 0) in
        // the scene.
        bool isLeft = info.Direction == FaceDirection.FaceZ;
        var middle = isLeft ? new Vector3(size.z, size.y, 0) : new Vector3(0, size.y, size.z);
        model.LocalPosition = (new Vector3(info.Position.x, info.Position.y, info.Position.z) + middle / 2) * Cell;
        model.LocalEuler = new(0, isLeft ? -90 : 0, 0);
        model.SceneObject.SetActive(true);
    }

    /// <summary>The camera looks for it at once.</summary>
    void OnUsePhotoWall(string spaceId, string wallId)
    {
        // Placed isn't touched here, so Follow may place the model once more, with the same result
        // for the same record.
        if (World.GetCFurnitureView(wallId, spaceId) is { Go: { } model, Info: { } info, Conf: { } conf })
            Place(model.Transform, info, conf.size);
    }

    void OnRefreshPhotoWallPosWhenDragSpaceGrid(PhotoWallSpaceInfo cube)
    {
        // Wall 0 of the cube faces z, any other x. Nothing happens if the furniture is unknown.
        if (World.GetCFurnitureData(cube.wallId, cube.spaceId)?.FurnitureInfo is { } info)
            (info.Direction, info.Position) = (cube.wallIndex == 0 ? FaceDirection.FaceZ : FaceDirection.FaceX, cube.pos);
    }
}
