using Boot.Tests;

namespace HotUpdate.Tests;

public class UploadTests : FeatureTest
{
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
        NaUploadHelper.UploadImageToCDN("bucket", "/a.png", (ok, address, _) => told = (ok, address));
        var wait = NaUploadHelper.UploadImageToCDN("/a.png");
        Until(() => wait.IsDone && told != null);
        Assert.Equal((success, url), told);
        Assert.Equal(success, wait.IsValid);
        Assert.Equal("story-uimage", sent);
    }
}
