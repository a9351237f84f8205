/*
 * Brings up somebody's profile, as a page of its own or as a card over what is going on. Open
 * decides between the two. The public Show finds out who it is, from the user's own data, the
 * friends held, a fresh list of friends or at last the server, and hands a Friend to the private
 * Show, which builds the popup. Its task ends with null once the card is dismissed, whatever was
 * tapped.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>A friend's card: how they look today, who they are, and what one can do together.</summary>
static class ProfileSheet
{
    const string Outfits = "api/proxy/user/info/getusersdress";

    /// <summary>Their page, or only their card where something else is going on that shouldn't stop.</summary>
    public static Task<JToken> Open(PhoneScreen screen, string user)
    {
        if (screen.Top is ChatPage or RoomPage) return Show(screen, user);
        // With a profile already on top nothing is opened, whoever it belongs to. The task is over
        // at once and doesn't wait for the page to close.
        if (screen.Top is not ProfilePage) screen.Push(new ProfilePage(user));
        return Task.FromResult<JToken>(null);
    }

    public static Task<JToken> Show(PhoneScreen screen, string user)
    {
        // Whoever awaits the task goes on by themselves, and not in the middle of the popup's
        // Dismissed.
        var ended = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        // One's own card is made from Me without asking anybody.
        if (user == screen.MyId) Show(screen, new Friend(user, screen.Me.Name, screen.Me.Picture, screen.Me.Saying) { Standing = screen.Me.Standing }, ended);
        else if (Known() is { } friend) Show(screen, friend, ended);
        else screen.LoadFriends(() =>
        {
            // Looked up again in the fresh list; only a stranger costs a further request. If that
            // fails too the card still comes, with a general name and no picture, so the task can
            // end.
            if (Known() is { } late) Show(screen, late, ended);
            else screen.Ask("phone/profile", new JObject { ["user_id"] = user }, found => Show(screen, new Friend(user,
                found?.Value<string>("nickname") is { Length: > 0 } name ? name : Say.Of("phone_someone"), found?.Value<string>("profile") ?? "", found?.Value<string>("brief_describe") ?? ""), ended));
        });
        return ended.Task;

        // Friends made since the program began come with the next list.
        Friend Known() => screen.Friends.FirstOrDefault(f => f.Id == user);
    }

    static void Show(PhoneScreen screen, Friend who, TaskCompletionSource<JToken> ended)
    {
        var user = who.Id;
        var isMe = user == screen.MyId;
        // Declared before it is made, because the handlers inside it reach it through Leave.
        Popup popup = null;
        // Over a chat the card has no chat button, and a poke goes through that page.
        var chat = screen.Top as ChatPage;
        var hasFigure = who.Standing is { Length: > 0 };
        popup = new Popup(PhoneScreen.Sheet(null,
            hasFigure
                ? new View { Height = 264, Corner = Theme.CardCorner, Fill = Theme.Tint(Theme.Sky, 0.35f), FillBelow = Theme.Tint(Theme.Mint, 0.3f), Clips = true }.Add(new Picture(who.Standing) { Name = "Figure of " + who.Id, Whole = true, Fill = default, Margin = (0, 8) })
                : new Picture(who.Picture, 52) { Width = 104, Height = 104, Across = Align.Centre, Shadow = Theme.Soft },
            Stack.Column(2, new Label(who.Name, new TextStyle(22, 29, 600), align: Align.Centre, lines: 2), new Label(who.Brief, Theme.Body, Theme.Quiet, Align.Centre, 4)),
            isMe ? Posts() : null,
            isMe ? null : Stack.Column(10,
                chat != null ? null : Buttons.Main(Say.Of("phone_chat"), () => Leave(() => screen.Push(new ChatPage(who))), "ProfileChat"),
                Two(Buttons.Quiet(Say.Of("phone_chat_poke"), () => Leave(Poke), "ProfilePoke"), Buttons.Quiet(Say.Of("phone_try_on"), () => Leave(TryOn), "ProfileTryOn")),
                Two(Posts(), Buttons.Quiet(Say.Of("phone_profile_room"), () => Leave(() => screen.Push(new RoomPage(user))), "ProfileRoom"))),
            isMe ? null : new View
            {
                Name = "ProfileReport", Across = Align.Centre, Padding = (14, 4), Tapped = () => Leave(() => _ = ReportSheet.Show(screen, new JObject { ["reportedUserId"] = user, ["reportedUserName"] = who.Name })),
            }.Add(new Label(Say.Of("phone_report"), Theme.Small, Theme.Quiet, Align.Centre, 1))), true)
        {
            // Try, so that a second dismissal doesn't throw.
            Dismissed = () => ended.TrySetResult(null),
        };
        screen.Show(popup);

        View Posts() => Buttons.Quiet(Say.Of("phone_posts"), () => Leave(() => screen.Push(new PostsPage(who))), "ProfilePosts");

        void Leave(Action then)
        {
            // The card goes first, so that it doesn't stay over what opens next.
            popup.Dismiss();
            then();
        }

        void Poke()
        {
            // Without a chat page the poke is sent as a message of its own, whose content is JSON
            // written as text, and a toast tells how it went.
            if (chat != null) chat.Poke();
            else screen.Ask("phone/chat/send", new JObject { ["targetId"] = user, ["objectName"] = MessageKind.Gesture, ["content"] = Json.Text(new JObject { ["assetId"] = MessageKind.Poke, ["itemId"] = MessageKind.Poke }) },
                answer => screen.Toast(Say.Of(answer == null ? "phone_not_sent" : "phone_chat_poked")));
        }

        void TryOn() => screen.Ask(Outfits, new JObject { ["user_id"] = user }, answer =>
        {
            // Any missing step gives null and ends in the failure text.
            if (answer?["user_profile_list"]?.FirstOrDefault()?["user_asset"] is { } worn) screen.Push(new WardrobePage([.. Outfit.Read(Json.Object(worn)).Assets]));
            else screen.Toast(Say.Of("phone_failed"));
        });
    }

    static View Two(View one, View other)
    {
        // The same Grow gives each half of the row.
        one.Grow = other.Grow = 1;
        one.Padding = other.Padding = (8, 0);
        return new Stack { Sideways = true, Gap = 10 }.Add(one, other);
    }
}
