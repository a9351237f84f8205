/*
 * Tests DownloaderManager with a small package made in the test's folder: waiting, going on,
 * failing, trying again and being known after a restart. Downloads go by an id, here "g", and move
 * on while Until or Frame runs frames. Results are read from the listeners, from the model's
 * Operation, and from Notices, the events posted to the host.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace HotUpdate.Tests;

public class DownloadTests : ServiceTest
{
    static readonly List<string> paths = ["Assets/game.txt"];

    static DownloaderManager Manager => DownloaderManager.Instance;

    /// <summary>
    /// Picks the download events out of all that was posted and writes each body anew, so that they
    /// can be compared as plain text.
    /// </summary>
    string[] Notices => Sent("xevent/postEvent").Where(e => e.Contains("GameDownload")).Select(e => Json.Write(Json.Parse(e)["body"])).ToArray();

    [Fact]
    public void A_download_waits_goes_on_and_is_known_after_a_restart()
    {
        TestPackage.Open(Folder, new Dictionary<string, byte[]> { [paths[0]] = Encoding.UTF8.GetBytes("x") });
        // The last argument says whether to start at once. With false, the frames that follow must
        // not finish it.
        Manager.AddDownloader("g", paths, "mine", false);
        Manager.TryGetDownloaderById("g", out var model);
        Frame(5);
        Assert.False(model.Operation.IsDone);
        // A copy of the list shows that paths are compared by content: the same id with equal
        // paths keeps the first model.
        Manager.AddDownloader("g", [.. paths], "mine", true);
        Assert.True(Manager.TryGetDownloaderById("g", paths, out var same) && same == model);

        var heard = new List<string>();
        // No frame runs between here and the resuming, so the listener is there in time for
        // "begin".
        Manager.AddListenerById("g", (_, _, _, _) => heard.Add("progress"), done => heard.Add("done " + done), null, (_, _) => heard.Add("begin"));
        Manager.ResumeDownloaderById("g");
        Until(() => heard.Contains("done True"));
        Assert.Equal(["begin", "progress", "done True"], heard);
        Assert.True(Manager.GetIsFinishById("g"));
        Manager.ResumeDownloaderById("g");
        // Resuming what is finished tells the listener once more, at once and without another
        // frame.
        Assert.Equal(4, heard.Count);

        Manager.DeleteAllDownloader();
        // Stands for a restart: after the models are dropped, Init has to bring back the id, its
        // user data and its finished state from what was saved.
        Manager.Init();
        Assert.Equal("mine", Manager.GetAllDownloader()["g"].UserData);
        Assert.True(Manager.GetIsFinishById("g"));
    }

    [Fact]
    public void The_host_hears_of_a_download_that_fails_before_its_first_byte()
    {
        TestPackage.Open(Folder, new Dictionary<string, byte[]> { [paths[0]] = Encoding.UTF8.GetBytes("x") });
        // With the server's folder gone there is nothing to fetch, and Cancel then ends the
        // operation with progress still at 0.
        System.IO.Directory.Delete(System.IO.Path.Combine(Folder, "server"), true);
        Manager.AddDownloader("g", paths, null, true);
        Manager.GetAllDownloader()["g"].Operation.Cancel();
        Until(() => Notices.Length > 0);
        Assert.Equal("""{"gameId":"g","progress":0,"status":4}""", Notices[^1]);
    }

    [Fact]
    public void What_no_package_has_fails_at_once()
    {
        Manager.AddDownloader("g", ["Assets/none"], null, true);
        // No frame has run, so the notice must be posted from within AddDownloader itself.
        Assert.Equal(["""{"gameId":"g","progress":0,"status":4}"""], Notices);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_failed_download_can_be_tried_again(bool byAdding)
    {
        // No package holds the path yet, so this first try fails. The package opened below makes
        // the second one possible.
        Manager.AddDownloader("g", paths, null, true);
        Assert.False(Manager.GetIsFinishById("g"));
        TestPackage.Open(Folder, new Dictionary<string, byte[]> { [paths[0]] = Encoding.UTF8.GetBytes("x") });
        if (byAdding)
            Manager.AddDownloader("g", [.. paths], null, true);
        else
            Manager.ResumeDownloaderById("g");
        // The model is looked up anew at each check, so it doesn't matter whether the retry keeps
        // it or puts another in its place.
        Until(() => Manager.TryGetDownloaderById("g", out var model) && model.Operation.Succeeded);
    }
}
