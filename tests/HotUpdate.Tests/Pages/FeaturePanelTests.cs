/*
 * Opens the feature pages, waits until their contents have loaded and passes each state to
 * PanelPicture.Check under its own name. Pictures depend on timing, so a test first waits for the
 * data or images it needs, then calls Rest for the panels still sliding in. Pages are mostly
 * opened through Open of the base class; the shop is started through its manager instead. Where a
 * page has several states, the test clicks its buttons and waits again before the next picture.
 */
using System.Linq;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Pages;

/// <summary>What people see of the features, each opened as the program does it.</summary>
public class FeaturePanelTests : FeaturePageTest
{
    const string Blocker = "20000042";

    /// <summary>Until what slides in has arrived.</summary>
    static void Rest(int frames = 40)
    {
        // The frames come first, to give panels time to register as waiting; the count could
        // otherwise be zero before anything has begun.
        Frame(frames);
        Until(() => UIManager.Instance.showWaitingCount == 0);
    }

    [Fact]
    public void The_shop()
    {
        // The shop is initialised directly, so the switch on the user's model and the shop's
        // network part are set up here beforehand.
        DataManager.GetMyModel().SetEcoSystemEnable(true);
        NetManager.Instance.ItemShopNet.Init();
        ShopMgr.Instance.Init(ShopType.FurnitureShop, false, ShopForm.ShopSceneModuleEntry);
        Until(() => ShopViewMgr.Instance.ViewLoadFinish, 1500);
        var cards = Panel<ItemShopPanel>(UIType.ItemShopPanel).GetAllInChildren<EditScrollItem>();
        // Images are waited for before they are hidden below, so a late one can't arrive during
        // the picture.
        Until(() => cards.All(card => card.viewRef.Image.Texture != null));
        Rest();
        // Each new thing would change them.
        cards.ForEach(card => card.viewRef.Image.SceneObject.SetActive(false));
        Frame(2);
        PanelPicture.Check("shop");
    }

    /// <summary>
    /// Takes the square from afar, then focuses on one person. The candidates are other users'
    /// posts that have an agent in the scene, and the lowest user id wins, so the choice doesn't
    /// hang on the dictionary's order.
    /// </summary>
    [Fact]
    public void The_square()
    {
        Open("MapSquareScene", new { });
        // A local function, because the module may not exist yet: it is looked up afresh on each
        // try, and null counts as not ready.
        SquareMdu Square() => SquareClusterMgr.Instance.GetMainMapSquareMdu();
        Until(() => Square()?.Model.GetSquareDataDone == true);
        Rest();
        PanelPicture.Check("square");
        // Whoever has a figure.
        var post = Square().Model.SquareItemsDataDic.Values.OfType<SquareShowOffInfo>()
            .Where(one => one.UserId != Me && Square().ControllerGroup.SquareAgentCtr.GetSquareAgent(one.UniqueId) != null)
            .MinBy(one => one.UserId);
        ((MapSquareWaitInputNode)Square().BusinessNodeManager.GetCurrentNode()).MapSquareFocusOnTheAvatar(post.UserId);
        // Needs both the portrait and the things to throw. ThrowsReady asks for more than three
        // items, since a check over an empty list would pass before any had been made.
        Until(() => Panel<SquareFocusPanel>(UIType.SquareFocusPanel)?.viewRef.HeadPortrait.Sprite != null && ThrowsReady, 1500);
        Rest();
        PanelPicture.Check("square, near");
    }

    [Fact]
    public void Answers()
    {
        // Picks the post with the most echoes, so the page has answers to show.
        var known = As(Me, "phone/posts").MaxBy(one => (int)one["echoes"]);
        string post = (string)known["id"], writer = (string)known["user"];
        Open("EchoSquare", new { show_off_id = post, user_id = writer });
        // The square's id is built from the module flag, the post's id and 0, and must match the
        // one under which the opened page registers.
        string id = $"{SquareConstant.EchoSquareModuleFlag}_{post}_0";
        Until(() => SquareClusterMgr.Instance.GetSquareMduById(id)?.Model.GetEchoSquareDataFinish == true);
        Rest();
        PanelPicture.Check("answers");
    }

