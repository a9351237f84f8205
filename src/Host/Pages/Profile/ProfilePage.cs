/*
 * Shows somebody's profile as a sheet over a scene that has the avatar. Load fetches the profile
 * and Introduce keeps it in who, from which the name, buttons and posts are built again; Tell does
 * this after a changed relation and informs the scene too. A drag goes from SheetHandle to Drive,
 * which moves sheet and camera together, and ends in Settle. That asks the scene before Move takes
 * the sheet out of sight, and the scene's Back, arriving in Told, brings it in again.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Somebody's avatar above, who they are below. Pulled down, the lower part gives the whole window to their posts.</summary>
public sealed class ProfilePage : Page
{
    /// <summary>
    /// Follow is sent at each step of a drag with a fraction from 0 to 1. Change is sent once at
    /// the end, and its reply decides whether the sheet may go.
    /// </summary>
    const string Service = "PersonalHomePageService", Follow = "UpdatePersonalHomePageCameraFov", Change = "ChangePersonalHomePageCameraFov",
        Outfits = "api/proxy/user/info/getusersdress";
    /// <summary>
    /// SheetShare is the sheet's part of the window's height, Enough the part of the sheet that has
    /// to be pulled down for it to go. In a window 800 high the sheet has 320, and letting go
    /// slowly beyond 96 sends it away.
    /// </summary>
    const float SheetShare = 0.4f, WidestPart = 560, FaceSize = 62, Enough = 0.3f, Patience = 4;

    readonly string user;
    readonly Label name = new("", new TextStyle(24, 31, 600), lines: 1) { Grow = 1 }, saying = new("", Theme.Body, Theme.Quiet, lines: 1);
    readonly Stack buttons = new() { Sideways = true, Gap = 10, Padding = (22, 0) }, posts = new() { Sideways = true, Gap = 14, Padding = (22, 2, 22, 16) };
    SheetHandle sheet;
    View header;
    /// <summary>
    /// The last profile that came, empty before the first. Load and Apologise take an empty one to
    /// mean that nobody is known yet.
    /// </summary>
    JObject who = [];

    public ProfilePage(string user, JObject wishes = null)
    {
        this.user = user;
        Scene = "PersonalHomePageScene";
        SceneData = wishes ?? [];
        // The user always wins over what the wishes say, while the camera's 0 is only for wishes
        // without a value.
        SceneData["userId"] = user;
        SceneData["cameraFovType"] ??= 0;
        // A page that starts wide is built like any other; Resized, called at the end of Build,
        // then puts the sheet out of sight without animation.
        IsWide = (int)SceneData["cameraFovType"] == 1;
    }

    public static ProfilePage Of(JToken data)
    {
        var wishes = data as JObject ?? Json.Object(data);
        return new(wishes.Get("userId", ""), wishes);
    }

    /// <summary>
    /// The upper part stays uncovered, so that the scene can be seen through it.
    /// </summary>
    public override bool Opaque => false;

    /// <summary>The posts have the whole window.</summary>
    public bool IsWide { get; private set; }

    bool IsMe => user == Screen.MyId;

    protected override View Build()
    {
        header = Header.Corner(() => Close());
        sheet = new SheetHandle(this) { Name = "ProfileSheet", Down = Align.End };
        var parts = new Stack
        {
            Solid = true, Springy = false, Gap = 14, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 10, 0, 0),
        };
        parts.Add(
            new View { Width = 42, Height = 5, Corner = 2.5f, Fill = Theme.Faint, Across = Align.Centre },
            new Stack { Gap = 2, Padding = (22, 0) }.Add(new Stack { Sideways = true, Gap = 10 }.Add(name, Buttons.Round("more", Offer, "ProfileMore", 36)), saying),
            buttons,
            new Scroller(true) { Name = "ProfilePosts", Height = 104 }.Add(posts));
        // Each part is limited and not the stack around them, so the paper still reaches across a
        // wide window.
        foreach (var part in parts.Children) part.MaxWidth = WidestPart;
        sheet.Add(parts);
        Resized();
        return new View { Name = "Profile" }.Add(sheet, header);
    }

    public override void Resized()
    {
        // There is no sheet before Build.
        if (sheet == null) return;
        sheet.Height = MathF.Round(Screen.Display.Points.Height * SheetShare);
        sheet.Relayout();
        // How far away the sheet has to be depends on the window's height, so a wide page is moved
        // again.
        if (IsWide) Move(1, false);
    }

    public override void Shown()
    {
        Screen.PostsChanged -= Load;
        Screen.PostsChanged += Load;
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Load();
    }

    public override void Hidden()
    {
        Screen.PostsChanged -= Load;
        Screen.Heard -= Heard;
    }

    void Heard(Push push)
    {
        if (push is Push.Doorbell bell && bell.Sender == user) Load();
    }

    /// <summary>
    /// A failure is only spoken of while nobody is known; otherwise the profile already shown
    /// stays.
    /// </summary>
    void Load() => Screen.Ask("phone/profile", new JObject { ["user_id"] = user }, answer =>
    {
        if (answer is JObject found) Introduce(found);
        else if (who.Count == 0) Apologise();
    });

    /// <summary>Nobody is known yet. It also goes on by itself, as the upper half may have done meanwhile.</summary>
    void Apologise()
    {
        saying.Text = Say.Of("phone_failed");
        buttons.Clear();
        buttons.Add(Wide(Buttons.Quiet(Say.Of("phone_try_again"), Load, "ProfileAgain")));
        buttons.Relayout();
        // Each failure comes through here again, so the page keeps trying until somebody is known.
        // It stops when another page is on top, and Shown loads again on the way back.
        Screen.Display.Motion.After(sheet, "again", Patience, () =>
        {
            if (Screen.Top == this && who.Count == 0) Load();
        });
    }

    void Introduce(JObject found)
    {
        // Comes first, since IsThere, IsFriend and ShowPosts read it.
        who = found;
        name.Text = found.Get("nickname", "") is { Length: > 0 } known ? known : Say.Of("phone_someone");
        var isOpen = found.Get("can_see", false);
        saying.Text = isOpen ? found.Get("brief_describe", "") : IsThere ? Say.Of("phone_profile_closed") : "";
        buttons.Clear();
        // For others the first button follows from both directions: each follows the other, chat;
        // only the user of the phone follows, unfollow; otherwise follow, worded as following back
        // if the other one already does. Somebody blocked or gone gets no buttons, and the room is
        // offered only where the profile may be seen.
        if (IsMe)
            buttons.Add(Wide(Buttons.Main(Say.Of("phone_profile_new"), Screen.NewPost, "ProfileNewPost")), Wide(Buttons.Quiet(Say.Of("phone_look"), () => Screen.Push(new WardrobePage()), "ProfileLook")));
        else if (IsThere)
            buttons.Add(
                Wide(IsFriend ? Buttons.Main(Say.Of("phone_chat"), Chat, "ProfileChat")
                    : found.Get("is_follow", 0) == 1 ? Buttons.Quiet(Say.Of("phone_profile_following"), () => SetFollow(0), "ProfileUnfollow")
                    : Buttons.Main(Say.Of(found.Get("is_followed", 0) == 1 ? "phone_profile_follow_back" : "phone_profile_follow"), () => SetFollow(1), "ProfileFollow")),
                isOpen ? Wide(Buttons.Quiet(Say.Of("phone_profile_room"), () => Screen.Push(new RoomPage(user)), "ProfileRoom")) : null,
                Wide(Buttons.Quiet(Say.Of("phone_try_on"), TryOn, "ProfileTryOn")));
        ShowPosts();
        buttons.Relayout();
    }

    /// <summary>
    /// An equal Grow shares the row evenly among however many buttons there are.
    /// </summary>
    static Button Wide(Button button)
    {
        button.Grow = 1;
        button.Padding = (8, 0);
        return button;
    }

    /// <summary>Neither blocked nor gone.</summary>
    bool IsThere => who.Get("has_block", 0) == 0 && who.Get("user_status", 0) < 400;

    /// <summary>
    /// Friends are two who follow each other; there is no separate mark for it.
    /// </summary>
    bool IsFriend => who.Get("is_follow", 0) == 1 && who.Get("is_followed", 0) == 1;

    /// <summary>Those of today, the featured ones, and the way to all.</summary>
    void ShowPosts()
    {
        posts.Clear();
        // The number becomes the open_type when a post is tapped, and Dot takes 1 for featured. A
        // missing key counts as no posts.
        foreach (var (key, type) in new[] { ("last_day", 0), ("featured", 1) })
            foreach (var post in (who[key] as JArray ?? []).OfType<JObject>())
                posts.Add(Dot(post, type));
        // The way to all posts opens at the first one, with open_type 2. Without a first one the
        // sleeping picture appears, but only if the posts may be seen, as otherwise their absence
        // says nothing.
        if (who["first"] is JObject first)
            posts.Add(new Stack { Name = "AllPosts", Gap = 5, Tapped = () => Open(first, 2) }.Add(
                new Picture(PictureOf(first), FaceSize / 2) { Width = FaceSize, Height = FaceSize, Fill = SKColors.White, Shadow = Theme.Soft },
                new Label(Say.Of("phone_profile_all", who.Get("posts", 0).ToString()), Theme.Small, Theme.Quiet, Align.Centre, 1)));
        else if (who.Get("can_see", false))
            posts.Add(
                new Picture(Screen.AddressOf?.Invoke("content/server/asleep.png")) { Width = 99, Height = 72, Whole = true, Fill = default, Down = Align.Centre },
                new Label(Say.Of("phone_posts_empty_of"), Theme.Body, Theme.Quiet) { Down = Align.Centre });
        posts.Relayout();
    }

    /// <summary>
    /// A post without a picture is shown with its writer's.
    /// </summary>
    string PictureOf(JObject post) => post.Get("show_off_image", "") is { Length: > 0 } picture ? picture : who.Get("profile", "");

    /// <summary>A ring says that it is new to whoever looks.</summary>
    View Dot(JObject post, int type) => new Stack { Name = $"Post{type}_" + post.Get("show_off_id", ""), Gap = 5, Tapped = () => Open(post, type) }.Add(
        new View
        {
            Width = FaceSize, Height = FaceSize, Corner = FaceSize / 2, Padding = 4,
            Fill = type == 1 ? Theme.Sun : post.Get("is_read", false) || IsMe ? Theme.Faint : Theme.Coral,
        }.Add(new Picture(PictureOf(post), (FaceSize - 8) / 2)
        {
            Fill = Theme.Tint(MoodColours.Of(post.Get("colour", "")), 0.4f),
        }),
        new Label(type == 1 ? Say.Of("phone_profile_featured") : Say.Ago(post.Get("create_time", 0L), Screen.Options.Clock.GetLocalNow()), Theme.Small, Theme.Quiet, Align.Centre, 1));

    void Open(JObject post, int type) => Screen.Push(RouteTable.Around("RecommendDetailScene", new JObject
    {
        ["open_type"] = type, ["user_id"] = user, ["show_off_id"] = post["show_off_id"], ["create_time"] = post["create_time"],
        ["is_feature"] = post.Get("is_featured", false), ["from_page"] = Scene,
    }));

    void Chat() => Screen.Push(new ChatPage(new Friend(user, who.Get("nickname", ""), who.Get("profile", ""), who.Get("brief_describe", ""))));

    /// <summary>
    /// The answer itself describes the new relation and goes to Tell as it is.
    /// </summary>
    void SetFollow(int follow) => Screen.Ask("phone/follow", new JObject { ["user_id"] = user, ["follow"] = follow }, answer =>
    {
        if (answer == null) Screen.Toast(Say.Of("phone_failed"));
        else Tell((JObject)answer);
    });

    void TryOn() => Screen.Ask(Outfits, new JObject { ["user_id"] = user }, answer =>
    {
        // If any step on the way to the outfit is missing the whole is null, and that counts as a
        // failure.
        if (answer?["user_profile_list"]?.FirstOrDefault()?["user_asset"] is { } worn) Screen.Push(new WardrobePage([.. Outfit.Read(Json.Object(worn)).Assets]));
        else Screen.Toast(Say.Of("phone_failed"));
    });

    /// <summary>
    /// Only for a friend is the partner asked for. An empty partner means the friend is free, while
    /// null, for others or after a failure, leaves out everything about couples.
    /// </summary>
    void Offer()
    {
        if (IsMe) Screen.Push(new SettingsPage());
        else if (IsFriend) Screen.Ask("phone/couple", [], couple => Offer((couple as JObject)?.Get("partner", "")));
        else Offer(null);
    }

    /// <param name="partner">Whom the user belongs to; empty for nobody.</param>
    async void Offer(string partner)
    {
        var isMine = who.Get("my_block", 0) == 1;
        var belongs = partner == user;
        // The numbers below count on this order. A friend without a partner gives report 0, block
        // 1, ask 2; one's own partner gives report 0, block 1, end 2, home 3. Entries about
        // couples need a friend, for whom the block entry is there too, so 2 and 3 don't slip. A
        // new entry has to go at the end or the numbers have to change.
        var chosen = await Screen.Choose(null,
        [
            (Say.Of("phone_report"), "flag", Theme.Ink),
            .. IsFriend || isMine ? new[] { (Say.Of(isMine ? "phone_profile_unblock" : "phone_profile_block"), "minus", Theme.Coral) } : [],
            .. belongs || partner == "" ? new[] { (Say.Of(belongs ? "phone_couple_end" : "phone_couple_ask"), "heart", Theme.Coral) } : [],
            .. belongs ? new[] { (Say.Of("phone_couple"), "home", Theme.Ink) } : [],
        ]);
        if (chosen == 3) Screen.Push(new CouplePage());
        if (chosen == 2) Belong(!belongs);
        if (chosen == 0) _ = ReportSheet.Show(Screen, new JObject { ["reportedUserId"] = user, ["reportedUserName"] = name.Text });
        // The profile is fetched after the block, so that Tell passes on the relation as it is
        // now. isMine is from before the choice, which makes this an unblock if it is true.
        if (chosen == 1)
            Screen.Ask("phone/friends/block", new JObject { ["user_id"] = user, ["block"] = isMine ? 0 : 1 }, answer => Screen.Ask("phone/profile", new JObject { ["user_id"] = user }, now =>
            {
                // Told for a new block only; the next one is told for both directions.
                if (answer != null && !isMine) Screen.Tell("userBlockedNotification", new JObject { ["user_id"] = user });
                if (answer != null) Screen.Tell("blockStatusDidChangeNotification", new JObject { ["userid"] = user, ["userId"] = user, ["block_status"] = !isMine });
                if (answer == null || now == null) Screen.Toast(Say.Of("phone_failed"));
                else Tell((JObject)now);
            }));
    }

    async void Belong(bool together)
    {
        // Only ending needs a yes, and anything but "positive" leaves things as they are.
        if (!together && await Screen.Dialog(new JObject { ["title"] = Say.Of("phone_couple_end"), ["content"] = Say.Of("phone_couple_end_sure", name.Text), ["positive"] = Say.Of("phone_couple_end"), ["negative"] = Say.Of("phone_cancel"), ["showCancel"] = false }) != "positive") return;
        // The server's answer comes back to the main thread.
        Screen.Ask(together ? "phone/couple/ask" : "phone/couple/end", new JObject { ["user_id"] = user }, answer =>
            Screen.Toast(answer == null ? Say.Of("phone_failed") : together ? Say.Of("phone_couple_asked", name.Text) : Say.Of("phone_couple_ended")));
    }

    /// <summary>How the two stand to each other has changed, for both halves of the page.</summary>
    void Tell(JObject relation)
    {
        Load();
        // The scene knows some values by other names: has_block goes as is_block and is_follow as
        // follow_status. Without a scene nothing is sent.
        _ = Screen.Guest?.Call(Service, "PostUserStatus", new JObject
        {
            ["user_status"] = relation["user_status"], ["is_block"] = relation["has_block"], ["is_private"] = relation["is_private"], ["follow_status"] = relation["is_follow"],
            ["IsFriend"] = relation.Get("is_follow", 0) == 1 && relation.Get("is_followed", 0) == 1,
        });
    }

    /// <summary>0 for the sheet in its place, 1 for all of it out of sight.</summary>
    float Share => sheet.Frame.Height > 0 ? Math.Clamp(sheet.Y / sheet.Frame.Height, 0, 1) : 0;

    /// <summary>The avatar goes with the finger.</summary>
    void Drive(float y)
    {
        // Never above its place nor further down than its own height. Pulled 96 of 320, Share is
        // 0.3 and the header is at 0.7.
        sheet.Y = Math.Clamp(y, 0, sheet.Frame.Height);
        header.Opacity = 1 - Share;
        // The spring in Settle also comes through here and may still run when another page is on
        // top, whose camera this shouldn't move.
        if (Screen.Top == this) _ = Screen.Guest?.Call(Service, Follow, new JObject { ["cameraFovType"] = Share });
    }

    async void Settle(bool wide)
    {
        // Going wide needs the scene's consent; a refusal is treated like a drag that was too
        // short. The way back runs through Drive, so the camera returns together with the sheet.
        if (wide && await Ask(true))
        {
            Screen.Display.Post(() => Move(1, true));
            return;
        }
        // The posts may still be loading: everything goes back to where it was.
        Screen.Display.Post(() => Screen.Display.Motion.Spring(sheet, "away", sheet.Y, Drive, 0, 0.3f));
    }

    async System.Threading.Tasks.Task<bool> Ask(bool wide)
    {
        if (Screen.Guest == null) return false;
        var reply = await Screen.Guest.Call(Service, Change, new JObject { ["cameraFovType"] = wide ? "1" : "0" });
        // No reply, or a result that isn't a boolean, counts as no.
        return reply?["result"] is { Type: JTokenType.Boolean } agreed && (bool)agreed;
    }

    void Move(float share, bool animated)
    {
        IsWide = share > 0;
        sheet.Enabled = header.Enabled = !IsWide;
        // 40 more than the sheet's share of the window: 360 where the window has 800.
        var to = IsWide ? Screen.Display.Points.Height * SheetShare + 40 : 0;
        // Sets Y directly and not through Drive, so the camera isn't told of these steps.
        if (animated) Screen.Display.Motion.Spring(sheet, "away", sheet.Y, y => sheet.Y = y, to, 0.36f);
        else sheet.Y = to;
        Screen.Display.Motion.Ease(header, "fade", header.Opacity, o => header.Opacity = o, IsWide ? 0 : 1, animated ? 0.2f : 0.01f);
    }

    internal override bool Told(string action, JObject request)
    {
        // Only Back is dealt with here; false says that the action wasn't taken.
        if (action != "Back") return false;
        Move(0, true);
        return true;
    }

    /// <summary>All of the sheet can be pulled down.</summary>
    sealed class SheetHandle(ProfilePage page) : View
    {
        /// <summary>
        /// Only downwards and steeper than sideways, which leaves sideways drags to the row of
        /// posts: 10 across and 12 down is taken, 12 across and 10 down isn't.
        /// </summary>
        internal override bool TakesDrag(SKPoint start, SKPoint moved) => moved.Y > Math.Abs(moved.X);

        /// <summary>
        /// A spring still under way would go on setting Y against the finger.
        /// </summary>
        internal override void DragBegan(SKPoint at) => Display.Motion.Stop(this, "away");

        internal override void Dragged(SKPoint at, SKPoint by) => page.Drive(Y + by.Y);

        /// <summary>
        /// A quick pull down is enough by itself. Otherwise more than Enough has to be pulled down
        /// without a fling back up: at a Share of 0.4 a speed of -100 still goes wide, -350
        /// doesn't.
        /// </summary>
        internal override void DragEnded(SKPoint speed) => page.Settle(speed.Y > 500 || speed.Y > -300 && page.Share > Enough);
    }
}
