/*
 * Checks that picture uploads report back whatever the host answers. A scripted
 * ImageService/uploadImage takes the host's place, and both helpers are tried in two forms: one
 * calls back, the other returns something to wait on.
 */
using Boot.Tests;

namespace HotUpdate.Tests;

public class UploadTests : FeatureTest
{
    /// <summary>
    /// Text that is no JSON, an object without an address and an empty reply must end as failures,
    /// because a caller that hears nothing would wait on.
    /// </summary>
    [Theory]
    [InlineData("""{"url":"http://x/1.png"}""", true, "http://x/1.png")]
    [InlineData("not json", false, "")]
    [InlineData("{}", false, "")]
    [InlineData("", false, "")]
    public void Every_reply_reaches_the_caller(string reply, bool success, string url)
    {
        string sent = null;
        Host.On("ImageService/uploadImage", p =>
        {
            sent = (string)p["type"];
            return FakeHost.Success(reply);
        });
        (bool, string)? told = null;
        // Both forms run against the same reply, so their verdicts have to agree.
        NaUploadHelper.UploadImageToCDN("bucket", "/a.png", (ok, address, _) => told = (ok, address));
        var wait = NaUploadHelper.UploadImageToCDN("/a.png");
        Until(() => wait.IsDone && told != null);
        Assert.Equal((success, url), told);
        Assert.Equal(success, wait.IsValid);
        Assert.Equal("story-uimage", sent);
    }

    [Fact]
    public void Uploads_with_a_task_hand_over_both_addresses()
    {
        Host.On("ImageService/uploadImage", p => FakeHost.Success(new { url = "u", remoteUrl = "r", taskId = p["taskId"] }));
        KivHelper.ImageToCDNCallBack told = null;
        KivHelper.UploadImageToCDN("poi", "/a.png", reply => told = reply, "7");
        Until(() => told != null);
        Assert.Equal((true, "u", "", "r", "7"), (told.isSucces, told.url, told.noticeMsg, told.url_full, told.taskId));

        Host.On("ImageService/uploadImage", _ => new { code = 9, msg = "full", tips = "", result = (object)null });
        told = null;
        KivHelper.UploadImageToCDN("poi", "/a.png", reply => told = reply);
        var wait = KivHelper.UploadImageToCDN("/a.png");
        Until(() => told != null && wait.IsDone);
        // The two forms tell a failure differently: the callback gets a fixed notice and an empty
        // address, the awaited result carries the host's own "full".
        Assert.Equal((false, "", "UploadPhotoToCDN async.IsValid = False", "full"), (told.isSucces, told.url, told.noticeMsg, wait.Error));
    }
}
