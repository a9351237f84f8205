/*
 * Lays a sheet with the owner, the way in and the neighbours over a room that the 3D part draws.
 * Shown fills the sheet, and Heard tries again after a reconnection. The enter button runs Widen,
 * which asks the 3D part through Try until it agrees, refuses or the tries run out; Spread then
 * moves the sheet away. IsWide is the state that Spread, the talking part and the back button
 * share. In a wide room, going back is only requested from the 3D part, and Shrink brings the
 * sheet back.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Somebody's room above, who lives there below. The room can have the whole window.</summary>
public sealed partial class RoomPage : Page
{
    const string Service = "RoomService", ChangeView = "ChangePersonalSpaceCameraFov";
    const string PlacePrefix = "place_";
    const float SheetShare = 0.5f, FaceSize = 62, BetweenTries = 0.4f;
    const float WidestPart = 640;
    /// <summary>
    /// Repeats after the first call: with 12 there are up to 13 calls, with 12 pauses of 0.4
    /// seconds, 4.8 seconds in all besides the calls themselves.
    /// </summary>
    const int Tries = 12;

    /// <summary>
    /// Null stands for the signed-in user's own room, also for one made by Shared; calls to the 3D
    /// part then use Screen.MyId.
    /// </summary>
    readonly string owner;
    /// <summary>
    /// Given only by Shared, and shown in place of the user's own name.
    /// </summary>
    string title;
    readonly Grid neighbours = new() { Gap = 14, Padding = (22, 2, 22, 30), Fills = false };
    readonly Label name = new("", new TextStyle(24, 31, 600), lines: 1), saying = new("", Theme.Body, Theme.Quiet, lines: 2);
    readonly Picture face = new(corner: 30) { Width = 60, Height = 60 };
    Button enter;
    View sheet, header, door;
    bool isDark, isRefused;

    /// <param name="owner">Whose; the signed-in user's own without one.</param>
    public RoomPage(string owner = null, JObject wishes = null)
    {
        this.owner = owner;
        Scene = "PersonalSpaceScene";
        SceneData = wishes ?? [];
        // These two keys replace whatever the wishes held, so the scene's data agrees with the
        // owner chosen here.
        SceneData["userId"] = owner ?? "";
        SceneData["enterMyRoom"] = owner == null ? 1 : 0;
    }

    /// <summary>Nobody looks at it from outside: it has the whole window as long as it is open.</summary>
    public bool IsForCreatures => SceneData.Value<bool?>("OpenPlimmoEditPanel") == true && SceneData.Value<int?>("cameraFovType") == 1;

    /// <summary>A place of the town: everybody's, and without anybody at whose door one stands.</summary>
    public bool IsPlace => owner?.StartsWith(PlacePrefix, StringComparison.Ordinal) == true;

    /// <summary>Nothing lies below the room, as long as it is open.</summary>
    public bool IsWhole => IsForCreatures || IsPlace;

    /// <summary>
    /// The place is passed as owner, too, because IsPlace looks for the prefix there.
    /// </summary>
    public static RoomPage At(string place) => new(place, new JObject { ["targetSpaceId"] = place, ["cameraFovType"] = 1 });

    /// <summary>The one that two share.</summary>
    public static RoomPage Shared(string space, string title) => new(null, new JObject { ["targetSpaceId"] = space }) { title = title };

    /// <summary>As the 3D part asks for it.</summary>
    public static RoomPage Of(JToken data)
    {
        var wishes = data as JObject ?? Json.Object(data);
        // A wish to enter one's own room wins over any userId that comes with it.
        return new(wishes.Get("enterMyRoom", 0) == 1 ? null : wishes.Get("userId", ""), wishes);
    }

    public override bool Opaque => false;

    public override bool IsDark => isDark;

    /// <summary>The room has the whole window.</summary>
    public bool IsWide { get; private set; }

    protected override View Build()
    {
        enter = Buttons.Main(Say.Of("phone_room_enter"), Widen, "EnterRoom");
        header = Header.Corner(Leave);
        sheet = new Stack
        {
            Name = "RoomSheet", Down = Align.End, Solid = true, Springy = false, Gap = 16, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 24, 0, 0),
        }.Add(
            new Stack { Sideways = true, Gap = 14, Padding = (22, 0) }.Add(face, new Stack { Grow = 1, Down = Align.Centre }.Add(name, saying)),
            door = new View { Padding = (22, 0) }.Add(enter),
            new View { Padding = (22, 6, 22, 0) }.Add(new Label(Say.Of("phone_room_others"), Theme.Strong, lines: 1)),
            new Scroller { Name = "Neighbours", Grow = 1 }.Add(neighbours));
        foreach (var part in sheet.Children) part.MaxWidth = WidestPart;
        // Needs the sheet, so it comes after the sheet is built; it gives it the first height and
        // columns.
        Resized();
        return new View { Name = "Room" }.Add(sheet, header, BuildTalk());
    }

    public override void Resized()
    {
        // There is nothing to measure before Build has made the sheet.
        if (sheet == null) return;
        var all = Screen.Display.Points;
        sheet.Height = MathF.Round(all.Height * SheetShare);
        // Each face takes 72 points: a width of 390 leaves 360 and gives 5 columns. Widths from
        // 640 up give 8, and narrow ones never fewer than 3.
        neighbours.Columns = Math.Max(3, (int)((Math.Min(all.Width, WidestPart) - 30) / (FaceSize + 10)));
        sheet.Relayout();
        // The 3D part was told the input bar's size in pixels, which may have changed with the
        // window.
        if (speaking != null && shortLine == null) ShowMovements();
    }

    internal override bool Told(string action, JObject request)
    {
        // The assignment is also the return value: the message is handled, and Try stops repeating
        // and keeps quiet about the failure.
        if (action == "roomRefused") return isRefused = true;
        if (action != "roomClosed") return false;
        // A message without the flag counts as open. A closed room loses its enter button, and Try
        // then shows no failure toast.
        door.Visible = !request.Get("isClosed", false);
        if (door.Visible) FindNeighbours();
        return true;
    }

    public override void Shown()
    {
        door.Visible = true;
        if (IsWhole)
        {
            sheet.Visible = header.Visible = false;
            Spread(true);
        }
        // A place has no owner to introduce and no neighbours, so it doesn't listen for
        // reconnections either.
        if (IsPlace) return;
        // Removed before it is added, so that being shown repeatedly leaves one subscription and
        // not several.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        if (owner == null) Introduce(new Friend(Screen.MyId, title ?? Screen.Me.Name, Screen.Me.Picture, title == null ? Screen.Me.Saying : ""));
        FindNeighbours();
    }

    public override void Hidden()
    {
        base.Hidden();
        Screen.Heard -= Heard;
    }

    void Heard(Push push)
    {
        // The first request may have been lost with the connection. FindNeighbours does nothing if
        // the doors are already there.
        if (push is Push.Event { Name: HostCore.Reconnected }) FindNeighbours();
    }

    void FindNeighbours()
    {
        if (neighbours.Children.Count > 0) return;
        Screen.Ask("phone/friends", null, answer =>
        {
            // Checked again because two requests can be under way, one from Shown and one from a
            // reconnection; the later answer would add every door twice.
            if (neighbours.Children.Count > 0) return;
            // Blocked friends drop out here, so a blocked owner isn't found below and is looked up
            // by profile like a stranger.
            var friends = (answer as JArray ?? []).OfType<JObject>().Select(Friend.Read).Where(f => !f.IsBlocked).ToList();
            if (friends.Find(f => f.Id == owner) is { } host) Introduce(host);
            else if (owner != null) Screen.Ask("phone/profile", new JObject { ["user_id"] = owner }, stranger =>
            {
                if (stranger is JObject found) Introduce(new Friend(owner, found.Get("nickname", ""), found.Get("profile", ""), found.Get("brief_describe", "")));
            });
            // The owner of this room gets no door, since one is already there.
            foreach (var friend in friends.Where(f => f.Id != owner)) neighbours.Add(Door(friend));
            neighbours.Relayout();
        });
    }

    void Introduce(Friend who) => (name.Text, saying.Text, saying.Visible, face.Source) = (who.Name, who.Brief, who.Brief.Length > 0, who.Picture);

    View Door(Friend friend) => new Stack { Name = "RoomOf" + friend.Id, Gap = 5, Tapped = () => Screen.Push(new RoomPage(friend.Id)) }.Add(
        new Picture(friend.Picture, FaceSize / 2) { Width = FaceSize, Height = FaceSize, Across = Align.Centre }, new Label(friend.Name, Theme.Small, Theme.Quiet, Align.Centre, 1));

    /// <summary>The room says whether it may be entered; one that still loads is waited for.</summary>
    void Widen()
    {
        // A busy button means that a round of tries is running; a second one would count down
        // beside it.
        if (IsWide || enter.Busy || Screen.Guest == null) return;
        enter.Busy = true;
        // A refusal from an earlier round would otherwise end this one after its first call.
        isRefused = false;
        Try(Tries);
    }

    async void Try(int left)
    {
        var reply = await Screen.Guest.Call(Service, ChangeView, new JObject { ["userId"] = owner ?? Screen.MyId });
        // Only a boolean true lets one in. No reply, no result or another type counts as not yet.
        var mayEnter = reply?["result"] is { Type: JTokenType.Boolean } answer && (bool)answer;
        // Trying ends when the tries are used up, the room refuses, or another page lies on top.
        if (!mayEnter && left > 0 && !isRefused && Screen.Top == this)
        {
            Screen.Display.Motion.After(this, "enter", BetweenTries, () => Try(left - 1));
            return;
        }
        enter.Busy = false;
        if (!mayEnter && !isRefused && door.Visible && Screen.Top == this) Screen.Toast(Say.Of("phone_failed"));
        // After a failure this changes nothing if the room wasn't wide, as Spread returns early.
        Spread(mayEnter);
    }

    /// <summary>Back to the upper part, when the room says so.</summary>
    public void Shrink() => Spread(false);

    void Spread(bool wide)
    {
        if (IsWide == wide) return;
        // Set before HideTalk, which reads it to decide whether the talk button may be used.
        IsWide = wide;
        header.Enabled = sheet.Enabled = !wide;
        HideTalk(!wide);
        // The sheet moves down by its own height and 30 more: one of 400 points goes to 430, and
        // back to 0.
        Screen.Display.Motion.Spring(sheet, "away", sheet.Y, y => sheet.Y = y, wide ? sheet.Frame.Height + 30 : 0, 0.42f);
        Screen.Display.Motion.Ease(header, "fade", header.Opacity, o => header.Opacity = o, wide ? 0 : 1, 0.2f);
    }

    /// <summary>What is drawn over the room must be seen on its colour.</summary>
    public void Painted(JObject decoration)
    {
        isDark = decoration.Get("is_dark", false);
        Screen.Status.Follow(Screen.Top);
    }

    /// <summary>From friend to friend it is one way home.</summary>
    void Leave() => Screen.GoBack(page => owner != null && page is RoomPage { owner: not null });

    /// <summary>
    /// Going back first ends talking in a wide room; false lets the step back go on when nobody was
    /// talking.
    /// </summary>
    public override bool BackFirst() => IsWide && EndTalk();

    public override bool Back()
    {
        if (!IsWide)
        {
            Leave();
            return true;
        }
        // Only asks. The room stays wide here until Shrink is called.
        _ = Screen.Guest?.Call(Service, "back", new JObject { ["userId"] = owner ?? Screen.MyId });
        return true;
    }
}
