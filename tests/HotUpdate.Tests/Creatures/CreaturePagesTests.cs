/*
 * Drives the creature pages the way the phone does: a scene is created, resumed and finished
 * through UnitySceneStackService calls, and in between it is worked by pressing buttons found by
 * name or label. The constructor starts what the pages need, so a test only has to Open a scene,
 * act, and Close it under the same name. Server trouble comes from Phone.Server.Faults, which
 * stays in force until it is set to an empty list. Answers, loading and animations take frames, so
 * steps wait with Until instead of checking at once.
 */
using System.Linq;
using App.Common.Localization;
using Microsoft.Data.Sqlite;

namespace HotUpdate.Tests.Creatures;

/// <summary>The pages of creatures, with a server that is away just when they ask.</summary>
public class CreaturePagesTests : JoinedPageTest
{
    /// <summary>
    /// Beginnings of server paths, completed in the test cases and handed to the faults; Again is
    /// the label of the button a page shows when its data could not be had.
    /// </summary>
    const string Creatures = "api/proxy/assets/plimmo/", Economy = "api/proxy/economy-go/asset/", Orders = "api/proxy/order-api/orvane/merrow/purchase/", Again = "Try again";
    /// <summary>
    /// Passed after FindOne, it is long enough for CollectButton to be there when the page opens.
    /// </summary>
    const double FirstWait = 130;

    public CreaturePagesTests()
    {
        Allow("fault on demand");
        Screen.Resize(540, 1170);
        new SceneObject("worlds").Add<Worlds>();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        // Buttons are looked up by the text on them, so the texts must have loaded before a page
        // is opened.
        var texts = LanguageManager.Instance.GetLanguageJsonPath();
        Until(() => texts.IsDone);
    }

    sealed class Worlds : Behaviour
    {
        /// <summary>
        /// Passes the frame's time on to the creature world, whose DoUpdate is not called anywhere
        /// else in these tests.
        /// </summary>
        void Update() => Game.PlimmoWorld.DoUpdate(Time.Delta);
    }

    /// <summary>
    /// The place is the same one that Open hands to the scene, there as strings and here as
    /// numbers.
    /// </summary>
    void FindOne() => As(Me, "phone/post/act", new { show_data = new { final_text = "a lovely day" }, ext_data = new { location_info = new { lon = 103.832, lat = 1.2853 } } });

    void Open(string scene)
    {
        // Params is JSON within JSON: it is written to a string first and travels as a single
        // value of the call.
        string parameters = Json.Write(new { screen = new { Lon = "103.832", Lat = "1.2853", CountryCode = "SG" } });
        // The scene's name serves as container id too, which is why Close needs nothing but the
        // name.
        Call("UnitySceneStackService", "onCreate", new { SceneName = scene, ContainerId = scene, Params = parameters });
        Call("UnitySceneStackService", "onResume", new { ContainerId = scene });
    }

    void Close(string scene)
    {
        Call("UnitySceneStackService", "onFinish", new { ContainerId = scene, PreviousContainerId = "" });
        // Gives what the finish sets off 30 frames to run before the test looks at what is left.
        Frame(30);
    }

    /// <summary>By its own name, that of the card that it is on, or its text.</summary>
    static Button Find(string name) => Scene.FindAll<Button>().FirstOrDefault(button => button.SceneObject.IsActive && button.Enabled && button.Interactable
        && (button.SceneObject.Name == name || button.Transform.Parent?.Name == name || button.GetAllInChildren<Label>().Any(label => label.Text == name)));

    /// <summary>
    /// Wider than Find: a plain label counts too, if it is active and its text is exactly the name.
    /// </summary>
    static bool Sees(string name) => Find(name) != null || Scene.FindAll<Label>().Exists(label => label.SceneObject.IsActive && label.Text == name);

    /// <summary>
    /// Takes names parted by "|" and presses them in turn, waiting for each to become pressable. An
    /// empty string presses nothing.
    /// </summary>
    static void Press(string names)
    {
        foreach (string name in names.Split('|', System.StringSplitOptions.RemoveEmptyEntries))
        {
            Until(() => Find(name) != null, 1500);
            // What slides in can't be pressed yet.
            Frame(20);
            // Looked up again, since the button may have been replaced during the 20 frames.
            Find(name).OnClick.Invoke();
        }
    }

    /// <summary>Nobody is called before one sees who it is.</summary>
    static void UntilSeen() => Until(() => Scene.FindAll<PlimmoUnlockCell>().Exists(card => card.Level1ImageContent.SceneObject.IsActive), 1500);

