/*
 * Starts the phone host in a temporary folder without a screen and prints how long its requests
 * take. Ask goes straight to the server, while Call sends a message through the pipe and has the
 * host answer it, so comparing the two shows what the pipe adds. Replies arrive at the callback
 * given to HostCore, which adds their lengths to received; Call and the size report both rely on
 * that count. The host is disposed before the folder is deleted.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host;
using Host.Bridge;
using Newtonsoft.Json.Linq;

// Times of the phone app's inside, in milliseconds: server requests, and messages through the pipe.
var folder = Directory.CreateTempSubdirectory("phone").FullName;
// Characters sent by the host so far, not bytes.
long received = 0;
var start = Stopwatch.StartNew();
using (var phone = new HostCore(new PhoneOptions { DataFolder = folder, ContentFolder = folder }, new NoScreen(), text => received += text.Length))
{
    Console.WriteLine($"first start                    {start.Elapsed.TotalMilliseconds,8:0.0}");
    var me = phone.Account.UserId;
    Measure("own record", 2000, () => Ask("api/proxy/user/info/getloginuserdress", []));
    Measure("40 friends", 200, () => Ask("phone/friends", []));
    Measure("one post written", 500, () => Ask("phone/post", new JObject { ["content_text"] = "hello" }));

    var seq = 0;
    Measure("small call, pipe and reply", 5000, () => Call("GlobalSettingService", "getServerMilliTime", null));
    foreach (var megabytes in new[] { 1, 5 })
    {
        // megabytes << 20 is that many times 1048576 characters.
        phone.SceneStorage.Put("c", "k", new string('x', megabytes << 20));
        var before = GC.GetTotalAllocatedBytes();
        Measure($"reply of {megabytes} MB", 10, () => Call("SceneShareStorage", "valueForKey", new JObject { ["containerId"] = "c", ["key"] = "k" }));
        // Measure makes one call to warm up and ten that count, hence 11; change both numbers
        // together. The bytes are those of all threads.
        Console.WriteLine($"  allocated a reply            {(GC.GetTotalAllocatedBytes() - before) / 11 / 1048576.0,8:0.0} MB");
    }

    // A reply of many records: the cards of 500 people in full dress.
    var ids = new JArray();
    // Person p wears the item numbers p to p + 11, so neighbours share eleven of twelve and the
    // records still differ. Each registration is waited for, so all 500 exist before the first
    // question.
    for (var person = 0; person < 500; person++)
    {
        var id = "bench" + person;
        ids.Add(id);
        phone.Server.Request(id, "POST", "phone/account/register", new JObject { ["nickname"] = "Person " + person, ["outfit"] = FullDress(person) }).GetAwaiter().GetResult();
    }
    // Starts the count afresh, so that dividing by 11 gives the length of one of the replies
    // below.
    received = 0;
    Measure("500 people, server only", 5, () => Ask("api/proxy/user/info/getusersdress", new JObject { ["user_id"] = string.Join(",", ids) }));
    // Built once, outside the measurement; the server-only case above joins its ids anew in each
    // call.
    var request = new JObject { ["path"] = "api/proxy/user/info/getusersdress", ["parameters"] = new JObject { ["user_id"] = string.Join(",", ids) } };
    Measure("500 people, pipe and reply", 10, () => Call("NAServerReq", "request", request));
    Console.WriteLine($"  length of a reply            {received / 11 / 1048576.0,8:0.0} MB");

    static JObject FullDress(int person) => new()
    {
        ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray(Enumerable.Range(person, 12).Select(i => "25072805543210310001" + i)) } },
        ["facial"] = new JArray(Enumerable.Range(person, 12).Select(i => "25072805543210310002" + i)),
        ["color_info"] = new JArray(Enumerable.Range(0, 60).Select(i => new JObject
        {
            ["tag"] = "color" + i, ["color"] = "#FFB3A2", ["metallic"] = 0.25, ["intensity"] = 1, ["asset_id"] = "25072805543210310003" + i,
        })),
    };

    // Blocks until the server has answered, so the time covers the whole request. The answer is
    // dropped.
    void Ask(string path, JObject parameters) => phone.Server.Request(me, "GET", path, parameters).GetAwaiter().GetResult();

    void Call(string service, string action, JToken parameters)
    {
        var body = new JObject { ["name"] = service, ["params"] = new JObject { ["action"] = action, ["params"] = parameters, ["options"] = null } };
        // The body is JSON text within JSON, so it is written out twice, and each message takes
        // the next sequence number.
        phone.Receive(Json.Text(new JObject { ["ver"] = "2.0", ["type"] = "invokeService", ["seq"] = (++seq).ToString(), ["count"] = 1, ["index"] = 0, ["body"] = Json.Text(body) }));
        // Read after Receive, so the reply has to come during Update. An unchanged count means
        // that none came, and throwing keeps an unanswered call from passing as a fast one.
        var before = received;
        phone.Update();
        if (received == before) throw new InvalidOperationException("no reply");
    }
}
Directory.Delete(folder, true);

static void Measure(string name, int times, Action what)
{
    // One call to warm up, outside the clock; whoever divides a total by the calls must add it to
    // times.
    what();
    var watch = Stopwatch.StartNew();
    for (var i = 0; i < times; i++) what();
    Console.WriteLine($"{name,-30} {watch.Elapsed.TotalMilliseconds / times,8:0.000}");
}

/// <summary>
/// Answers at once with empty results, so that no request waits for a person.
/// </summary>
sealed class NoScreen : IPhoneUi
{
    public void Toast(string text) { }
    public Task<string> Dialog(JObject request) => Task.FromResult("");
    public Task<JToken> Widget(string action, JObject request) => Task.FromResult<JToken>(null);
    public Task<JToken> OpenPage(string route, JObject parameters) => Task.FromResult<JToken>(null);
    public Task Pop() => Task.CompletedTask;
}
