/*
 * Walks a user through the echo flow from a chat link to the recording stage and back. A test
 * posts answers, hands one of their ids to Open, and from the focused post steps up with Begin and
 * sends words with Type. When the stage closes, the tests compare the people in the square's model
 * with what was typed. Open must run before Begin, since Begin pushes a node onto the square that
 * the page created, and Type only makes sense while the stage is open. The page field is set by
 * Open and closed by each test with OnExit.
 */
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;
using Node = SquareBusinessNodeType;

namespace HotUpdate.Tests.Square;

/// <summary>From an answer in a chat to the post with a few others, and onto the stage on which it is answered.</summary>
public class EchoStageTests : EchoPagesTest
{
    EchoSquareImModuleEntry page;

    static EchoRecordWorld Stage => Game.EchoRecordWorld;

    /// <summary>Each visit has one of its own.</summary>
    protected override SquareMdu Square => Enumerable.Range(0, SquareClusterMgr.Instance.GetCount(SquareMduType.ShowOffSquare))
        .Select(visit => SquareClusterMgr.Instance.GetSquareMduById(SquareConstant.EchoSquareModuleFlag + post + visit)).FirstOrDefault(square => square != null);

    /// <summary>
    /// Builds a new list from the model at each call, so a result kept in a variable stays as it
    /// was when the model changes later.
    /// </summary>
    List<EchoListInfo> People => [.. Model.SquareItemsDataDic.Values.OfType<EchoListInfo>()];

