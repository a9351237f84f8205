using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Rooms;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play;

/// <summary>
/// All rooms where people play: who is in them, on which seat, and what is going on. Each change is checked first, done whole, and told to the
/// room's game. Everybody is in one room at a time.
/// </summary>
public sealed class PlayRooms
{
    /// <summary>A round that was interrupted goes on when the program is opened again this soon.</summary>
    const double Patience = 600;
    const double Heartbeat = 5;

    /// <summary>So long the others wait for who closed the program, and then go on.</summary>
    const double WaitedFor = 90;

    readonly ServerTools tools;
    readonly GroupTalk talk;
    readonly Dictionary<string, PlayRoom> rooms = new(StringComparer.Ordinal);
    readonly Dictionary<PlayKind, IPlay> games = [];
    readonly HashSet<string> kept = [];
    readonly Dictionary<string, bool> real = [];

    /// <summary>Rooms that wait for who closed the program, with what was left of their phase.</summary>
    readonly Dictionary<string, double> waiting = [];

    long number;
    bool beats;

    public PlayRooms(ServerTools tools, GroupTalk talk)
    {
        (this.tools, this.talk) = (tools, talk);
        tools.Store.Run($"create table if not exists play_room(id text primary key, kind integer not null, record text not null, phase_left real not null, seen integer not null) without rowid");
        tools.Store.Run($"create table if not exists play_over(user text primary key, kind integer not null, first text not null) without rowid");
    }

    public IEnumerable<PlayRoom> All => rooms.Values;

    public PlayRoom this[string id] => rooms.TryGetValue(id ?? "", out var room) ? room : throw Refused(Code.ApiRoomStatusNotExist, "no such room");

    /// <summary>Where somebody is; null for nowhere.</summary>
    public PlayRoom Of(string user) => rooms.Values.FirstOrDefault(room => room.Of(user) != null);

    public IPlay GameOf(PlayRoom room) => games[room.Kind];

    public IPlay this[PlayKind kind] => games[kind];

    /// <summary>False for those whom this program plays.</summary>
    public bool IsReal(string user)
    {
        if (!real.TryGetValue(user, out var isReal)) real.Add(user, isReal = tools.Store.First($"select 1 from user where id = {user} and bot = 0") != null);
        return isReal;
    }

    /// <summary>The program was closed in the middle of it, and nobody has come back yet.</summary>
    public bool IsWaiting(PlayRoom room) => waiting.ContainsKey(room.Id);

    /// <summary>What ended while the program was closed, told once: the game, and who was in front.</summary>
    public (PlayKind Kind, string First)? TakeOver(string user)
    {
        if (tools.Store.First($"select kind, first from play_over where user = {user}") is not { } row) return null;
        tools.Store.Run($"delete from play_over where user = {user}");
        return ((PlayKind)row.Number(0), row.Text(1));
    }

    public static ServerError Refused(Code code, string why) => new((int)code, why);

    /// <summary>Called by each game when it is made. What was kept of its rooms goes on, or ends.</summary>
    public void Add(IPlay game)
    {
        games.Add(game.Kind, game);
        var kept = tools.Store.Rows($"select record, phase_left, seen from play_room where kind = {(int)game.Kind}").ToList();
        tools.Store.Run($"delete from play_room where kind = {(int)game.Kind}");
        if (game.Kept == null) return;
        foreach (var row in kept) tools.Loop.Post(_ => Resume(game, row.Text(0), row.Fraction(1), row.Number(2)), null);
    }

    public PlayRoom Open(PlayKind kind, string owner, string name = "", object game = null)
    {
        MakeFree(owner);
        var id = (tools.NowMs * 100 + number++ % 100).ToString(CultureInfo.InvariantCulture);
        var room = new PlayRoom { Id = id, Kind = kind, Show = id + "-1", Name = name, Owner = owner, Seats = games[kind].SeatsIn(game), Since = tools.NowMs, Game = game };
        rooms.Add(id, room);
        room.Members.Add(new Member { User = owner });
        OpenTalk(room);
        Tell(room, RoomEvent.Opened, owner);
        return room;
    }

    /// <summary>Somebody real shows by going elsewhere that they have left: their phone may have had no time to say so.</summary>
    void MakeFree(string user)
    {
        if (Of(user) is not { } before) return;
        if (!IsReal(user)) throw Refused(Code.ApiRoomUserInOtherRoom, "in another room");
        Leave(before, user);
    }

