using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;

namespace KivoroGame;

/// <summary>The room one is in, and who else is.</summary>
public class LudoLiveRoomInfo
{
    public const int Playing = 0, Preparing = 1, Matching = 2, Locking = 3;

    /// <summary>Null outside a room.</summary>
    public RoomInfo RoomInfo { get; set; }

    /// <summary>Where its voices are.</summary>
    public RTCInfo RtcInfo { get; set; }

    public List<MemberProxy> Members { get; } = [];

    /// <summary>Whose place comes first.</summary>
    public int FirstPlayerSeat { get; set; }

    public string RoomId => RoomInfo?.RoomId ?? "";
    public MemberProxy SelfMember => Members.Find(m => m.IsMe);
    public MemberProxy HomeOwnerMember => Members.Find(m => m.Role == 1);

    /// <summary>Null for nobody who is here.</summary>
    public MemberProxy GetMemberByUid(string uid) => Members.Find(m => m.Uid == uid);

    public void UpdateMemberByPbMember(IEnumerable<Member> members)
    {
        var all = members.Select(m => new MemberProxy(m, GetMemberByUid(m.Uid)?.PlayerInfo)).ToList();
        Members.Clear();
        Members.AddRange(all);
    }

    public void UpdatePlayInfos(IEnumerable<PlayerInfo> players)
    {
        foreach (var player in players)
            GetMemberByUid(player.Uid)?.PlayerInfo = player;
    }

    public void Dispose()
    {
        (RoomInfo, RtcInfo) = (null, null);
        Members.Clear();
    }
}
