/*
 * Stores the chosen waiting pose as JSON in a member's room user data. BroadcastAnim writes one's
 * own, OnReceiveUserData applies a change by somebody else to their view, and a new view asks
 * GetUserDataAnimAssetId for the pose to start with. Each of the three catches malformed JSON and
 * logs it, so the poses on show stay as they are.
 */
using System;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserDataChange;
using Newtonsoft.Json;
using Debug = MyDebug<LudoPlatformMgrLogConfig>;

namespace KivoroGame;

// Everybody sees in which pose somebody waits, also whoever comes later.
public partial class LudoPlatformMgr
{
    static LudoUserData Read(string data) => string.IsNullOrEmpty(data) ? null : Json.Read<LudoUserData>(data);

    /// <summary>Null when they haven't chosen one.</summary>
    public string GetUserDataAnimAssetId(PlayerId playerId)
    {
        try
        {
            return Read(LudoMdu.Model.LudoLiveRoomInfo.GetUserDataByPlayId((int)playerId))?.CurrentAnimAssetId;
        }
        catch (JsonException e)
        {
            // Another member's words.
            Debug.LogWarning("GetUserDataAnimAssetId error: " + e.Message);
            return null;
        }
    }

    /// <summary>One's own.</summary>
    public void BroadcastAnim(string animAssetId)
    {
        try
        {
            // Without stored data a fresh object is filled and sent.
            var data = Read(LudoMdu.Model.LudoLiveRoomInfo.GetSelfUserData()) ?? new();
            data.CurrentAnimAssetId = animAssetId;
            if (!IsTestingInEditor)
                LudoMdu.GameRoomMgr.SyncUserData(Json.Write(data));
        }
        catch (JsonException e)
        {
            Debug.LogError("BroadcastAnim error: " + e);
        }
    }

    public void OnReceiveUserData(IMRoomGameUserDataChange told)
    {
        // OnPoke has already changed one's own pose before sending it; handled here, it would be
        // loaded and started a second time.
        if (DataManager.IsMe(told.Uid))
            return;
        try
        {
            // Null data and an empty id both fail the pattern. If the member has no view yet,
            // nothing is lost: the view reads the pose from the room when it is made.
            if (Read(told.UserData) is { CurrentAnimAssetId.Length: > 0 } data)
                GetPlayerViewByUid(told.Uid)?.OnChangeAnim(data.CurrentAnimAssetId);
        }
        catch (JsonException e)
        {
            Debug.LogWarning("OnReceiveUserData error: " + e.Message);
        }
    }
}
