using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>The room one is in, and who else is.</summary>
public class LudoLiveRoomInfo
{
    public const int Playing = 0, Preparing = 1, Matching = 2, Locking = 3;

    /// <summary>Null outside a room.</summary>
    public RoomInfo RoomInfo { get; set; }

    public List<MemberProxy> Members { get; } = [];

    public string RoomId => RoomInfo?.RoomId ?? "";
    public MemberProxy SelfMember => Members.Find(m => m.IsMe);
    public MemberProxy HomeOwnerMember => Members.Find(m => m.Role == 1);

    public void UpdateMemberByPbMember(IEnumerable<Member> members)
    {
        var all = members.Select(m => new MemberProxy(m, null)).ToList();
        Members.Clear();
        Members.AddRange(all);
    }

    public void Dispose()
    {
        RoomInfo = null;
        Members.Clear();
    }
}
