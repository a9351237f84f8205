/*
 * Takes a new user through the sign-up and checks what is saved, asked and shown at each step. The
 * constructor prepares the content, the host's and server's answers and the page; Enter then
 * stores the step to begin with and opens the page, and Panel waits for the step's panel. The
 * lists saved and dialogs collect what the program sends, and the tests read them together with
 * Stage and Phase. Features drives the worlds with each frame, so waiting by Frame or Until moves
 * them on. The last two tests open the skin tone world by themselves, without entering the page,
 * and must close it again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;
using static KivoroFramework.MyImageNetModel;

namespace HotUpdate.Tests;

/// <summary>The sign-up's page with its own stage and panels.</summary>
public class SignUpTests : FeatureTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// The same id stands in the page's parameters and in the host's user info. The stored step is
    /// kept under a key made from it, so the three must agree.
    /// </summary>
    const string Me = "new", Update = "user/user/info/updateuserinfo";

    readonly NewUserOnboardingModuleEntry page;
    /// <summary>
    /// Filled in the order of the calls: saved[0] is the first update, the one with the name, and
    /// saved[^1] the latest.
    /// </summary>
    readonly List<JToken> saved = [], dialogs = [];
    /// <summary>
    /// Read whenever a dialog asks and not at registration, so a test can still set it after the
    /// constructor has run.
    /// </summary>
    string choice = "positive";

    static NewUserEffect Stage => NewUserOnboardingClusterMgr.Instance.NewUserEffect;
    /// <summary>
    /// Without a stored value the step counts as 1.
    /// </summary>
    static int Phase => LocalStorage.GetInt(NewUserHelper.GetKey(Me), 1);

    /// <summary>
    /// The order matters: content and answers come first, then the texts, and the page last, so
    /// that nothing asks before there is an answer.
    /// </summary>
    public SignUpTests()
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(Game).Assembly);
        Time.Clock = new Host.Bridge.SettableClock();
        BuiltContent.Open();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        // Notes the question before answering it, so the tests can check both how often and with
        // what title the user was asked.
        Host.On("WidgetService/dialog_widget", parameters =>
        {
            dialogs.Add(parameters);
            return Boot.Tests.FakeHost.Success(choice);
        });
        OnServer(Update, parameters =>
        {
            saved.Add(parameters);
            return null;
        });
        OnServer("user/underage/tag/update", new { });
        // The language file is copied into the test's own folder, and the host names that copy.
        // Both must be done before the LanguageManager asks for the path.
        string texts = Path.Combine(Folder, "texts.json");
        File.Copy(Path.Combine(BuiltContent.Folder, "texts", "en-US.json"), texts, true);
        Host.On("AppConfig/getLanguageJsonPath", new { path = texts });
        App.Common.Localization.LanguageManager.Instance.GetLanguageJsonPath();
        Frame(2);
        page = new("NewUserOnboardingScene", """{"Mute":true,"UserId":"new"}""", "1");
    }

    /// <summary>
    /// Runs as a component, so that each frame updates the program and the three worlds the sign-up
    /// uses. Without it avatars and stage would get no updates from these tests.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.NewUserOnBoardingWorld.DoUpdate(Time.Delta);
            Game.BasicWorld.DoUpdate(Time.Delta);
            Game.SkinToneWorld.DoUpdate(Time.Delta);
        }
    }

    /// <summary>
    /// User and step are set before OnEnter, so that the page finds them when it decides where to
    /// begin.
    /// </summary>
    void Enter(RegisterFlowBlockingProgress at, string region = "sg")
    {
        Host.On("NativeAccountService/getLocalUserInfo", new { userid = Me, region });
        LocalStorage.SetInt(NewUserHelper.GetKey(Me), (int)at);
        page.OnEnter();
        page.OnResume();
    }

    /// <summary>
    /// Waits until the panel is open before fetching it. A test can therefore use the call alone as
    /// its check that a step was reached.
    /// </summary>
    static T Panel<T>(UIType type) where T : UIBasePanel
    {
        Until(() => UIManager.Instance.GetUIIsOpenning(type));
        return UIManager.Instance.GetUI<T>(type);
    }

    /// <summary>Up to the wheels.</summary>
    NewUserBasicInfoPanel NameAndGender(string region)
    {
        Enter(RegisterFlowBlockingProgress.UnCompleteGender, region);
        var panel = Panel<NewUserBasicInfoPanel>(UIType.NewUserBasicInfoPanel);
        Frame(5);
        // The sequence of a phone: tap on the field, keyboard up with its height, text, keyboard
        // down, and then the next step.
        panel.OnClickNameRootBtn();
        panel.OnKeyboardChange(true, 300);
        Frame(30);
        // Spaces on both sides, five characters in all. What is saved and what stands on the stage
        // must be "Mia" without them.
        panel.OnTextChanged(" Mia ", 5);
        panel.OnKeyboardChange(false, 0);
        panel.OnClickNextStep();
        Until(() => Stage._CurrentProgress == NewUserBasicInfoPanel.EProgress.Gender);
        Assert.Equal("Mia", (string)saved[0]["nickname"]);
        Assert.Equal("Mia", Stage.name.Text);
        // Index 2 is what Each_step_leads_back_to_the_one_before_and_what_was_chosen_stays later
        // expects to find again.
        Stage.OnGenderObjectClicked(2);
        panel.OnClickNextStep();
        Frame();
        return panel;
    }

    /// <summary>
    /// asked is the age that the dialog's title must name, null where no dialog may come. At 14 in
    /// "us" the answer decides; at 12 the title names 13, and at 15 in "sg" it names 16, and even
    /// "positive" does not lead on. At 16 in "us" nothing is asked, so "negative" has no effect.
    /// </summary>
    [Theory]
    [InlineData("us", 14, "positive", "14", true)]
    [InlineData("us", 14, "negative", "14", false)]
    [InlineData("us", 12, "positive", "13", false)]
    [InlineData("sg", 15, "positive", "16", false)]
    [InlineData("us", 16, "negative", null, true)]
    public void Teenagers_confirm_their_age_and_children_stay_at_the_wheels(string region, int age, string answer, string asked, bool goesOn)
    {
        choice = answer;
        var panel = NameAndGender(region);
        // Born on this very day so many years ago, which means the age has just been reached. This
        // tests the edge of each limit.
        var born = Time.Local.AddYears(-age);
        Stage.numberWheelController.SetDate(born.Year, born.Month, born.Day, false);
        panel.OnClickNextStep();
        Frame(10);
        Assert.Equal(asked == null ? 0 : 1, dialogs.Count);
        Assert.All(dialogs, dialog => Assert.Contains(asked, (string)dialog["title"]));
        Assert.Equal(goesOn ? RegisterFlowBlockingProgress.UnCompleteAnswer : RegisterFlowBlockingProgress.UnCompleteGender,
            (RegisterFlowBlockingProgress)Phase);
        // For those who stay at the wheels the latest update is still one without a birthday, and
        // the missing field reads as null.
        Assert.Equal(goesOn ? born.ToString("yyyy-MM-dd") : null, (string)saved[^1]["birthday"]);
    }

    [Fact]
    public void Each_step_leads_back_to_the_one_before_and_what_was_chosen_stays()
    {
        AudioPlay.Instance.Init();
        var panel = NameAndGender("sg");
        // Must come before the key press, which would otherwise have no listener from this test.
        SystemEventManager.Instance.Init();
        Host.Call("systemEventService", "keypressBack", new { });
        Frame(15);
        // The back key leads from the wheels to the gender, and the index chosen there is still 2.
        Assert.Equal((NewUserBasicInfoPanel.EProgress.Gender, 2), (Stage._CurrentProgress, Stage.currentIndex));
        panel.OnClickNextStep();
        Frame(15);
        Assert.Equal(NewUserBasicInfoPanel.EProgress.Birthday, Stage._CurrentProgress);
        // After coming back the label and its wheel must stand in line, though the stage has moved
        // away and returned.
        Assert.Equal(Stage.month.Transform.LocalPosition.X, Stage.numberWheelController.wheelMonth.Transform.LocalPosition.X);
        // Two steps back, from the wheels over the gender to the name, and none of them may raise
        // a dialog.
        panel.OnClickBackBtn();
        panel.OnClickBackBtn();
        Assert.Equal((NewUserBasicInfoPanel.EProgress.Name, "Mia"), (Stage._CurrentProgress, Stage.name.Text));
        Assert.Empty(dialogs);

        // What sounds until a gender is chosen ends with the step.
        bool Sounds() => AudioManager.Instance.GetAllInChildren<AudioSource>().Any(sound => sound.Clip == Stage.clickno && sound.IsPlaying);
        panel.OnClickNextStep();
        Until(Sounds);
        panel.OnClickBackBtn();
        // Asked directly after the step back, with no frame between, so the sound has to end at
        // once.
        Assert.False(Sounds());
    }

    /// <summary>
    /// Goes back and forth twice: first with wheels nobody has touched, then with a date set, which
    /// must survive the way to the gender step and back.
    /// </summary>
    [Fact]
    public void Who_goes_back_from_the_wheels_finds_the_birthday_that_was_chosen()
    {
        var panel = NameAndGender("sg");
        BackAndForth();
        panel.OnClickNextStep();
        Frame(10);
        // Wheels that were left alone must not lead to a question about the age.
        Assert.Empty(dialogs);
        Stage.numberWheelController.SetDate(1990, 5, 6, false);
        BackAndForth();
        Assert.Equal((1990, 5, 6), Stage.numberWheelController.GetCurrentDate());
        panel.OnClickNextStep();
        Frame(10);
        Assert.Equal("1990-05-06", (string)saved[^1]["birthday"]);

        // The frames after each step let the stage finish its move before the next click.
        void BackAndForth()
        {
            panel.OnClickBackBtn();
            Frame(15);
            panel.OnClickNextStep();
            Frame(15);
        }
    }

    [Fact]
    public void Next_takes_the_year_that_shows_while_the_wheel_still_turns()
    {
        var panel = NameAndGender("sg");
        var wheels = Stage.numberWheelController;
        // A date in 2010 is set first, then the year wheel is put in the middle of a turn. With
        // the offset at 1989.2 the saved year must be 1990 and not 2010; month and day stay as
        // set.
        wheels.SetDate(2010, 5, 6, false);
        (wheels.wheelYear.currentOffset, wheels.wheelYear.velocity, wheels.wheelYear.hasInertia) = (1989.2f, -8, true);
        panel.OnClickNextStep();
        Frame(10);
        Assert.Equal("1990-05-06", (string)saved[^1]["birthday"]);
    }

    [Fact]
    public void Questions_that_cannot_be_shown_are_replaced_by_the_programs_own()
    {
        Expect("the list of questions has");
        // Each of the four questions gets this one option and a bare "?" as its text, a list the
        // panel has to turn down.
        var options = new[] { new { option_letter = "A", option_text = "a" } };
        OnServer("api/proxy/user/external/faq/list",
            Enumerable.Range(1, 4).Select(i => new { question_id = i.ToString(), question_text = "?", options }).ToArray());
        Enter(RegisterFlowBlockingProgress.UnCompleteAnswer);
        var panel = Panel<NewUserMyImagePanel>(UIType.NewUserMyImagePanel);
        panel.OnClickStartQuestionBtn();
        // The answer buttons appear although the server's list was of no use, so the questions
        // must come from the program.
        Until(() => panel.GetAllInChildren<Toggle>().Any(toggle => toggle.Name == "AnswerA"));
    }

    /// <summary>
    /// "nothing_either" is in both looks. The rows differ in whether the other piece is one that
    /// further tests here put on.
    /// </summary>
    [Theory]
    [InlineData("nothing_to_wear")]
    [InlineData("hair_buns")]
    public void A_look_that_lacks_pieces_leads_to_the_skin_tones(string piece)
    {
        Allow("not found", "getregistersuit");
        OnServer("api/proxy/user/external/faq/get_assets", new { asset_list = new[] { piece, "nothing_either" } });
        OnServer("api/proxy/economy-go/asset/getregistersuit",
            new { color_list = new[] { new { color_info = new { asset_id = "skin_1", tag = "SkinColor", mid = "#FFDDCC" } } } });
        // A word where the other tests send a number: a time that cannot be read must not stop the
        // sign-up.
        OnServer("user/user/info/saveprofile", new { dress_update_at = "soon" });
        Enter(RegisterFlowBlockingProgress.UnCompleteDressUp);
        Panel<NewUserSkinToneUIPanel>(UIType.NewUserSkinToneUIPanel);
    }

    [Fact]
    public void Skin_tones_that_cannot_be_read_can_be_asked_for_again()
    {
        Allow("not found", "getregistersuit", "color_list");
        // Neither entry has a colour in it: the first is plain text, the second has null where the
        // colour should be.
        object[] tones = ["none", new { color_info = (object)null }];
        OnServer("api/proxy/user/external/faq/get_assets", new { asset_list = new[] { "hair_buns" } });
        // Given as a function, so each request reads the current value of tones. That is how the
        // loop below changes the server's answer.
        OnServer("api/proxy/economy-go/asset/getregistersuit", _ => new { color_list = tones });
        OnServer("user/user/info/saveprofile", new { dress_update_at = 1 });
        Enter(RegisterFlowBlockingProgress.UnCompleteDressUp);
        var wait = Panel<NewUserGenerateAvatarPanel>(UIType.NewUserGenerateAvatarPanel);
        // The first retry still brings nothing usable, so the button must come back a second time.
        // Only the second answer has a colour.
        foreach (object[] next in (object[][])[[new { color_info = (object)null }], [new { color_info = new { asset_id = "skin_1", tag = "SkinColor", mid = "#FFDDCC" } }]])
        {
            Until(() => wait.viewRef.GeneratingFailBtn.SceneObject.IsActive, 900);
            // Set before the click, since the click sends the request that reads it.
            tones = next;
            wait.viewRef.GeneratingFailBtn.OnClick.Invoke();
        }
        Panel<NewUserSkinToneUIPanel>(UIType.NewUserSkinToneUIPanel);
    }

    /// <summary>
    /// The user already has clothes for day and night. The new look must replace "normal" and leave
    /// "sleep" as it was.
    /// </summary>
    [Fact]
    public void Whoever_had_another_look_sees_the_new_one_everywhere_and_keeps_what_they_sleep_in()
    {
        Allow("not found", "getregistersuit");
        OnServer("api/proxy/user/external/faq/get_assets", new { asset_list = new[] { "hair_buns", "top_hoodie" } });
        OnServer("api/proxy/economy-go/asset/getregistersuit",
            new { color_list = new[] { new { color_info = new { asset_id = "skin_1", tag = "SkinColor", mid = "#FFDDCC" } } } });
        OnServer("user/user/info/saveprofile", new { dress_update_at = 1 });
        SnapshotService.Instance.Init();
        DataManager.SetMe(Me);
        Equipments old = new() { dress = { ["normal"] = new() { item = ["top_star_tee"] }, ["sleep"] = new() { item = ["top_star_tee", "bottom_jeans"] } } };
        DataManager.Instance.SetAvatarInfo(new() { uid = Me, assetInfo = new() { user_asset = old } });
        int told = 0;
        Enter(RegisterFlowBlockingProgress.UnCompleteDressUp);
        var panel = Panel<NewUserSkinToneUIPanel>(UIType.NewUserSkinToneUIPanel);
        void Dressed() => told++;
        // Added after the panel has opened, so that earlier messages are not counted.
        Messenger.AddListener(MsgType.DressUpCompleted, Dressed);
        Until(() => panel.viewRef.FirstPanel.SceneObject.IsActive && panel.viewRef.ContinueBtn.Interactable, 900);
        Frame(20);
        panel.viewRef.ContinueBtn.OnClick.Invoke();
        // Each try sleeps for 15 ms, so that real time passes and not just frames.
        Until(() =>
        {
            // The pictures have half a minute.
            System.Threading.Thread.Sleep(15);
            return told > 0;
        }, 1500);
        // The Messenger is shared by the whole program, and a listener left there would go on
        // counting in later tests.
        Messenger.RemoveListener(MsgType.DressUpCompleted, Dressed);
        var worn = DataManager.GetMyAvatarInfo().assetInfo.user_asset.dress;
        Assert.Contains("top_hoodie", worn["normal"].item);
        Assert.DoesNotContain("top_star_tee", worn["normal"].item);
        // Compares the first two pieces, in their order; further ones may follow.
        Assert.Equal(["top_star_tee", "bottom_jeans"], worn["sleep"].item.Take(2));
    }

    [Fact]
    public void The_chosen_suit_stays_in_front_of_others()
    {
        Allow("SnapshotDressUp not found");
        // A card with a single piece, whose id serves for the card as well. It becomes part of the
        // cell's name, as in "Suit_hair_buns".
        static DressUpUIItemInfo Suit(string id) =>
            new() { cardId = id, itemList = [new() { contentList = [new() { id = id, type = ItemIdType.Asset }] }] };
        OnServer("api/proxy/economy-go/asset/getregistersuit",
            new { color_list = new[] { new { color_info = new { asset_id = "skin_1", tag = "SkinColor", mid = "#FFDDCC" } } } });
        // No page is entered here, so the test opens the world itself and closes it at the end.
        Game.SkinToneWorld.OpenWorld();
        MyImagePanel.ShowMyself();
        var questions = Panel<MyImagePanel>(UIType.MyImagePanel);
        Until(() => MyImageAvatarManager.Instance.NewUserAnim != null);
        SkinToneUI.ShowMyself(new() { asset_list = ["hair_buns"] }, questions);
        var panel = Panel<SkinToneUI>(UIType.SkinToneUI);
        // Reads the order from the scene and not from the data, leaving out inactive children.
        IEnumerable<string> Row() => Enumerable.Range(0, panel.viewRef.DressupItemRoot.ChildCount).Select(i => panel.viewRef.DressupItemRoot.GetChild(i).SceneObject)
            .Where(cell => cell.IsActive).Select(cell => cell.Name);
        Until(() => panel.viewRef.FirstPanel.SceneObject.IsActive, 900);

        panel.FillNetData(null, [Suit("hair_buns"), Suit("top_hoodie")]);
        Frame(2);
        Assert.Equal(["Suit_hair_buns", "Suit_top_hoodie", "Suit_change_btn"], Row());
        // GetChild counts inactive children too, which Row() leaves out, so this index need not be
        // the place in Row().
        var second = panel.viewRef.DressupItemRoot.GetChild(2);
        second.SceneObject.GetInChildren<Toggle>().IsOn = true;
        // The mark shows that the suit is really chosen; the list is filled anew only after that.
        Until(() => second.Find("normalRoot/Selected").SceneObject.ActiveSelf, 900);
        panel.FillNetData(null, [Suit("top_hoodie"), Suit("hair_buns")]);
        Frame(2);
        Assert.Equal(["Suit_top_hoodie", "Suit_hair_buns", "Suit_change_btn"], Row());
        Game.SkinToneWorld.CloseWorld();
    }

    /// <summary>
    /// Takes the place of the picture task: it makes no picture but notes what the avatar to be
    /// photographed wears. ActionName is the name under which such a picture is asked for.
    /// </summary>
    sealed class Photographer : SnapshotTaskBase
    {
        /// <summary>
        /// Static, because the task is registered by its type and the test has no instance to ask.
        /// </summary>
        public static List<string> Worn;

        public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
        public override string ActionName => "SnapshotDressUp";
        public override Task OnPrepare() => Task.CompletedTask;

        public override Task OnTake()
        {
            Worn = (((DT_DressUp, SnapshotRequestBean))OutputParam.Value).Item1.GetAllPartIds();
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void Pictures_show_the_new_clothes_however_late_they_come()
    {
        // Static values outlive a test, so an earlier result must be wiped before Worn is waited
        // for.
        Photographer.Worn = null;
        SnapshotTaskManager.Instance.RegisterSnapshotTask<Photographer>();
        Game.SkinToneWorld.OpenWorld();
        var panel = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "skinToneStart/SkinToneUI.prefab").GetOrAdd<SkinToneUI>();
        // The panel is made straight from its prefab and not opened by the UIManager, so the test
        // calls OnAwake before it uses viewRef.
        panel.OnAwake();
        var view = panel.viewRef;
        var person = new NewUserView(Me, Game.SkinToneWorld, isMasked: false);
        person.CreateDefaultAvatar();
        var life = new Lifetime();
        var sheet = new ToneSheet(new(view.FirstPanel, view.Mask, view.TglColorGroup, view.ColorItemLayoutRoot, view.ContinueBtn, view.AnswerLoadingImage, view.ContinueText),
            life, null, person, Me, "");
        sheet.FillColor([("", new() { asset_id = "skin_1", tag = "SkinColor", mid = "#FFDDCC" })]);
        Frame(200);
        // The colour is there but the clothes are not. In 200 frames no picture may be taken, as
        // it would show the default avatar.
        Assert.Null(Photographer.Worn);
        // Now the clothes come, and with them the first picture, which must already show the
        // hoodie.
        person.UpdateDressUpAsset(new() { asset_list = ["top_hoodie"] }, () => { }, () => { });
        Until(() => Photographer.Worn != null, 900);
        Assert.Contains("top_hoodie", Photographer.Worn);
        // Taken down from the top: first the sheet's lifetime, then the person it shows, then the
        // world that person stands in.
        life.End();
        person.Dispose();
        Game.SkinToneWorld.CloseWorld();
    }
}
