/*
 * Opens the panels that lie over a room and checks them, with scripted replies from host and
 * server. Shows runs a named page in English and in Chinese, then looks at the picture, at labels
 * that are cut and at the way out; the other tests follow a panel through messages and taps. Begin
 * has to come first: it loads the texts and, through MoveIn, builds the room that Room, Machine
 * and the pages rely on. That room lives in static managers, so a page changes it before opening
 * its panel, while messages go out once the panel is there to hear them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>Panels over a room, in both languages. With KIVORO_PICTURES set they are kept as pictures.</summary>
public partial class RoomPanelTests : WidgetTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// MoveIn uses these ids for the account, the owner, the current room and the room entity
    /// alike. If one of them differed, Machine would look for a room that was never created.
    /// </summary>
    const string Me = "me", Home = "home";

    /// <summary>
    /// The table is static because Names lists its keys before a test object exists, so each entry
    /// gets the running test as t. An entry just brings its panel into the wanted state and leaves
    /// it open; Shows does the general checks afterwards.
    /// </summary>
    static readonly Dictionary<string, Action<RoomPanelTests>> pages = new()
    {
        ["own room"] = t =>
        {
            t.Open(UIType.RoomOperateStatePanel);
            Frame(20);
        },
        ["own room, first boost"] = t =>
        {
            t.Room.RoomExtraData.NoNeedBuffTips510 = false;
            t.Room.PersonalRoomData.SpaceBuffInfo = new() { ExtraList = [new() { Name = "visitor", PropNum = 1 }] };
            t.Open(UIType.RoomOperateStatePanel);
            // First one looks at the room.
            Assert.False(t.Operate.viewRef.SelfBuffBubble.SceneObject.IsActive);
            // The bubble is still hidden after the 15 frames in Open. At thirty frames a second,
            // 250 more are a little over eight seconds, enough for the look at the room to end and
            // the bubble and return button to appear.
            Frame(250);
            Assert.True(t.Operate.viewRef.SelfBuffBubble.SceneObject.IsActive);
            Assert.True(t.Operate.viewRef.SelfReturnBtn.SceneObject.IsActive);
        },
        ["own room, notice"] = t =>
        {
            t.Room.PersonalRoomData.RoomMeta.subject = "Shoes off, please! There's tea in the kitchen 🍵";
            t.Open(UIType.RoomOperateStatePanel);
            t.Tap(t.Operate.viewRef.SelfSubjectBtn);
        },
        ["own room, menu"] = t =>
        {
            t.Open(UIType.RoomOperateStatePanel);
            t.Tap(t.Operate.viewRef.SelfMoreMenuBtn);
            Frame(15);
        },
        ["own room, second bar"] = t =>
        {
            t.Open(UIType.RoomOperateStatePanel);
            t.Tap(t.Operate.viewRef.SelfInteractionBtn);
            Frame(40);
        },
        ["near"] = t =>
        {
            // The selected person and the camera state are set before the panel opens, so that it
            // comes up in its near form. The test of a tap beside somebody starts from this entry
            // too.
            t.Room.CurSelectUserId = "leo";
            t.Machine.CurState = StateType.RoomNearCameraState;
            t.Open(UIType.RoomOperateStatePanel);
        },
        ["load failed"] = t => t.Open(UIType.RoomErrorStatePanel,
            new RoomErrorStatePanelParams { LoadFailed = true, ScreenType = ScreenType.Top }),
        ["too old"] = t => t.Open(UIType.RoomErrorStatePanel,
            new RoomErrorStatePanelParams { IsUpdateApp = true, LaguageKey = "mine_profile_otherprofile_updatespace" }),
        ["private"] = t => t.Open(UIType.RoomErrorStatePanel, new RoomErrorStatePanelParams { IsPrivate = true }),
        ["loading"] = t =>
        {
            t.Open(UIType.PersonalSpaceLoadingPanel, ScreenType.Center_BackBtn);
            // The value stays below 1 on purpose: a full 1 closes the panel within 30 frames, as
            // the test of loading shows, and there would be nothing left to look at. With .6 it
            // stays well beyond the 30 frames that follow.
            Messenger.Broadcast(MsgType.RoomLoadingProgressChanged, .6f);
            Frame(30);
        },
        ["loading above a profile"] = t => t.Open(UIType.PersonalSpaceLoadingPanel, ScreenType.Top),
        ["nothing but the room"] = t => t.Open(UIType.RoomClearScreenPanel, new RoomClearScreenPanelParams { RoomName = "Mia" }),
        ["notice"] = t => t.Open(UIType.RoomSubjectEditPanel),
        ["later"] = t => t.Open(UIType.RoomNotEmptyPosTipsPanel),
        ["version"] = t => t.Open(UIType.RoomVersionCheckPanel, ScreenType.Top,
            LanguageManager.Instance.GetStringForKey("kzone_profile_otherprofile_otherversionlow")),
        ["version in the full window"] = t =>
        {
            // The required version is written into the room's own record here, while the page
            // above leaves the record alone and opens the same panel with ScreenType.Top.
            t.Room.GetRoomInfo<RoomInfoNew>().MinCodeVersion = 3;
            t.Open(UIType.RoomVersionCheckPanel, ScreenType.Center, LanguageManager.Instance.GetStringForKey("mine_profile_otherprofile_updatespace"));
        },
        ["boosts"] = t =>
        {
            (t.Room.PersonalRoomData.current_server_time, t.Room.GetRoomInfo<RoomInfoNew>().weather_stick) = (1, new() { expire_time = 100000, asset_name_key = "Spring rain" });
            BuffItemInfo Boost(string kind, string title, string picture) =>
                new() { Name = kind, Title = title, Text = "Two more drops of energy an hour\u007f2", Icon = t.pictures.Address + picture };
            t.Room.PersonalRoomData.SpaceBuffInfo = new()
            {
                PropList = [Boost("weather_stick", "Weather", "hat_beret.png"), Boost("fertilizer", "Good soil", "hair_buns.png")],
                ExtraList = [Boost("visitor", "Visitors 🌿", "mouth_grin.png")],
            };
            t.Open(UIType.RoomBuffPanel);
            // The icons come from the picture server some frames later, so a picture taken at once
            // would show gaps. Hidden images are left out, as they may never get a sprite and the
            // wait would not end.
            Until(() => t.Panels.CommonLayer.GetAllInChildren<FigmaImage>().Where(i => i.SceneObject.IsActive).All(i => i.Sprite != null));
        },
        ["decoration guide"] = t => t.Open(UIType.RoomEditGuidePanel),
        ["settings"] = t => t.Open(UIType.RoomSettingPanel, Me),
        ["settings of a guest"] = t => t.Open(UIType.RoomSettingPanel, "leo"),
        ["share"] = t => t.Open(UIType.RoomSharePanel),
        ["rooms at hand"] = t =>
        {
            // The first name doubles as the id of the room, so names[0] must exist and differ
            // between the rooms. Several names make a room shared by several people, as with Mina
            // and Theo.
            RoomData.PinRoomInfo Pin(string picture, params string[] names) =>
                new() { SpaceId = names[0], ImageUrl = t.pictures.Address + picture, UserInfoList = [.. names.Select(n => new RoomData.UserInfoList { Userid = n, NickName = n })] };
            // The reply has to be in place before the panel opens and asks for the list.
            t.OnServer(PinList, new RoomData.RoomPinListInfo { LastId = -1, PinRoomInfos = [Pin("hat_beret.png", "Leo 🌿"), Pin("hair_buns.png", "Mina", "Theo"), Pin("mouth_grin.png", "小雨")] });
            t.Open(UIType.RoomPinListPanel);
            // Asking for exactly three active items matters: with a plain check for missing
            // sprites, a list that is still empty would pass and end the wait too early.
            Until(() => t.Panels.CommonLayer.GetAllInChildren<RoomPinListItem>().Where(i => i.SceneObject.IsActive).Select(i => i.viewRef.ImgRoom.Sprite).ToArray() is { Length: 3 } shown && !shown.Contains(null));
        },
        ["no rooms at hand"] = t =>
        {
            t.OnServer(PinList, new RoomData.RoomPinListInfo { LastId = -1 });
            t.Open(UIType.RoomPinListPanel);
            Frame(20);
        },
    };

    /// <summary>Those that people see most are compared.</summary>
    static readonly HashSet<string> kept =
    [
        "own room", "own room, menu", "own room, second bar", "people", "rooms at hand", "dropping by", "boosts", "settings", "seeing out", "private",
        "load failed",
    ];

    const string PinList = "api/proxy/userspace/roommate/pin_list_v2";

    /// <summary>
    /// Set by MoveIn and null before that. Its Address is put in front of the file names, so that
    /// avatars, icons and room pictures load from the local wardrobe folder.
    /// </summary>
    PictureServer pictures;

    RoomDataModule Room => DataManager.Instance.RoomDataModule;
    /// <summary>
    /// Looks the state machine up in the world held by RoomMgr, so it works only after MoveIn has
    /// put the world there and added the component.
    /// </summary>
    CRoomStateMachine Machine => RoomMgr.Instance.ECSRoomWorld.GetCRoomStateMachine(Home);
    /// <summary>
    /// Looked up anew on each use, because a panel may open and close during a test. It gives null
    /// on pages that never open this panel, which WaitForPictures relies on.
    /// </summary>
    RoomOperateStatePanel Operate => Panels.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel);

    /// <summary>
    /// Gives two cases for each page, one per language, so a new entry in either table is tested
    /// without a change here. A name must not stand in both tables: it would be listed twice, and
    /// Shows would run the entry from pages both times.
    /// </summary>
    public static TheoryData<string, string> Names
    {
        get
        {
            var all = new TheoryData<string, string>();
            foreach (string page in pages.Keys.Concat(peoplePages.Keys))
            {
                all.Add(page, "en-US.json");
                all.Add(page, "zh-Hans-SG.json");
            }
            return all;
        }
    }

    /// <summary>
    /// Prepares canvas, texts and room, in this order. Each test calls it before touching Room or a
    /// panel.
    /// </summary>
    void Begin(string language)
    {
        BeginCanvas();
        string texts = Path.Combine(Folder, "texts.json");
        // Both languages are copied to the same file name, so an existing file must be
        // overwritten; otherwise the second language would fail to copy.
        File.Copy(Path.Combine(TestPackage.Repository(), "build", "content", "texts", language), texts, true);
        // The reply with the path must be known before the manager is told to fetch it in the next
        // step.
        Host.On("AppConfig/getLanguageJsonPath", new { path = texts });
        LanguageManager.Instance.GetLanguageJsonPath();
        Frame(2);
        MoveIn();
    }

    /// <summary>
    /// Builds a small room owned by me with one guest, leo, by filling the static managers
    /// directly. Nothing here goes through the real way of entering a room, so whatever a panel
    /// reads must be set in this method or in the page.
    /// </summary>
    void MoveIn()
    {
        pictures = new() { Folder = Path.Combine(TestPackage.Repository(), "build", "content", "server", "wardrobe") };
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me, true_nickname = "Mia" } }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
        // The same world goes to both RoomMgr and RoomEntityFactory. With two different worlds the
        // entity would be created in one and Machine would search the other.
        var world = new ECSRoomWorld(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (world, world, Home);
        // The entity comes before the component, since the component is attached to the room by
        // its id.
        RoomEntityFactory.CreateRoomEntity(Home);
        world.AddRoomComponent<CRoomStateMachine>(Home, nameof(CRoomStateMachine));
        Room.RoomData = new RoomData(new()
        {
            space_info = new() { UserAvatarInfos = [new() { userid = Me }, new() { userid = "leo" }], UserId = Me, UserIdsList = [Me] },
            owned_space_info = new() { SpaceId = Home, SpaceType = 101 },
            space_level_info = new() { SpaceLevel = 3, SpaceLevelIcon = pictures.Address + "hat_beret.png", CurrentEnergyPoints = 1240 }, space_buff_info = new(),
            extra = new() { NoNeed492Tips = true, NoNeedFlowerTips = true, NoNeedFlowerUpgradeTips510 = true, NoNeedFlowerTips510 = true },
            user_list = [new() { userid = Me, nickname = "Mia", profile = pictures.Address + "hair_buns.png" },
                new() { userid = "leo", nickname = "Leo 🌿", profile = pictures.Address + "mouth_grin.png",
                    online_status = new() { status = 1 } }],
        });
        Room.RoomSceneMsg = new() { userId = Me, cameraFovType = 1 };
        // These replies serve the requests that panels may send while they open. A page that needs
        // more, such as the list of rooms, adds its own reply first.
        OnServer("api/proxy/group/scene_group/login", new ChatInfo { group_id = "group" });
        OnServer("api/proxy/userspace/content/listv2", new RoomMessageMsg());
        OnServer("api/proxy/userspace/share/link", new { share_url = "kivoro://room/somebody" });
        OnServer("api/proxy/userspace/has_new_visitor", new { has_visitor = 0 });
        OnServer("api/proxy/userspace/has_energy", new HasEnergyModel());
        OnServer("api/proxy/userspace/secretshop/new_refresh", new { has_new_refresh = 0 });
    }

    /// <summary>
    /// Waits until the room icon and both avatars of the operate panel have their sprites, so that
    /// pictures come out the same each time. Returns at once when that panel isn't open.
    /// </summary>
    void WaitForPictures()
    {
        if (Operate?.viewRef is not { } shown)
            return;
        List<Image> images = [shown.RoomIcon,
            .. new[] { shown.Avatar1, shown.Avatar2 }.Select(a => a.Transform.Find("profile").Get<Image>())];
        // The portrait belongs to a card that may be hidden. It is waited for only while the card
        // is shown, since a hidden one need not load and would hold up the test.
        if (shown.AvatarCardRoot.ActiveSelf)
            images.Add(shown.HeadPortrait);
        Until(() => images.All(i => i.Sprite != null));
    }

    /// <summary>
    /// Shows the panel and gives it 15 frames, half a second, to build and settle. A test that
    /// counts frames exactly calls ShowUI itself instead.
    /// </summary>
    void Open(UIType panel, params object[] args)
    {
        Panels.ShowUI(panel, args);
        Frame(15);
    }

    /// <summary>
    /// Follows one notice through a refusal and a success. After the refusal the typed text must
    /// survive closing the panel; after the success there is nothing left to send, so the button is
    /// off again.
    /// </summary>
    [Fact]
    public void A_notice_that_was_refused_is_there_to_be_tried_again_until_it_has_arrived()
    {
        const string subject = "api/proxy/userspace/space/updatesubject";
        Expect(subject);
        Begin("en-US.json");
        Open(UIType.RoomSubjectEditPanel);
        // The host reports typed text together with its length: "Tea at five" has 11 characters,
        // spaces included.
        Host.Event("kInputWidgetTextChangedNotification", new { input_text = "Tea at five", input_count = 11 });
        Frame(2);
        Press();
        // The request did go out, though no reply has been set for it yet. Without this check, a
        // press that did nothing would look like a refusal.
        Assert.Contains(subject, Requests);
        Editor.Close();
        Until(() => Editor == null);
        Open(UIType.RoomSubjectEditPanel);
        // The button is active without any new typing, which shows that the refused text has been
        // kept and still differs from the room's subject.
        Assert.True(Editor.viewRef.OkBtnBlack.SceneObject.IsActive);
        OnServer(subject, new { });
        Press();
        Until(() => Editor == null);
        Assert.Equal("Tea at five", Room.PersonalRoomData.RoomMeta.subject);
        Open(UIType.RoomSubjectEditPanel);
        Assert.False(Editor.viewRef.OkBtnBlack.SceneObject.IsActive);

        void Press()
        {
            Tap(Editor.viewRef.OkBtnBlack);
            Frame(10);
        }
    }

    /// <summary>
    /// Becomes null when the panel has closed; the waits above use that to tell when closing is
    /// complete.
    /// </summary>
    RoomSubjectEditPanel Editor => Panels.GetUI<RoomSubjectEditPanel>(UIType.RoomSubjectEditPanel);

    /// <summary>
    /// Runs one page in one language. With the environment variable set, the picture is written to
    /// that folder and not compared; otherwise it is compared for English pages listed in kept. The
    /// checks for cut text, wide windows and the way out follow in either case.
    /// </summary>
    [Theory, MemberData(nameof(Names))]
    public void Shows(string page, string language)
    {
        Begin(language);
        var back = Show("""{ "name": "Room", "rect": { "stretch": [0, 0, 0, 0] }, "components": [{ "type": "Image", "Color": "#E9B9A0" }, { "type": "ColorFade", "From": "#F7D9C4", "To": "#D9A58F" }] }""");
        (pages.GetValueOrDefault(page) ?? peoplePages[page])(this);
        WaitForPictures();
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, $"room, {page}, {language[..2]}.png"),
                Drawing.TakePicture(null, null).EncodePng());
        else if (language == "en-US.json" && kept.Contains(page))
            Kept.KeptPicture.Check(Drawing.TakePicture(null, null).EncodePng(), "room, " + page);
        // A label counts as cut when it is visible, has no means of its own to fit (wrapping,
        // automatic size, ellipsis) and needs over one unit more than it has. In a label 100 wide,
        // a text of 101 passes and one of 101.5 is reported by name.
        var cut = Panels.CommonLayer.GetAllInChildren<Label>().Where(l =>
            l.SceneObject.IsActive && !l.Wrap && !l.AutoSize && l.Overflow != TextOverflow.Ellipsis
            && l.PreferredWidth > l.Rect.Rect.Width + 1).Select(l => $"{l.Name}: {l.Text}");
        Assert.Empty(cut);
        CheckWide($"room, {page}, {language[..2]}");
        // There the camera goes back, which this room lacks.
        if (page != "near")
            CheckWayOut();
    }

    /// <summary>
    /// Each row sets the expected reason together with one that ranks below it, so the rows
    /// together fix the order: later, private, kicked out, blocked, account state, load failed,
    /// update. When a reason is added, it needs a row that sets it against its neighbour.
    /// </summary>
    public static TheoryData<RoomErrorStatePanelParams, string> Reasons => new()
    {
        { new() { IsLater = true, IsPrivate = true, LoadFailed = true }, "BgImageIsLater" },
        { new() { IsPrivate = true, IsKickOut = true }, "BgImageIsPrivate" },
        { new() { IsKickOut = true, IsBlock = true }, "BgImageIsKickOut" },
        { new() { IsBlock = true, AccountState = AccountState.Cancelled }, "BgImageIsBlock" },
        { new() { AccountState = AccountState.Cancelled, LoadFailed = true }, "BgImageCancelled" },
        { new() { AccountState = AccountState.SuspendedPermanently, LoadFailed = true }, "BgImageSuspendedPermanently" },
        { new() { LoadFailed = true, IsUpdateApp = true }, "BgImageLoadFailed" },
        { new() { IsUpdateApp = true, LaguageKey = "room_notice" }, "RoomCommonError" },
    };

    [Theory, MemberData(nameof(Reasons))]
    public void One_reason_shows_and_a_newer_one_takes_its_place(RoomErrorStatePanelParams error, string shown)
    {
        Begin("en-US.json");
        // Starts with another reason on show, so the test also proves that the old group is
        // switched off when the message brings the new one.
        Open(UIType.RoomErrorStatePanel, new RoomErrorStatePanelParams { IsBlock = true });
        Messenger.Broadcast(MsgType.RefreshRoomErrorStatePanel, new object[] { error });
        var bar = Panels.GetUI<RoomErrorStatePanel>(UIType.RoomErrorStatePanel).viewRef.BarContent.Transform;
        // Goes through the direct children by their own active flag. Comparing the whole list with
        // a single name fails for a second visible group as well as for a wrong one.
        var groups = Enumerable.Range(0, bar.ChildCount).Select(bar.GetChild).Where(c => c.SceneObject.ActiveSelf);
        Assert.Equal([shown], groups.Select(g => g.Name));
    }

    /// <summary>
    /// At thirty frames a second, full progress must end the loading within 30 frames. Half
    /// progress must not end it after 4.8 seconds, which is 144 frames, but must have done so by
    /// frame 174.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(.5f, 4.8f)]
    public void Loading_ends_when_all_is_there_or_a_while_after_the_servers_answer(float progress, float seconds)
    {
        Begin("en-US.json");
        int ended = 0;
        Messenger.AddListener(MsgType.RoomLoadingOutTime, () => ended++);
        Panels.ShowUI(UIType.PersonalSpaceLoadingPanel, ScreenType.Center);
        // More than five seconds pass without any progress and nothing ends, so the time limit
        // runs from the first message and not from the opening of the panel.
        Frame(160);
        Assert.Equal(0, ended);
        Messenger.Broadcast(MsgType.RoomLoadingProgressChanged, progress);
        Frame((int)(seconds * 30));
        Assert.Equal(0, ended);
        Frame(30);
        Assert.Equal(1, ended);
        Assert.Null(Panels.GetUI(UIType.PersonalSpaceLoadingPanel));
    }

    [Fact]
    public void A_tap_beside_somebody_seen_from_near_leads_back()
    {
        Begin("en-US.json");
        pages["near"](this);
        // Starts as null, so that the check for false fails also when no message arrives.
        bool? near = null;
        Messenger.AddListener<bool, Transform>(MsgType.ChangeRoomNearCameraState, (isNear, _) => near = isNear);
        Messenger.Broadcast(MsgType.RoomClickEmpty);
        Assert.False(near);
        Assert.Null(Panels.GetUI(UIType.RoomClearScreenPanel));
    }

    /// <summary>
    /// Each tap on empty space undoes one thing: first the open notice, then the menu. Only a tap
    /// with nothing left to fold clears the screen, and a tap on the cleared screen brings the
    /// panel back.
    /// </summary>
    [Fact]
    public void Taps_beside_everything_fold_what_is_open_then_clear_the_screen()
    {
        Begin("en-US.json");
        Room.PersonalRoomData.RoomMeta.subject = "Tea at five";
        Open(UIType.RoomOperateStatePanel);
        WaitForPictures();
        Tap(Operate.viewRef.SelfSubjectBtn);
        Messenger.Broadcast(MsgType.RoomClickEmpty);
        Assert.False(Operate.viewRef.SelfSubjectGroup.ActiveSelf);
        Tap(Operate.viewRef.SelfMoreMenuBtn);
        Messenger.Broadcast(MsgType.RoomClickEmpty);
        Assert.False(Operate.viewRef.SelfCard.SceneObject.ActiveSelf);
        // Two taps have been used up by folding, so the screen must not have been cleared so far.
        Assert.Null(Panels.GetUI(UIType.RoomClearScreenPanel));
        Messenger.Broadcast(MsgType.RoomClickEmpty);
        Frame(15);
        Assert.True(Operate.IsHideInScreen());
        Tap(Panels.GetUI<RoomClearScreenPanel>(UIType.RoomClearScreenPanel).viewRef.BgButton);
        Frame(15);
        Assert.False(Operate.IsHideInScreen());
        Assert.True(Operate.SceneObject.IsActive);
    }

    /// <summary>
    /// A Latin letter counts as one and a Chinese character as two. With a width of 3, the first
    /// character of "房间" fits and the second would make 4. The plant after "ab" doesn't fit either
    /// and is dropped whole, though it takes two chars in a string. A name that fits exactly gets
    /// no dots.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 3, "abc...")]
    [InlineData("abc", 3, "abc")]
    [InlineData("房间", 3, "房...")]
    [InlineData("ab🌿", 3, "ab...")]
    public void Names_are_cut_by_width(string name, int width, string expected) => Assert.Equal(expected, RoomHelper.TrimText(name, width));
}
