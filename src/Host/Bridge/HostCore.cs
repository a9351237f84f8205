using System;
using System.IO;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;
using Google.Protobuf;
using Com.Kivoro.Quorvel.Proto.Base;
using Host.People;
using Host.People.Days;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Boats;
using Host.Server.Play.Quiz;
using Host.Services;
using Host.Services.Karaoke;
using Host.Services.Voices;
using Host.Songs;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>
/// The phone app's inside: the pipe to the 3D part, the services behind it, the server and its people.
/// Call <see cref="Update"/> on the main thread at the start of every frame, before the 3D part's own update.
/// </summary>
public sealed partial class HostCore : IDisposable
{
    /// <summary>The phone was out of the server's reach. Whoever shows something that others change asks how it stands.</summary>
    public const string Reconnected = "kIMReconnectSuccessStr";

    /// <summary>Once the start is over, and once the home page has given back what it left in memory.</summary>
    const int AfterStart = 1500, AtRest = 12_000;

    readonly HostLog log;
    readonly HostLoop loop;
    readonly Store store;
    readonly string storeFile;
    GuestPipe pipe;
    PipeRecorder recorder;
    readonly ServerTools tools;
    readonly Town town;
    readonly Conversations conversations;
    TownDays days;
    readonly PhoneOptions options;
    ServiceTable services;
    Action read, write;
    int frame;
    bool holding = true;
    Task readyToPlay;

    /// <summary>Much was read at once, and what that took is free again. On any thread.</summary>
    public event Action GotReady;

    /// <summary>Whether friends drop in of their own accord.</summary>
    public bool HasGuests { set => town.IsQuiet = !value; }

    /// <summary>Whether the phone reaches its server. It always does, unless somebody wants to see how it is without.</summary>
    public bool IsOnline
    {
        get => Server.Faults.CutOff == null;
        set
        {
            if (value == IsOnline) return;
            Server.Faults.CutOff = value ? null : Account.UserId;
            pipe.PostEvent("kNetworkTypeChangedStr", new JObject { ["networkType"] = NetworkType });
            if (!value) return;
            conversations.CatchUp();
            Deliver(Account.UserId, new Push.Event(Reconnected, null));
        }
    }

    internal string NetworkType => IsOnline ? "wifi" : "none";

    /// <summary>The 3D part.</summary>
    public IGuest Guest => pipe;

    public PhoneServer Server { get; }

    /// <summary>Whether the server's things are all there.</summary>
    public StoreFate StoreFate { get; }

    public Account Account { get; }

    public KeyValueStore Preferences { get; }

    public SceneShareStorage SceneStorage { get; } = new();

    public PhoneLocation Location { get; }

    public PictureChoice Pictures { get; }

    public PhoneBattery Battery { get; } = new();

    public PhoneVolumes Volumes { get; }

    /// <summary>Who speaks where people play; null before <see cref="Connect"/>.</summary>
    public Conference Conference { get; private set; }

    /// <summary>Plays what is sung in a karaoke room; null before <see cref="Connect"/>.</summary>
    public Accompanist Karaoke { get; private set; }

    public FileServer Files { get; }

    public Texts Texts { get; }

    /// <summary>Becomes true when the 3D part takes page calls.</summary>
    public bool GuestReady => !holding;

    /// <summary>
    /// The 3D part takes page calls now. Calls made in here are the held ones: pages begin to run when all of them are through.
    /// </summary>
    public event Action GuestBecameReady;

    /// <summary>An event that the 3D part announced.</summary>
    public event Action<string, JToken> GuestEvent;

    /// <summary>A call that the 3D part made: service, action, parameters.</summary>
    public event Action<string, string, JToken> GuestCalled;

    /// <summary>A line of the phone's log, and whether it tells of something that mustn't happen.</summary>
    public event Action<string, bool> Logged
    {
        add => log.Written += value;
        remove => log.Written -= value;
    }

    /// <summary>What the server tells the person at the window.</summary>
    public event Action<Push> Pushed;

    /// <param name="toGuest">Takes the texts for the 3D part.</param>
    /// <param name="record">File that gets every message of the pipe.</param>
    public HostCore(PhoneOptions options, IPhoneUi ui, Action<string> toGuest, IPhoneSound sound = null, string record = null)
        : this(options)
    {
        try { Server.Opening.GetAwaiter().GetResult(); }
        catch
        {
            Release();
            throw;
        }
        Server.LetIn();
        Connect(ui, toGuest, sound, record);
    }

