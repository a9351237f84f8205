/*
 * Names the three component types this system is for, playback component included.
 */
using KivoroFramework.RoomECS;

public class SPhotoWallPlay(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallPlay), nameof(CPhotoWallView), nameof(CPhotoWallData)];
}
