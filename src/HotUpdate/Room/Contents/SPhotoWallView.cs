/*
 * Names the wall's view, furniture and data components as this system's types.
 */
using KivoroFramework.RoomECS;

public class SPhotoWallView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallView), nameof(CFurnitureView), nameof(CPhotoWallData)];
}
