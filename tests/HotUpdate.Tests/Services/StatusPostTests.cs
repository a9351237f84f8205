/*
 * Follows a changed look from the avatar to the user's post. DressUpCompleted makes
 * LocalBuddyManager ask the server for a state, take pictures, upload them and publish the result.
 * The task is kept in LocalStorage under Pending until it is published or has become pointless, so
 * a new manager can go on with it. Begin sets up the camera, user, host and server; the tests then
 * replace single answers and wait for Told.
 */
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class StatusPostTests : ServiceTest
{
    const string Operate = "api/proxy/content-core-server/state/operate", Pending = "LastSnapshotTaskJson";

    /// <summary>
    /// The server's side of the story, read at each request, so a test can change it between two
    /// starts. With refuses set, publishing gets code 9; live is the id of the current post, empty
    /// if there is none.
    /// </summary>
    bool refuses;
    string live = "7";
    /// <summary>
    /// Parameters of the last publishing request; null means that nothing was published.
    /// </summary>
    JToken published;

    /// <summary>Stands for the camera.</summary>
    sealed class Frames : SnapshotTaskBase
    {
        public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
        public override string ActionName => "SnapshotSequenceFrames";
        public override Task OnPrepare() => Task.CompletedTask;

        public override Task OnTake()
        {
            // The assetId becomes the name of the file, so "wave" from the server can be followed
            // into the uploaded address.
            OutputParam.Value = new JObject { ["coverPath"] = "/cover.png", ["sequenceFramesPath"] = $"/{InputParam["assetId"]}.webp" };
            return Task.CompletedTask;
        }
    }

    void Begin()
    {
        MainThread.Adopt();
        SnapshotTaskManager.Instance.RegisterSnapshotTask<Frames>();
        new asset_user_info
        {
            user_info = new() { user_id = "me" },
            state_info = new() { is_default = 1 },
            user_asset = new() { dress = new() { ["0"] = new() { item = ["hat"] } } },
        }.TryGetAvatarInfo(out var me);
        DataManager.SetMe("me");
        DataManager.Instance.SetAvatarInfo(me);
        foreach (string action in new[] { "uploadImage", "uploadWebp" })
            Host.On("ImageService/" + action, p => Boot.Tests.FakeHost.Success(new { url = "http://x" + p["path"] }));
        // Type 1 only asks for the state and the current post. The other requests publish, and
        // their parameters are kept for the checks.
        OnServer(Operate, parameters =>
        {
            if ((int)parameters["type"] == 1)
                return new { state_id = "wave", show_off_id = "7" };
            return published = parameters;
        });
        // Comes last because the manager may start on a kept task, and needs the user, the camera
        // and the answers by then.
        LocalBuddyManager.Instance.Init();
    }

    /// <summary>
    /// Joins the success flag and the error type of the latest report: "1" is a success without
    /// error, "03" a failed upload, "04" a refusal by the server. It is null until something has
    /// been reported.
    /// </summary>
    string Told() => Sent("StaticService/track").Select(s => Json.Parse(s)["params"]).Select(p => $"{p["is_publish_success"]}{p["error_type"]}").LastOrDefault();

    [Fact]
    public void A_new_look_reaches_the_post()
    {
        Begin();
        Messenger.Broadcast(MsgType.DressUpCompleted);
        Until(() => Told() != null);
        Assert.Equal(("1", ""), (Told(), LocalStorage.GetString(Pending)));
        Assert.Equal(("http://x/cover.png", "http://x/wave.webp", "7"), ((string)published["show_off_image"], (string)published["state_image"], (string)published["show_off_id"]));
        Assert.Equal("hat", (string)published["dress_data"]["dress"]["0"]["item"][0]);
    }

    [Fact]
    public void A_post_keeps_its_picture_when_the_new_one_cannot_be_uploaded()
    {
        Expect("UploadPicToCdn failed: full");
        Begin();
        Host.On("ImageService/uploadImage", _ => new { code = 9, msg = "full", tips = "" });
        Messenger.Broadcast(MsgType.DressUpCompleted);
        Until(() => Told() != null);
        Assert.Equal("03", Told());
        Assert.Null(published);
        // The task stays stored after the failure, and the post was never touched.
        Assert.NotEqual("", LocalStorage.GetString(Pending));
    }

    [Fact]
    public void Of_two_looks_only_the_last_reaches_the_post()
    {
        Begin();
        int uploads = 0, posts = 0;
        Host.On("ImageService/uploadWebp", p =>
        {
            // Changes the look again in the middle of the first upload. That run has to stop
            // before publishing, so there is one post, and it shows the second upload.
            if (++uploads == 1)
                Messenger.Broadcast(MsgType.DressUpCompleted);
            return Boot.Tests.FakeHost.Success(new { url = "http://x/" + uploads });
        });
        OnServer(Operate, parameters => (int)parameters["type"] == 1 ? new { state_id = "wave", show_off_id = "7" } : new { posts = ++posts, shown = published = parameters["state_image"] });
        Messenger.Broadcast(MsgType.DressUpCompleted);
        Until(() => Told() != null);
        Assert.Equal((1, "http://x/2", ""), (posts, (string)published, LocalStorage.GetString(Pending)));
    }

    [Fact]
    public void What_was_cut_short_waits_for_its_user()
    {
        Begin();
        LocalStorage.SetString(Pending, """{"stateId":"wave","showOffID":"7","userId":"me"}""");
        // Without a user the stored task must wait, neither published nor lost. It goes on once
        // "me" is signed in.
        DataManager.SetMe("");
        // A new manager stands for the next start of the game, with only the stored task to go by.
        new LocalBuddyManager().Init();
        Frame(30 * 7);
        Assert.Null(published);
        DataManager.SetMe("me");
        Until(() => Told() == "1");
        Assert.NotNull(published);
    }

    [Fact]
    public void A_refused_one_goes_on_after_the_next_start()
    {
        Begin();
        Host.On("NAServerReq/request", p => (int)p["parameters"]["type"] == 1
            ? Boot.Tests.FakeHost.Success(new { state_id = live == "" ? "" : "wave", show_off_id = live })
            : new { code = refuses ? 9 : 0, msg = "", tips = "", result = published = p["parameters"] });
        refuses = true;
        Messenger.Broadcast(MsgType.DressUpCompleted);
        Until(() => Told() != null);
        Assert.Equal(("04", """{"stateId":"wave","showOffID":"7","userId":"me","assetIds":["hat"]}"""), (Told(), LocalStorage.GetString(Pending)));

        refuses = false;
        published = null;
        string pending = LocalStorage.GetString(Pending);
        // A task of another user is dropped without publishing, which the emptied storage shows.
        LocalStorage.SetString(Pending, pending.Replace("\"me\"", "\"leo\""));
        new LocalBuddyManager().Init();
        Until(() => LocalStorage.GetString(Pending) == "");
        Assert.Null(published);

        LocalStorage.SetString(Pending, pending);
        // With no current post there is nothing left to update, so this task is dropped as well.
        live = "";
        new LocalBuddyManager().Init();
        Until(() => LocalStorage.GetString(Pending) == "");
        Assert.Null(published);

        LocalStorage.SetString(Pending, pending);
        // The post is now 8, though the task was stored for 7. After a wait of more than 120
        // frames the look goes to the current one.
        live = "8";
        new LocalBuddyManager().Init();
        Frame(30 * 4);
        Assert.Null(published);
        Until(() => Told() == "1");
        Assert.Equal(("", "8"), (LocalStorage.GetString(Pending), (string)published["show_off_id"]));
    }

    [Fact]
    public void Who_matches_a_post_is_asked_once()
    {
        MainThread.Adopt();
        const string matching = "api/proxy/content-core-server/echo/matching";
        OnServer(matching, new { nickname = "Leo", online_status = new { status = 1 }, echo_card = new { picUrl = "p" } });
        SquareShowOffInfo post = new() { ShowOffId = "7" }, lost = new() { ShowOffId = "8" };
        var echoes = EchoMatchingStatusManager.Instance;
        var answer = echoes.GetEchoStatusAsync(post);
        // The second question about the same post gets the very task that is already running, not
        // a request of its own.
        Assert.Same(answer, echoes.GetQuickShowoffEchoStatusAsync(post));
        // Only the first address has an answer prepared; this question goes to the one ending in
        // "_v2" and fails.
        var failed = echoes.GetQuickShowoffEchoStatusAsync(lost);
        Until(() => answer.IsCompleted && failed.IsCompleted);
        var match = answer.Result;
        Assert.Equal(("Leo", true, "p"), (match.Nickname, match.IsOnline, match.EchoData.PicUrl));
        Assert.Same(post, match.ShowOffInfo);
        Assert.Contains("\n", failed.Exception.InnerException.Message);
        // A post without an id is cancelled at once and sends nothing, so just two requests are
        // counted below.
        Assert.True(echoes.GetEchoStatusAsync(new()).IsCanceled);
        Assert.Equal([matching, matching + "_v2"], Requests);
    }
}
