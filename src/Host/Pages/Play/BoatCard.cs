/*
 * Shows a card about one user and finishes its task when the card is dismissed. Open fetches the
 * profile, posts Show to the display and waits on a completion source that Show's Dismissed
 * handler fulfils. The result is null, so a caller learns only that the card has gone.
 */
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Play.Boats;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Who sits in the other boat, once they have said so, and the way to meet again.</summary>
static class BoatCard
{
    public static async Task<JToken> Open(PhoneScreen screen, JObject request)
    {
        var user = request.Get("userid", "");
        // An answer that is no object becomes an empty one, so the card still opens, with empty
        // name and description.
        var who = await screen.Ask("phone/profile", new JObject { ["user_id"] = user }) as JObject ?? [];
        // Continuations run asynchronously so that whoever awaits Open doesn't go on inside the
        // popup's Dismissed handler.
        var closed = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        screen.Display.Post(() => Show(screen, user, who, closed));
        return await closed.Task;
    }

    static void Show(PhoneScreen screen, string user, JObject who, TaskCompletionSource<JToken> closed)
    {
        // These two flags choose the row below, unless the user is a machine. With is_follow 0 and
        // is_followed 1 the button reads "phone_profile_follow_back", and a successful request
        // then announces "phone_boat_friends"; with both 0 it announces "phone_play_asked".
        bool isAsked = who.Get("is_follow", 0) == 1, asks = who.Get("is_followed", 0) == 1;
        // Declared ahead of its value because the handlers passed to the constructor capture this
        // variable.
        Popup popup = null;
        popup = new Popup(PhoneScreen.Sheet(null,
            new Picture(who.Get("profile", ""), 52) { Width = 104, Height = 104, Across = Align.Centre, Shadow = Theme.Soft },
            Stack.Column(2, new Label(who.Get("nickname", ""), new TextStyle(22, 29, 600), align: Align.Centre, lines: 2), new Label(who.Get("brief_describe", ""), Theme.Body, Theme.Quiet, Align.Centre, 3)),
            BoatRecords.IsMachine(user) ? new Label(Say.Of("phone_boat_machine"), Theme.Body, Theme.Quiet, Align.Centre, 2)
                : isAsked && asks ? new Label(Say.Of("phone_boat_friends"), Theme.Body, Theme.Quiet, Align.Centre, 2)
                : isAsked ? new Label(Say.Of("phone_play_asked"), Theme.Body, Theme.Quiet, Align.Centre, 2)
                : Buttons.Main(Say.Of(asks ? "phone_profile_follow_back" : "phone_play_befriend"), Befriend, "Befriend"),
            Buttons.Plain(Say.Of("phone_profile_block"), Block, "Block")), true)
        {
            Body = { Name = "BoatCard" }, Dismissed = () =>
            {
                // Pairs with the subscription below: without it the screen would keep calling into
                // a card that has gone.
                screen.Announced -= Hear;
                closed.TrySetResult(null);
            },
        };
        screen.Announced += Hear;
        screen.Show(popup);

        // The talk goes on, or is over.
        void Hear(string name, JToken body)
        {
            if (name == "kHideProfileFloatCard") screen.Display.Post(popup.Dismiss);
        }

        // That ends the meeting, too.
        async void Block()
        {
            // The card goes before the question is put. An answer other than "positive" ends here,
            // with nothing sent.
            popup.Dismiss();
            if (await screen.Dialog(new JObject
            {
                ["title"] = Say.Of("phone_profile_block"), ["content"] = Say.Of("phone_boat_block_sure", who.Get("nickname", "")), ["positive"] = Say.Of("phone_profile_block"),
                ["negative"] = Say.Of("phone_cancel"), ["showCancel"] = false,
            }) != "positive") return;
            screen.Ask("phone/friends/block", new JObject { ["user_id"] = user, ["block"] = 1 }, answer =>
            {
                if (answer == null) screen.Toast(Say.Of("phone_failed"));
            });
        }

        void Befriend()
        {
            popup.Dismiss();
            screen.Ask("phone/follow", new JObject { ["user_id"] = user }, answer => screen.Toast(Say.Of(answer == null ? "phone_failed" : asks ? "phone_boat_friends" : "phone_play_asked")));
        }
    }
}
