/*
 * Lets town members open a board room now and then and invite somebody who has played before.
 * Begin runs one endless round after another: it picks the players, and for each who is free Ask
 * chooses the friends, opens a room and sends the invitation card. Wait then polls that room,
 * starts the game once all are ready, and sends the friends out when nobody comes. Rounds don't
 * overlap, as each step is awaited.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;
using Api = Kivoro.Liveroom.Protobuf;

namespace Host.People.Boards;

/// <summary>Now and then friends sit down at the board, and ask whoever has played it before to come along.</summary>
sealed class BoardInvitations(Town town) : Habit(town)
{
    const string Rooms = "ludo/liveroom/api/v2/room/game/";
    const int First = 4 * 60, Soonest = 25 * 60, Latest = 50 * 60, Others = 2;
    const double Step = 3, Patience = 90, Urge = 15, LongestWait = 60;

    ServerTools Tools => Town.Tools;

    public override async void Begin()
    {
        await Tools.Delay(First);
        while (true)
        {
            try
            {
                var players = Town.IsQuiet ? [] : Tools.Store.Rows($"select p.user from board_played p join user u on u.id = p.user where u.bot = 0").Select(row => row.Text(0)).ToList();
                // The filter runs lazily, so each person is checked just before their turn, after
                // the waiting for the one before has ended. A ServerError in Ask ends the round
                // for those who are left.
                foreach (var person in players.Where(IsFree)) await Ask(person);
            }
            catch (ServerError e) { Tools.Log.Write("Nobody is asked to the board: " + e.Message); }
            await Tools.Delay(Tools.Random.Next(Soonest, Latest));
        }
    }

    public override bool Hear(string user, Push push) => false;

    /// <summary>Nobody is called away from others.</summary>
    bool IsFree(string person) => Tools.Store.First($"select 1 from play_room where instr(record, {person}) > 0") == null;

    async Task Ask(string person)
    {
        var busy = await Town.Busy();
        var friends = Tools.Store.Rows($"select friend from friend where user = {person} and blocked = 0").Select(row => row.Text(0)).Where(friend => Town.Has(friend) && !busy.Contains(friend))
            .OrderBy(_ => Tools.Random.Next()).ToList();
        if (friends.Count == 0) return;
        // The list is shuffled, so the first is a random host and up to two more come along: of
        // four friends, one hosts, two are invited and one stays out.
        var (host, me) = (friends[0], Town.VisitorOf(friends[0]));
        await me.Post(Rooms + "create", new Api.ApiRoomGameCreate.Request { FriendUid = { friends.Skip(1).Take(Others) } });
        var room = Json.Object(await me.Get("phone/play/room")).Get("room", "");
        var card = Tools.Store.First($"select nickname, avatar from user where id = {host}");
        await me.Post("phone/chat/send", new JObject
        {
            ["targetId"] = person, ["objectName"] = MessageKind.RoomInvite, ["content"] = Json.Text(new JObject
            {
                ["roomId"] = room, ["userInfo"] = new JObject { ["id"] = host, ["name"] = card?.Text(0) ?? "", ["profile"] = Tools.Files.Absolute(card?.Text(1) ?? "") },
            }),
        });
        await Wait(me, room, person);
    }

    /// <summary>Whoever comes finds them there, and plays, as often as they like. Else they do something else.</summary>
    async Task Wait(Visitor me, string room, string person)
    {
        double waited = 0, since = -1;
        var hasUrged = false;
        // Without the guest it ends at 90. A guest first seen at 84 moves the end to 144; if they
        // leave at 100, the limit of 90 counts again and the loop is over.
        for (; waited < (since < 0 ? Patience : since + LongestWait); waited += Step)
        {
            await Tools.Delay(Step);
            if (await me.Get("phone/play/room") is not JObject here || here.Get("room", "") != room) return;
            // Afterwards they are there for another one.
            if (here.Get("phase", "") is "opening" or "turn" or "show" or "prop" or "takes" or "aims" or "uses")
            {
                (waited, since, hasUrged) = (0, -1, false);
                continue;
            }
            if (here["members"]!.OfType<JObject>().FirstOrDefault(one => one.Get("user", "") == person) is not { } guest)
            {
                since = -1;
                continue;
            }
            if (since < 0) since = waited;
            if (here["members"].All(one => one["user"].ToString() == me.Profile.Id || (bool)one["ready"])) await me.Post(Rooms + "start", new Api.ApiRoomGameStart.Request { RoomId = room });
            else if (!guest.Get("ready", false) && !hasUrged && waited - since >= Urge)
            {
                // Once per wait: a guest seen at 30 who isn't ready is urged at 45.
                hasUrged = true;
                await me.Post(Rooms + "perms/usage", new Api.ApiRoomGamePermsUsage.Request { RoomId = room, Perms = 1, Puid = person });
            }
        }
        // The room is read again, since only town members still in it have to leave.
        foreach (var member in Json.Object(await me.Get("phone/play/room"))["members"]?.OfType<JObject>().Select(one => one.Get("user", "")).Where(Town.Has).ToList() ?? [])
            await Town.VisitorOf(member).Post("phone/play/leave");
    }
}
