/*
 * Plays or stops an avatar's pose when CPoseAnim asks for a refresh, and makes the pose give way
 * while the avatar is poked.
 */
using KivoroFramework.RoomECS;

public class SPoseAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CPoseAnim)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarData data, CPoseAnim pose) =>
        {
            if (data.IsPoke)
                pose.GiveWay();
            if (!data.IsComplete() || data.IsPoke || !pose.IsRefresh())
                return;
            // Tested before IsComplete, so that an emptied pose is stopped even if its component
            // isn't complete.
            if (pose.IsEmpty())
                pose.Stop();
            else if (pose.IsComplete())
            {
                int index = data.GetFirstPoseAnimationParam(out string assetId).anim_index;
                pose.PlayCurAnim(assetId, index);
            }
        });
}
