using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Host.Records;
using Host.Server;
using Host.Services;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

// Who uses this phone.
public sealed partial class HostCore
{
    const int FirstStep = 1, Tries = 5;

    /// <summary>Who has been signed in since the program began, and isn't now: what the 3D part has left of theirs is over.</summary>
    readonly HashSet<string> left = [];

    /// <summary>Another user is signed in, or nobody.</summary>
    public event Action SignedIn;

    /// <summary>Signs another user in; an empty id only signs out.</summary>
    public void SignIn(string user, bool isNew = false)
    {
        if (Account.UserId != "")
        {
            pipe.PostEvent("LogoutSuccessNotification");
            Conference.Leave();
            LeaveRoom(Account.UserId);
            if (Account.Phase != 0) Forget(Account.UserId);
            left.Add(Account.UserId);
        }
        Account.UserId = user;
        left.Remove(user);
        if (user != "")
        {
            if (isNew) Account.Phase = FirstStep;
            else Account.Remember();
            pipe.PostEvent("LoginSuccessNotification", new JObject { ["isRegister"] = isNew });
            // A server that hasn't opened yet greets whoever is there then.
            if (Server.IsOpen) Greet();
        }
        SignedIn?.Invoke();
    }

    /// <summary>Nobody waits where people talk or play for who has signed out, nor do they stand in a friend's room or sit in a boat.</summary>
    async void LeaveRoom(string user)
    {
        try
        {
            if (await Server.Request(user, "GET", "phone/play/room") is JObject) await Server.Request(user, "POST", "phone/play/leave");
            await Server.Request(user, "POST", "phone/room/leave");
            await Server.Request(user, "POST", "matching/api/v1/floating/interrupt");
        }
        catch (ServerError e) { log.Write("Somebody who signed out stays in a room: " + e.Message); }
    }

    /// <summary>Who goes back before the sign-up has ended leaves nobody behind.</summary>
    async void Forget(string user)
    {
        try { await Server.Request(user, "POST", "phone/account/forget"); }
        catch (ServerError e) { log.Write("Somebody who hasn't signed up stays: " + e.Message); }
    }

    /// <summary>
    /// Makes an account for somebody new and signs it in; the sign-up tells what they are called. False when the server doesn't answer.
    /// </summary>
    public Task<bool> Register() => Register(isGuest: false);

    /// <summary>
    /// Signs in who doesn't want to sign up: the first one here as the demo user, and whoever comes after them as somebody of their own, since the
    /// demo user's chats and things are the first one's by then. False when the server doesn't answer.
    /// </summary>
    public Task<bool> LookAround()
    {
        if (Account.Known.Contains(Account.DemoUser)) return Register(isGuest: true);
        Introduce();
        SignIn(Account.DemoUser);
        return Task.FromResult(true);
    }

    /// <summary>What friends read about the demo user was written before anybody chose a language.</summary>
    async void Introduce()
    {
        try { await Server.Request(Account.DemoUser, "POST", "user/user/info/updateuserinfo", new JObject { ["brief_describe"] = Texts.Of("newcomer_saying") }); }
        catch (ServerError e) { log.Write("The demo user keeps their words: " + e.Message); }
    }

    Task<bool> Register(bool isGuest)
    {
        var done = new TaskCompletionSource<bool>();
        loop.Post(async _ => done.SetResult(await TryRegister(isGuest)), null);
        return done.Task;
    }

    /// <summary>That of the computer, by which age and other rules go.</summary>
    static string Region => RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } place and not "IV" ? place : "SG";

    async Task<bool> TryRegister(bool isGuest)
    {
        for (var tries = 0; tries < Tries; tries++)
            try
            {
                var id = (300_000_000 + Random.Shared.Next(100_000_000)).ToString();
                await Server.Request(id, "POST", "phone/account/register",
                    new JObject { ["nickname"] = Texts.Of("newcomer_unnamed"), ["region"] = Region, ["is_guest"] = isGuest, ["brief_describe"] = isGuest ? Texts.Of("newcomer_saying") : "" });
                SignIn(id, isNew: !isGuest);
                return true;
            }
            catch (ServerError e) { log.Write("No new account: " + e.Message); }
        return false;
    }

    /// <summary>The user has come as far as this step of the sign-up; 0 is its end.</summary>
    internal void SignedUp(int phase)
    {
        // Who comes back for a new look has signed up long ago.
        if (Account.Phase == 0) return;
        Account.Phase = phase;
        if (phase != 0) return;
        Account.Remember();
        Greet();
    }

    /// <summary>Everyone who can be signed in here without more ado.</summary>
    public async Task<IReadOnlyList<Person>> KnownPeople()
    {
        var known = new List<Person>();
        foreach (var id in Account.Known)
            try { known.Add(Person.Read(Json.Object(await Server.Request(id, "GET", "phone/account")))); }
            catch (ServerError e) { log.Write($"{id} isn't known any more: {e.Message}"); }
        return known;
    }

    void Greet()
    {
        if (Account.UserId == "" || Account.Phase != 0) return;
        town.Remember(Account.UserId);
        town.Welcome(Account.UserId);
        town.DropIn(Account.UserId);
        days.Go();
    }
}
