/*
 * Looks up members of a room by uid or seat and reads single values from them, going through the
 * member list on each call. Lookups that find nobody give null, or an empty string for user data.
 * A second class maps seats to colours.
 */
using System.Collections.Generic;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>Who sits where, and what they tell of themselves. Of two with the same seat the first counts.</summary>
public static class LudoLiveRoomInfoExtension
{
    /// <summary>
    /// Throws outside a room, where the property RoomId gives an empty string.
    /// </summary>
    public static string GetRoomId(this LudoLiveRoomInfo room) => room.RoomInfo.RoomId;

    public static RoomInfo GetRoomInfo(this LudoLiveRoomInfo room) => room.RoomInfo;

    public static RTCInfo GetRtcInfo(this LudoLiveRoomInfo room) => room.RtcInfo;

    public static List<UserInfo> GetAllUserInfo(this LudoLiveRoomInfo room) => room.Members.ConvertAll(m => m.UserInfo);

    public static UserInfo GetUserInfoByPlayerSeat(this LudoLiveRoomInfo room, int playerSeats) => room.Members.Find(m => m.Player.PlayerSeats == playerSeats)?.UserInfo;

    public static UserInfo GetUserInfoByUid(this LudoLiveRoomInfo room, string uid) => room.Members.Find(m => m.Uid == uid)?.UserInfo;

    /// <summary>
    /// An empty or null uid counts as not found without a search, so messages that lack one can be
    /// passed in as they are. The member is non-null exactly when the result is true.
    /// </summary>
    public static bool TryGetMemberByUid(this LudoLiveRoomInfo room, string uid, out MemberProxy member)
    {
        member = string.IsNullOrEmpty(uid) ? null : room.Members.Find(m => m.Uid == uid);
        return member != null;
    }

    public static string GetSelfUserData(this LudoLiveRoomInfo room) => room.SelfMember?.Player.UserData ?? "";

    /// <summary>
    /// The id is compared with PlayerSeats, not with a uid.
    /// </summary>
    public static string GetUserDataByPlayId(this LudoLiveRoomInfo room, int playerId) => room.Members.Find(m => m.Player.PlayerSeats == playerId)?.Player.UserData ?? "";
}

public static class PlayerIdExtension
{
    /// <summary>The seat's colour; null for no seat.</summary>
    public static string GetHtmlString(this LudoPlatformMgr.PlayerId playerId) => playerId switch
    {
        LudoPlatformMgr.PlayerId.Purple => "#FDB0F6",
        LudoPlatformMgr.PlayerId.Green => "#9BFFCB",
        LudoPlatformMgr.PlayerId.Blue => "#48C9F8",
        LudoPlatformMgr.PlayerId.Yellow => "#FFF353",
        _ => null,
    };
}
