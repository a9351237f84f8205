using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Services;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>Asks the server for the signed-in user; null while there is none.</summary>
    public Func<string, JObject, Task<JToken>> Server;

    /// <summary>The phone's own services, as the 3D part calls them.</summary>
    public Func<string, string, JToken, Task<JObject>> Services;

    /// <summary>Another page than the first comes to the front.</summary>
    public Action LeavesHome;

    /// <summary>What the person has typed and not sent.</summary>
    public Drafts Drafts = new();

    /// <summary>Puts the pictures of a saved look into the signed-in user's record.</summary>
    public Func<JObject, Task<JToken>> KeepPictures;

    /// <summary>The person wants another language, named by its tag.</summary>
    public Action<string> LanguageChosen;

    /// <summary>Gives a temporary file of the 3D part an address that lasts.</summary>
    public Func<string, string> KeepFile;

    /// <summary>Where a kept file can be seen.</summary>
    public Func<string, string> AddressOf;

    /// <summary>The same for messages in protobuf.</summary>
    public Func<string, IMessage, Task<IMessage>> Messages;

    /// <summary>What pages leave for a 3D page that can't listen yet.</summary>
    public SceneShareStorage SceneStorage = new();

    /// <summary>Something the server told the signed-in user.</summary>
    public event Action<Push> Heard;

    /// <summary>The 3D part has deleted, hidden or featured a post, or shown the last new one.</summary>
    public Action PostsChanged;

    /// <summary>An event that the 3D part announced.</summary>
    public event Action<string, JToken> Announced;

    /// <summary>Null before the phone has started.</summary>
    public PhoneLocation Location;

    public PictureChoice Pictures;

    const int LongAway = 5;

    DateTime greeted;

    public string MyId => Me.Id;

    /// <summary>How loud it is where people play; null before the phone has started.</summary>
    public global::Host.Services.Voices.PhoneVolumes Volumes;

    const int WakingUp = 20;
    const float Nap = 0.25f;

    /// <summary>What is sung where one is; null before the phone has started.</summary>
    public global::Host.Services.Karaoke.Accompanist Karaoke;

    /// <summary>Null before the phone has started.</summary>
    public SoundSwitches Sounds;

    /// <summary>Null where nothing sounds.</summary>
    public IPhoneSound Sound;

    /// <summary>The quarters as the server last told them; null before that.</summary>
    internal JArray Town;

    /// <summary>A folder with pictures of the user's avatar in motion; empty before there are any.</summary>
    public Func<string> TabFilm = () => "";

    /// <summary>The user has just published something and hasn't seen it among the others yet.</summary>
    public bool HasPosted;

    /// <summary>The 3D part looks whether the user may write, and where they are, before it opens the page.</summary>
    public void NewPost() => NewPost(false);

    /// <param name="isQuick">Begins with the ready-made ones.</param>
    public void NewPost(bool isQuick) => NewPost(isQuick, Top, WakingUp);

    /// <param name="from">Whoever has gone elsewhere meanwhile wants something else.</param>
    /// <param name="looks">So often it is tried while the avatar is still waking up.</param>
    async void NewPost(bool isQuick, Page from, int looks)
    {
        var begun = Guest == null ? null : await Guest.Call("NewPostService", "newPost", new JObject { ["isQuick"] = isQuick });
        if (begun?.Get("code", 0) == 0 || Top != from) return;
        if (begun?.Get("code", 0) == ServiceTable.NoSuchService && looks > 0) Display.Motion.After(this, "new post", Nap, () => NewPost(isQuick, from, looks - 1));
        else Toast(Say.Of("phone_post_soon"));
    }

    internal void Announce(string name, JToken body) => Display.Post(() => Announced?.Invoke(name, body));

    public void Hear(Push push)
    {
        // The 3D part spends coins too.
        if (push is Push.Event { Name: "refreshBalanceNotification" }) CountCoins();
        if (push is Host.Server.Push.Found) Display.Post(() => Toast(Say.Of("phone_creature_found")));
        if (push is Host.Server.Push.Doorbell bell && bell.Sign switch
        {
            Host.Server.Push.Doorbell.SaysYes => "phone_couple_yes",
            Host.Server.Push.Doorbell.AsksToBeFriends => "phone_friend_asks",
            Host.Server.Push.Doorbell.IsFriend => "phone_friend_new",
            _ => null,
        } is { } words) Ask("phone/profile", new JObject { ["user_id"] = bell.Sender }, found => Toast(Say.Of(words, (found as JObject)?.Get("nickname", "") is { Length: > 0 } name ? name : Say.Of("phone_someone"))));
        if (push is Host.Server.Push.Boat boat) Display.Post(() => BoatPage.Offer(this, boat));
        Display.Post(() => Heard?.Invoke(push));
    }

    /// <summary>Brings the answer back to the main thread; null when the server refused.</summary>
    public async void Ask(string path, JObject parameters, Action<JToken> then)
    {
        if (Server == null) return;
        var answer = await Ask(path, parameters);
        Display.Post(() => then(answer));
    }

    /// <summary>Null when the server refused.</summary>
    public async Task<JToken> Ask(string path, JObject parameters)
    {
        try { return Server == null ? null : await Server(path, parameters); }
        catch (ServerError) { return null; }
    }

    /// <summary>Uses one of the phone's own services; the reply holds "code" and "result".</summary>
    public async void Call(string service, string action, JObject parameters = null, Action<JObject> then = null)
    {
        if (Services == null) return;
        var reply = await Services(service, action, parameters);
        Display.Post(() => then?.Invoke(reply));
    }

    /// <summary>True for the callback when the server agreed.</summary>
    public async void Send(string path, IMessage message, Action<bool> then)
    {
        if (Messages == null) return;
        var agreed = true;
        try { await Messages(path, message); }
        catch (ServerError) { agreed = false; }
        Display.Post(() => then(agreed));
    }

    /// <summary>Has the 3D part take the user's pictures, when there are none yet.</summary>
    public async void Portray()
    {
        if (Guest == null || KeepPictures == null || MyId == "" || Me.Standing is { Length: > 0 }) return;
        var shown = MyId;
        var reply = await Guest.Call("SnapshotService", "Snapshot", new JObject { ["snapImages"] = new JArray("head_path", "has_state_path") });
        // Somebody else may be signed in by now.
        if (reply?["result"] is not JObject taken || taken.Get("has_state_path", "") == "" || MyId != shown) return;
        try { await KeepPictures(taken); }
        catch (ServerError)
        {
            // They have signed out meanwhile.
            return;
        }
        Greet();
    }

    /// <summary>How many messages the user hasn't read; isn't told without an answer.</summary>
    internal void CountUnread(Action<int> then) => ReadTalks(talks => then(talks.Sum(last => last.Unread)));

    /// <summary>The last message of every chat, the newest first.</summary>
    internal void ReadTalks(Action<List<ChatMessage>> then) => Ask("phone/chats", null, chats =>
    {
        if (chats is JArray all) then([.. all.OfType<JObject>().Select(ChatMessage.Read)]);
    });

    /// <summary>Whoever has fewer than before has paid for something, wherever that was.</summary>
    internal void CountCoins() => Ask("phone/purse", null, purse =>
    {
        if (purse is not JObject found || !decimal.TryParse(found.Get("balance", ""), CultureInfo.InvariantCulture, out var coins)) return;
        if ((long)coins < Me.Coins) Display.Sounds?.Invoke("done");
        ShowPerson(Me with { Coins = (long)coins });
    });

    /// <summary>Once more when it is another day.</summary>
    internal void GreetToday()
    {
        if (greeted != default && greeted != Options.Clock.GetLocalNow().Date) Greet();
    }

    /// <summary>Learns who is signed in, and their friends.</summary>
    public void Greet()
    {
        greeted = Options.Clock.GetLocalNow().Date;
        Ask("phone/account", null, account =>
        {
            if (account is not JObject me) return;
            ShowPerson(Person.Read(me) with { Coins = Me.Coins });
        });
        Ask("phone/purse/today", null, today =>
        {
            if (today is JObject day && day.Get("given", 0) is > 0 and var given)
                Toast(day.Get("away", 0) is >= LongAway and var days ? Say.Of("phone_away", days.ToString(Say.Culture))
                    : day.Get("present", "") is { Length: > 0 } present ? Say.Of("phone_coins_present", Say.Coins(given), day.Get("from", ""), Localize(present))
                    : Say.Of("phone_coins_today", Say.Coins(given)));
            CountCoins();
        });
        LoadFriends(null);
    }

    public void LoadFriends(Action then) => Ask("phone/friends", null, friends =>
    {
        if (friends is JArray all) Friends = [.. all.OfType<JObject>().Select(Friend.Read)];
        then?.Invoke();
    });
}