    [Fact]
    public void A_new_post()
    {
        Open("ShowOffScene", new { sourceType = 1, activityId = "" });
        ShowOffMainPanel Editor() => Panel<ShowOffMainPanel>(UIType.ShowOffMainPanel);
        Until(() => Editor() != null && Editor().viewRef.RootDown.IsActive);
        // More than two active items are required as well as their icons, because the icon check
        // alone would hold for an empty list.
        Until(() => Editor().viewRef.ActivityList.ActivityItems.Cast<ShowOffMainUIActivityItem>().Where(item => item.SceneObject.IsActive).ToList()
            is { Count: > 2 } shown && shown.All(item => item.viewRef.Icon.SceneObject.IsActive));
        Rest();
        PanelPicture.Check("new post");
        Editor().viewRef.BtnKeyBoard.OnClick.Invoke();
        const string words = "so happy today";
        // Stands in for the phone's keyboard closing: the text reaches the editor through this
        // call, with its length, here 14, as the count.
        Call("SpeechAndKeyBoardSyncService", "KeyBoardCloseSync",
            new { id = "ShowOff", inputText = words, textLanguage = "en", textCount = words.Length });
        // The button below can be active while publishing is still shown, so both are checked
        // before the longer rest.
        Until(() => Editor().viewRef.DownBtn.SceneObject.IsActive && !Editor().viewRef.Publishing.IsActive);
        Rest(90);
        PanelPicture.Check("new post, ready");
    }

    /// <summary>The things to throw have their pictures.</summary>
    static bool ThrowsReady => Scene.FindAll<ScrollContentItem>() is { Count: > 3 } things
        && things.All(thing => thing.UnSelectImg == null || thing.UnSelectImg.Enabled || !thing.UnSelectImg.SceneObject.IsActive);

    static void UntilHomePage()
    {
        var page = DataManager.Instance.PersonalHomePageDataModule;
        // Either outcome ends the wait: the error panel, as for a blocked page, or a finished page
        // with panel, view and things to throw loaded. Waiting for the second alone would time out
        // on the blocked page.
        Until(() => UIManager.Instance.GetUI(UIType.PersonalHomePageErrorStatePanel) != null
            || page.InitPanelDone && PersonalHomePageViewMgr.Instance.ViewLoadFinish && ThrowsReady, 1500);
        Rest();
    }

    [Fact]
    public void A_home_page()
    {
        Open("PersonalHomePageScene", new { userId = Blocker, cameraFovType = 1 });
        UntilHomePage();
        PanelPicture.Check("home page, blocked");
        // The first page is finished before the next opens, as both use the same scene name as
        // container id.
        Close();
        // Published before the page opens, so that Mina's page has a post when it loads its data.
        Tell(Mina, "A walk by the river?");
        Open("PersonalHomePageScene", new { userId = Mina, cameraFovType = 1 });
        UntilHomePage();
        PanelPicture.Check("home page");
    }

    /// <summary>
    /// Walks from a post to its menu and on to the choice of who sees it. The post is the user's
    /// own, which is why the menu is looked up as BuzzMyMoreOperationPanel.
    /// </summary>
    [Fact]
    public void One_post()
    {
        Open("BuzzSituationScene", new { kiv_index_type = 101, kiv_index_id = Tell(Me, "A walk by the river?"), kiv_index_user_id = Me });
        BuzzSituationMainPanel Post() => Panel<BuzzSituationMainPanel>(UIType.BuzzSituationMainPanel);
        // The panel exists before its pictures do, so the wait covers both the writer's icon and
        // the one in the situation.
        Until(() => Post() != null && Post().viewRef.AvatarIcon.Sprite != null
            && Post().viewRef.SituationAvatarIcon.SceneObject.Get<Image>().Sprite != null);
        Rest();
        PanelPicture.Check("post");
        Post().viewRef.MoreBtn.OnClick.Invoke();
        Rest();
        PanelPicture.Check("post, more");
        Panel<BuzzMyMoreOperationPanel>(UIType.BuzzMyMoreOperationPanel).viewRef.Privilege.OnClick.Invoke();
        Rest();
        PanelPicture.Check("post, who sees it");
    }

    [Fact]
    public void A_status()
    {
        SnapshotService.Instance.Init();
        Open("StatusPostScene", new { });
        // The avatar is waited for first, with a limit of its own, and the icons after it. Items
        // without data are left out, as they have no icon to wait for.
        Until(() => StatusPostMdu.GetInstance().Model.TheAvatarIsCreated, 1000);
        Until(() => Scene.FindAll<StatusPostItem>().Where(item => item.Data != null).All(item => item.viewRef.ImgIcon.Sprite != null));
        Rest();
        PanelPicture.Check("status");
    }
}
