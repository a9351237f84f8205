/*
 * Opens dialogs, panels and loose prefabs one by one over a garden page and checks what is drawn.
 * The pages table maps a name to the action that builds that page; Names turns its keys into test
 * cases, and Shows prepares the canvas, the texts and the background before it runs the action and
 * takes the picture. Actions that need wardrobe or action pictures start a PictureServer in the
 * pictures field. That field also tells Shows to skip the comparison with a kept picture, and
 * makes Dispose wait for open requests before it stops the server.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Modules.Common.Player.Bubble;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace HotUpdate.Tests;

/// <summary>
/// Every dialog as the program opens it, over a page with people. With KIVORO_PICTURES set the pictures are kept in that folder.
/// </summary>
public class DialogGalleryTests : WidgetTest, IClassFixture<HiddenWindow>
{
    static readonly Action nothing = () => { };

    /// <summary>
    /// The key is the test case's name and part of the picture's file name, so it may hold only
    /// characters a file name allows, and renaming it changes which kept picture is compared. The
    /// table is static while the canvas and the picture server belong to one test, so an action
    /// gets the running test as its argument.
    /// </summary>
    static readonly Dictionary<string, Action<DialogGalleryTests>> pages = new()
    {
        ["confirm"] = t => t.Open(UIType.CommonConfirmPanel3, "Leave the garden party?", nothing, nothing, "Leave", "Stay"),
        ["confirm waiting"] = t =>
        {
            t.Open(UIType.CommonConfirmPanel3, "Give this jacket to Leo? He'll find it in his wardrobe.", nothing, nothing, "Give", "Keep it");
            var panel = t.Panels.GetUI<CommonConfirmPanel3>(UIType.CommonConfirmPanel3);
            // The loading callback has to be set before the tap: it makes the button wait instead
            // of closing the panel, and the waiting look is what this page is for.
            panel.SetConfirmLoading(nothing);
            t.Tap(panel.viewRef.ConfirmBtn);
        },
        ["dialog"] = t => t.Open(UIType.CommonDialogPanel2, new DialogActionParamWithIconText
        {
            IconText = "🌸", TitleKey = "settings_visual_quality_dialog_download_title", DescKey = "settings_visual_quality_dialog_download_message", DescParams = ["48 MB"],
            RightBlackBtn = new() { Key = "settings_visual_quality_dialog_download_button_confirm", TextColor = Color.White },
            LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_think", TextColor = Color.Black },
        }),
        ["dialog with picture"] = t => t.Open(UIType.CommonDialogWithImage, CommonDialogWithImageParams.CreateARSpeedingDialogParam(nothing, nothing)),
        ["actions fixed"] = t => t.Open(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.All, nothing, nothing),
        ["actions"] = t => t.Open(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.NewMod, new List<CommonHandlePanel.ActionItem>
        {
            new() { BtnKey = "Show on my page" }, new() { BtnKey = "Only for friends" }, new() { BtnKey = "Take it down", isNormalColor = false },
        }),
        ["actions with mark"] = t => t.Open(UIType.CommonHandlePanel2,
            new ActionParam { Key = "Everyone", TextColor = Color.Parse("#3B2A3A") },
            new ActionParam { Key = "Friends only", TextColor = Color.Parse("#3B2A3A"), IsSelected = true },
            new ActionParam { Key = "Only me", TextColor = Color.Parse("#3B2A3A") }),
        ["no connection"] = t => t.Template("commonPanel/CommonNetErrorPanel"),
        ["toast"] = t => t.Template("commonPanel/CommonToastPanel", ("Txt_Content", "Leo saved you a seat")),
        ["player"] = t => t.Template("commonPanel/CommonPlayerInfoDialog", ("Txt_PlayerName", "Leo 🌿"), ("Txt_Note", "Mostly in the garden")),
        ["message"] = t => t.Template("messageBox/UIMessageBox", ("txtMsg", "Mia and two others are in your room")),
        ["loading"] = t => t.Open(UIType.CommonLoadingPanel),
        ["fault"] = t => t.Open(UIType.DefaultFaultPanel),
        ["board game closed"] = t => t.Template("ludoGame/LudoDefaultFaultPanel"),
        ["tips"] = t =>
        {
            void Tip(float x, float y, UIBubbleParam param)
            {
                var tip = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/UINoticeBubbleItem.prefab").Get<UINoticeBubbleItem>();
                tip.Transform.SetParent(t.Panels.CommonLayer, keepWorld: false);
                tip.Get<RectTransform>().AnchoredPosition = new(x, y);
                tip.SetTheNotice(param, -1);
            }
            Tip(-340, 480, new() { theText = "Tap here to save what you're wearing", theAddType = TheAddType.Add2Right });
            Tip(-190, 200, new() { theText = "Plant something!" });
            Tip(-260, -100, new() { theText = "Your friends see this line under your name. Keep it short, they read it on the go.", VerticalDir = ArrowVerticallDirection.Top, TxtMaxLine = 2, theAddType = TheAddType.Add2Double, theSpace = 0, isShowEffect = false });
        },
        ["guide"] = t =>
        {
            t.Open(UIType.CommonOnboardingPanel);
            var panel = t.Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel);
            panel.SetBgColor(OnboardingStepStatus.InProgress);
            // Finds the thing to point at by its name on the common layer, where Behind has
            // already put the garden. First throws when nothing has that name, so renaming "Save"
            // or "Say" there breaks this page.
            OnboardingMaskItem Item(string name, int type, bool hand) => new()
            {
                TargetTransform = t.Panels.CommonLayer.GetAllInChildren<RectTransform>().First(r => r.Name == name), MaskType = type, WithHandIcon = hand,
                PaddingLeft = 14, PaddingRight = 14, PaddingTop = 14, PaddingBottom = 14,
            };
            panel.InitOnboarding(new() { TipTextKey = "Say hello! Everyone in the garden can read it.", MaskItems = [Item("Save", 1, true), Item("Say", 0, false)] });
        },
        ["posts"] = t =>
        {
            t.Bubble(new BubblePlayerName(), -180, -330, new() { NameInfo = new() { NickName = "Mia", ShowTag = true } });
            t.Bubble(new BubblePlayerName(), 180, -330, new() { NameInfo = new() { NickName = "Ivy" } });
            t.Bubble(new BubbleInteraction(), 190, 190, new());
            var post = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "commonItem/Bubble/ShowOffBubble3.prefab").Get<ShowoffBubble3Mono>();
            post.Transform.SetParent(t.Panels.CommonLayer, keepWorld: false);
            post.Transform.LocalScale = new(1);
            post.Get<RectTransform>().AnchoredPosition = new(-340, 120);
            post.SetText("A walk by the river?", ["river"]);
        },
        ["other posts"] = t =>
        {
            // A string goes in as it stands, anything else is written as JSON: "Picnic day" stays
            // plain, while the object with content_text becomes a JSON text.
            PostModel Post(PostDataType type, object content) => new() { ContentType = type, UserId = "mia", ContentId = "c", ContentData = content as string ?? Json.Write(content) };
            t.Bubble(new BubbleText(), -150, 400, new() { contentProvider = Post(PostDataType.Text, new { content_text = "Who has seen my other sock? It has stars on it." }) });
            t.Bubble(new BubbleSmallInteraction(), 250, 400, new() { Type = PostDataType.Photo });
            t.Bubble(new BubbleEvent(), -180, 210, new());
            t.Bubble(new BubbleFieldTheme(), 190, 230, new() { contentProvider = Post(PostDataType.Text, "Picnic day") });
            t.Bubble(new BubbleContentSensitive(), -180, 60, new());
            t.Bubble(new BubbleUnsupported(), 190, 30, new());
        },
        ["chat"] = t =>
        {
            // Setting pictures also takes this page out of the comparison with kept pictures in
            // Shows.
            t.pictures = new() { Folder = Path.Combine(TestPackage.Repository(), "build", "content", "server", "actions") };
            float y = 420;
            // Adds one line of the chat and moves y down by 112 for the next. The pivot decides
            // which edge is held: one's own lines hang by their right edge at 335, those of others
            // by their left edge at -335, so longer text grows towards the middle. A null text or
            // colour leaves what the prefab has.
            CommonChatBubbleItem Line(string text, bool isMine, string color = null)
            {
                var line = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "floating/prefab/Item/CommonChatBubbleItem.prefab").Get<CommonChatBubbleItem>();
                line.Transform.SetParent(t.Panels.CommonLayer, keepWorld: false);
                line.rectTransform.Pivot = new(isMine ? 1 : 0, 1);
                line.rectTransform.AnchoredPosition = new(isMine ? 335 : -335, y);
                if (text != null)
                    line.SetTextContent(text);
                if (color != null)
                    line.SetBackgroundColor(color);
                y -= 112;
                return line;
            }
            Line("You came! Sit with us?", false);
            Line("Always. Look what I'm wearing", true, "#FFC94D");
            // The two lines stand at 420 and 308, which leaves y at 196; the extra 20 puts the
            // picture at 176.
            y -= 20;
            var picture = Line(null, true).SetIsImageContent(true, new(260, 260)).SetImageContent(t.pictures.Address + "card_heart.png", false);
            // The picture comes from the server some frames later, and without this wait the page
            // could be drawn without it.
            Until(() => picture.ImgContent.Sprite != null);
        },
        ["picture quality"] = t =>
        {
            HostEndpoint.Store.SaveString("key_quality_setting", """{"quality_level":3}""");
            t.Open(UIType.QualitySettingPanel);
            var page = t.Panels.GetUI<QualitySettingPanel>(UIType.QualitySettingPanel);
            // The download part is filled by hand, as no download runs here. The numbers agree
            // with each other: 20 of 48 MB is about 42%.
            page.viewRef.DownloadRoot.SetActive(true);
            page.viewRef.Progress.Value = 42;
            page.viewRef.ProgressTxt.Text = "20 MB/48 MB";
            page.viewRef.ProgressValueTxt.Text = "42%";
        },
        ["seats"] = t =>
        {
            t.pictures = new() { Folder = Path.Combine(TestPackage.Repository(), "build", "content", "server", "wardrobe") };
            var row = t.Show("""{ "name": "Row", "rect": { "anchors": [0, 0, 1, 0], "pivot": [0.5, 0], "size": [0, 420] }, "components": [{ "type": "Image", "Color": "#FFF7F1", "Radii": [0, 62, 62, 0] }, { "type": "HorizontalLayout", "Spacing": 24, "Alignment": "MiddleCenter" }] }""");
            // The picture's file name serves as the member's Uid as well. Without a picture
            // SetData isn't called, so the last seat shows what Init alone leaves: an empty place.
            LudoAvatarStateItem Seat(int role = 0, bool ready = false, string picture = null)
            {
                var seat = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/LudoAvatarStateItem.prefab").Get<LudoAvatarStateItem>();
                seat.Transform.SetParent(row.Transform, keepWorld: false);
                seat.Init(nothing, 0, nothing);
                if (picture != null)
                    seat.SetData(new Kivoro.Liveroom.Protobuf.Member { Uid = picture, Role = role, Player = new() { IsPrepare = ready }, UserInfo = new() { Profile = t.pictures.Address + picture } });
                return seat;
            }
            var first = Seat(1, false, "hair_buns.png");
            first.SetIsOpenMic(true);
            first.SetVoiceVolume(0.6f);
            Seat(0, true, "mouth_grin.png");
            var waiting = Seat(0, false, "hat_beret.png");
            waiting.SetMonochrome(true);
            Seat();
            // Avatars arrive over the server, so the page waits until those of the first and the
            // grey seat are switched on.
            Until(() => waiting.viewRef.RImgAvatar.SceneObject.ActiveSelf && first.viewRef.RImgAvatar.SceneObject.ActiveSelf);
        },
        ["action menu"] = t =>
        {
            // Sheet has to come first, since it registers the "menus" and "cards" answers that
            // SetData names on the next line.
            var menu = t.Sheet("parts/CommonAnimCategoryItem").GetInChildren<CommonAnimCategoryItem>();
            menu.SetData(new() { CommonAnimCategoryListUrl = "menus", CommonAnimCategoryAssetListUrl = "cards" });
            WaitForCards(menu.viewRef.ScrollRect);
            // The ids are those Card makes, "1 top 2" for the third top and "1 top 5" for the
            // sixth. The cards must have arrived before their state can be refreshed, hence the
            // wait above.
            menu.RefreshAssetItemState(["1 top 2"], ["1 top 5"]);
            Frame(10);
        },
        ["boats, a question"] = t => t.Open(UIType.FloatingExchangeAnswerPanel, new List<FloatingQuestionModel>
        {
            new() { QuestionDesc = "You may go back to one day", Choices = [new() { Value = "A", Desc = "🌊@To see it once more" }, new() { Value = "B", Desc = "🛠️@To change something that I have never told anybody about" }] },
        }, (Action<FloatingQuestionModel>)(static _ => { })),
        ["boats, the last minute"] = t => t.Open(UIType.FloatingPublicWarningDialog, new FloatingPublicWarningDialog.PublicWarningDialogData { CountDown = 60 }),
        ["boats, more of them"] = t => t.Open(UIType.EnableVipDialog, new FloatingMsg.FloatingEnvironmentInfo { RouteList = [new() { VipRouteCount = 30, DefaultRouteCount = 10 }] }, nothing),
        ["boats, somebody asks"] = t => t.Open(UIType.FloatingInviteDialog, new FloatingInviteDialog.DialogFloatingInviteDialogParam
        {
            DescKey = "world_floating_matching_popup_invite_time", Tags = ["floating_liking_ghost_stories", "floating_liking_tea", "floating_liking_the_sea"],
            FloatingStateInfo = new() { StartTime = ServerTimeTool.GetServerTime() * 1000, DisclosureLeftTime = 240 },
        }),
        ["boats, a play tonight"] = t => t.Open(UIType.FloatingActivityDesDialog, new FloatingActivityDesDialog.DialogFloatingActivityParam
        {
            CampaignId = FloatingActivityType.Script, ShowTxtClosingPrompt = true,
            Msg = new() { Title = "floating_campaign_script", TimeTip = "floating_campaign_time", Content = "floating_campaign_script_text", CampaignJson = new() { ScriptDetails = ["One draws a part", "and its costume", "and says its lines"] } },
        }),
        ["boats, who one will be"] = t =>
        {
            // The cast gives the lambda a delegate type; Open takes plain objects, from which the
            // compiler can't infer one.
            t.Open(UIType.FloatingCharacterSelectDialog, t.Parts("The captain", "The bear", "The detective", "The star", "The cat burglar"), (Action<RoleInfo>)(static _ => { }));
            var bubbles = t.Panels.GetUI<FloatingCharacterSelectDialog>(UIType.FloatingCharacterSelectDialog).viewRef.FloatingDramaAvatars;
            // Waits for a sprite in all the bubbles, so a bubble that got no role with a picture
            // would keep this from ending. Parts gives five roles, one for each of its pictures.
            Until(() => Array.TrueForAll(bubbles.bubbleAvatars, static picture => picture.Sprite != null));
        },
        ["boats, the end"] = t => t.Open(UIType.FloatingSettlementDialog, new FloatingSettlementDialog.DialogFloatingSettlementParam
        {
            DescKey = "world_floating_matching_end_popup_time", Duration = 754,
            FloatingStateInfo = new()
            {
                RouteType = FloatingConst.Voice, User1 = new() { Uid = DataManager.GetMyUid(), DisclosureStatus = 1 }, User2 = new() { Uid = "mia", NickName = "Mia", Gender = 2, DisclosureStatus = 1 },
            },
        }),
        ["what fills the memory"] = _ =>
        {
            new SceneObject("debug").Add<UIDebug>();
            // The key stays down for two frames so that code polling the input can see it, and is
            // let go again so that it isn't still held in the frames after.
            Input.FeedKey(Key.F3, true);
            Frame(2);
            Input.FeedKey(Key.F3, false);
        },
        ["tabs"] = t =>
        {
            GlobalNet.imageDomain = "";
            string[] menus = ["Emotions", "Dances", "Together"];
            // Makes one row of tabs of the kind T, with a tab for each menu, and lets fill set
            // each one up, as the kinds take different data. The second tab is switched on last,
            // when all of them have their data. Rows are 90 high and their tops 110 apart, which
            // leaves 20 between them.
            void Row<T>(float top, System.Action<T, ListItem, int> fill) where T : Component
            {
                var row = t.Show($$"""{ "rect": { "size": [700, 90], "position": [0, {{top}}] }, "components": [{ "type": "Image", "Color": "#FFF7F1", "Radius": 45 }, "CustomToggleGroup", { "type": "HorizontalLayout", "Spacing": 10, "Alignment": "MiddleCenter" }] }""").Get<CustomToggleGroup>();
                row.EnsureSize<T>(menus.Length);
                for (int i = 0; i < menus.Length; i++)
                    fill(row.GetChild<T>(i), new() { nameKey = menus[i] }, i);
                row.Toggles[1].IsOn = true;
            }
            System.Action<MenuBaseItem, int> chosen = (_, _) => { };
            System.Action<MenuBaseItem> only = _ => { };
            Row<ToggleTextItem>(500, (tab, menu, i) => { tab.SetData(menu, chosen, i); tab.SetLabelByNameKey(); });
            Row<ToggleTextItem2>(390, (tab, menu, i) => { tab.SetData(new CommonAnimTextItemParam { item = menu, index = i }); tab.SetLabelByNameKey(); });
            Row<ToggleTextItem3>(280, (tab, menu, i) => tab.SetData(menu, chosen, i, 28));
            Row<PSChildTextItem>(170, (tab, menu, _) => tab.SetData(menu, only));
            Row<ToggleTextItem4>(60, (tab, menu, i) => tab.SetData(new PlimmoEditMenuItem { nameKey = menu.nameKey }, chosen, i, 28));
            Row<ToggleTextItem5>(-50, (tab, menu, i) => tab.SetData(new PlimmoEditMenuItem { nameKey = menu.nameKey }, null, i, 28));
        },
        ["event note"] = t =>
        {
            // The prefab is found through the same table of addresses by UIType, but made directly
            // and given its data by hand instead of going through ShowUI.
            var note = ResourcesMgr.InstantiateSync(UITypeConst.Folder + UITypeConst.UIUrl[UIType.PostItNotes] + ".prefab");
            note.Transform.SetParent(t.Panels.CommonLayer, keepWorld: false);
            note.Get<PostItNotes>().SetData(new PostItNotesParam
            {
                ButtonType = PostItNotesBtnType.Both,
                RightBlackBtn = new() { Key = "Join in", TextColor = Color.White }, LeftWhiteBtn = new() { Key = "Maybe later", TextColor = Color.Black },
                PostItNoteDetail = new EventPostRequestParam { TitleDetail = "Picnic by the pond 🧺", DescribeDetail = "Bring a blanket. Leo brings the lemonade.", MemberDetail = "4/10" },
            });
        },
        ["cards of props"] = t =>
        {
            t.ServePictures();
            var wardrobe = new Wardrobe();
            // The cards carry bare file names, so the image domain has to be the server's address,
            // which exists only after ServePictures.
            GlobalNet.imageDomain = t.pictures.Address;
            t.Cells<ShowOffPropItem>(9, 150, (cell, i) =>
            {
                // The index picks the state, so that one grid shows them all: 1 and 2 set one flag
                // each, 3 the opacity, 7 has no data and 8 is in its loading state. The rest are
                // ordinary cards.
                cell.SetData(null, i == 7 ? null : wardrobe.GetAssetItemData(0, i), null, i == 1, i == 2, i == 8 ? ShowOffPropItem.State.LoadingTips : ShowOffPropItem.State.Normal);
                cell.SetOpacity(i == 3);
            });
            // Seven of the nine cells get a picture: the one without data and the loading one show
            // none. Changing the states above changes this number.
            Until(() => t.Panels.CommonLayer.GetAllInChildren<ShowOffPropItem>().Count(c => c.viewRef.Image.SceneObject.IsActive) == 7);
        },
        ["menu of three levels"] = t =>
        {
            // Sheet also starts the picture server, so it must run before pictures.Address is read
            // below.
            var menu = t.Sheet("parts/MultiLevelScrollAreaWidget").GetInChildren<MultiLevelScrollAreaWidget>();
            var wardrobe = new Wardrobe();
            GlobalNet.imageDomain = t.pictures.Address;
            menu.Init(wardrobe, null, (cell, i, _) => cell.Get<CommonAnimAssetItem>().SetData(UIType.None, wardrobe.GetAssetItemData(0, i), null, false, false, false, i % 3 == 0, PropItemState.Normal), null, null);
            // An entry without children gets an empty list, not null.
            ListItem Menu(int id, string name, params ListItem[] children) => new() { menuId = id, nameKey = name, child_list = [.. children] };
            menu.CategoryListCallBackMethod(new() { list = [Menu(1, "Mine"), Menu(2, "Shop", Menu(3, "New"), Menu(4, "Tops", Menu(5, "Spring"), Menu(6, "Autumn")) ) ] });
            Frame(2);
            // Index 1 is the second entry: first "Shop", which opens the second level, then "Tops"
            // there, which has "Spring" and "Autumn" below it. The frames before let the entries
            // be made.
            t.Tap(menu.viewRef.FirstContent.GetAllInChildren<CommonAnimTextItem>()[1]);
            t.Tap(menu.viewRef.SecondContent.GetAllInChildren<CommonAnimTextItem>()[1]);
            WaitForCards(menu.viewRef.ScrollRect);
            // Gives the list a push and lets it run for sixty frames, so the picture shows the
            // cards after scrolling.
            menu.viewRef.ScrollRect.Velocity = new(0, 9000);
            Frame(60);
        },
    };

    /// <summary>Rows of one kind of cell.</summary>
    void Cells<T>(int count, float size, System.Action<T, int> fill) where T : Component
    {
        // The grid goes on the common layer, over the garden. Cell size and gap come from here and
        // not from the prefab.
        var grid = new SceneObject("Grid", Panels.CommonLayer, ui: true).Add<GridLayout>();
        ((RectTransform)grid.Transform).Stretch(40, 40, 40, 500);
        (grid.CellSize, grid.Spacing) = (new(size, size), new(20, 20));
        for (int i = 0; i < count; i++)
        {
            // The prefab is looked up by the type of the cell, so T needs an entry in GetPrefabUrl
            // and its component on the prefab's root, where Get looks for it.
            var cell = ResourcesMgr.InstantiateSync(UITypeConst.Folder + UITypeConst.GetPrefabUrl(typeof(T)) + ".prefab");
            cell.Transform.SetParent(grid.Transform, false);
            fill(cell.Get<T>(), i);
        }
    }

    /// <summary>
    /// Stands in for the panel that feeds the menus, with the wardrobe's pictures on disk as cards.
    /// The menu id is ignored throughout, so whichever menu is chosen shows the same cards.
    /// </summary>
    sealed class Wardrobe : IUIMenuPanelMod
    {
        /// <summary>
        /// Directory.GetFiles throws when the folder is missing, so the wardrobe pictures have to
        /// be built before a page makes one of these.
        /// </summary>
        readonly string[] files = Directory.GetFiles(Path.Combine(TestPackage.Repository(), "build", "content", "server", "wardrobe"), "*.png");

        public int GetAssetListCount(int menuId) => files.Length;
        public long GetMenuLastId(int menuId) => -1;
        public void SetDefaultSelectedMenuType(int menuType) { }
        public void SetDefaultSelectedMenuId(int menuId) { }
        public int GetMenuType(int menuId) => 0;
        public long GetMenuVersion(int menuId) => 0;
        /// <summary>
        /// The index must be below GetAssetListCount. It also sets how many objects the card's
        /// content holds: none for card 0, four for card 4, so neighbouring cards differ in more
        /// than their picture. The array of nulls is there only to be counted off into new objects.
        /// </summary>
        public BaseUIItemInfo<BaseItemInfo> GetAssetItemData(int menuId, int index) =>
            new CommonAnimAssetItemInfo { cardType = UICardOrItemType.Free, thumbPath = Path.GetFileName(files[index]), itemList = [new() { contentList = [new() { objectList = [.. new ObjectItemInfo[index].Select(_ => new ObjectItemInfo())] }] }] };
    }

    /// <summary>
    /// Public and static because xUnit reads it through MemberData before there is a test instance.
    /// </summary>
    public static TheoryData<string> Names => [.. pages.Keys];

    [Fact]
    public void The_garden_behind_the_pages_shows()
    {
        BeginCanvas();
        Behind();
        Frame(2);
        // A plain fill has a single colour. More than a hundred means that the garden was really
        // drawn, which the pages rely on for their background.
        Assert.True(Drawing.TakePicture(null, null).Pixels.Distinct().Count() > 100);
    }

    [Theory, MemberData(nameof(Names))]
    public void Shows(string page)
    {
        // The order matters: the texts are read before a page looks up its keys, and the garden is
        // put down first so that the page's action can lie over it and find things in it.
        BeginCanvas();
        ReadTexts();
        Behind();
        Frame(2);
        pages[page](this);
        // Together with the 12 frames in Open a dialog has had 27 by the time of the picture.
        Frame(15);
        var picture = Drawing.TakePicture(null, null);
        // With a folder given the picture is only written, never compared, and the folder is made
        // when it's missing. Otherwise it is compared, unless the page used the picture server.
        if (PictureFolder is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, "panel, " + page + ".png"), picture.EncodePng());
        // Clothes and people look different with each new piece.
        else if (pictures == null)
            Kept.KeptPicture.Check(picture.EncodePng(), "panel, " + page);
        // Take stops the count at 200 distinct colours, so a rich picture isn't read to its end.
        // This check holds for pages that aren't compared, too.
        Assert.True(picture.Pixels.Distinct().Take(200).Count() == 200, "almost nothing to see");
        CheckWide("panel, " + page);
        CheckWayOut();
    }

    /// <summary>
    /// Null when the variable isn't set; both users treat an empty value the same way.
    /// </summary>
    static string PictureFolder => Environment.GetEnvironmentVariable("KIVORO_PICTURES");

    /// <summary>A garden, with people in it when the pictures are for looking at.</summary>
    void Behind()
    {
        var page = (SceneObject)EngineObject.Instantiate(Read(File.ReadAllText(Path.Combine(TestPackage.Repository(), "content", "gallery", "behind.prefab")), "behind"), Panels.CommonLayer);
        // Kept pictures have to look the same on each machine, so the people, whose cards come
        // from the build folder, appear only when the pictures are written out.
        if (string.IsNullOrEmpty(PictureFolder))
            return;
        // A card that hasn't been built is passed over and its place keeps the texture of the
        // prefab. The "is var" pattern matches whatever it gets and only names the path for the
        // two uses after it.
        foreach (var (name, card) in new[] { ("Left", "card_wave"), ("Right", "card_wave_both") })
            if (Path.Combine(TestPackage.Repository(), "build", "content", "server", "actions", card + ".png") is var file && File.Exists(file))
                page.Transform.Find(name).Get<RawImage>().Texture = TextureFile.Decode(File.ReadAllBytes(file));
    }

    /// <summary>A widget on the lower half, with menus and cards of the wardrobe.</summary>
    SceneObject Sheet(string widget)
    {
        // Comes first because the answers below carry the server's address.
        string folder = ServePictures();
        string[] kinds = ["top", "hair", "shoes", "hat", "bottom"];
        // Menu ids count from 1, top to bottom in kinds, and the names are the kinds with a
        // capital: "top" becomes "Top". Only the first has a second level, with ids 11 to 13.
        OnServer("menus", new
        {
            cdn_domain = pictures.Address,
            list = kinds.Select((kind, i) => new { menu_id = i + 1, name_key = char.ToUpper(kind[0]) + kind[1..], show_asset_name = true, child_list = i == 0 ? new[] { Child("All", 11), Child("Warm", 12), Child("Light", 13) } : null }),
        });
        // Answered anew for each request from its menu_id. The last digit picks the kind: 3 gives
        // index 2, shoes, and 11 gives index 0, top. Ids must therefore end in 1 to 5; a 0 would
        // give index -1 and throw. File names have to begin with the kind and an underscore.
        OnServer("cards", p => new
        {
            menu_id = (int)p["menu_id"],
            last_id = -1,
            list = Directory.GetFiles(folder, kinds[(int)p["menu_id"] % 10 - 1] + "_*.png").Select((file, i) => Card($"{p["menu_id"]}", kinds[(int)p["menu_id"] % 10 - 1], i, file)),
        });
        var sheet = Show("""{ "name": "Sheet", "rect": { "anchors": [0, 0, 1, 0], "pivot": [0.5, 0], "size": [0, 940] }, "components": [{ "type": "Image", "Color": "#FFF7F1", "Radii": [0, 62, 62, 0] }, "SoftShadow"] }""");
        var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + widget + ".prefab");
        made.Transform.SetParent(sheet.Transform, keepWorld: false);
        made.Rect.Stretch(0, 0, 0, 30);
        return sheet;

        static object Child(string name, int id) => new { menu_id = id, name_key = name, show_asset_name = true };

        // The name shown is the file's without the kind: "hat_cat_ears.png" becomes "cat ears".
        // The content id always begins with 1, whatever the menu, and the "action menu" page names
        // cards by it.
        static object Card(string menu, string kind, int i, string file) => new
        {
            card_id = menu + kind + i, card_type = "free", thumb_path = Path.GetFileName(file), show_name_key = Path.GetFileNameWithoutExtension(file)[(kind.Length + 1)..].Replace('_', ' '),
            item_list = new[] { new { content_list = new[] { new { id = $"1 {kind} {i}", type = (int)ItemIdType.Asset } } } },
        };
    }

    /// <summary>
    /// Zip ends with the shorter list, so a sixth name would be dropped without a word.
    /// </summary>
    RoleInfo[] Parts(params string[] names)
    {
        string[] things = ["top_sailor", "suit_bear_onesie", "glasses_round", "glasses_heart", "hat_cat_ears"];
        ServePictures();
        return [.. names.Zip(things, (name, thing) => new RoleInfo { RoleName = name, RoleIcon = pictures.Address + thing + ".png" })];
    }

    /// <summary>
    /// Starts a server for the wardrobe and returns its folder. It replaces the one in pictures
    /// without disposing it, so call it once in a page.
    /// </summary>
    string ServePictures()
    {
        pictures = new() { Folder = Path.Combine(TestPackage.Repository(), "build", "content", "server", "wardrobe") };
        // The value is thrown away: only the getters have to run, before callers set
        // GlobalNet.imageDomain.
        _ = NetManager.Instance.GlobalNet;
        return pictures.Folder;
    }

    /// <summary>
    /// Asks for at least nine cells with their icon showing. Counting the cells alone would pass
    /// while their pictures are still on the way.
    /// </summary>
    static void WaitForCards(LoopScrollList list) =>
        Until(() => list.Content.GetAllInChildren<CommonAnimAssetItem>() is { Count: > 8 } cells && cells.Count(c => c.viewRef.IconRoot.SceneObject.IsActive) > 8);

    /// <summary>
    /// Null on pages that need no server, and that null is what Shows and Dispose go by.
    /// </summary>
    PictureServer pictures;

    public override void Dispose()
    {
        // Whatever is still on its way would be missed by the next test.
        for (int quiet = 0, steps = -1; pictures != null && quiet < 30; quiet++)
        {
            // A new step starts the count again, so the loop ends only after about thirty rounds
            // in which the server did nothing. Starting from -1 makes the first round count as a
            // change. The frame lets the program take what has arrived, and the sleep gives the
            // server's threads time to run.
            if (pictures.Steps != steps)
                (steps, quiet) = (pictures.Steps, 0);
            Frame();
            System.Threading.Thread.Sleep(1);
        }
        pictures?.Dispose();
        base.Dispose();
    }

    void Bubble(BaseBubble bubble, float x, float y, BubbleInfo info)
    {
        // Create has to come before the position is set, since the bubble's transform is placed on
        // the layer by it.
        bubble.Create(Panels.CommonLayer).UpdateContent(info);
        ((RectTransform)bubble.BubbleTransform).AnchoredPosition = new(x, y);
    }

    /// <summary>Nobody opens it yet.</summary>
    void Template(string path, params (string Name, string Text)[] texts)
    {
        // For prefabs without a panel of their own to open: made directly, stretched over the
        // layer, with texts put into labels found by name. A name that no label has makes First
        // throw.
        var made = ResourcesMgr.InstantiateSync(UITypeConst.Folder + path + ".prefab");
        made.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        made.Rect.Stretch(0, 0, 0, 0);
        foreach (var (name, text) in texts)
            made.GetAllInChildren<Label>().First(l => l.Name == name).Text = text;
    }

    void Open(UIType panel, params object[] args)
    {
        // The arguments go to the panel in the order given, and it tells them apart by place and
        // type. The frames after let it settle, so callers can fetch the panel and tap it at once.
        Panels.ShowUI(panel, args);
        Frame(12);
    }
}
