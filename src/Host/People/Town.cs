using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.People.Days;
using Host.Records;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Rooms;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Everyone simulated. They hear what the server pushes to them, and act through the same doors as the person at the window.</summary>
public sealed class Town(PhoneServer server, ServerTools tools)
{
    const int Greeters = 3;
    const int MostGuests = 2, SoonestVisit = 15, LatestVisit = 70;
    const double FirstGreeting = 5, BetweenGreetings = 14;

    readonly Dictionary<string, Profile> profiles = Profiles.All.Concat(Neighbours.All.Select(one => one.Who)).ToDictionary(p => p.Id);
    readonly Dictionary<string, ChattyFriend> friends = [];
    readonly HashSet<string> welcomed = [];
    List<Habit> habits;
    readonly Gestures gestures = new(tools.Catalogue);
    readonly Pieces pieces = new(tools.Catalogue);
    readonly Company company = new();
    readonly Rounds rounds = new(tools);
    readonly Random visits = new((int)(tools.NowMs % int.MaxValue));
    string host;
    Letters letters;

    /// <summary>What people think and say, for whoever lets them take part.</summary>
    public Minds Minds { get; } = new(tools);

    /// <summary>Friends only come when they are asked to.</summary>
    public bool IsQuiet { get; set; }

    public bool Has(string user) => profiles.ContainsKey(user);

    /// <summary>Everybody who is with somebody just now: on a visit, with a guest at home, at one of the town's places.</summary>
    public HashSet<string> Out() =>
        [.. friends.Where(one => one.Value.IsWithSomebody).Select(one => one.Key), .. rounds.Now(tools.NowMs).Where(call => Has(call.Host)).Select(call => call.Guest)];

    /// <summary>Those, and everybody in a room where people talk or play. Whoever takes people along asks here first: nobody is in two places.</summary>
    public async Task<HashSet<string>> Busy()
    {
        var rooms = (JArray)await VisitorOf(Profiles.All[0].Id).Get("phone/play/rooms");
        return [.. Out(), .. rooms.SelectMany(room => room["members"]!).Select(member => (string)member["user"])];
    }

    /// <summary>Somebody asks them into a room where people talk or play: they leave whatever they are at. False when they are there already.</summary>
    public async Task<bool> Fetch(string user, string room)
    {
        if (!await VisitorOf(user).LeaveRoom(room)) return false;
        if (friends.TryGetValue(user, out var friend)) await friend.ComeBack();
        return true;
    }

    /// <summary>Whoever hasn't answered the person yet does it now: the program was closed meanwhile.</summary>
    public async void Remember(string person)
    {
        try
        {
            foreach (var last in ((JArray)await server.Request(person, "GET", "phone/chats")).OfType<JObject>().Select(ChatMessage.Read))
                if (last.IsMine && Has(last.Partner)) FriendOf(last.Partner).CatchUp(person);
        }
        catch (ServerError e) { tools.Log.Write("Nobody knows what was said: " + e.Message); }
        (letters ??= new Letters(server, tools, Minds)).Go(person);
    }

    /// <summary>With what the first few friends welcome somebody; null for all others. Two who share a computer mostly hear different ones.</summary>
    internal static string Greeting(ServerTools tools, int friend, string name) =>
        friend < Greeters ? tools.Texts.Of("newcomer_greeting_" + ((friend + name.Sum(letter => letter)) % Greeters + 1)).Replace("%s", name) : null;

