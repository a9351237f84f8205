/*
 * Opens a sheet with the friends who aren't blocked and aren't in the room yet, each with a button
 * to invite them. The members are fetched first and taken out of the list; the buttons then send
 * their invitations independently of each other.
 */
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Friends who could come over.</summary>
static class InviteSheet
{
    public static void Show(PhoneScreen screen, string room) => screen.Ask("phone/play/room", new JObject { ["room"] = room }, answer =>
    {
        // Without an answer the set is empty, so the sheet still opens and offers friends who may
        // be in the room already.
        var here = (answer?["members"] as JArray ?? []).Select(member => (string)member["user"]).ToHashSet();
        var list = new Stack { Gap = 4 };
        foreach (var friend in screen.Friends.Where(friend => !friend.IsBlocked && !here.Contains(friend.Id)))
        {
            // Declared before it is made, because its own tap handler changes its text and state.
            Button ask = null;
            ask = Buttons.Quiet(Say.Of("phone_play_invite"), () =>
            {
                (ask.Text, ask.Enabled) = (Say.Of("phone_play_invited"), false);
                screen.Ask("phone/play/invite", new JObject { ["user"] = friend.Id }, invited =>
                {
                    // The button was switched off before the request, which prevents a second
                    // invitation; a failure switches it on again.
                    if (invited != null) return;
                    (ask.Text, ask.Enabled) = (Say.Of("phone_play_invite"), true);
                    screen.Toast(Say.Of("phone_failed"));
                });
            }, "Invite_" + friend.Id);
            (ask.Height, ask.Corner, ask.Padding, ask.Down) = (40, 20, (16, 0), Align.Centre);
            list.Add(new Stack { Sideways = true, Gap = 12, Padding = (4, 6) }.Add(
                new Picture(friend.Picture, 21) { Width = 42, Height = 42 }, new Label(friend.Name, Theme.Strong, lines: 1) { Grow = 1, Down = Align.Centre }, ask));
        }
        if (list.Children.Count == 0) list.Add(new Label(Say.Of("phone_play_all_here"), Theme.Body, Theme.Quiet, Align.Centre, 2) { Margin = 20 });
        screen.Show(new Popup(PhoneScreen.Sheet(Say.Of("phone_play_invite_title"), new Scroller { MaxHeight = 420 }.Add(list)), true) { Body = { Name = "InviteSheet" } });
    });
}
