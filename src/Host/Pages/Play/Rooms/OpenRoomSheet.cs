/*
 * Opens a sheet to set up a room for topics, filled with the name, place and seats that the server
 * returns for the user. The local variables place and seats hold the choice; Choose changes them
 * and moves the marks. The main button sends them with the name through PlayPage.Join, which opens
 * the room's page.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A room of one's own: what it is called, where it is, and how many can sit there.</summary>
static class OpenRoomSheet
{
    const int LongestName = 30;
    static readonly int[] sizes = [2, 4, 6, 8, 11];

    public static void Show(PhoneScreen screen) => screen.Ask("phone/topic/mine", null, answer =>
    {
        // Where the answer lacks them, place is 0, seats 6 and the list of places empty.
        var before = Json.Object(answer);
        var places = (before["places"] as JArray ?? []).OfType<JObject>().ToList();
        int place = before.Get("place", 0), seats = before.Get("seats", 6);
        Popup popup = null;
        Button open = null;
        var name = new TextField(Say.Of("phone_play_name")) { Name = "RoomName", MaxLength = LongestName, Fill = SKColors.White, Corner = 24, Height = 48, Padding = (18, 13), Shadow = Theme.Soft, Text = before.Get("name", "") };
        // At least one column, even if no places came.
        var pictures = new Grid { Columns = Math.Max(1, places.Count), Gap = 8, Fills = false };
        var chairs = new Stack { Sideways = true, Gap = 8, Across = Align.Centre };
        // The handler reads seats when it is tapped, so choosing a place keeps the number of seats
        // chosen meanwhile; the chips below do the same with place.
        foreach (var one in places)
            pictures.Add(new Stack { Name = screen.Localize(one.Get("name", "")), Gap = 5, Tapped = () => Choose(one.Get("id", 0), seats) }.Add(
                new Picture(one.Get("picture", ""), 18) { Height = 64 }, new Label(screen.Localize(one.Get("name", "")), Theme.Tiny, align: Align.Centre, lines: 2)));
        foreach (var size in sizes) chairs.Add(Buttons.Chip(size.ToString(), () => Choose(place, size), "Seats" + size));
        // Puts the first marks on, so it has to come after both loops have added their views.
        Choose(place, seats);
        open = Buttons.Main(Say.Of("phone_play_open_mine"), () =>
        {
            open.Busy = true;
            // A name of nothing but spaces is empty after trimming and is replaced by one made
            // from the user's own.
            var wishes = new JObject { ["kind"] = (int)PlayKind.Topics, ["name"] = name.Text.Trim() is { Length: > 0 } called ? called : Say.Of("phone_play_of", screen.Me.Name), ["place"] = place, ["seats"] = seats };
            // On success the sheet leaves before the room's page opens; on failure it stays with
            // its entries, and the button can be used again.
            PlayPage.Join(screen, "phone/play/open", wishes, Games.Of((int)PlayKind.Topics), () => open.Busy = false, () => popup.Leave());
        }, "OpenRoom");
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_play_topics"), name, pictures,
            new Label(Say.Of("phone_play_seats"), Theme.Small, Theme.Quiet, Align.Centre, 1), chairs, open), true) { Body = { Name = "OpenRoomSheet" } };
        screen.Show(popup);

        // Views are matched to places and sizes by their order, so pictures and chairs must hold
        // one child for each, in the same order, and the picture must stay the first child of its
        // stack.
        void Choose(int where, int many)
        {
            (place, seats) = (where, many);
            foreach (var (one, view) in places.Zip(pictures.Children))
            {
                var picture = view.Children[0];
                (picture.Stroke, picture.StrokeWidth) = (Theme.Coral, one.Get("id", 0) == place ? 3 : 0);
                picture.Repaint();
            }
            foreach (var (size, view) in sizes.Zip(chairs.Children)) Buttons.Mark(view, size == seats);
        }
    });
}