    public Member Join(PlayRoom room, string user)
    {
        if (room.Of(user) is { } here) return here;
        if (room.Banned.Contains(user)) throw Refused(Code.ApiRoomUserKicked, "sent away before");
        var relation = Relation.Between(tools.Store, user, room.Owner);
        if (relation.Blocks || relation.IsBlocked) throw Refused(Code.ApiRoomUserNegativeRelation, "one of them has blocked the other");
        MakeFree(user);
        var member = new Member { User = user };
        room.Members.Add(member);
        room.Invited.Remove(user);
        Tell(room, RoomEvent.Came, user);
        return member;
    }

    /// <summary>A member's phone is in the conversation, for the first time or again, and has to learn how all stands.</summary>
    public void Return(PlayRoom room, string user)
    {
        Inside(room, user);
        if (IsReal(user)) GoOn(room);
        games[room.Kind].Hear(room, RoomEvent.Returned, user);
    }

    /// <summary>When the owner leaves, whoever has sat longest takes over; the last one out closes the door.</summary>
    public void Leave(PlayRoom room, string user, RoomEvent why = RoomEvent.Left)
    {
        if (room.Of(user) is not { } member) return;
        room.Members.Remove(member);
        if (room.Owner == user && (room.Members.Find(other => other.Seat >= 0) ?? room.Members.FirstOrDefault()) is { } heir)
        {
            room.Owner = heir.User;
            Tell(room, why, user);
            Tell(room, RoomEvent.Owner, heir.User);
        }
        else Tell(room, why, user);
        if (room.Members.Count == 0) Close(room);
    }

    public void Sit(PlayRoom room, string user, int seat)
    {
        var member = Inside(room, user);
        if (member.Seat == seat) return;
        if (seat < 0 || seat >= room.Seats) throw Refused(Code.ApiRoomSeatNobady, "no such seat");
        if (room.At(seat) != null) throw Refused(Code.ApiRoomSeatToFailNotempty, "the seat is taken");
        (member.Seat, member.IsReady) = (seat, false);
        Tell(room, RoomEvent.Seated, user);
    }

    /// <summary>Two members change places at once.</summary>
    public void Swap(PlayRoom room, string user, string other)
    {
        var (one, two) = (Inside(room, user), Inside(room, other));
        if (one.Seat == two.Seat) return;
        (one.Seat, two.Seat) = (two.Seat, one.Seat);
        Tell(room, one.Seat < 0 ? RoomEvent.StoodUp : RoomEvent.Seated, user);
        Tell(room, two.Seat < 0 ? RoomEvent.StoodUp : RoomEvent.Seated, other);
    }

    public void StandUp(PlayRoom room, string user)
    {
        var member = Inside(room, user);
        if (member.Seat < 0) return;
        (member.Seat, member.IsReady, member.HasMicrophone) = (-1, false, false);
        Tell(room, RoomEvent.StoodUp, user);
    }

    public void SetReady(PlayRoom room, string user, bool isReady)
    {
        var member = Inside(room, user);
        if (member.Seat < 0) throw Refused(Code.ApiRoomSeatNobady, "not on a seat");
        if (member.IsReady == isReady) return;
        member.IsReady = isReady;
        Tell(room, RoomEvent.Ready, user);
    }

    /// <summary>Only who has a seat speaks, and nobody who was silenced.</summary>
    public void SetMicrophone(PlayRoom room, string user, bool isOpen)
    {
        var member = Inside(room, user);
        if (isOpen && (member.Seat < 0 || member.IsSilenced)) throw Refused(Code.ApiRoomNoPermission, "may not speak");
        if (member.HasMicrophone == isOpen) return;
        member.HasMicrophone = isOpen;
        Tell(room, RoomEvent.Microphone, user);
    }

    public void SetData(PlayRoom room, string user, string data)
    {
        Inside(room, user).Data = data;
        Tell(room, RoomEvent.Data, user);
    }

    /// <summary>This member wants to hear the other no more, or again.</summary>
    public void SetDeaf(PlayRoom room, string user, string other, bool isDeaf)
    {
        var member = Inside(room, user);
        Inside(room, other);
        if (isDeaf) member.Deaf.Add(other);
        else member.Deaf.Remove(other);
        Keep(room);
    }

