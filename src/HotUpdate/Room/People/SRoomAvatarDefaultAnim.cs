/*
 * Brings idle avatars into the posture given by AvatarAnimIndex, once view and animation are
 * complete. The first updates set up the animation group and load the animation object; later ones
 * act only when a refresh is due.
 */
using KivoroFramework.RoomECS;

public class SRoomAvatarDefaultAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() =>
        _componenttypes = [nameof(CRoomAvatarDefaultAnim), nameof(CRoomAvatarData), nameof(CRoomAvatarView), nameof(CRoomAvatarAnim)];

    /// <summary>Idle avatars take the posture that their records name.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World,
            static (string _, CRoomAvatarDefaultAnim idle, CRoomAvatarData data, CRoomAvatarView view, CRoomAvatarAnim anim) =>
            {
                if (!view.IsComplete() || !anim.IsComplete())
                    return;
                if (!idle.HumanAnimGroupIsDone())
                    idle.InitAnimGroup();
                if (idle.IsComplete())
                {
                    if (!data.IsComplete() || !idle.IsRefresh())
                        return;
                    bool isFree = idle.CanPlayDefaultAnim();
                    // An avatar that isn't free but plays nothing still gets its posture. If it
                    // plays something, the index is left unrecorded.
                    if (!isFree && !idle.PlaysNothing())
                        return;
                    idle.SetIndex(data.Info.AvatarAnimIndex);
                    idle.preAnimIndex = idle.GetCurAnimIndex();
                    if (isFree)
                        idle.PlayCurDefaultAnim();
                    else
                        idle.PlayPosture();
                }
                else if (!idle.IsLoadingAnim)
                {
                    // Set before the call: loading is asynchronous, and the updates until
                    // SetAnimGo is called would each start another load.
                    idle.IsLoadingAnim = true;
                    ResourcesMgr.Instantiate(AssetUtility.LoadAssetItemResourcePath(RoomConst.cRoomAnim, 0), idle.SetAnimGo,
                        E_ResLoadType.Async);
                }
            });
}