    /// <param name="before">What one presses while all is well.</param>
    /// <param name="path">Then this can't be had,</param>
    /// <param name="press">which one finds out by pressing that.</param>
    /// <param name="there">Stands there still,</param>
    /// <param name="then">and leads on as soon as the server is back.</param>
    [Theory]
    [InlineData("PlimmoWorld", "", Creatures + "unlock_list", "", Again, "AddSpeedButton")]
    [InlineData("PlimmoWorld", "", Creatures + "menu", "Btn_Item2", Again, "park")]
    [InlineData("PlimmoWorld", "Btn_Item2", Creatures + "own_list", "park", Again, "creature_pip")]
    [InlineData("PlimmoWorld", "Btn_Item2|park", Creatures + "own_detail", "creature_pip", Again, "Bg_Close")]
    [InlineData("PlimmoWorld", "", Economy + "plimmo_setnow_sku_info", "AddSpeedButton", Again, "12 coins: come now")]
    [InlineData("PlimmoWorld", "AddSpeedButton", Orders + "goods_purchase_mix", "12 coins: come now", "12 coins: come now", "Btn_Close_Right")]
    [InlineData("PlimmoWorld", "wait", Creatures + "unlock", "CollectButton", "CollectButton", "Btn_Close_Right")]
    [InlineData("PlimmoIllustrated", "", Creatures + "handbook", "", Again, "creature_puff")]
    [InlineData("PlimmoIllustrated", "Btn_Item1", Creatures + "detail", "creature_mochi", "BottomBtn", "Cafés")]
    [InlineData("PlimmoNearScene", "", Creatures + "nearby", "", Again, "creature_puff")]
    public void Whatever_fails_leaves_something_to_press(string scene, string before, string path, string press, string there, string then)
    {
        FindOne();
        // "wait" is no button but a mark: time passes before the page opens, and the mark is cut
        // out again before the rest is pressed.
        if (before == "wait")
            Pass(FirstWait);
        // With nothing to press it is the page's own first request that must fail, so the fault
        // has to be there before the scene opens. Otherwise it is set just before the press, when
        // the page has already loaded well.
        if (press == "")
            Fail();
        Open(scene);
        if (press != "")
        {
            Press(before.Replace("wait", ""));
            Until(() => Find(press) != null, 1500);
            if (press == "CollectButton")
                UntilSeen();
            Fail();
            Press(press);
        }
        // Take the menu case: Btn_Item2 is pressed while the menu answers 503, "Try again"
        // appears, the fault is lifted, "Try again" is pressed, and "park" must be seen.
        Until(() => Find(there) != null, 1500);
        // The fault stays on for another 60 frames and Press then searches afresh, so a button
        // that only flashed up would not pass.
        Frame(60);
        Phone.Server.Faults.Set([]);
        Press(there);
        Until(() => Sees(then), 1500);
        Close(scene);

        void Fail() => Phone.Server.Faults.Set(new() { ["path"] = path, ["status"] = 503 });
    }

    [Fact]
    public void The_book_can_be_filtered_before_it_has_come()
    {
        Open("PlimmoIllustrated");
        Until(() => Sees("creature_puff"), 1500);
        Phone.Server.Faults.Set(new() { ["path"] = Creatures + "handbook", ["status"] = 503 });
        // Again is pressed while the fault is still on, so the filter is opened and confirmed with
        // no list behind it.
        Press("Btn_Item1|" + Again + "|Btn_Sort|ButtonDone");
        Until(() => Find("ButtonDone") == null);
        Phone.Server.Faults.Set([]);
        // Nothing is pressed once the server is back; the list has to arrive without that.
        Until(() => !Sees(Again) && Sees("creature_mochi"), 1500);
        Close("PlimmoIllustrated");
    }

    /// <summary>
    /// The grade changes somewhere between 12 and 11.5 hours, and a time already gone by shows
    /// zeros instead of a negative time.
    /// </summary>
    [Theory]
    [InlineData(36, 3, "12:00:00")]
    [InlineData(12, 3, "12:00:00")]
    [InlineData(11.5, 2, "11:30:00")]
    [InlineData(-1, 1, "00:00:00")]
    public void Half_a_day_before_it_comes_its_grade_is_told(double hours, int stage, string text)
    {
        // The extra half second allows for the helper reading the clock slightly later: 11:30:00.5
        // still shows as 11:30:00.
        var now = Time.Clock.GetUtcNow();
        Assert.Equal((stage, text), PlimmoHelper.GetCountdown(now.AddHours(hours).AddSeconds(0.5)));
    }