    public void Silence(PlayRoom room, string owner, string user, bool isSilenced)
    {
        CheckOwner(room, owner);
        var member = Inside(room, user);
        if (member.IsSilenced == isSilenced) return;
        member.IsSilenced = isSilenced;
        if (isSilenced) member.HasMicrophone = false;
        Tell(room, RoomEvent.Silenced, user);
    }

    public void SendAway(PlayRoom room, string owner, string user)
    {
        CheckOwner(room, owner);
        if (user == owner) throw Refused(Code.ApiRoomNoPermission, "one can only leave oneself");
        Inside(room, user);
        room.Banned.Add(user);
        Leave(room, user, RoomEvent.SentAway);
    }

    /// <summary>The host may want back whom they have sent away.</summary>
    public void Invite(PlayRoom room, string user, string guest)
    {
        Inside(room, user);
        if (room.Owner == user) room.Banned.Remove(guest);
        if (room.Of(guest) != null || room.Banned.Contains(guest)) return;
        room.Invited.Add(guest);
        Tell(room, RoomEvent.Invited, guest);
    }

    /// <summary>Who hasn't come by now isn't waited for any more.</summary>
    public void ForgetInvited(PlayRoom room) => room.Invited.Clear();

    public void Rename(PlayRoom room, string owner, string name)
    {
        CheckOwner(room, owner);
        room.Name = name;
        Tell(room, RoomEvent.Renamed, owner);
    }

    /// <summary>Another game in the same room, with the same people.</summary>
    public void Switch(PlayRoom room, PlayKind kind, object game)
    {
        var former = room.Kind;
        (room.Kind, room.Game, room.Phase, room.PhaseEnds) = (kind, game, "", 0);
        room.Turn++;
        room.Show = room.Id + "-" + (int.Parse(room.Show[(room.Id.Length + 1)..], CultureInfo.InvariantCulture) + 1);
        foreach (var member in room.Members)
        {
            member.IsReady = false;
            if (member.Seat >= games[kind].Seats) member.Seat = -1;
        }
        games[former].Hear(room, RoomEvent.Closed, room.Owner);
        Tell(room, RoomEvent.Opened, room.Owner);
    }

    /// <summary>Somebody has changed what the room's game knows, such as its list of songs.</summary>
    public void Announce(PlayRoom room, string user) => Tell(room, RoomEvent.Game, user);

    /// <summary>Begins a phase. After its time the game's <see cref="IPlay.Next"/> follows, unless another phase has begun by then.</summary>
    /// <param name="seconds">0 waits for somebody to do something.</param>
    public void Go(PlayRoom room, string phase, double seconds = 0)
    {
        (room.Phase, room.PhaseEnds) = (phase, seconds > 0 ? tools.NowMs + (long)(seconds * 1000) : 0);
        var turn = ++room.Turn;
        Tell(room, RoomEvent.Phase, "");
        if (seconds > 0) tools.Store.AfterCommit(() => tools.Loop.Within(() => EndPhase(room, phase, turn, seconds)));
    }

    public void Close(PlayRoom room)
    {
        if (!rooms.Remove(room.Id)) return;
        waiting.Remove(room.Id);
        room.Turn++;
        Tell(room, RoomEvent.Closed, room.Owner);
        talk.Close(room.Group);
    }

    public static Member Inside(PlayRoom room, string user) => room.Of(user) ?? throw Refused(Code.ApiRoomUserNotInRoom, "not in this room");

    public static void CheckOwner(PlayRoom room, string user)
    {
        if (room.Owner != user) throw Refused(Code.ApiRoomNoPermission, "only the owner may");
    }

    async void EndPhase(PlayRoom room, string phase, int turn, double seconds)
    {
        await tools.Delay(seconds);
        if (room.Turn != turn) return;
        try { tools.Store.Transaction(() => games[room.Kind].Next(room, phase)); }
        catch (Exception e) { tools.Log.Error($"{room.Kind} can't go on after \"{phase}\": {e}"); }
    }

    void OpenTalk(PlayRoom room) => talk.Open(room.Group, () => room.Members.Select(member => member.User),
        (listener, speaker) => room.Of(speaker)?.IsSilenced != true && room.Of(listener)?.Deaf.Contains(speaker) != true,
        spoken: (speaker, words) =>
        {
            if (Manners.IsRude(words)) games[room.Kind].Hear(room, RoomEvent.Rude, speaker);
        });

