/*
 * Plays through the page that shows a post's writer among those who answered, from opening it to
 * focusing on people, answering, refreshing and leaving. Open creates the page entry, enters and
 * resumes it and waits for the data; Square then finds the module by the post's id, and the
 * inherited Model and Screen read from it. People lists those present by index, and Stand waits
 * until one of them is really there to be seen. Tests that answer do so on the server side through
 * As and Answer and wait for the page to catch up. Others set faults on the server and lift them
 * again.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;
using Node = SquareBusinessNodeType;

namespace HotUpdate.Tests.Square;

/// <summary>A post in the middle of those who answered it.</summary>
public class EchoSquareTests : EchoPagesTest
{
    EchoSquareModuleEntry page;

    /// <summary>
    /// Built from the current post, so a test that changes the post has to do so before it calls
    /// Open.
    /// </summary>
    protected override SquareMdu Square => SquareClusterMgr.Instance.GetSquareMduById($"{SquareConstant.EchoSquareModuleFlag}_{post}_0");

    /// <summary>
    /// A new list at each call, so one kept in a variable still shows who was there earlier.
    /// </summary>
    List<EchoSquareShowOffInfo> People => [.. Model.SquareItemsDataDic.Values.OfType<EchoSquareShowOffInfo>().OrderBy(one => one.Index)];

    void Open()
    {
        page = new("EchoSquare", new JObject { ["show_off_id"] = post, ["user_id"] = writer }.ToString(), "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Model.GetEchoSquareDataFinish);
    }

    SquareBaseAgent Agent(ISquareItemBase item) => Square.ControllerGroup.SquareAgentCtr.GetSquareAgent(item.UniqueId);

    /// <summary>
    /// Having a view isn't enough: the avatar must be loaded and the state must be one of standing,
    /// moving or playing, which can take many frames.
    /// </summary>
    void Stand(ISquareItemBase item) => Until(() => Agent(item)?.View is SquareShowOffView view && view.GetAvatar() != null
        && Agent(item).StateMachine.CurrentStateType is SquareItemStateType.ShowOffStay or SquareItemStateType.ShowOffCustom or SquareItemStateType.ShowOffWalking
            or SquareItemStateType.ShowOffPlaying, 3000);

    [Fact]
    public void One_goes_from_person_to_person_and_back_and_finds_oneself_among_them_after_an_answer()
    {
        Open();
        var first = People;
        Assert.Equal((writer, 0), (first[0].UserId, first[0].Index));
        Assert.True(first.Count > 3);
        Assert.DoesNotContain(first, one => one.UserId == Me);
        Stand(first[0]);
        EchoFocus.TryPush(Square.BusinessNodeManager, first[0], GestureType.click);
        Assert.Equal(Node.EchoSquareFocusNode, Screen);
        Assert.NotNull(UIManager.Instance.GetUI(UIType.EchoSquareFocusPanel));
        Assert.Null(UIManager.Instance.GetUI(UIType.EchoSquareMainPanel));
        // Not everybody has a view at this moment, and the direction of the flick is worked out
        // from two views.
        var next = first.Skip(1).First(one => Agent(one)?.View != null);
        // A flick within a single frame counts, too.
        Frame(90);
        // A finger moves against the way the camera should go: with the next person straight along
        // X, the gesture is -200, 0.
        var to = Vector3.Normalize(Agent(next).View.Position - Agent(first[0]).View.Position) * 200;
        Square.ControllerGroup.SquareCameraCtrl.HandleSwipeGesture(-to.X, -to.Z, default);
        Square.ControllerGroup.SquareCameraCtrl.HandleSwipeEndGesture();
        // The flick only has to reach somebody else; the next lines choose the person themselves.
        Assert.NotEqual(first[0], ((EchoSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).CurShowOffInfo);
        EchoFocus.TryPush(Square.BusinessNodeManager, next, GestureType.swipe);
        // Going to the same person twice must leave that person in focus.
        EchoFocus.TryPush(Square.BusinessNodeManager, next, GestureType.swipe);
        Assert.Equal(next, ((EchoSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).CurShowOffInfo);

        Answer(Me, "me too");
        // Two answers from one user still add a single person, as the count below shows.
        Answer(Me, "me too");
        GoBack();
        Assert.Equal(Node.EchoSquareWaitInputNode, Screen);
        Until(() => People.Exists(one => one.UserId == Me));
        Assert.Equal(first.Count + 1, People.Count);
        Stand(People.Single(one => one.UserId == Me));

        // Whoever answers while one looks comes to the others.
        int before = Model.EchoTotalNum;
        // Somebody who is neither the writer nor oneself nor already present, as otherwise the
        // wait below could not tell that a new person came.
        string other = As(Me, "phone/posts").Select(told => (string)told["user"]).First(id => id != writer && id != Me && !People.Exists(one => one.UserId == id));
        Answer(other, "hello");
        // Nothing is clicked here: the page has to learn of the new answer by itself while it is
        // open.
        Until(() => Model.EchoTotalNum == before + 1 && People.Exists(one => one.UserId == other));
        page.OnExit();
        Frame(5);
    }

    void GoBack() => ((EchoSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).PopToEchoSquareWaitInputNode();

    [Fact]
    public void After_the_next_ones_only_new_answers_come_and_everybody_stands_there_once()
    {
        Open();
        var first = People;
        ((EchoSquareWaitInputNode)Square.BusinessNodeManager.GetCurrentNode()).OnClickRefreshBtn();
        Until(() => !Square.ControllerGroup.SquareDataCtr.IsEchoSquareDataLoading);
        var next = People;
        // Keeps those of the new list who were in the first one, too; only the writer may remain,
        // so the refresh brought other people.
        Assert.Equal([writer], next.IntersectBy(first.Select(one => one.UserId), one => one.UserId).Select(one => one.UserId));
        foreach (string words in new[] { "me too", "once more" })
        {
            Stand(next[0]);
            EchoFocus.TryPush(Square.BusinessNodeManager, next[0], GestureType.click);
            Answer(Me, words);
            GoBack();
            // In the second round one is already there from the first, so the wait has to look for
            // the new words as well.
            Until(() => People.Exists(one => one.UserId == Me && one.ShowData.final_text == words));
            // Both rounds expect the same ids, with one's own just once. A second entry for the
            // newer answer would make the sorted lists differ.
            Assert.Equal(next.Select(one => one.UserId).Append(Me).Order(), People.Select(one => one.UserId).Order());
            var standing = Square.ControllerGroup.SquarePatrolCtr.AllSquareActors;
            Assert.All(People, one => Assert.Contains(one.UniqueId, standing));
        }
        page.OnExit();
        Frame(5);
    }

    [Fact]
    public void The_writer_sees_everybody_who_answered_and_keeps_the_creature_that_they_drew()
    {
        // Nobody has chosen a movement for it.
        Allow("ShowOff info error");
        string mine = (string)As(Me, "api/proxy/moments/showoff/publish", new
        {
            show_data = new { final_text = "hello" }, action_data = new { new_version = true },
        })["show_off_list"][0]["show_off_id"];
        // One user may have several posts, so the ids are made distinct before 15 are taken; each
        // then gives one answer and one row in the panel.
        string[] others = [.. As(Me, "phone/posts").Select(told => (string)told["user"]).Where(id => id != Me).Distinct().Take(15)];
        Assert.Equal(15, others.Length);
        foreach (string other in others)
            As(other, Echo + "publish", new { echo_type = 3, show_off_id = mine, show_data = new { final_text = "hi" }, action_data = new { } });
        UIManager.Instance.ShowUI(UIType.EchoSquareDetailPanel, mine, Me, "");
        Until(() => Scene.FindAll<EchoDetailItem>().Count == others.Length);
        Assert.Single(Scene.FindAll<EchoPlimmoDetailItem>());
        // The creature that the server drew for this post must also be in the own list of unlocked
        // ones.
        string creature = (string)As(Me, Echo + "square", new { show_off_id = mine, content_user_id = Me })["plimmo_info"]["asset_id"];
        Assert.Contains(creature, As(Me, "api/proxy/assets/plimmo/unlock_list")["list"].Select(found => (string)found["asset_id"]));
        Until(() => Scene.FindAll<EchoDetailItem>().All(row => row.viewRef.ImgProfile.Sprite != null));

        // As long as nobody knows it, one sees its shadow.
        var known = As(Me, Echo + "square", new { show_off_id = mine, content_user_id = Me })["plimmo_info"].ToObject<SquarePlimmoInfo>();
        foreach (bool isSecret in new[] { false, true })
        {
            // An hour ahead, in milliseconds as text, makes it a secret, and "0" makes it known; a
            // secret creature is tinted, a known one has the plain white colour.
            known.ReadRarityTime = known.UnlockExpire = isSecret ? Clock.GetUtcNow().AddHours(1).ToUnixTimeMilliseconds().ToString() : "0";
            UIManager.Instance.ShowUI(UIType.EchoSquarePlimmoDetailPanel, known);
            var picture = UIManager.Instance.GetUI<EchoSquarePlimmoDetailPanel>(UIType.EchoSquarePlimmoDetailPanel).viewRef.ImgPlimmo;
            Until(() => picture.Sprite != null);
            Assert.Equal((true, !isSecret), (picture.SceneObject.IsActive, picture.Color == Color.White));
            UIManager.Instance.CloseUI(UIType.EchoSquarePlimmoDetailPanel, null, true);
        }
        (post, writer) = (mine, Me);
        // The new post and its writer are set by now, so this opens the page of one's own post.
        Open();
        Frame(5);
        var faces = UIManager.Instance.GetUI<KivoroFramework.EchoSquareMainPanel>(UIType.EchoSquareMainPanel).viewRef.AvatarGroup;
        // The group also has inactive children, which must not count; of the 15 who answered, no
        // more than five places are shown.
        var shown = Enumerable.Range(0, faces.ChildCount).Select(faces.GetChild).Where(one => one.SceneObject.IsActive).ToList();
        Assert.Equal(5, shown.Count);
        Assert.NotEqual(Color.White, shown[0].Find("Headshot").Get<Image>().Color);
        Assert.Equal(Color.White, shown[1].Find("Headshot").Get<Image>().Color);
        page.OnExit();
        Frame(5);
    }

    [Fact]
    public void Things_to_throw_come_late_after_trouble()
    {
        Allow("fault on demand", "netResultData");
        // Only the request for the things to throw fails, so the page itself and its people still
        // load.
        Phone.Server.Faults.Set(new JObject { ["path"] = "api/proxy/economy-go/asset/getechoasset", ["status"] = 500 });
        Open();
        Stand(People[0]);
        EchoFocus.TryPush(Square.BusinessNodeManager, People[0], GestureType.click);
        Until(() => Scene.FindAll<EchoBar>().Count == 1, 600);
        var bar = Scene.FindAll<EchoBar>()[0];
        Frame(300);
        // After 300 frames with the fault the bar is there but has no prop yet.
        Assert.Null(bar.GetEchoMenuItemUI(EchoBar.FirstProp));
        Phone.Server.Faults.Set([]);
        // The bar is neither closed nor opened again, so it has to ask the server once more on its
        // own.
        Until(() => bar.GetEchoMenuItemUI(EchoBar.FirstProp) != null, 600);
        Frame(30);
        Assert.Equal(EchoBar.FirstProp, bar.GetInChildren<ScrollRectCenterScale>(true).curUIIndex);
        page.OnExit();
        Frame(5);
    }

    [Fact]
    public void A_post_that_was_deleted_meanwhile_is_missed()
    {
        // Deleted before the page opens, so the first load already meets a missing post. Open
        // still has to finish, and a toast in the current language tells the user.
        As(writer, "api/proxy/moments/showoff/del", new { show_off_id = post });
        Open();
        Until(() => Ui.Toasts.Contains(App.Common.Localization.LanguageManager.Instance.GetStringForKey("echo_post_gone")));
        page.OnExit();
        Frame(5);
    }

    [Fact]
    public void Without_the_server_the_page_stays_usable()
    {
        Phone.Server.Faults.Set(new JObject { ["path"] = Echo + "square", ["status"] = 500 });
        page = new("EchoSquare", new JObject { ["show_off_id"] = post, ["user_id"] = writer }.ToString(), "1");
        page.OnEnter();
        page.OnResume();
        // Waits for the end of the first load rather than for finished data as Open does, because
        // the request fails here.
        Until(() => Model.FirstLoadFinish && !Square.ControllerGroup.SquareDataCtr.IsEchoSquareDataLoading);
        Assert.Empty(People);
        Phone.Server.Faults.Set([]);
        ((EchoSquareWaitInputNode)Square.BusinessNodeManager.GetCurrentNode()).OnClickRefreshBtn();
        // The refresh button alone has to bring the people back once the server answers again,
        // without a new page.
        Until(() => People.Count > 3);
        // Drops the errors that the failed load left behind.
        Errors.Clear();
    }
}
