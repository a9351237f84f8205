/*
 * Starts the post of each avatar whose record is complete, and stops a post's voice for a given
 * user and room.
 */
using KivoroFramework.RoomECS;

/// <summary>Begins posts that people in the room act out.</summary>
public class SShowOffAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CShowOffAni), nameof(CShowOffPos)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarData data, CShowOffAni post) =>
        {
            // isRun keeps a post that already plays from being started again while it still
            // reports a refresh.
            if (data.IsComplete() && post.IsRefresh() && !post.isRun)
                post.PlayShowOff(false);
        });

    public void OnStopShowOffAvatar(string uid, string spaceId) => World.GetCShowOffAni(uid, spaceId)?.StopVoice(false);
}