    void Tell(PlayRoom room, RoomEvent what, string user)
    {
        games[room.Kind].Hear(room, what, user);
        Keep(room);
        foreach (var member in room.Members) tools.Push(member.User, new Push.Play(room.Id, what, user));
        if (what is RoomEvent.Left or RoomEvent.SentAway or RoomEvent.Invited) tools.Push(user, new Push.Play(room.Id, what, user));
    }

    /// <summary>What has changed in the room's game outlives the program. After an event of the room that happens by itself.</summary>
    public void Keep(PlayRoom room)
    {
        // Those whom this program plays meet anew when it starts.
        if (games[room.Kind].Kept == null || !rooms.ContainsKey(room.Id) || !room.Members.Exists(member => IsReal(member.User)))
        {
            if (kept.Remove(room.Id)) tools.Store.Run($"delete from play_room where id = {room.Id}");
            return;
        }
        kept.Add(room.Id);
        var record = JsonConvert.SerializeObject(room);
        tools.Store.Run($"insert into play_room values({room.Id}, {(int)room.Kind}, {record}, {Left(room)}, {tools.NowMs}) on conflict do update set kind = excluded.kind, record = excluded.record, phase_left = excluded.phase_left, seen = excluded.seen");
        if (beats) return;
        beats = true;
        tools.Store.AfterCommit(() => tools.Loop.Within(Beat));
    }

    double Left(PlayRoom room) => waiting.TryGetValue(room.Id, out var left) ? left : room.PhaseEnds == 0 ? 0 : Math.Max(0.1, (room.PhaseEnds - tools.NowMs) / 1000.0);

    /// <summary>Nobody tells when the program is closed, so the rooms say now and then how far they are.</summary>
    async void Beat()
    {
        while (true)
        {
            await tools.Delay(Heartbeat);
            if (kept.Count == 0) break;
            try
            {
                tools.Store.Transaction(() =>
                {
                    foreach (var room in rooms.Values.Where(room => kept.Contains(room.Id))) tools.Store.Run($"update play_room set phase_left = {Left(room)}, seen = {tools.NowMs} where id = {room.Id}");
                });
            }
            catch (Exception e) { tools.Log.Write("Rooms where people play couldn't be kept: " + e.Message); }
        }
        beats = false;
    }

    void Resume(IPlay game, string record, double left, long seen)
    {
        try
        {
            var told = JObject.Parse(record);
            var state = told["Game"] is JObject kept ? kept.ToObject(game.Kept) : null;
            told.Remove("Game");
            var room = JsonConvert.DeserializeObject<PlayRoom>(Json.Text(told), Private);
            room.Game = state;
            if (tools.NowMs - seen > Patience * 1000)
            {
                tools.Store.Transaction(() =>
                {
                    if (game.First(room) is { } first)
                        foreach (var member in room.Members.Where(member => IsReal(member.User)))
                            tools.Store.Run($"insert or replace into play_over values({member.User}, {(int)game.Kind}, {first})");
                    game.Expire(room);
                });
                return;
            }
            rooms.Add(room.Id, room);
            OpenTalk(room);
            waiting.Add(room.Id, left);
            room.PhaseEnds = 0;
            tools.Store.Transaction(() => Keep(room));
            WaitForSomebody(room);
        }
        catch (Exception e) when (e is JsonException or ServerError) { tools.Log.Error($"A room of {game.Kind} can't go on: {e.Message}"); }
    }

    async void WaitForSomebody(PlayRoom room)
    {
        await tools.Delay(WaitedFor);
        try { tools.Store.Transaction(() => GoOn(room)); }
        catch (Exception e) { tools.Log.Error($"{room.Kind} can't go on: {e}"); }
    }

    /// <summary>Somebody is back.</summary>
    public void GoOn(PlayRoom room)
    {
        if (waiting.Remove(room.Id, out var left)) Go(room, room.Phase, left);
    }

    /// <summary>Members that only this class may set are read back, too.</summary>
    static readonly JsonSerializerSettings Private = new() { ContractResolver = new Settable() };

    sealed class Settable : Newtonsoft.Json.Serialization.DefaultContractResolver
    {
        protected override Newtonsoft.Json.Serialization.JsonProperty CreateProperty(System.Reflection.MemberInfo member, MemberSerialization serialization)
        {
            var property = base.CreateProperty(member, serialization);
            if (!property.Writable && member is System.Reflection.PropertyInfo { SetMethod: not null }) property.Writable = true;
            return property;
        }
    }
}
