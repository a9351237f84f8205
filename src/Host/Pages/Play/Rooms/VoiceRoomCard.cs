using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Somebody in the same voice room: who they are, and what one can do without leaving. The host may do more.</summary>
static class VoiceRoomCard
{
    public static Task<JToken> Open(PhoneScreen screen, JObject request)
    {
        Show(screen, request.Get("userid", ""), (request["hiList"] as JArray)?.FirstOrDefault()?.ToString());
        return Task.FromResult<JToken>(null);
    }

    public static async void Show(PhoneScreen screen, string user, string greeting = null)
    {
        var room = await screen.Ask("phone/play/room", null) as JObject ?? [];
        var who = await screen.Ask("phone/profile", new JObject { ["user_id"] = user }) as JObject ?? [];
        screen.Display.Post(() => Show(screen, user, room, who, greeting));
    }

    static void Show(PhoneScreen screen, string user, JObject room, JObject who, string greeting)
    {
        if ((room["members"] as JArray)?.OfType<JObject>().FirstOrDefault(one => one.Get("user", "") == user) is not { } member) return;
        bool isMe = user == screen.MyId, isHost = room.Get("owner", "") == screen.MyId, sits = member.Get("seat", -1) >= 0, isSilenced = member.Get("silenced", false);
        var isFriend = screen.Friends.Any(friend => friend.Id == user);
        Popup popup = null;
        var buttons = Stack.Column(10);
        if (isMe)
        {
            if (sits) buttons.Add(Buttons.Quiet(Say.Of("phone_play_stand"), () => Do("phone/play/stand", []), "StandUp"));
        }
        else
        {
            if (!isFriend) buttons.Add(Buttons.Main(Say.Of("phone_play_befriend"), () => Do("phone/follow", new JObject { ["user_id"] = user }, "phone_play_asked"), "Befriend"));
            if (greeting != null) buttons.Add(Buttons.Quiet("👋 " + screen.Localize(greeting), () => Do("phone/play/say", new JObject { ["content"] = $"{member.Get("name", "")}, {screen.Localize(greeting)}" }), "SayHi"));
            if (isHost)
            {
                buttons.Add(Buttons.Quiet(Say.Of(isSilenced ? "phone_play_unsilence" : "phone_play_silence"), () => Do("phone/play/silence", new JObject { ["user"] = user, ["silent"] = isSilenced ? 0 : 1 }), "Silence"));
                buttons.Add(Buttons.Quiet(Say.Of("phone_play_send_away"), () => Do("phone/play/send_away", new JObject { ["user"] = user }), "SendAway"));
            }
        }
        popup = new Popup(PhoneScreen.Sheet(null,
            new Picture(member.Get("avatar", ""), 52) { Width = 104, Height = 104, Across = Align.Centre, Shadow = Theme.Soft },
            Stack.Column(2, new Label(member.Get("name", ""), new TextStyle(22, 29, 600), align: Align.Centre, lines: 2), new Label(who.Get("brief_describe", ""), Theme.Body, Theme.Quiet, Align.Centre, 3)),
            buttons), true) { Body = { Name = "VoiceRoomCard" } };
        screen.Show(popup);

        void Do(string path, JObject parameters, string done = null)
        {
            popup.Leave();
            screen.Ask(path, parameters, answer =>
            {
                if (answer == null) screen.Toast(Say.Of("phone_failed"));
                else if (done != null) screen.Toast(Say.Of(done));
            });
        }
    }
}
