/*
 * Turns a person's row in the user table into the records that games send: UserInfo for somebody
 * alone, RoomUser for a member as one viewer sees them. Both refuse a person who has no row. Both
 * select outfit as the fourth column, because Dress reads it by that position.
 */
using Host.Bridge;
using Host.Server.Rooms;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play;

/// <summary>People as games list them. Each wears their own clothes: a card without an outfit would appear in those of whoever looks at it.</summary>
sealed class PlayCards(ServerTools tools)
{
    public UserInfo Of(string user)
    {
        var row = tools.Store.First($"select nickname, avatar, vip, outfit, is_private from user where id = {user}") ?? throw PlayRooms.Refused(Code.ScParameterInvalid, "no such person");
        return new UserInfo
        {
            Uid = user, NickName = row.Text(0), Profile = tools.Files.Absolute(row.Text(1)) ?? "", VipType = (int)row.Number(2), DressDataGzip = Dress(row), IsPrivate = row.Number(4) == 1,
        };
    }

    /// <summary>
    /// The relation goes from viewer to member, so the same member looks different to each viewer.
    /// Who looks at themselves gets the default relation: no follows, no best friend, an empty note
    /// name.
    /// </summary>
    public RoomUser InRoom(PlayRoom room, Member member, string viewer)
    {
        var row = tools.Store.First($"select nickname, avatar, vip, outfit, gender from user where id = {member.User}") ?? throw PlayRooms.Refused(Code.ScParameterInvalid, "no such person");
        var relation = viewer == member.User ? default : Relation.Between(tools.Store, viewer, member.User);
        return new RoomUser
        {
            Uid = member.User, NickName = row.Text(0), Icon = tools.Files.Absolute(row.Text(1)) ?? "", Vip = row.Number(2) > 0, DressDataGzip = Dress(row), Gender = (int)row.Number(4),
            Role = RoleOf(room, member), MicOpen = member.HasMicrophone, FollowStatus = relation.Follows ? 1 : 0, FollowedStatus = relation.IsFollowed ? 1 : 0,
            IsBff = relation.IsBest, Notename = relation.Name ?? "",
        };
    }

    /// <summary>
    /// Ownership is tested before the seat, so an owner at seat -1 is still Anchor.
    /// </summary>
    public static StreamRole RoleOf(PlayRoom room, Member member) => member.User == room.Owner ? StreamRole.Anchor : member.Seat >= 0 ? StreamRole.Muilt : StreamRole.Viewer;

    static string Dress(Row row) => Json.Packed(Json.Object(new JValue(row.Text(3))));
}
