/*
 * Checks what the square's requests make of good, missing and malformed answers. Each test scripts
 * the server through OnServer, asks through one of the parts of the SquareNetGroup and collects
 * what the callback hears. Answers come while frames run, so a test waits with Until before it
 * asserts. xUnit makes a new instance for each case, so net and its disposal in one test don't
 * reach the next.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;
using Xunit;

namespace HotUpdate.Tests.Square;

public class SquareRequestTests : FeatureTest
{
    readonly SquareNetGroup net = new(new("test", SquareMduType.MapSquare));

    [Theory]
    [InlineData("""{"newUser4Floating":true}""", true, true)]
    [InlineData("{}", true, false)]
    [InlineData(null, false, false)]
    [InlineData("[1]", false, false)]
    public void Every_question_gets_one_answer(string reply, bool isSuccess, bool isNew)
    {
        // Only the reply of the wrong shape, an array, has a message expected; the missing reply
        // ends in the same (false, false) without one.
        if (reply == "[1]")
            Expect("The square got no");
        OnServer("matching/api/v1/floating/user/info", reply == null ? null : JToken.Parse(reply));
        var answers = new List<(bool, bool)>();
        net.IntimateSquareNet.GetFloatingNewUserInfo((success, flag) => answers.Add((success, flag)));
        Until(() => answers.Count > 0);
        // Gives a second answer time to show itself: the list must hold exactly one entry.
        Frame(5);
        Assert.Equal([(isSuccess, isNew)], answers);
    }

    [Fact]
    public void Nobody_hears_answers_once_the_square_has_gone()
    {
        OnServer("matching/api/v1/floating/status", new { stage = 1 });
        int heard = 0;
        void Ask() => net.MapSquareNet.GetFloatingStatus((_, status) => heard += (int)status["stage"]);
        Ask();
        Until(() => heard == 1);
        Ask();
        // Disposed while the second question is under way. Waiting for two requests proves that it
        // did reach the server, so heard staying at 1 is due to the callback being dropped.
        net.OnDispose();
        Until(() => Requests.Count == 2);
        Frame(5);
        Assert.Equal(1, heard);
    }

    /// <summary>Theirs costs nobody else the evening.</summary>
    [Fact]
    public void Who_cannot_be_read_is_missing_alone()
    {
        Expect("Somebody is missing");
        OnServer("api/proxy/content-core-server/echo/square", JObject.Parse("""
            {"echo_list": [{"userid": "1", "index": "middle"}, {"userid": "2", "index": 2}, {"userid": "3", "tag_names": 5}, {"userid": "4"}], "echo_total": 4}
            """));
        NewEchoSquareMsg found = null;
        net.MapSquareNet.GetNewEchoSquareData(new(), "1", "2", "", "", true, answer => found = answer.Value);
        Until(() => found != null);
        // Person 1 has a word for an index and person 3 a number for tag names. Both are dropped,
        // while the total stays at the 4 that the server sent.
        Assert.Equal(["2", "4"], found.EchoList.Select(post => post.UserId));
        Assert.Equal(4, found.EchoTotal);
    }

    [Fact]
    public void Details_name_their_writer()
    {
        OnServer("api/proxy/moments-service/moments/showoff/batch_detail", asked =>
        {
            // Runs while the server answers, on the request itself: the one user id is repeated
            // beside each post id.
            Assert.Equal(["""{"show_off_id":"1","user_id":"7"}""", """{"show_off_id":"2","user_id":"7"}"""], ((JArray)asked["show_off_list"]).Select(one => one.ToString(Newtonsoft.Json.Formatting.None)));
            return new { show_off_list = new[] { new { show_off_id = "1", user_id = "7" } } };
        });
        MapSquareNet.ShowOffDetailList found = null;
        net.MapSquareNet.GetShowOffDetailData(["1", "2"], "7", (_, list) => found = list);
        Until(() => found != null);
        Assert.Equal(("1", "7"), (found.DetailList[0].ShowOffId, found.DetailList[0].UserId));
    }
}
