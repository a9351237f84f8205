/*
 * Checks the helpers that send requests to the server: what a callback gets for a good, refused,
 * empty or unreadable answer, how often a failed request is repeated, and which JSON goes out.
 * Everything passes through the host call NAServerReq/request, whose answers are scripted here.
 */
using System.Collections.Generic;
using HotUpdate.FrameWork.Utility;

namespace HotUpdate.Tests;

public class NetUtilityTests : ServiceTest
{
    /// <summary>
    /// Serves as request and as answer. The defaults matter: a request sends "7" and "Mia", and a
    /// null id in an answer has to replace the "7".
    /// </summary>
    class Profile : RequestDic
    {
        public string id = "7";
        public string name = "Mia";

        /// <summary>
        /// Uses the key "user_id", which the expected parameters below don't have: a typed request
        /// is built from the fields, not from this dictionary.
        /// </summary>
        public Dictionary<string, object> GetDic() => new() { ["user_id"] = id };
    }

    [Fact]
    public void Outcomes_come_in_one_record_and_an_empty_success_reaches_nobody()
    {
        Expect("Test | refused:", "Test | down:");
        OnServer("good", new { a = 1 });
        OnServer("empty", (object)null);
        Host.On("NAServerReq/request", p => (string)p["path"] switch
        {
            "good" => Boot.Tests.FakeHost.Success(new { a = 1 }),
            "empty" => Boot.Tests.FakeHost.Success(null),
            "refused" => new { code = 70, msg = "full", tips = "", result = new { room = "r" } },
            _ => new { code = 500, msg = "", tips = "", result = (object)null },
        });
        var heard = new List<string>();
        // All callbacks get the same record object, as the single entry in this set shows. A
        // callback must therefore read what it needs at once, as the line written to heard does,
        // and not keep the record for later.
        var records = new HashSet<RequestResultCallBackParams>();
        foreach (string path in new[] { "refused", "down", "empty", "good" })
            NetUtility.HttpGetRequest(new() { URL = path, NetName = "Test" }, new()
            {
                ResultAction = r =>
                {
                    records.Add(r);
                    heard.Add($"{path} {r.Success} {r.ResultStr} {r.ResultErrorStr} {(int)r.Async.Error.code}");
                },
            });
        // Four requests bring three callbacks, because a success with a null result doesn't call
        // ResultAction.
        Until(() => heard.Count == 3);
        // A server that can't answer just now is asked again first.
        Assert.Equal(["""refused False  {"room":"r"} 70""", """good True {"a":1}  0""", "down False   500"], heard);
        Assert.Single(records);
        Assert.Equal("""{"path":"refused","parameters":null,"timeout":10.0}""", Sent("NAServerReq/request")[0]);
    }

    [Fact]
    public void Typed_requests_send_fields()
    {
        OnServer("who", new { id = (string)null, name = "Leo" });
        Profile got = null;
        NetUtility.Post<Profile>("who", new Profile(), profile => got = profile, null);
        Until(() => got != null);
        Assert.Equal((null, "Leo"), (got.id, got.name));
        Assert.Equal(["""{"path":"who","parameters":{"id":"7","name":"Mia"},"timeout":10.0}"""], Sent("NAServerReq/request"));
    }

    [Fact]
    public void A_listener_tries_again_and_tells_once()
    {
        int asked = 0;
        // The counter goes into code and message, so the result tells which attempt it came from.
        // With 2 as the listener's count there are three attempts, and only the last failure,
        // "m3", is told.
        Host.On("NAServerReq/request", _ => new { code = ++asked, msg = "m" + asked, tips = "", result = (object)null });
        var results = new List<HttpRequestResult<Profile>>();
        var listener = new HttpRequestListener<Profile>("who", 2);
        listener.AppendCallback(results.Add);
        listener.Post(new Dictionary<string, object>());
        Until(() => results.Count == 1);
        Assert.Equal((3, false, "m3"), (asked, results[0].success, results[0].error.msg));

        // An array can't be read into the string id, so an answer the server calls a success still
        // ends as PaseError.
        Host.On("NAServerReq/request", new { id = new[] { 1 } });
        listener.Post(new Dictionary<string, object>());
        Until(() => results.Count == 2);
        Assert.Equal(ServiceBusCaller.ErrorCode.PaseError, results[1].error.code);

        // What a hotspot's login page answers.
        foreach (object strange in new object[] { "<html>", new[] { 1 } })
        {
            // Results are cleared in each round, so that a count of 1 can only mean the present
            // answer.
            results.Clear();
            Host.On("NAServerReq/request", strange);
            listener.Post(new Dictionary<string, object>());
            Until(() => results.Count == 1);
            Assert.Equal(ServiceBusCaller.ErrorCode.PaseError, results[0].error.code);
        }

        listener.Get(null);
        // The request is cancelled in the frame it was made. Five frames later there is still only
        // the result from before, and the listener is back in Init.
        listener.TryCancel();
        Frame(5);
        Assert.Equal((1, HttpRequestState.Init), (results.Count, listener.State));
    }
}