    /// <summary>Somebody new doesn't stay without friends, also when they closed the program before all had written.</summary>
    public async void Welcome(string person)
    {
        if (!welcomed.Add(person)) return;
        try
        {
            if (((JArray)await server.Request(person, "GET", "phone/friends")).Count >= Greeters) return;
            var name = Json.Object(await server.Request(person, "GET", "phone/account")).Get("nickname", "");
            var after = FirstGreeting - BetweenGreetings;
            for (var i = 0; i < Greeters; i++)
            {
                var (friend, words) = (new Visitor(Profiles.All[i], server, tools), Greeting(tools, i, name));
                var pair = Chats.Pair(friend.Profile.Id, person);
                if (tools.Store.First($"select 1 from message where one = {pair.One} and other = {pair.Other} and sender = {friend.Profile.Id}") != null) continue;
                var wait = after += BetweenGreetings;
                friend.Act(async () =>
                {
                    await friend.Wait(wait);
                    Friendship.Make(tools, friend.Profile.Id, person);
                    await friend.Post("phone/chat/send", new JObject { ["targetId"] = person, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = words }) });
                });
            }
        }
        catch (ServerError e) { tools.Log.Write("Nobody greets: " + e.Message); }
    }

    /// <summary>From now on friends drop in where this person is, and at their home while they are in no room.</summary>
    public async void DropIn(string person)
    {
        var isFirst = host == null;
        host = Minds.Memory.Guest = person;
        if (!isFirst) return;
        foreach (var habit in habits ??= Habit.All(this)) habit.Begin();
        await GoHome(person);
        SendHome();
        while (true)
        {
            await tools.Delay(visits.Next(SoonestVisit, LatestVisit));
            if (IsQuiet) continue;
            try { await Choose(); }
            catch (ServerError e) { tools.Log.Write("Nobody drops in: " + e.Message); }
        }
    }

    async Task Choose()
    {
        if (friends.Values.Count(friend => friend.IsOut) is var guests && (guests >= MostGuests || guests > 0 && visits.Next(3) > 0)) return;
        var space = tools.Store.First($"select space from room_guest where user = {host}")?.Text(0) ?? host;
        var busy = await Busy();
        var known = ((JArray)await server.Request(host, "GET", "phone/friends")).OfType<JObject>()
            .Where(friend => friend.Get("block_status", 0) == 0).Select(friend => friend.Get("friends_userid", ""))
            .Where(id => Has(id) && !SharedRooms.IsHome(space, id) && !busy.Contains(id)).ToList();
        if (known.Count > 0) FriendOf(known[visits.Next(known.Count)]).Visit(space, 0);
    }

    /// <summary>Whom one visits is at home, and so are the guests they have just now.</summary>
    void Welcome(string guest, string home, ChattyFriend friend)
    {
        friend.Welcome(guest, home);
        foreach (var other in rounds.GuestsOf(home, tools.NowMs).Where(other => other != guest && !FriendOf(other).IsOut)) FriendOf(other).Visit(home, visits.Next(2, 9));
    }

    /// <summary>Nobody stays at a friend's because the program was closed there.</summary>
    async Task GoHome(string person)
    {
        if (tools.Store.First($"select space from room_guest where user = {person}")?.Text(0) is not { } space) return;
        try { await server.Request(person, "POST", "api/proxy/userspace/mile/enter_out", new JObject { ["event_type"] = "out", ["space_id"] = space }); }
        catch (ServerError e) { tools.Log.Write("Nobody goes home: " + e.Message); }
    }

    /// <summary>Who was on a visit when the program was closed.</summary>
    void SendHome()
    {
        foreach (var guest in tools.Store.Rows($"select g.user, g.space from room_guest g join user u on u.id = g.user where u.bot = 1").ToList())
            FriendOf(guest.Text(0)).GoHome(guest.Text(1));
    }

    ChattyFriend FriendOf(string user)
    {
        if (!friends.TryGetValue(user, out var friend))
            friends.Add(user, friend = new ChattyFriend(new Visitor(profiles[user], server, tools), gestures, pieces, company, Minds, tools.Random.Next()));
        return friend;
    }

    /// <summary>That person's way to the server.</summary>
    public Visitor VisitorOf(string user) => new(profiles.GetValueOrDefault(user) ?? Minds.Machine(user).Who, server, tools);

    public ServerTools Tools => tools;

    /// <summary>What a machine hears that somebody has met in a boat.</summary>
    public void ReceiveInBoat(string machine, Push push)
    {
        habits ??= Habit.All(this);
        if (push is Push.Call) habits.OfType<Strangers>().First().Hear(machine, push);
    }

    public void Receive(string user, Push push)
    {
        habits ??= Habit.All(this);
        foreach (var habit in habits)
            if (habit.Hear(user, push)) return;
        var sender = push switch
        {
            Push.Message message => message.Sent.Sender,
            Push.Typing typing => typing.Sender,
            Push.Here here => here.Sender,
            Push.Alike alike => alike.Sender,
            Push.Doorbell bell => bell.Sender,
            Push.Guest guest => guest.Sender,
            Push.Note note => note.Sender,
            Push.Motion motion => motion.Sender,
            Push.Call call when SaidAloud(call) is { } said => said.Get("senderUserId", user),
            _ => user,
        };
        if (sender == user || Has(sender)) return;
        var friend = FriendOf(user);
        switch (push)
        {
            case Push.Message message: friend.Hear(message.Sent); break;
            case Push.Typing typing: friend.SeeTyping(typing.Kind); break;
            case Push.Here here: friend.Meet(sender, here.IsHere); break;
            case Push.Alike alike: friend.Echo(alike.Post, soon: true); break;
            case Push.Motion motion: friend.See(motion.Space, motion.Asset, motion.Number); break;
            case Push.Doorbell bell: friend.Ring(sender, bell.Sign); break;
            case Push.Guest guest when !IsQuiet && Spot.OfRoom(guest.Space) != null: friend.Notice(sender, guest.Space); break;
            case Push.Guest guest when !IsQuiet: Welcome(sender, guest.Space, friend); break;
            case Push.Note: friend.AnswerNote(sender); break;
            case Push.Call call: friend.Overhear(SaidAloud(call)); break;
        }
    }

    /// <summary>A line that somebody said in a room; null for any other call.</summary>
    static JObject SaidAloud(Push.Call call) =>
        call.Parameters is JObject message && message.ContainsKey("spaceId") && message.Get("objectName", "") == MessageKind.Text ? message : null;
}

