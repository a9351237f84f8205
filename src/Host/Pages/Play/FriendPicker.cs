/*
 * Lets one choose friends to invite and hands their ids to the 3D part. The outer Show first asks
 * who is in the room and how many seats are left, then posts the inner Show, which builds the list
 * and keeps the choice in one local list. The invitation itself leaves through screen.Tell when
 * the button is tapped.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Friends for something that the 3D part shares with people rather than in chats: a game.</summary>
static class FriendPicker
{
    public static async Task<JToken> Show(PhoneScreen screen, JObject request)
    {
        var room = await screen.Ask("phone/play/room", null) as JObject;
        var here = (room?["members"] as JArray ?? []).Select(member => (string)member["user"]).ToHashSet();
        // With 6 seats and 2 members here, 4 are free. Without a room there is nothing to count
        // against, so the limit is as good as none.
        var free = room == null ? int.MaxValue : room.Get("seats", 0) - here.Count;
        // The method returns once the sheet is posted, so its null says nothing about whom one
        // chose.
        screen.Display.Post(() => Show(screen, request, here, free));
        return null;
    }

    static void Show(PhoneScreen screen, JObject request, HashSet<string> here, int free)
    {
        var chosen = new List<string>();
        var list = new Stack { Gap = 2 };
        // Both variables are declared early because the button's handler and each row's Choose use
        // them before the popup exists.
        Popup popup = null;
        Button ask = null;
        ask = Buttons.Main(Say.Of("phone_play_invite"), () =>
        {
            popup.Leave();
            screen.Tell("kShareItemClickNotification", new JObject { ["body"] = request["body"], ["uids"] = new JArray(chosen), ["gids"] = new JArray() });
            screen.Toast(Say.Of("phone_play_invited"));
        }, "InviteChosen");
        // Nobody is chosen yet; Choose enables the button with the first friend and disables it
        // again when the last is taken off.
        ask.Enabled = false;
        ask.Opacity = 0.45f;
        foreach (var friend in screen.Friends.Where(friend => !friend.IsBlocked && !here.Contains(friend.Id)))
        {
            var mark = new View { Width = 28, Height = 28, Corner = 14, StrokeWidth = 2, Stroke = Theme.Faint, Down = Align.Centre };
            var tick = new Icon("check", 18, SKColors.White, 3) { Visible = false };
            mark.Add(tick);
            list.Add(new Stack { Name = "Choose_" + friend.Id, Sideways = true, Gap = 12, Padding = (4, 7), Corner = 18, Tapped = Choose }.Add(
                new Picture(friend.Picture, 22) { Width = 44, Height = 44 }, new Label(friend.Name, Theme.Strong, lines: 1) { Grow = 1, Down = Align.Centre }, mark));

            void Choose()
            {
                // Remove tells whether the friend was in the list: if so, this tap takes them off,
                // and the limit isn't tested. Only a new friend needs a seat.
                if (!chosen.Remove(friend.Id))
                {
                    // With 2 free seats the third friend is refused and the row stays as it was;
                    // with none free, the first is.
                    if (chosen.Count >= free)
                    {
                        screen.Toast(Say.Of("phone_play_no_seat"));
                        return;
                    }
                    chosen.Add(friend.Id);
                }
                var isChosen = chosen.Contains(friend.Id);
                tick.Visible = isChosen;
                (mark.Fill, mark.Stroke) = isChosen ? (Theme.Coral, Theme.Coral) : (SKColors.Transparent, Theme.Faint);
                ask.Enabled = chosen.Count > 0;
                ask.Opacity = chosen.Count > 0 ? 1 : 0.45f;
                // The number appears from two on: one friend leaves the plain text, three add "
                // (3)".
                ask.Text = Say.Of("phone_play_invite") + (chosen.Count > 1 ? $" ({chosen.Count})" : "");
                popup.Relayout();
            }
        }
        // Reached when each friend is blocked or already here, or there are none; the button then
        // stays disabled.
        if (list.Children.Count == 0) list.Add(new Label(Say.Of("phone_play_all_here"), Theme.Body, Theme.Quiet, Align.Centre, 2) { Margin = 20 });
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_play_invite_title"), new Scroller { MaxHeight = 400 }.Add(list), ask), true) { Body = { Name = "FriendPicker" } };
        screen.Show(popup);
    }
}
