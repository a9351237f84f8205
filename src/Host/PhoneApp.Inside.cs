using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.Pages;
using Host.Server;
using Host.Services;
using Host.Shell;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Host;

public sealed partial class PhoneApp
{
    /// <summary>Services, server and people; null until <see cref="Start"/>.</summary>
    public HostCore Core { get; private set; }

    Task<HostCore> inside;

    /// <summary>Somebody who hasn't posted for so long looks sad in the tab bar.</summary>
    const long Silence = 48 * 3_600_000L;

    string LastPost => Core.Account.UserId + "_show_off_last_time";

    string FilmOf(string type) => $"{Core.Account.UserId}_tab_{type}";

    string TabFilm()
    {
        var last = Core.Preferences.GetLong(LastPost);
        var film = Core.Preferences.GetString(FilmOf(last > 0 && Options.Clock.GetUtcNow().ToUnixTimeMilliseconds() - last > Silence ? "LongTimeNone" : "RecentlyHave"));
        return film == "" ? "" : Path.Combine(Options.DataFolder, film);
    }

    /// <summary>The first store and the first server of a process take their time: called first of all, this loads what they stand on beside everything else.</summary>
    public static void LoadAhead()
    {
        _ = Task.Run(static () =>
        {
            using var store = new SqliteConnection("Data Source=:memory:;Pooling=False");
            store.Open();
        });
        _ = Task.Run(static () =>
        {
            using var listener = new HttpListener();
            listener.Prefixes.Add("http://127.0.0.1:1/");
        });
    }

    /// <summary>Begins with what <see cref="Start"/> and the screen need, beside the caller's own work.</summary>
    public void Prepare()
    {
        _ = Task.Run(() => Fonts.Load(Options.FontFolder));
        inside = Task.Run(() => new HostCore(Options));
    }

    /// <param name="toGuest">Takes the texts for the 3D part.</param>
    /// <param name="record">File that gets every message of the pipe.</param>
    public void Start(Action<string> toGuest, IPhoneSound sound = null, string record = null)
    {
        using var here = Screen.Display.Here();
        global::Host.Shell.Pictures.Near = FileServer.ReadNear;
        Core = inside?.GetAwaiter().GetResult() ?? new HostCore(Options);
        Core.Connect(Screen, toGuest, sound, record);
        Core.GuestBecameReady += () => Screen.Connect(Core.Guest);
        Screen.Location = Core.Location;
        Screen.Pictures = Core.Pictures;
        Core.GuestEvent += (name, body) =>
        {
            Screen.Announce(name, body);
            // Where one speaks on a square, one has seen it there.
            if (name is "EventShowOffCompleted" or "kPostStatusSuccess") Screen.HasPosted = !Screen.Stack.Any(page => page.Scene == "MapSquareScene");
            if (name is "EventShowOffCompleted") Core.Preferences.SaveLong(LastPost, Options.Clock.GetUtcNow().ToUnixTimeMilliseconds());
            if (name == "BelowTabCaptureFinish" && Json.Object(body) is var film && film.Get("path", "") is { Length: > 0 } path) Core.Preferences.SaveString(FilmOf(film.Get("type", "")), Path.GetRelativePath(Options.DataFolder, path));
            if (name is "kShowOffListOpera" or "kKivDeleteNotification" or "EventShowOff24hDetailList" or "FeatureShowOffOperation") Screen.Display.Post(() => Screen.PostsChanged?.Invoke());
            if (name == "UnityApplicationInitFinish") _ = SpareFiles.Trim(Core.Guest, Path.Combine(Options.DataFolder, "temporary"));
            if (name == "kUpdateProfileInfo") Screen.Greet();
            if (name == "kHideProfileFloatCard") Screen.Display.Post(() =>
            {
                if (Screen.Top is ProfilePage) Screen.Back();
            });
            if (name == "UnityHomePageCompleted" && Core.Account.Phase == 0) Screen.Portray();
        };
        Core.Pushed += Screen.Hear;
        Core.Server.Refused += user =>
        {
            if (user == Core.Account.UserId) Screen.Refuse();
        };
        Screen.Server = Core.Ask;
        Screen.Services = Core.Serve;
        Screen.LeavesHome = Core.GetReadyToPlay;
        Screen.Drafts = new(Core.Preferences);
        Screen.TabFilm = TabFilm;
        Screen.Sound = sound;
        Screen.Sounds = new(Core.Preferences, sound);
        Screen.Display.Sounds = name => sound?.Touch(name);
        Screen.Volumes = Core.Volumes;
        Screen.Karaoke = Core.Karaoke;
        Core.Karaoke.NoMicrophone += () => Screen.Display.Post(() => Screen.Toast(Say.Of("phone_karaoke_deaf")));
        // Whatever the page forgets, nobody is listened to without seeing it.
        Screen.Containers.Left = () => _ = Core.Serve("NaSpeechService", "stopListening");
        Screen.KeepPictures = Core.KeepPictures;
        Screen.KeepFile = Core.Files.Keep;
        Screen.AddressOf = Core.Files.Absolute;
        Screen.Messages = (path, message) => Core.Server.Request(Core.Account.UserId, path, message.ToByteArray());
        Screen.SceneStorage = Core.SceneStorage;
        Screen.Localize = Core.Texts.Of;
        Screen.Speak(Core.Account.Language);
        Screen.LanguageChosen = tag =>
        {
            Core.SetLanguage(tag);
            Screen.Speak(tag);
        };
        Screen.SignIn = id => Core.SignIn(id);
        Screen.Register = Core.Register;
        Screen.LookAround = Core.LookAround;
        Screen.KnownPeople = Core.KnownPeople;
        Core.SignedIn += () => Screen.Display.Post(() => Arrive());
        Arrive(atOnce: true);
        if (Core.StoreFate != StoreFate.Well)
            _ = Screen.Dialog(new JObject { ["content"] = Say.Of(Core.StoreFate == StoreFate.Restored ? "phone_store_restored" : "phone_store_anew"), ["showCancel"] = false });
        Core.Server.Damaged += () => Screen.Display.Post(AskToMendStore);
    }

    void Arrive(bool atOnce = false) => Screen.Arrive(Core.Account.UserId, Core.Account.Phase != 0, atOnce);

    async void AskToMendStore()
    {
        var chosen = await Screen.Dialog(new JObject { ["content"] = Say.Of("phone_store_damaged"), ["positive"] = Say.Of("phone_start_again") });
        if (chosen == "positive") Screen.Display.Post(() => Screen.Widget("restartApp", []));
    }

    /// <summary>Takes a text of the 3D part; it is answered in the next frame.</summary>
    public void Receive(string text) => Core.Receive(text);

    /// <summary>Messages to and from the 3D part, and the server's work. Call it first in every frame of the 3D part.</summary>
    public void Exchange()
    {
        screen?.SceneMoves();
        Core?.Update();
    }

    /// <summary>Moves the phone app's own views, as often as the window shows a picture.</summary>
    public void Update(double seconds)
    {
        // A server that can't open ends the program.
        if (Core.Server.Opening.IsFaulted) Core.Server.Opening.GetAwaiter().GetResult();
        Screen.Status.Update(Screen.Display.Time);
        Screen.Display.Update((float)seconds);
    }
}
