/*
 * Walks through the posts of a person's home page as a user would, against the server behind the
 * tests, and checks what the page shows, tells the phone and keeps after swiping, deleting or
 * leaving. A test publishes posts with Tell or fetches existing ones with Posts, then opens the
 * page with Open, OpenAll or OpenList. Loading runs over several frames, so Stand or Until comes
 * before state is read from Shown, Data, Panel or Views. Requests made with As go past the page,
 * which learns of them only from the server. Each test closes its page, since the UI is reached
 * through shared instances.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>From post to post, and what can be done with each.</summary>
public class PostsOfOnePersonTests : HomePageTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Deletion serves both as the path that As calls and as the text by which a recorded request
    /// or a server fault is matched, so it has to be the exact path the page uses.
    /// </summary>
    const string Board = "photo_in_hands", Deletion = "api/proxy/moments/showoff/del";
    /// <summary>
    /// Sent as open_type in the page's parameters; the numbers have to be the ones the page reads.
    /// </summary>
    const int LastDay = 0, Featured = 1, All = 2, Footprint = 3, Notice = 4;

    /// <summary>
    /// Loads the user's list piece by piece until the post at index from is there, beginning with
    /// the one the profile names as first. With from = 30 it goes on until at least 31 posts are
    /// held, and it may return more. The user must have more than from posts, because the count is
    /// the only way out of the loop.
    /// </summary>
    JObject[] Posts(string user, int from = 0)
    {
        var first = As(Me, "phone/profile", new { user_id = user })["first"];
        var posts = new List<JObject>();
        // The last post held is the cursor for the next request; is_first is true only while
        // nothing has been loaded yet.
        for (JToken last = first; posts.Count <= from; last = posts[^1])
            posts.AddRange(As(Me, "api/proxy/content-core-server/showoff/detail_list",
                new { show_off_id = last["show_off_id"], is_first = posts.Count == 0 })["show_off_list"].Cast<JObject>());
        return [.. posts];
    }

    /// <summary>
    /// The post must carry show_off_id and create_time as the server's lists do; a missing one
    /// would go out as null.
    /// </summary>
    void OpenAll(string user, JToken post) =>
        OpenList(new { open_type = All, user_id = user, show_off_id = (string)post["show_off_id"], create_time = (string)post["create_time"] });

    /// <summary>
    /// The first post and 133 swipes make 134 posts, more than the 120 the page may hold at once.
    /// So some have to be dropped on the way up and loaded again on the way back, and the order
    /// must survive that.
    /// </summary>
    [Fact]
    public void All_of_many_posts_can_be_reached()
    {
        OpenAll(Diarist, Posts(Diarist)[0]);
        Stand();
        var met = new HashSet<string> { Shown };
        // Add returns false for an id already met, so a post shown twice on the way fails here.
        Go(up: true, () => Assert.True(met.Add(Shown)));
        Assert.True(Data.GetShowOffListCount() <= 120);
        var back = new List<string> { Shown };
        Go(up: false, () => back.Add(Shown));
        // Relies on a HashSet being enumerated in the order of insertion, which holds in practice
        // while nothing is removed from it. Both sequences begin with the post at which the walk
        // turned round.
        Assert.Equal(met.Reverse(), back);
        Close();

        // Makes 133 swipes that must each bring another post, then one more at the end of the
        // list, which must bring a toast instead. The number is therefore tied to the 134 posts of
        // the Diarist.
        void Go(bool up, System.Action arrived)
        {
            for (int i = 0; i < 133; i++)
            {
                // Read before the swipe, or the new post might already be the one compared with
                // and the wait would never end.
                string before = Shown;
                Swipe(up);
                Until(() => Shown != before);
                arrived();
                // Settles only at i = 0, 20, 40 and so on up to 120; the other swipes come while
                // the post before may still be loading.
                if (i % 20 == 0)
                    Stand();
            }
            // A toast left from the way there would end the wait below at once.
            Ui.Toasts.Clear();
            Swipe(up);
            Until(() => Ui.Toasts.Count > 0);
        }
    }

    /// <summary>
    /// The newest post comes first, so the posts are published in the reverse of the order in which
    /// they are swiped: the page opens on "first", passes "skipped" and ends on "last".
    /// </summary>
    [Fact]
    public void A_post_that_was_skipped_is_never_acted_out()
    {
        Tell(Mina, "last", "post_victory");
        Tell(Mina, "skipped", "post_heart");
        Tell(Mina, "first");
        Open(Mina, isFull: true);
        Stand();
        // Reads the poses from the current player's avatar at each call, so it can be asked again
        // after a swipe.
        string[] Played() => [.. PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar.GetCom<CM_AvatarSequenceSkillPlayController>()
            .showOffSequence.GetResidentList().Select(pose => pose.assetId)];
        Assert.Equal(["post_sway"], Played());
        // Set once the first post stands and only for the pose of the middle one, so neither of
        // the other two is touched. It is cleared before the end so that it doesn't reach later
        // loads.
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("post_heart"), 1, false);
        Swipe(up: true);
        // Gives the page a few frames to begin with the middle post, so that there is something to
        // abandon.
        Frame(5);
        Swipe(up: true);
        Stand();
        // The stopwatch counts real time, not the game's. Two seconds of it leave a late pose the
        // chance to turn up; asked at once, the check below would prove little.
        var late = System.Diagnostics.Stopwatch.StartNew();
        Until(() => late.Elapsed.TotalSeconds > 2, 10000);
        Assert.Equal(["post_victory"], Played());
        PackageFaults.Clear();
        Close();
    }

    /// <summary>
    /// Opens on index 30 and swipes down to index 29, which lies before the post the page started
    /// from and has to be put in front of it.
    /// </summary>
    [Fact]
    public void Past_the_first_loaded_post_the_date_rolls_on_from_the_one_before()
    {
        var posts = Posts(Diarist, 30);
        OpenAll(Diarist, posts[30]);
        Stand();
        // Taken while the opened post is still at index 0; once newer posts stand before it, its
        // index is another one.
        string before = Data.GetTitleData(0);
        Swipe(up: false);
        Until(() => Shown == (string)posts[29]["show_off_id"]);
        // The label holds both dates, the new one above the old, with a line break between them.
        // The index is looked up again by id because the list has grown at its front.
        Assert.Equal($"{Data.GetTitleData(Data.GetShowOffIndex(Shown))}\n{before}", Panel.viewRef.TxtData.text.Text);
        Close();
    }

    [Fact]
    public void What_one_does_with_ones_own_posts_is_told_to_the_phone()
    {
        // The tuple is evaluated from left to right, so "oldest" is really published first.
        var (oldest, old, young) = (Tell(Me, "oldest"), Tell(Me, "old"), Tell(Me, "young"));
        // Compares the texts of both values, so that a JSON true and a C# true, both "True", count
        // as equal. A call without parameters or without the key doesn't match.
        bool Heard(string name, string key, object value) => told.Exists(one => one.Call == name && Equals(one.Parameters?[key]?.ToString(), value.ToString()));
        OpenList(new { open_type = All, user_id = Me, show_off_id = old });
        Stand();
        Panel.viewRef.FeatureShowOffBtn.OnClick.Invoke();
        Until(() => Heard("FeatureShowOffOperation", "is_feature", true));
        Assert.True(Panel.viewRef.CancelFeatureShowOffBtn.SceneObject.ActiveSelf);
        // It stands before all others now.
        Until(() => Data.GetShowOffIdList().Take(3).SequenceEqual([old, young, oldest]));
        // The order is now old, young, oldest, so one swipe up leads to young; by age alone it
        // would have led to oldest.
        Swipe(up: true);
        Assert.Equal(young, Shown);
        Stand();

        Delete();
        // The page must move on to the neighbour by itself, as nothing swipes here.
        Until(() => Heard("kShowOffListOpera", "opera", "delete") && Shown == oldest);
        Stand();
        LeaveAndReturn();
        Stand();
        Assert.Equal((oldest, null), (Shown, Trouble.Alive()));

        // Also when the page has gone before the server answers.
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Deletion, delay = 1 }));
        // The first deletion went to the same path; if it stayed recorded, the wait below would
        // end before the second request is sent.
        asked.Clear();
        Delete();
        Until(() => asked.Exists(one => (string)(one.Parameters as JObject)?["path"] == Deletion));
        // Closed after the request has gone out but before its answer, which the fault holds back
        // by 1; Pass(1) then lets that time go by. The phone must hear of the deletion although
        // the page is gone.
        Close();
        Pass(1);
        Until(() => Heard("kShowOffListOpera", "show_off_id", oldest));
    }

    /// <summary>
    /// CommonHandlePanel is shared between menus: for one's own post its ReportBtn deletes, while
    /// in the photo's menu the same button leads to the report page.
    /// </summary>
    static void Delete()
    {
        Panel.viewRef.MoreBtnSelf.OnClick.Invoke();
        UIManager.Instance.GetUI<CommonHandlePanel>(UIType.CommonHandlePanel).viewRef.ReportBtn.OnClick.Invoke();
    }

    [Fact]
    public void A_list_whose_post_has_gone_shows_another_one_or_says_so()
    {
        Allow("http response");
        var posts = new[] { Tell(Me, "one"), Tell(Me, "two") };
        // Here operate_type 0 puts a post among the featured ones, and 1 takes it out again
        // further down.
        foreach (string post in posts)
            As(Me, "api/proxy/content-core-server/showoff/feature", new { show_off_id = post, operate_type = 0 });
        OpenList(new { open_type = Featured, user_id = Me, show_off_id = posts[0] });
        Stand();
        // Changed on the server behind the page's back, so the page can notice it only when it is
        // returned to.
        As(Me, "api/proxy/content-core-server/showoff/feature", new { show_off_id = posts[0], operate_type = 1 });
        LeaveAndReturn();
        Stand();
        Assert.Equal(posts[1], Shown);
        Close();

        // Unlike above, the page is opened directly on a deleted post. It must say so, although
        // posts[1] still exists and could be shown.
        As(Me, Deletion, new { show_off_id = posts[0] });
        OpenList(new { open_type = All, user_id = Me, show_off_id = posts[0] });
        Until(() => Trouble != null);
        Assert.True(Trouble.viewRef.BgImageShowOffIsDelete.ActiveSelf);
        Close();
    }

    [Fact]
    public void After_a_typed_answer_the_avatar_stands_as_before()
    {
        OpenAll(Diarist, Posts(Diarist)[0]);
        Stand();
        // Lets the camera come to rest, since its values are compared exactly, without a
        // tolerance, once the keyboard has gone.
        Frame(10);
        var camera = Views.Box.Camera;
        var before = (camera.Transform.Position.Y, camera.OrthographicSize);
        EchoBar.BroadcastSayHiEvent(EchoBar.EKeyboardMicroType.KeyboardEnter);
        Frame(20);
        Assert.NotEqual(before, (camera.Transform.Position.Y, camera.OrthographicSize));
        EchoBar.BroadcastSayHiEvent(EchoBar.EKeyboardMicroType.KeyboardExit);
        Frame(20);
        Assert.Equal(before, (camera.Transform.Position.Y, camera.OrthographicSize));
        Close();
    }

    [Fact]
    public void New_answers_are_no_longer_new_once_one_has_looked()
    {
        string post = Tell(Me, "hello");
        // Published before the page opens, so the mark for new answers has to come from the loaded
        // post.
        As(Mina, "api/proxy/content-core-server/echo/publish", new
        {
            echo_type = 3, show_off_id = post, content_user_id = Me, show_data = new { final_text = "hi" }, action_data = new { }, uniq_key = "1",
        });
        Open(Me, isFull: true);
        Stand();
        Assert.True(Panel.viewRef.AddEchoTxtImg.ActiveSelf);
        Panel.viewRef.EchoEntryBtn.OnClick.Invoke();
        // Checked without a frame in between: the mark goes with the tap itself and doesn't wait
        // for the server.
        Assert.False(Panel.viewRef.AddEchoTxtImg.ActiveSelf);
        Close();
    }

    [Fact]
    public void Behind_the_last_post_escape_leads_back_to_it()
    {
        Open(Diarist, isFull: true);
        Stand();
        // Jumps to the last post the page holds. Opened this way, a swipe beyond it leads to the
        // footprints, whereas a list opened with OpenAll answers with a toast.
        Views.SelectShowOff(Data.GetShowOffIdList()[^1]);
        Stand();
        Swipe(up: true);
        Assert.NotNull(UIManager.Instance.GetUI(UIType.PersonalHomePageFootPrintsEntryPanel).Alive());
        Call("systemEventService", "keypressBack", new { });
        Frame(30);
        Assert.Null(UIManager.Instance.GetUI(UIType.PersonalHomePageFootPrintsEntryPanel).Alive());
        // Escape may close only the footprints; the post behind them must still fill the screen.
        Assert.True(Data.EnterParams.IsFullScreen());
        Close();
    }

    [Fact]
    public void A_photo_beside_a_post_opens_with_a_tap_and_goes_with_the_page()
    {
        // The picture's address is taken from Mina's profile, which gives the prop an image the
        // server itself names.
        Tell(Mina, "look", Board, JObject.FromObject(new
        {
            asset_id = Board, props_id = Board, props_type = 0, props_data = new { image_url = As(Me, "phone/profile", new { user_id = Mina })["profile"] },
        }));
        Open(Mina, isFull: true);
        Stand();
        LocalStorage.SetBool(SayHiGuidePanel.KeySayHiGuidePanel, true);
        InnerSnapshotMgr.Instance.Init();
        // Takes whichever of the two kinds of furniture is there; the frame wins if both are.
        Furniture Photo() => Scene.FindFirst<PhotoFrame>() is { } frame ? frame : Scene.FindFirst<PhotoBoard>();
        Until(() => Photo() != null);
        // The tap goes to a point computed once, so the furniture and the camera must have stopped
        // moving before.
        Frame(60);
        // Aims at the middle of the collider as the camera sees it, because a tap is matched to
        // the scene by its place on the screen.
        var place = Views.Box.Camera.WorldToScreen(Photo().SceneObject.GetInChildren<Collider>().Bounds.Center);
        Input.FeedFinger(0, TouchPhase.Began, new(place.X, place.Y));
        // The frames between let the touch be seen in both phases; otherwise it might end before
        // it has begun.
        Frame(2);
        Input.FeedFinger(0, TouchPhase.Ended, new(place.X, place.Y));
        Frame(2);
        var preview = UIManager.Instance.GetUI<ContainerPhotoPreviewPanel>(UIType.ContainerPhotoPreviewPanel);
        preview.viewRef.MoreBtn.OnClick.Invoke();
        UIManager.Instance.GetUI<CommonHandlePanel>(UIType.CommonHandlePanel).viewRef.ReportBtn.OnClick.Invoke();
        UntilPictured(() => Ui.Pages.Contains("report"));
        Close();
        Frame(2);
        Assert.Null(UIManager.Instance.GetUI(UIType.ContainerPhotoPreviewPanel).Alive());
    }

    [Fact]
    public void A_status_has_an_avatar_and_a_ground_of_its_own()
    {
        Tell(Mina, "hello");
        // The state_image makes this post a status. It is published last and therefore shown
        // first.
        Tell(Mina, "at the pier", show: JObject.FromObject(new { state_image = "content/none.webp" }));
        Open(Mina, isFull: true);
        Stand();
        var ground = Views.Box.Camera.Transform.FindDeep("ColorBg").SceneObject.Get<Image>();
        // Kept from before the swipe, to tell afterwards that the plain post has another player
        // and that the one of the status is merely switched off.
        var status = PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer;
        Assert.NotNull(ground.Material);
        Swipe(up: true);
        Stand();
        Assert.NotSame(status, PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer);
        Assert.False(status.m_GameObjet.ActiveSelf);
        Assert.Null(ground.Material);
        Close();
    }

    [Fact]
    public void The_likes_of_a_post_show_with_it_and_neither_below_a_menu_nor_while_another_one_comes()
    {
        string older = Tell(Me, "older"), later = Tell(Me, "later");
        OpenList(new { open_type = All, user_id = Me, show_off_id = later });
        Stand();
        // Bar is null until the phone has been told anything; null equals no pair, so the wait
        // simply goes on.
        Until(() => Bar == (later, true));
        Panel.viewRef.MoreBtnSelf.OnClick.Invoke();
        Until(() => Bar == (later, false));
        Call("systemEventService", "keypressBack", new { });
        Until(() => Bar == (later, true));
        Swipe(up: true);
        Frame(2);
        // Within two frames the phone must have been told to hide the likes. A Bar of null would
        // fail here as well.
        Assert.False(Bar?.IsShown);
        Until(() => Bar == (older, true));
        Close();
    }

    /// <summary>The phone's likes, as it was told last.</summary>
    (string Post, bool IsShown)? Bar => asked.FindLast(one => one.Call == "SceneUiUpdateService/SetBar").Parameters is { } bar
        ? ((string)bar["show_off_id"], (bool)bar["is_show"]) : null;

    [Fact]
    public void Every_kind_of_list_opens_on_the_post_that_was_tapped()
    {
        // The middle post is the one asked for, so a list that always opened at either end would
        // be noticed.
        string[] posts = [Tell(Mina, "one"), Tell(Mina, "two"), Tell(Mina, "three")];
        foreach (string post in posts)
            As(Mina, "api/proxy/content-core-server/showoff/feature", new { show_off_id = post, operate_type = 0 });
        foreach (int type in new[] { LastDay, Featured, All, Footprint, Notice })
        {
            OpenList(new { open_type = type, user_id = Mina, show_off_id = posts[1], show_off_list = posts });
            Stand();
            // The type stands on both sides only so that a failure names the kind of list it
            // happened in.
            Assert.Equal((type, posts[1]), (type, Shown));
            Close();
        }
    }

    [Fact]
    public void A_place_opens_on_the_post_that_led_there()
    {
        JObject there = JObject.FromObject(new { is_show_location = true, custom_location_osm_id = "where only Mina goes" });
        // The first post gets a clone, so that the two don't share one JObject. The page is then
        // opened on the older post, which is the second in the list, and can't pass by showing
        // whatever comes first.
        string first = Tell(Mina, "first", show: (JObject)there.DeepClone()), second = Tell(Mina, "second", show: there);
        Open("ShowOffHistoryDetail", As(Me, "phone/post/place", new { id = first }));
        Stand();
        Assert.Equal(first, Shown);
        Assert.Equal([second, first], Data.GetShowOffIdList());
        Close();
    }

    [Fact]
    public void A_place_says_that_all_posts_were_deleted()
    {
        string only = Tell(Mina, "only", show: JObject.FromObject(new { is_show_location = true, custom_location_osm_id = "where Mina was once" }));
        // Asked for while the post still exists; the page is later opened with these parameters
        // although nothing is left at the place.
        var place = As(Me, "phone/post/place", new { id = only });
        As(Mina, Deletion, new { show_off_id = only });
        Open("ShowOffHistoryDetail", place);
        Until(() => Trouble != null);
        Assert.True(Trouble.viewRef.BgImageShowOffIsDelete.ActiveSelf);
        Close();
    }

    [Fact]
    public void A_picture_leaves_the_title_free()
    {
        string post = Tell(Mina, "look", show: new JObject { ["voice_icon"] = As(Me, "phone/profile", new { user_id = Mina })["profile"] });
        OpenList(new { open_type = All, user_id = Mina, show_off_id = post });
        Stand();
        Frame(10);
        var bubble = Panel.GetInChildren<ShowoffBubble3Mono>().viewRef;
        Assert.True(bubble.Pic.ActiveSelf);
        // Y grows upwards, so the highest corner of the bubble has to stay below the lowest one of
        // the name.
        Assert.True(Corners(bubble.RootDetail.Rect).Max(corner => corner.Y) < Corners(Panel.viewRef.BgName).Min(corner => corner.Y));
        Close();

        // Brings the four corners into world space, because the two rectangles lie under different
        // parents and their local values can't be compared. The order of the corners doesn't
        // matter, as only the highest and the lowest are used.
        static System.Numerics.Vector3[] Corners(RectTransform rect) =>
        [
            .. new[] { rect.Rect.Min, rect.Rect.Max, new(rect.Rect.Min.X, rect.Rect.Max.Y), new(rect.Rect.Max.X, rect.Rect.Min.Y) }
                .Select(corner => System.Numerics.Vector3.Transform(new(corner, 0), rect.LocalToWorld)),
        ];
    }
}
