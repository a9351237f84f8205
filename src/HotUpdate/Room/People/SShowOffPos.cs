using System;
using KivoroFramework.RoomECS;

/// <summary>Gives people who act out a post their places. The first place is for whoever comes last.</summary>
public class SShowOffPos(WorldBase world) : RoomSystemBase(world)
{
    readonly string[] m_stage_uid = new string[CShowOffPos.Stages];

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CShowOffPos), nameof(CShowOffAni)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarData data, CShowOffPos place) =>
        {
            if (data.IsComplete() && place.IsRefresh() && !place.isRun)
                place.ResetPos();
        });

    public void ClearPos() => Array.Clear(m_stage_uid);

    /// <returns>0 for who has none.</returns>
    public int GetLocalPos(string uid) => Array.IndexOf(m_stage_uid, uid) + 1;

    /// <returns>The place that it became; 0 when all are taken.</returns>
    public int SetStagePos(int stage, string uid)
    {
        int at = stage == 1 ? 0 : Array.IndexOf(m_stage_uid, null, 1);
        if (at < 0)
            return 0;
        m_stage_uid[at] = uid;
        return at + 1;
    }

    public void RemovePos(string uid)
    {
        if (GetLocalPos(uid) is > 0 and var stage)
            m_stage_uid[stage - 1] = null;
    }
}
