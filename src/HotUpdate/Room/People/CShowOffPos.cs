using Vector3 = System.Numerics.Vector3;
using AssetCfg;

/// <summary>One of eight places in a room for people who act out a post.</summary>
public class CShowOffPos(string uid) : CAbsRoomAnim(uid)
{
    public const int Stages = 8;

    const float Cell = 0.25f;

    /// <summary>Whether one looks along x there, and the cell.</summary>
    static readonly (bool IsTurned, int X, int Z)[] m_l_v3Pos =
        [(false, 15, 15), (true, 15, 15), (false, 4, 23), (true, 23, 4), (false, 15, 31), (true, 31, 15), (false, 4, 39), (true, 39, 4)];

    Cells _size;
    int m_nStagePos = -1;

    /// <summary>Stands there already.</summary>
    public bool isRun { get; private set; }

    /// <summary>Stays where they are.</summary>
    public bool noNeedReset;

    public override bool IsRefresh() => m_nStagePos > 0;
    public int GetStage() => m_nStagePos;

    /// <summary>What they do takes its own room.</summary>
    public void SetShowOffData(AIMatchResult_Action action)
    {
        if (RoomNewDataUtil.GetConf(action?.resident_id) != null
            && (AnimType?)AssetConfig<AssetConfArtItem>.Get(action.resident_id)?.AnimType is AnimType.SitItem or AnimType.Expression or AnimType.State or AnimType.Pose)
            _size = RoomNewDataUtil.GetSize(action.resident_id);
    }

    public void SetStagePos(int stage)
    {
        if (stage is >= 1 and <= Stages)
            (m_nStagePos, isRun) = (stage, false);
    }

    /// <summary>In the room; zero for no stage.</summary>
    public Vector3 GetPos_2(int stage)
    {
        if (stage is < 1 or > Stages)
            return default;
        var (isTurned, x, z) = m_l_v3Pos[stage - 1];
        return new Vector3(isTurned ? x + _size.x / 2 : x - _size.z / 2, 0, isTurned ? z - _size.z / 2 : z + _size.x / 2) * Cell;
    }

    public int ResetPos()
    {
        isRun = true;
        if (IsRefresh() && !noNeedReset && _avatarView?.avatar?.Transform is { } avatar)
        {
            avatar.LocalPosition = GetPos_2(m_nStagePos);
            avatar.LocalEuler = new(0, m_nStagePos % 2 == 1 ? 90 : 0, 0);
        }
        return m_nStagePos;
    }
}
