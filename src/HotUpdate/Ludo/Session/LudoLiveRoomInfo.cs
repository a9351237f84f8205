/*
 * Holds the current room, its voice data and its members, and is refilled in place as news
 * arrives. LudoGameDataSyncCtrl writes to it; the update methods return the same object so that
 * calls can be chained. Members come from one message and their PlayerInfo from another, matched
 * by uid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;

namespace KivoroGame;

/// <summary>The room one is in, and who else is.</summary>
public class LudoLiveRoomInfo : IDisposable
{
    public LudoLiveRoomInfo() { }

    /// <summary>
    /// Takes over the given list itself, so later updates clear and refill the caller's list.
    /// </summary>
    public LudoLiveRoomInfo(RoomInfo roomInfo, RTCInfo rtcInfo, List<MemberProxy> members) => (RoomInfo, RtcInfo, Members) = (roomInfo, rtcInfo, members);

    /// <summary>Null outside a room.</summary>
    public RoomInfo RoomInfo { get; set; }

    /// <summary>Where its voices are.</summary>
    public RTCInfo RtcInfo { get; set; }

    /// <summary>Whose place comes first.</summary>
    public int FirstPlayerSeat { get; set; }

    public List<MemberProxy> Members { get; } = [];

    /// <summary>
    /// Empty rather than null outside a room; LudoGameDataSyncCtrl.Take relies on its length.
    /// </summary>
    public string RoomId => RoomInfo?.RoomId ?? "";
    public MemberProxy SelfMember => Members.Find(m => m.IsMe);
    public MemberProxy HomeOwnerMember => Members.Find(m => m.Role == 1);

    public LudoLiveRoomInfo UpdateRoomInfo(RoomInfo roomInfo)
    {
        RoomInfo = roomInfo;
        return this;
    }

    /// <summary>
    /// Needs a RoomInfo and throws outside a room.
    /// </summary>
    public LudoLiveRoomInfo UpdateRoomStatus(int roomStatus)
    {
        RoomInfo.Status = roomStatus;
        return this;
    }

    public LudoLiveRoomInfo UpdateFirstPlayerSeat(int firstPlayerSeat)
    {
        FirstPlayerSeat = firstPlayerSeat;
        return this;
    }

    public LudoLiveRoomInfo UpdateRtcInfo(RTCInfo rtcInfo)
    {
        RtcInfo = rtcInfo;
        return this;
    }

    /// <summary>What the board knows of them comes with its next news.</summary>
    public LudoLiveRoomInfo UpdateMemberByPbMember(IEnumerable<Member> members)
    {
        // Built in full before the old list is cleared, in case the input reads from Members. The
        // proxies are new objects, so one that was fetched earlier no longer belongs to the room.
        var all = members.Select(m => new MemberProxy(m, null)).ToList();
        Members.Clear();
        Members.AddRange(all);
        return this;
    }

    public LudoLiveRoomInfo UpdatePlayInfos(IEnumerable<PlayerInfo> playerInfos)
    {
        foreach (var player in playerInfos)
            UpdatePlayInfoByUid(player.Uid, player);
        return this;
    }

    public LudoLiveRoomInfo UpdatePlayInfoByUid(string uid, PlayerInfo playerInfo)
    {
        // Players who aren't members are skipped.
        if (this.TryGetMemberByUid(uid, out var member))
            member.PlayerInfo = playerInfo;
        return this;
    }

    /// <summary>
    /// Only empties the room; the object can be filled again for the next one. FirstPlayerSeat
    /// keeps its value.
    /// </summary>
    public void Dispose()
    {
        (RoomInfo, RtcInfo) = (null, null);
        Members.Clear();
    }
}