    [Fact]
    public void The_phone_can_ask_for_a_way_back()
    {
        PlimmoNet.Instance.Init();
        Assert.True((bool)Call("PlimmoService", "HomePageCanBack", new { }).SelectToken("$..canBack"));
        PlimmoNet.Instance.Clear();
    }

    [Fact]
    public void Who_leaves_while_the_phone_finds_out_where_one_is_is_not_led_elsewhere()
    {
        Open("PlimmoWorld");
        Until(() => Sees("Btn_Menu"), 1500);
        // The scene is closed right after asking, before the phone's answer has led anywhere.
        PlimmoMgr.Instance.OpenNearPanel(null);
        Close("PlimmoWorld");
        Frame(60);
        Assert.DoesNotContain("unityContainerPage", Ui.Pages);
        // Asked again with the scene closed all along, the page does open. So it was leaving in
        // between that held it back, and that doesn't last.
        PlimmoMgr.Instance.OpenNearPanel(null);
        Until(() => Ui.Pages.Contains("unityContainerPage"));
    }

    [Fact]
    public void Who_leaves_while_a_creature_comes_finds_its_card_nowhere_else()
    {
        Open("PlimmoWorld");
        Until(() => Sees("Btn_Menu"), 1500);
        Close("PlimmoWorld");
        // As the page's list does when its answer comes only now.
        bool isTold = false;
        PlimmoMgr.Instance.OpenDetail(new() { effectType = 1, AssetID = "creature_pip" }, () => isTold = true);
        Frame(60);
        // The callback has to run even with the page gone, so that whoever waits for it can go on;
        // only the card must not appear.
        Assert.True(isTold);
        Assert.False(Sees("Btn_Close_Right"));
    }

    [Fact]
    public void Without_its_picture_one_can_be_called_all_the_same()
    {
        Allow("save web file failed:", "Get iamge failed", "Load image failed");
        FindOne();
        Pass(FirstWait);
        // Done after the wait and before the page opens, so the page's request for the picture
        // already finds no files.
        Phone.Files.Dispose();
        Open("PlimmoWorld");
        Until(() => Find("CollectButton") != null, 1500);
        // UntilSeen is no use here, as it waits for the picture. The button is pressed at each
        // check until the card opens, and ?. covers the checks at which it is gone.
        Until(() =>
        {
            Find("CollectButton")?.OnClick.Invoke();
            return Sees("Btn_Close_Right");
        }, 3000);
        Close("PlimmoWorld");
    }

    [Fact]
    public void One_that_comes_while_one_looks_at_the_others_is_counted_once()
    {
        FindOne();
        Pass(FirstWait);
        Open("PlimmoWorld");
        Until(() => Sees("Here 2"), 1500);
        // The late detail lets the list arrive first with the new creature already in it. When the
        // card opens afterwards, the count must stay at 3.
        Phone.Server.Faults.Set(new() { ["path"] = Creatures + "own_detail", ["delay"] = 2 });
        UntilSeen();
        Press("CollectButton|Btn_Item2");
        Until(() => Sees("Here 3"), 1500);
        Until(() => Sees("Btn_Close_Right"), 1500);
        Frame(60);
        Assert.True(Sees("Here 3"));
        Close("PlimmoWorld");
    }

    [Fact]
    public void What_one_has_heard_without_a_picture_shows_its_colour()
    {
        var row = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "PlimmoPanel/PlimmoDetailPanel.prefab").GetInChildren<PlimmoShowoffCell>(true);
        row.SetData(new() { CreateTime = "1", ShowOffImage = "" }, null);
        Frame(3);
        Assert.False(row.ImageAvatar.Enabled);
    }

    [Fact]
    public void Without_coins_the_wallet_opens()
    {
        FindOne();
        // Asking for the purse first makes sure that there is a row to change; the check for one
        // changed row relies on it.
        As(Me, "phone/purse");
        // Without pooling the connection really closes at the end of the block and doesn't keep
        // the server's file open.
        using (var store = new SqliteConnection($"Data Source={Options.DataFolder}/server.db;Pooling=False"))
        {
            store.Open();
            using var command = store.CreateCommand();
            // One coin is too few for the button that costs 12.
            command.CommandText = $"update purse set balance = 1 where user = {Me}";
            Assert.Equal(1, command.ExecuteNonQuery());
        }
        Open("PlimmoWorld");
        Press("AddSpeedButton|12 coins: come now");
        Until(() => Ui.Pages.Contains("quick_recharge_coin_page"));
        // The offer is still there under the wallet, to be pressed again after paying in.
        Assert.NotNull(Find("12 coins: come now"));
        Close("PlimmoWorld");
    }
}
