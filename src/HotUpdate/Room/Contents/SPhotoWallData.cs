/*
 * Names CPhotoWallData as this system's one component type, nothing more.
 */
using KivoroFramework.RoomECS;

public class SPhotoWallData(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallData)];
}