    /// <summary>
    /// On any thread: it takes a while. The server opens later still, and nothing else works before <see cref="Connect"/>.
    /// </summary>
    public HostCore(PhoneOptions options)
    {
        this.options = options;
        Directory.CreateDirectory(options.DataFolder);
        log = new HostLog(options.DataFolder);
        loop = new HostLoop(options.Clock, log.Error);
        Preferences = new KeyValueStore(options.DataFolder);
        Account = new Account(Preferences);
        Volumes = new PhoneVolumes(Preferences, (name, body) => pipe?.PostEvent(name, body));
        Location = new PhoneLocation(Preferences);
        Pictures = new PictureChoice(Preferences, () => pipe?.PostEvent("key_quality_change_event", new JObject()));
        Battery.Changed += () => pipe?.PostEvent("PowerStateDidChange", Battery.Describe());
        Location.Changed += TellLocation;
        Location.Moved += TellPlace;
        if (Account.UserId == "" && !options.AsksWho) Account.UserId = Account.DemoUser;
        try
        {
            Texts = new Texts(options.ContentFolder, Account, log);
            Files = new FileServer(options.DataFolder, options.ContentFolder, Preferences.GetInt("files.port"), log);
            Preferences.SaveInt("files.port", Files.Port);
            storeFile = Path.Combine(options.DataFolder, "server.db");
            var world = new KeptWorld(options, log);
            var isKept = world.Take();
            store = StoreRescue.Open(storeFile, Files.HasUploads, out var fate);
            if (isKept && (fate != StoreFate.Well || store.IsEmpty))
            {
                log.Write("The kept world is damaged: it is made anew.");
                world.Forget();
                (isKept, fate) = (false, StoreFate.Well);
            }
            StoreFate = fate;
            tools = new ServerTools
            {
                Store = store,
                Files = Files,
                Catalogue = new Catalogue(options.ContentFolder, log),
                Texts = Texts,
                Log = log,
                Loop = loop,
                Clock = options.Clock,
                Random = new Random(options.Seed),
            };
            Server = new PhoneServer(tools, isOpen: false);
            town = new Town(Server, tools);
            conversations = new Conversations(Ask, message => _ = pipe.Call("UnityIM", "AllType", message), log.Write);
            Server.Open(() =>
            {
                if (isKept) FirstStart.Postpone(tools);
                FirstStart.Fill(Server, tools, options.Seed);
                FirstStart.Invite(tools);
                FirstStart.Dress(Server, tools, options.Seed);
                Neighbours.Settle(Server, tools, options.Seed);
                days = new TownDays(Server, tools, options.Seed);
                days.Begin();
                EchoLines.Seed(tools, options.Seed);
                if (!isKept) world.Keep(store);
                days.CatchUp();
                FirstStart.Retell(tools);
                KeepCopy();
                tools.Push = (user, push) => store.AfterCommit(() => loop.Post(_ => Deliver(user, push), null));
                loop.Post(_ => Greet(), null);
            });
            _ = GetReady(Server.Opening, AtRest, typeof(SmallTalk));
        }
        catch
        {
            Release();
            throw;
        }
    }

    /// <summary>What is made once, when it is first needed, is made aside before: else a picture waits for it. The start comes first.</summary>
    async Task GetReady(Task opening, int pause, params Type[] needed)
    {
        await opening.ContinueWith(_ => { }, TaskScheduler.Default);
        await Task.Delay(pause).ConfigureAwait(false);
        foreach (var one in needed) RuntimeHelpers.RunClassConstructor(one.TypeHandle);
        GotReady?.Invoke();
    }

    /// <summary>Friends may write at any time; whoever stays at home needs nothing else of it.</summary>
    public void GetReadyToPlay() => readyToPlay ??= GetReady(Server.Opening, AfterStart, typeof(SmallTalk), typeof(Wire.Pushes), typeof(QuizBank), typeof(QuizWords), typeof(SongBook));

    /// <param name="toGuest">Takes the texts for the 3D part.</param>
    /// <param name="record">File that gets every message of the pipe.</param>
    public void Connect(IPhoneUi ui, Action<string> toGuest, IPhoneSound sound = null, string record = null)
    {
        Conference = new Conference(options, loop, sound, Volumes, () => pipe);
        Conference.Spoke += async () =>
        {
            try { await Server.Request(Account.UserId, "POST", "phone/boats/spoke"); }
            catch (ServerError e) { log.Write("Nobody heard what was said: " + e.Message); }
        };
        Karaoke = new Accompanist(options, loop, sound, Conference, Volumes, () => pipe, Ask, () => Account.UserId);
        services = new ServiceTable(log, left.Contains);
        services.Called += (service, action, parameters) => GuestCalled?.Invoke(service, action, parameters);
        foreach (var service in AllServices.Make(this, options, ui, sound, loop, log, Heard, (name, body) => pipe.PostEvent(name, body))) services.Add(service);
        recorder = record == null ? null : new PipeRecorder(record);
        pipe = new GuestPipe(toGuest, services.Answer, log.Error, recorder);
        read = pipe.Read;
        write = () => pipe.Write(loop.Now);
    }

    /// <summary>Takes a text of the 3D part; it is answered in the next frame.</summary>
    public void Receive(string text) => pipe.Receive(text);

    /// <summary>Calls one of the phone's services as the 3D part does.</summary>
    public Task<JObject> Serve(string service, string action, JToken parameters = null)
    {
        Task<JObject> reply = null;
        loop.Within(() => reply = services.Answer(service, action, parameters, null));
        return reply;
    }

    /// <summary>Writes among the recorded messages what a person touched.</summary>
    public void Note(string touched) => recorder?.Add("finger", touched);

