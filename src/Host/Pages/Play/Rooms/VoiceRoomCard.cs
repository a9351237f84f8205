/*
 * Opens a card about a member of the user's voice room, with their pictures and buttons that
 * depend on who looks, who sits and which game is played. Open and the public Show lead to the
 * private Show, which builds the card after the room, the profile and, if needed, the pictures
 * have been fetched. AfterPhoto holds a card back while a photo page is on top. The buttons go
 * through Do, which closes the card and sends the request.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Somebody in the same voice room: who they are, and what one can do without leaving. The host may do more.</summary>
static class VoiceRoomCard
{
    public static Task<JToken> Open(PhoneScreen screen, JObject request)
    {
        // Just the first greeting of hiList is used. The caller gets its null result at once,
        // without waiting for the card.
        screen.Display.Post(() => AfterPhoto(screen, () => Show(screen, request.Get("userid", ""), (request["hiList"] as JArray)?.FirstOrDefault()?.ToString(), request["image_wall"] as JArray)));
        return Task.FromResult<JToken>(null);
    }

    /// <summary>Whoever looks at a photo sees whose it is when they close it.</summary>
    static async void AfterPhoto(PhoneScreen screen, Action show)
    {
        // Waits until the photo page has ended; with any other page on top, show runs without
        // delay.
        if (screen.Top is PicturePage photo) await photo.Ended.Task;
        show();
    }

    public static async void Show(PhoneScreen screen, string user, string greeting = null, JArray pictures = null)
    {
        // The requests run one after the other, and a failed one counts as an empty object.
        // Without a profile the card lacks its description; without the room it doesn't open, as
        // the member can't be found.
        var room = await screen.Ask("phone/play/room", null) as JObject ?? [];
        var who = await screen.Ask("phone/profile", new JObject { ["user_id"] = user }) as JObject ?? [];
        // Asked for only if the caller brought no pictures; an empty array counts as brought. A
        // gap anywhere in the answer gives an empty wall.
        pictures ??= ((await screen.Ask("api/proxy/content-core-server/soulmate/profile", new JObject { ["user_ids"] = user }))?["profiles"] as JArray)?.FirstOrDefault()?["user_visions"] as JArray ?? [];
        screen.Display.Post(() => Show(screen, user, room, who, greeting, pictures));
    }

    /// <summary>How somebody looks, what they say about themselves, and what one can do.</summary>
    internal static Popup Of(JObject member, JObject who, params View[] below) => new(PhoneScreen.Sheet(null,
        [
            new Picture(member.Get("avatar", ""), 52) { Width = 104, Height = 104, Across = Align.Centre, Shadow = Theme.Soft },
            Stack.Column(2, new Label(member.Get("name", ""), new TextStyle(22, 29, 600), align: Align.Centre, lines: 2), new Label(who.Get("brief_describe", ""), Theme.Body, Theme.Quiet, Align.Centre, 3)),
            .. below,
        ]), true) { Body = { Name = "VoiceRoomCard" } };

    static void Show(PhoneScreen screen, string user, JObject room, JObject who, string greeting, JArray pictures)
    {
        // Somebody who isn't among the room's members, perhaps because they have just left, gets
        // no card.
        if ((room["members"] as JArray)?.OfType<JObject>().FirstOrDefault(one => one.Get("user", "") == user) is not { } member) return;
        // A member without a seat value counts as -1, not sitting.
        bool isMe = user == screen.MyId, isHost = room.Get("owner", "") == screen.MyId, sits = member.Get("seat", -1) >= 0, isSilenced = member.Get("silenced", false);
        var isFriend = screen.Friends.Any(friend => friend.Id == user);
        // The handlers below use popup, which gets its value once the buttons are complete; they
        // run on a tap, after that.
        Popup popup = null;
        var (wall, buttons) = (new Grid { Name = "Pictures", Columns = 3, Gap = 8, Fills = false }, Stack.Column(10));
        foreach (var picture in pictures.OfType<JObject>().Select(one => one.Get("url", "")))
            wall.Add(new Picture(picture, 16)
            {
                Name = "Vision", Height = 84, Tapped = () =>
                {
                    // The card leaves, the photo opens, and AfterPhoto then finds it on top and
                    // waits. The card comes back with the same greeting and pictures, so these
                    // aren't fetched again, but the room and profile are.
                    popup.Leave();
                    screen.Push(new PicturePage(new JObject { ["url"] = picture }));
                    AfterPhoto(screen, () => Show(screen, user, greeting, pictures));
                },
            });
        if (isMe)
        {
            // At karaoke there is no place to tap to sit down again.
            if (sits && room.Get("kind", 0) != (int)PlayKind.Karaoke) buttons.Add(Buttons.Quiet(Say.Of("phone_play_stand"), () => Do("phone/play/stand", []), "StandUp"));
        }
        else
        {
            if (!isFriend) buttons.Add(Buttons.Main(Say.Of("phone_play_befriend"), () => Do("phone/follow", new JObject { ["user_id"] = user }, "phone_play_asked"), "Befriend"));
            if (greeting != null) buttons.Add(Buttons.Quiet("👋 " + screen.Localize(greeting), () => Do("phone/play/say", new JObject { ["content"] = $"{member.Get("name", "")}, {screen.Localize(greeting)}" }), "SayHi"));
            // Swapping is offered in a topics room if both have a seat: the member by sits, the
            // user by the search in the members.
            if (sits && room.Get("kind", 0) == (int)PlayKind.Topics && (room["members"] as JArray)!.OfType<JObject>().Any(one => one.Get("user", "") == screen.MyId && one.Get("seat", -1) >= 0))
                buttons.Add(Buttons.Quiet(Say.Of("phone_play_swap"), () => Do("phone/topic/swap", new JObject { ["user"] = user }), "SwapSeats"));
            if (isHost)
            {
                // Sends the state that is wanted, not a switch: 0 for somebody silenced now,
                // otherwise 1.
                buttons.Add(Buttons.Quiet(Say.Of(isSilenced ? "phone_play_unsilence" : "phone_play_silence"), () => Do("phone/play/silence", new JObject { ["user"] = user, ["silent"] = isSilenced ? 0 : 1 }), "Silence"));
                buttons.Add(Buttons.Quiet(Say.Of("phone_play_send_away"), () => Do("phone/play/send_away", new JObject { ["user"] = user }), "SendAway"));
            }
        }
        popup = Of(member, who, wall, buttons);
        screen.Show(popup);

        // The card leaves before the answer is there, so the outcome is told by a toast: a failure
        // in any case, a success if done names a text.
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