/// <summary>One simulated person's way to the server.</summary>
public sealed class Visitor(Profile profile, PhoneServer server, ServerTools tools)
{
    public Profile Profile => profile;

    /// <summary>In seconds.</summary>
    public double Now => tools.NowMs / 1000.0;

    public Task Wait(double seconds) => tools.Delay(seconds);

    /// <summary>They are in no other room where people talk or play from now on. False when they are in this one.</summary>
    public async Task<bool> LeaveRoom(string wanted = "")
    {
        if (await Get("phone/play/room") is not JObject before) return true;
        if (before.Get("room", "") == wanted) return false;
        await Post("phone/play/leave");
        return true;
    }

    public Task<JToken> Get(string path, JObject parameters = null) => server.Request(profile.Id, "GET", path, parameters);

    public Task<JToken> Post(string path, JObject parameters = null) => server.Request(profile.Id, "POST", path, parameters);

    public Task Post(string path, IMessage message) => server.Request(profile.Id, path, message.ToByteArray());

    /// <summary>Nobody answers themselves.</summary>
    public async Task Echo(long post, Random random)
    {
        var told = tools.Store.First($"select user, text from post where id = {post}");
        if (told == null || told.Value.Text(0) == profile.Id) return;
        if (InNeed.In(told.Value.Text(1)) == null && random.Next(3) == 0 && Goods.ThingsOf(tools.Catalogue.Read("echo")).ToList() is { Count: > 0 } things)
        {
            var thing = things[random.Next(things.Count)];
            await Post("api/proxy/content-core-server/echo/publish", new JObject
            {
                ["echo_type"] = Server.Posts.Echo.Things, ["show_off_id"] = post, ["content_user_id"] = told.Value.Text(0), ["echo_asset_id"] = thing.Id,
                ["echo_num"] = random.Next(1, 7), ["prop_key"] = thing.NameKey, ["uniq_key"] = $"{profile.Id} {post}",
            });
            return;
        }
        var answer = EchoLines.Answer(told.Value.Text(1), new HashSet<string>(), random);
        await Post("api/proxy/content-core-server/echo/publish", new JObject
        {
            ["echo_type"] = 3, ["show_off_id"] = post, ["content_user_id"] = told.Value.Text(0), ["show_data"] = EchoLines.Show(profile.Id, answer),
            ["action_data"] = new Acting(tools.Catalogue).Of(Mood.Of(answer)), ["uniq_key"] = $"{profile.Id} {post}",
        });
    }

    /// <summary>Lets a script run on its own; what goes wrong in it is logged.</summary>
    public async void Act(Func<Task> script)
    {
        try { await script(); }
        catch (ServerError e) { tools.Log.Write($"{profile.Name} was refused: {e.Message}"); }
        catch (Exception e) { tools.Log.Error($"{profile.Name} was interrupted: {e}"); }
    }
}