    public void Update()
    {
        if (recorder != null) recorder.Frame = ++frame;
        loop.Within(read);
        loop.Run();
        loop.Within(write);
    }

    /// <summary>Changes the language of all texts, such as "th-TH".</summary>
    public void SetLanguage(string tag)
    {
        Account.Language = tag;
        if (Server.Opening.IsCompletedSuccessfully) loop.Within(() => FirstStart.Retell(tools));
        pipe.PostEvent("kLocalizedUpdateNotification", new JObject());
        pipe.PostEvent("eventShowOffLanguageChange", new JObject { ["text_language"] = tag });
    }

    /// <summary>Puts the pictures that the fitting room took when it saved ("a_pose_path", "head_path" and so on) into the user's record.</summary>
    public Task<JToken> KeepPictures(JObject saved)
    {
        var kept = new JObject();
        foreach (var (from, to) in new[] { ("a_pose_path", "apose"), ("head_path", "aposepart"), ("empty_state_path", "aposepart_ept"), ("has_state_path", "entirety"), ("sit_state_path", "sitpart") })
            if (Files.Keep(saved.Get(from, "")) is { } file) kept[to] = file;
        return Server.Request(Account.UserId, "POST", "phone/account/pictures", kept);
    }

    /// <summary>A request of the signed-in user, for the phone's own pages.</summary>
    public Task<JToken> Ask(string path, JObject parameters = null) => Account.Within(user => Server.Request(user, "GET", path, parameters));

    public void Dispose()
    {
        Files.Dispose();
        ((IAsyncResult)Server.Opening).AsyncWaitHandle.WaitOne();
        KeepCopy();
        recorder?.Dispose();
        Release();
    }

    /// <summary>Also what a start that failed had opened: others wait for its port.</summary>
    void Release()
    {
        Files?.Dispose();
        store?.Dispose();
        Preferences.Dispose();
        log.Dispose();
    }

    void TellLocation()
    {
        pipe.PostEvent("LocationAuthorizationDidChange", new JObject { ["locationSwitch"] = Location.IsKnown ? "on" : "off" });
        TellPlace();
    }

    void TellPlace()
    {
        if (Location.IsKnown) pipe.PostEvent("LocationDidChangeNotification", Location.Here);
    }

    void KeepCopy()
    {
        if (Server.IsDamaged) return;
        try { StoreRescue.KeepCopy(store, storeFile); }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException) { log.Write("No copy of the store: " + e.Message); }
    }

    void Heard(string name, JToken body)
    {
        switch (name)
        {
            case "UnityEngineInitFinish":
                _ = pipe.Call("UnityInitService", "UnityInitAction", DeviceInfo.Describe(Account));
                break;
            case "UnityContainerMgrInitFinish" when holding:
                holding = false;
                GuestBecameReady?.Invoke();
                pipe.PostEvent("EventUnityHoldMsgComplete");
                break;
        }
        GuestEvent?.Invoke(name, body);
    }

    void Deliver(string user, Push push)
    {
        if (town.Has(user)) town.Receive(user, push);
        else if (BoatRecords.IsMachine(user)) town.ReceiveInBoat(user, push);
        if (user != Account.UserId) return;
        if (push is Push.Play play)
        {
            if (play.User == user && play.What is RoomEvent.Left or RoomEvent.SentAway || play.What == RoomEvent.Closed)
            {
                conversations.Leave(PlayRoom.GroupOf(play.Room));
                Conference.Leave();
            }
            else if (play.What != RoomEvent.Invited) conversations.Enter(PlayRoom.GroupOf(play.Room));
        }
        if (IsOnline || push is not Push.Protobuf) Karaoke.Hear(push);
        // Two in boats talk in a conversation of their own.
        if (push is Push.Call { Parameters: JObject told } && told.Get("objectName", "") == "QV:Floating" && Json.Object(Json.Object(told["content"])["data"])["roomInfo"] is JObject boat)
            conversations.Enter(boat.Get("gid", ""));
        Pushed?.Invoke(push);
        if (holding) return;
        switch (push)
        {
            case Push.Message message:
                _ = pipe.Call("UnityIM", "AllType", message.Record);
                break;
            case Push.Protobuf when !IsOnline:
                break;
            case Push.Protobuf message:
                var envelope = new CommonMessage { ServiceName = message.Service, Action = message.Action, Data = message.Body.ToByteString() };
                _ = pipe.Call("PbToUnityService", "commonAction", new JObject { ["data"] = Convert.ToBase64String(envelope.ToByteArray()) });
                break;
            case Push.Event happened:
                pipe.PostEvent(happened.Name, happened.Body);
                break;
            case Push.Call { Parameters: JObject message } when message.Get("conversationType", "") == "group":
                if (!IsOnline) break;
                if (message.Get("voice", 0) is > 0 and var timbre) Conference.Say(message.Get("senderUserId", ""), Json.Object(message["content"]).Get("content", ""), timbre);
                conversations.Hear(message);
                break;
            case Push.Call call:
                _ = pipe.Call(call.Service, call.Action, call.Parameters);
                break;
        }
    }
}
