using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;
using Node = SquareBusinessNodeType;

namespace HotUpdate.Tests.Square;

/// <summary>A post in the middle of those who answered it, with the phone app and the server that keeps the answers.</summary>
public class EchoSquareTests : JoinedTest, IClassFixture<HiddenWindow>
{
    const string Echo = "api/proxy/content-core-server/echo/";

    readonly string post, writer;
    EchoSquareModuleEntry page;

    SquareMdu Square => SquareClusterMgr.Instance.GetSquareMduById($"{SquareConstant.EchoSquareModuleFlag}_{post}_0");
    SquareModel Model => Square.Model;
    Node? Screen => Square.BusinessNodeManager.GetCurrentNode()?.NodeType;
    List<EchoSquareShowOffInfo> People => [.. Model.SquareItemsDataDic.Values.OfType<EchoSquareShowOffInfo>().OrderBy(one => one.Index)];

    public EchoSquareTests()
    {
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
        var known = As(Me, "phone/posts").MaxBy(one => (int)one["echoes"]);
        (post, writer) = ((string)known["id"], (string)known["user"]);
    }

    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    void Open()
    {
        page = new("EchoSquare", new JObject { ["show_off_id"] = post, ["user_id"] = writer }.ToString(), "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Model.GetEchoSquareDataFinish);
    }

    SquareBaseAgent Agent(ISquareItemBase item) => Square.ControllerGroup.SquareAgentCtr.GetSquareAgent(item.UniqueId);

    void Stand(ISquareItemBase item) => Until(() => Agent(item)?.View is SquareShowOffView view && view.GetAvatar() != null
        && Agent(item).StateMachine.CurrentStateType is SquareItemStateType.ShowOffStay or SquareItemStateType.ShowOffCustom or SquareItemStateType.ShowOffWalking
            or SquareItemStateType.ShowOffPlaying, 3000);

    [Fact]
    public void One_goes_from_person_to_person_and_back_and_finds_oneself_among_them_after_an_answer()
    {
        // Time runs faster here than a voice can come.
        Allow("audioClip is null in PlayVoice");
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
        var next = first.Skip(1).First(one => Agent(one) != null);
        EchoFocus.TryPush(Square.BusinessNodeManager, next, GestureType.swipe);
        EchoFocus.TryPush(Square.BusinessNodeManager, next, GestureType.swipe);
        Assert.Equal(next, ((EchoSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).CurShowOffInfo);

        var answer = new { echo_type = 3, show_off_id = post, content_user_id = writer, show_data = new { final_text = "me too" }, action_data = new { }, uniq_key = "1" };
        As(Me, Echo + "publish", answer);
        As(Me, Echo + "publish", answer);
        ((EchoSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).PopToEchoSquareWaitInputNode();
        Assert.Equal(Node.EchoSquareWaitInputNode, Screen);
        Until(() => People.Exists(one => one.UserId == Me));
        Assert.Equal(first.Count + 1, People.Count);
        Stand(People.Single(one => one.UserId == Me));

        // Whoever answers while one looks comes to the others.
        int before = Model.EchoTotalNum;
        string other = As(Me, "phone/posts").Select(told => (string)told["user"]).First(id => id != writer && id != Me && !People.Exists(one => one.UserId == id));
        As(other, Echo + "publish", new { echo_type = 3, show_off_id = post, content_user_id = writer, show_data = new { final_text = "hello" }, action_data = new { } });
        Until(() => Model.EchoTotalNum == before + 1 && People.Exists(one => one.UserId == other));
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
        Until(() => Model.FirstLoadFinish && !Square.ControllerGroup.SquareDataCtr.IsEchoSquareDataLoading);
        Assert.Empty(People);
        Phone.Server.Faults.Set([]);
        ((EchoSquareWaitInputNode)Square.BusinessNodeManager.GetCurrentNode()).OnClickRefreshBtn();
        Until(() => People.Count > 3);
        Errors.Clear();
    }
}