    void Open(string answer)
    {
        // Reads post and writer at the moment of the call; a test that replaces them has to do so
        // before Open.
        page = new("EchoListScene", new JObject { ["show_off_id"] = post, ["content_user_id"] = writer, ["echo_id"] = answer }.ToString(), "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Screen == Node.ShowOffSquareFocusNode, 3000);
    }

    /// <summary>Near the post's writer, and onto the stage.</summary>
    void Begin()
    {
        ShowOffSquareFocusNode.TryPush(Square, Model.squareShowOffInfoOwn);
        UIManager.Instance.GetUI<ShowOffSquarePanel>(UIType.ShowOffSquarePanel).OnClickKeyboardAndVoice(EchoRecordModule.EchoRecordType.KeyWord);
        Assert.True(Stage.IsOpen);
        Frame(60);
    }

    /// <summary>As the phone app's text bar tells it.</summary>
    void Type(string words) => Call("SpeechAndKeyBoardSyncService", "KeyBoardCloseSync", new { id = EchoRecordWorld.BussinessId, inputText = words, textLanguage = "en" });

    [Fact]
    public void An_answer_in_a_chat_leads_to_the_post_and_onto_its_stage()
    {
        // Two answers by the same user exist, and the link names the older one. The focus has to
        // follow the id in the link, not the latest answer.
        string first = Answer(Me, "first");
        Answer(Me, "second");
        Open(first);
        var shown = ((ShowOffSquareFocusNode)Square.BusinessNodeManager.GetCurrentNode()).MDataInfo;
        Assert.Equal((Me, "first"), (shown.UserId, shown.ShowData.final_text));

        Begin();
        Type("third");
        Until(() => !Stage.IsOpen && Screen == Node.ShowOffSquareFocusNode, 3000);
        // Single also fails if the old answer still has a figure beside the new one.
        Assert.Equal("third", People.Single(one => one.UserId == Me).ShowData.final_text);

        // The next ones come without anything that no button takes away.
        Square.BusinessNodeManager.Push(Node.ShowOffSquareWaitInputNode, null);
        // A snapshot, needed because the refresh replaces what the model holds.
        var before = People;
        UIManager.Instance.GetUI<ShowOffSquareUnselectedPanel>(UIType.ShowOffSquareUnselectedPanel).viewRef.BtnRefresh.OnClick.Invoke();
        Until(() => Model.LoadOk && People.Count > 1);
        // IntersectBy keeps those who were there before the refresh as well. Only the writer may
        // remain, so everybody else has been exchanged.
        Assert.Equal([writer], People.IntersectBy(before.Select(one => one.UserId), one => one.UserId).Select(one => one.UserId));
        Assert.Null(UIManager.Instance.GetUI(UIType.ShowOffSquarePanel));

        // Begun once more and dropped: everybody stands there once.
        Begin();
        Stage.Pop();
        // Square is null while no visit matches, and the pattern then just goes on waiting.
        Until(() => Square is { Model.squareShowOffInfoOwn: not null } && Model.EchoShowOffs.Count > 0);
        Assert.Equal(["third"], People.Where(one => one.UserId == Me).Select(one => one.ShowData.final_text));
        page.OnExit();
        Frame(5);
        Assert.All([UIType.ShowOffSquarePanel, UIType.ShowOffSquareUnselectedPanel, UIType.ShowOffEchoBornPanel], panel => Assert.Null(UIManager.Instance.GetUI(panel)));
    }

    [Fact]
    public void Each_answer_shows_a_word_of_its_own()
    {
        Open(Answer(Me, "first"));
        // The second round starts on the result of the first, so it also shows that the keyword is
        // replaced, not kept.
        foreach (string words in new[] { "sunshine", "thunder" })
        {
            Begin();
            Type(words);
            Until(() => !Stage.IsOpen && Screen == Node.ShowOffSquareFocusNode, 3000);
            Assert.Equal(words, People.Single(one => one.UserId == Me).ShowData.voice_text_keywords_one);
        }
        page.OnExit();
    }

    [Fact]
    public void Only_a_pinch_that_goes_away_leads_from_the_post_to_everybody()
    {
        Open(Answer(Me, "first"));
        Frame(200);
        // The order matters: 1.03 must leave the focus node in place, and .97 then leaves it. The
        // other way round, the first case would no longer start from the post.
        foreach (var (by, screen) in new[] { (1.03f, Node.ShowOffSquareFocusNode), (.97f, Node.ShowOffSquareWaitInputNode) })
        {
            for (int i = 0; i < 6; i++)
                Square.ControllerGroup.SquareCameraCtrl.HandlePinchGesture(by, 0, 0);
            Square.ControllerGroup.SquareCameraCtrl.HandlePinchEndedGesture();
            Frame(5);
            Assert.Equal(screen, Screen);
        }
        page.OnExit();
        Frame(5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_place_that_its_writer_keeps_to_themselves_shows_nowhere(bool isTold)
    {
        // Both fields are replaced before Open, because the link and the id of the square are made
        // from them.
        writer = "20000001";
        post = (string)As(writer, "api/proxy/moments/showoff/publish", new
        {
            show_data = new { final_text = "hello", is_show_location = isTold, custom_location_name = "my street" },
            action_data = new { new_version = true, resident_actions = new[] { new { asset_id = "post_victory", node_id = "0" } } },
        })["show_off_list"][0]["show_off_id"];
        Open(Answer(Me, "first"));
        // A missing location counts as not told: null?.Contains gives null, and null == true is
        // false.
        Assert.Equal(isTold, Model.squareShowOffInfoOwn.CustomizeLocation?.Contains("my street") == true);
        page.OnExit();
    }

    [Theory]
    [InlineData(500, false)]
    [InlineData(0, true)]
    public void A_server_that_fails_ends_the_stage_and_says_so_in_words(int status, bool silent)
    {
        Allow("fault on demand");
        Open(Answer(Me, "first"));
        Begin();
        Phone.Server.Faults.Set(JObject.FromObject(new { path = "api/proxy/moments/voice/ai/operation", status, silent }));
        Ui.Answer = "negative";
        Type("second");
        Frame(30);
        // A silent server sends no answer that could end the wait, so time has to be moved on.
        if (silent)
            Pass(21);
        Until(() => !Stage.IsOpen);
        if (!silent)
            Assert.Contains(App.Common.Localization.LanguageManager.Instance.GetStringForKey("map_showoff_echo_toast_fail"), Ui.Toasts);
        // What was typed waits for the next try, and not after that.
        string Kept() => SayHiNet.Unsent(new() { ShowOffId = post, UserId = writer }).Text;
        Assert.Equal("second", Kept());
        Phone.Server.Faults.Set([]);
        Until(() => Square is { Model.squareShowOffInfoOwn: not null } && Model.EchoShowOffs.Count > 0);
        Begin();
        // The text from the failed try is already filled in when the stage opens again.
        Assert.Equal("second", Stage.m_strInputWord);
        Type(Stage.m_strInputWord);
        Until(() => !Stage.IsOpen, 3000);
        // Success clears the kept text, so a later visit starts empty.
        Assert.Equal("", Kept());
        page.OnExit();
    }
}
