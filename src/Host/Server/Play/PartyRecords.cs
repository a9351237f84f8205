/*
 * Builds the protobuf descriptions of a voice room that PartyArea gives as answers and PartyGame
 * pushes. Into is the full one: it takes Base for the room itself and adds seats, microphones and
 * people as the viewer is to see them. MicInfo is the small one for changes on the seats, and
 * shares Microphones with Into so that both tell the same.
 */
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace Host.Server.Play;

/// <summary>A voice room as the messages of phone and 3D part describe it, made anew from its one state each time.</summary>
sealed class PartyRecords(ServerTools tools, PlayCards cards)
{
    /// <summary>One number for all games: a room may change its game without anybody being thrown out.</summary>
    public const long ResourcesVersion = 1;
    const int VoiceRoom = 3;

    /// <summary>
    /// PartyGame.Tell casts the same number to the business type of its pushes, so room description
    /// and pushes agree.
    /// </summary>
    public static int BusinessOf(PlayKind kind) => kind switch { PlayKind.Quiz => 3, PlayKind.Karaoke => 4, _ => 5 };

    public RoomBaseInfo Base(PlayRoom room, IPlay game)
    {
        // RoomNumber is the last six digits of room.Since, without leading zeros: 1234567 gives
        // 234567.
        var info = new RoomBaseInfo
        {
            Id = room.Since, RoomId = room.Id, Name = room.Name, RoomOwner = room.Owner, RoomType = VoiceRoom, RoomBizType = BusinessOf(room.Kind), RoomStatus = 1, RoomStatusTime = room.Since,
            ImGroupId = room.Group, GameId = (int)room.Kind, ShowId = room.Show, RoomNumber = room.Since % 1_000_000,
            Remark = new PartyRoomGameExt { GameResourcesVersion = ResourcesVersion }.ToByteString(),
        };
        // A game that is no PartyGame, or has no template, leaves RoomExt unset.
        if ((game as PartyGame)?.Template(room) is { } template) info.RoomExt = new RoomExt { TempBytes = template.ToByteString() };
        return info;
    }

    /// <summary>All that somebody learns who comes in.</summary>
    public RoomIntoInfo Into(PlayRoom room, string viewer, IPlay game)
    {
        // Null for a viewer who isn't in the room: they get the viewer's role, count as not muted,
        // and IntoUser stays unset.
        var me = room.Of(viewer);
        var info = new RoomIntoInfo
        {
            RoomInfo = Base(room, game), LastMs = tools.NowMs, OnlineNum = room.Members.Count, Muted = me?.IsSilenced == true ? 1 : 0, AutoApplyAgree = true,
            StreamInfo = new RoomStreamInfo { SdkType = StreamType.Trtc, Role = me == null ? StreamRole.Viewer : PlayCards.RoleOf(room, me) },
        };
        // Add throws on a key that is already there, so no two members may hold the same seat.
        foreach (var member in room.Seated) info.MuiltInfoMap.Add(member.Seat, new RoomMuiltInfo { User = cards.InRoom(room, member, viewer), LastTimeMs = tools.NowMs });
        foreach (var (seat, microphone) in Microphones(room)) info.MicInfoMap.Add(seat, microphone);
        info.OnlineUsers.AddRange(room.Members.Select(member => cards.InRoom(room, member, viewer)));
        if (me != null) info.IntoUser = cards.InRoom(room, me, viewer);
        return info;
    }

    public MicInfo.Response MicInfo(PlayRoom room)
    {
        var answer = new MicInfo.Response { LastMs = tools.NowMs };
        foreach (var (seat, microphone) in Microphones(room)) answer.MicInfoMap.Add(seat, microphone);
        return answer;
    }

    /// <summary>
    /// Those who stand are left out. MicType is 1 with an open microphone and 2 without.
    /// </summary>
    IEnumerable<(int Seat, RoomMicInfo Info)> Microphones(PlayRoom room) =>
        room.Seated.Select(member => (member.Seat, new RoomMicInfo { Uid = member.User, MicType = member.HasMicrophone ? 1 : 2, LastTimeMs = tools.NowMs }));
}
