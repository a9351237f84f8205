/*
 * Shows the photos of one wall and lets its owner name it and add, pin or remove photos. Build
 * asks for the wall, and Ask also sends pins and removals; each answer carries the whole wall and
 * replaces the list, the limit and the title. Rename sends the title by itself. Add lets
 * PhotoPicker choose files, hands their paths to the room and closes the page.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The photos of a wall in somebody's room. Its owner adds some, takes some down, and says which come first.</summary>
public sealed class PhotoWallPage : Page
{
    const int PerPick = 9, LongestName = 24;

    readonly JObject wall;
    readonly string owner;
    readonly RowList rows;
    readonly Label title = new("", Theme.Small, Theme.Quiet, Align.Centre, 1) { Margin = (18, 0, 18, 8) };
    readonly TextField name = new(Say.Of("phone_wall_name"))
    {
        Name = "WallName", MaxLength = LongestName, Fill = SKColors.White, Corner = 24, Height = 48, Padding = (18, 13), Margin = (18, 0, 18, 8),
        Shadow = Theme.Soft,
    };
    readonly Button add;
    /// <summary>
    /// The title last received or sent. While it equals the text of the field, the user has written
    /// nothing that is still to be sent.
    /// </summary>
    string known = "";
    List<JObject> photos = [];
    int most = 100;

    public PhotoWallPage(string space, string wall, string owner)
    {
        (this.wall, this.owner) = (new() { ["space_id"] = space, ["wall_id"] = wall }, owner);
        rows = new RowList(static () => new PhotoRow("pin"), Fill)
        {
            Name = "Photos", Padding = (18, 6, 18, 100), Gap = 8, HeightOf = static (_, width) => (width - 16) / PhotoRow.Photos, Grow = 1,
        };
        add = Buttons.Main(Say.Of("phone_wall_add"), Add, "AddPhotos");
        (add.Margin, add.Down) = ((18, 0, 18, 24), Align.End);
    }

    bool IsMine => Screen.Me.Id == owner;

    protected override View Build()
    {
        add.Visible = name.Visible = IsMine;
        name.Entered = Rename;
        name.FocusMoved = isWriting =>
        {
            if (!isWriting) Rename();
        };
        Ask("api/proxy/userspace/imagewall/carousel");
        return new View { Name = "PhotoWallPage", Fill = Theme.Paper, Solid = true }.Add(
            new Stack().Add(Header.Of(Say.Of("phone_wall"), () => Close()), name, title, rows), add);
    }

    void Ask(string path, int at = -1, int pinned = 0)
    {
        // A copy, because the photo's id and pin belong to this request only, while the wall
        // object goes into later calls as well.
        var parameters = (JObject)wall.DeepClone();
        // Without a position this is a plain load. The id is read now, since the answer replaces
        // the list and positions may shift.
        if (at >= 0) (parameters["image_id"], parameters["pinned"]) = (photos[at]["image_id"], pinned);
        Screen.Ask(path, parameters, answer =>
        {
            if (answer is not JObject shown) return;
            photos = [.. (shown["image_list"] as JArray ?? []).OfType<JObject>()];
            most = shown.Get("max", most);
            // A title that is being written is not overwritten by an answer that arrives
            // meanwhile.
            if (known == name.Text) known = name.Text = shown.Get("title", "");
            title.Text = Say.Of("phone_wall_count", photos.Count.ToString(), most.ToString());
            rows.Count = PhotoRow.For(photos.Count);
            rows.Refresh();
            // The room is told only after a pin or a removal, not after the first load.
            if (at >= 0) _ = Screen.Guest?.Call("RoomPhotoWallService", "RefreshPhotoWallImageList", wall);
        });
    }

    /// <summary>It stands on the wall's sign.</summary>
    void Rename()
    {
        var written = name.Text.Trim();
        // Entering the name and then leaving the field can both lead here; the second time nothing
        // has changed and nothing is sent.
        if (written == known) return;
        known = name.Text = written;
        Screen.Ask("phone/wall/title", new JObject(wall) { ["title"] = written }, answer =>
        {
            if (answer != null) _ = Screen.Guest?.Call("RoomPhotoWallService", "RefreshPhotoWallImageList", wall);
        });
    }

    void Fill(View view, int index)
    {
        var row = (PhotoRow)view;
        for (var i = 0; i < PhotoRow.Photos; i++)
        {
            var (tile, at) = (row.Tiles[i], index * PhotoRow.Photos + i);
            var photo = at < photos.Count ? photos[at] : null;
            // Names count from 1 across the whole wall: the first tile of row 1 is Photo4.
            tile.Offer(photo == null ? null : "Photo" + (at + 1), () => Choose(at));
            tile.Picture.Source = photo?.Get("image_url", "");
            tile.IsMarked = photo?.Get("is_top", 0) > 0;
        }
    }

    async void Choose(int at)
    {
        var address = photos[at].Get("image_url", "");
        var isFirst = photos[at].Get("is_top", 0) > 0;
        // A visitor gets no menu and goes straight to the picture, as 0 is the entry for looking.
        // The numbers below follow the order of these entries.
        var choice = !IsMine ? 0 : await Screen.Choose(null,
        [
            (Say.Of("phone_wall_look"), "search", Theme.Ink), (Say.Of(isFirst ? "phone_wall_unpin" : "phone_wall_pin"), "pin", Theme.Ink),
            (Say.Of("phone_wall_remove"), "trash", Theme.Coral),
        ]);
        if (choice == 0) Screen.Push(new PicturePage(new JArray(address)));
        else if (choice == 1) Ask("phone/wall/pin", at, isFirst ? 0 : 1);
        else if (choice == 2) Ask("phone/wall/delete", at);
    }

    /// <summary>The room sends them, and shows them when they have arrived.</summary>
    async void Add()
    {
        if (photos.Count >= most)
        {
            Screen.Toast(Say.Of("phone_wall_full"));
            return;
        }
        // With 95 of 100 photos hanging, the picker allows min(9, 5) = 5. The task ends when the
        // picker closes; an answer that is not an array counts as no files, and this page stays
        // open.
        var picked = await Screen.Push(new PhotoPicker(System.Math.Min(PerPick, most - photos.Count), false)).Ended.Task;
        var files = (picked as JArray ?? []).Select(file => file["imagePath"]).Where(file => file != null).ToArray();
        if (files.Length == 0) return;
        // Copies the wall's ids into a new object, so that the file list does not stay in the
        // shared one.
        var chosen = new JObject(wall) { ["image_list"] = new JArray(files) };
        _ = Screen.Guest?.Call("RoomPhotoWallService", "GetPhotoWallUploadImageList", chosen);
        Close();
    }
}
