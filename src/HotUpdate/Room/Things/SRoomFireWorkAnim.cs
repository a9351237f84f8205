/*
 * Plays one firework per entity and destroys the entity when its time is over. An asset id on the
 * component is the request: Play starts the load and clears the id, so the next update doesn't
 * start it again. Later updates wait for the model, then add up the time until the component says
 * it is complete.
 */
using System;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Fireworks go up in the middle of the room, and are gone afterwards.</summary>
public class SRoomFireWorkAnim : RoomSystemBase
{
    const float UsualSeconds = 10;

    readonly Action<string, CFireworkAnim> play;

    public SRoomFireWorkAnim(WorldBase world) : base(world) => play = Play;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFireworkAnim)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, play);

    void Play(string uid, CFireworkAnim firework)
    {
        if (!string.IsNullOrEmpty(firework.FireWorkAssetID))
        {
            PlayFireworksAnim(firework.FireWorkAssetID, firework);
            (firework.FireWorkAssetID, firework.IsInit) = ("", true);
        }
        // While its model is on its way, the time isn't known.
        if (!firework.IsInit || firework.fireworks == null && firework.animationTime > 0)
            return;
        firework.duration += Time.Delta;
        if (firework.IsComplete())
            World.DestroyEntity(uid);
    }

    static void PlayFireworksAnim(string assetId, CFireworkAnim firework)
    {
        // Anything but a firework is refused without setting a time; the caller still marks the
        // component as started, and it can run out.
        if (RoomNewDataUtil.GetConf(assetId) is not { furnitureType: nameof(FURNITURETYPE.fireworks) } conf)
            return;
        string shown = string.IsNullOrEmpty(conf.compatibleFireworksAssetId) ? assetId : conf.compatibleFireworksAssetId;
        // Set before the load begins, because the callback may put it back to 0 and must have the
        // last word.
        firework.animationTime = GetAnimationDuration(shown);
        AssetUtility.InstanceByAssetId(shown, model =>
        {
            // The entity can be gone before its model arrives; the model then has no owner and is
            // destroyed here.
            if (model == null || firework.IsDestroyed)
            {
                EngineObject.Destroy(model);
                firework.animationTime = 0;
                return;
            }
            RoomUtil.SetFurnitureToRoot(model.Transform, firework.SpaceId);
            (model.Transform.LocalPosition, model.Transform.LocalRotation) = (Middle(firework.SpaceId), Quaternion.Identity);
            (firework.fireworks, firework.animator) = (model, model.GetInChildren<Animator>());
        });
    }

    static Vector3 Middle(string spaceId) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is RoomInfoNew room ? room.GetRoomsSpaceCenter() : default;

    /// <summary>
    /// Adds the parts as if played one after another: parts of 2 and 3 seconds give 5. Without part
    /// durations it is 10.
    /// </summary>
    static float GetAnimationDuration(string assetId) =>
        RoomAnimHelper.GetAssetConf(assetId)?.NodeDurations is { Count: > 0 } parts ? parts.Values.Sum() : UsualSeconds;
}
