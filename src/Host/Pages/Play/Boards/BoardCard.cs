/*
 * Shows a card about another player, with buttons to befriend, urge, send away or mute them. Open
 * asks the server for the room and the profile, then Show builds the card if nothing newer has
 * happened. The open card and the counter are static, so there is one card at a time.
 */
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Somebody else at the board game. What one wants of them the 3D part asks the server.</summary>
static class BoardCard
{
    const int OwnersCard = 1;

    static Popup open;

    /// <summary>Cards that have been asked for or closed.</summary>
    static int changes;

    public static void Close()
    {
        // Counts even when no card is open, so that a card still waiting for its answers is
        // dropped too.
        changes++;
        open?.Leave();
        open = null;
    }

    public static async Task<JToken> Open(PhoneScreen screen, JObject request)
    {
        // The number is taken before the waiting starts. If one request gets 5 and the next 6, the
        // answers to the first find 6 and show nothing.
        var (user, mine) = (request.Get("userid", ""), ++changes);
        var room = await screen.Ask("phone/play/room", null) as JObject ?? [];
        var who = await screen.Ask("phone/profile", new JObject { ["user_id"] = user }) as JObject ?? [];
        screen.Display.Post(() =>
        {
            // The round has begun meanwhile, or somebody else was touched.
            if (mine == changes) Show(screen, request, user, room, who);
        });
        // The caller gets null and does not learn whether a card was shown.
        return null;
    }

    static void Show(PhoneScreen screen, JObject request, string user, JObject room, JObject who)
    {
        // Somebody who has left the room gets no card, and a card already open stays.
        if ((room["members"] as JArray)?.OfType<JObject>().FirstOrDefault(one => one.Get("user", "") == user) is not { } member) return;
        Close();
        var buttons = Stack.Column(10);
        if (!screen.Friends.Any(friend => friend.Id == user) && !member.Get("robot", false))
            buttons.Add(Buttons.Main(Say.Of("phone_play_befriend"), () =>
            {
                Close();
                screen.Ask("phone/follow", new JObject { ["user_id"] = user }, answer => screen.Toast(Say.Of(answer == null ? "phone_failed" : "phone_play_asked")));
            }, "Befriend"));
        // Urging and sending away are offered only on this type of card, and urging only while the
        // player isn't ready.
        if (request.Get("ludoCardType", 0) == OwnersCard)
        {
            if (!member.Get("ready", false)) buttons.Add(Buttons.Quiet(Say.Of("phone_board_urge"), () => Tell("ActionUrgePrepare"), "Urge"));
            buttons.Add(Buttons.Quiet(Say.Of("phone_play_send_away"), () => Tell("ActionKickout"), "SendAway"));
        }
        buttons.Add(Buttons.Plain(Say.Of(request.Get("muteState", 0) == 1 ? "phone_board_hear" : "phone_board_mute"), () => Tell("ActionMute"), "Mute"));
        screen.Show(open = VoiceRoomCard.Of(member, who, buttons));

        void Tell(string action)
        {
            Close();
            _ = screen.Guest?.Call("LudoGameService", action, new JObject { ["uid"] = user });
        }
    }
}
