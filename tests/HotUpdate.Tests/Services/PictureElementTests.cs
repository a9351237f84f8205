/*
 * Tests how UI elements load and show pictures from a web address, a file of the phone or a
 * package. A local PictureServer answers with the Status and DelayMilliseconds a test sets and
 * lists the requests in Asked, which tells a download from a picture that was shared or read from
 * its cached file. A test makes elements with Element, starts loads on them and ends these with
 * Wait. The width tells where a picture came from: 6 is the server's, 3 the default image and 5 a
 * package asset.
 */
using System.IO;
using System.Linq;
using System.Threading;
using Extension;
using Pictures = Extension.ImageExtension;

namespace HotUpdate.Tests;

public class PictureElementTests : FeatureTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so Asked starts empty and a changed
    /// Status does not reach the next test.
    /// </summary>
    readonly PictureServer server = new() { File = new Texture2D(6, 4).EncodePng() };

    public PictureElementTests() => MainThread.Adopt();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The size matters because it becomes part of the request: 100 by 50 asks for astc_200x100,
    /// twice the size, and 0 by 0 asks for astc without a size.
    /// </summary>
    static T Element<T>(float width = 100, float height = 50) where T : Graphic
    {
        var element = new SceneObject("picture", null, ui: true).Add<T>();
        element.Rect.SizeDelta = new(width, height);
        return element;
    }

    /// <summary>
    /// Result is read once the task has completed, since before that it would block this thread. A
    /// load that ended in an exception throws it here, so the tests also prove that failed and
    /// cancelled loads end normally.
    /// </summary>
    static Texture2D Wait(System.Threading.Tasks.Task<Texture2D> load)
    {
        Until(() => load.IsCompleted, 2000);
        return load.Result;
    }

    [Fact]
    public void Elements_share_a_picture_that_ends_with_the_last_of_them()
    {
        string address = server.Address + "a.png?x=1";
        Image one = Element<Image>(), two = Element<Image>();
        // Both loads start before either is waited for, so the second finds the first still under
        // way and joins it.
        var first = one.LoadImageFromUrlAsync(address, isShowDefaultImage: false);
        var second = two.LoadImageFromUrlAsync(address, isShowDefaultImage: false);
        var texture = Wait(first);
        Assert.Same(texture, Wait(second));
        Assert.Same(texture, one.Sprite.Texture);
        // One request for two elements. The address already has a query, so the size is added with
        // "&".
        Assert.Equal(["/a.png?x=1&type=astc_200x100&cropmode=center"], server.Asked);
        // The texture's name starts with the source file that asked for it. The 24 characters end
        // at the colon, so what follows is not compared.
        Assert.Equal("[PictureElementTests.cs:", texture.Name[..24]);

        EngineObject.DestroyNow(one.SceneObject);
        // An engine object counts as true until it is destroyed: the texture outlives the first
        // element because the second still holds it.
        Assert.True(texture);
        // Switched off first, to show that an inactive element also gives its picture back when
        // destroyed.
        two.SceneObject.SetActive(false);
        EngineObject.DestroyNow(two.SceneObject);
        Assert.False(texture);

        // The texture is gone and the server would now fail, so the picture can only come from its
        // cached file; Asked stays at one.
        server.Status = 500;
        Assert.NotNull(Wait(Element<RawImage>().LoadImageFromUrlAsync(address, isShowDefaultImage: false)));
        Assert.Single(server.Asked);
    }

    [Fact]
    public void Who_joined_a_load_gets_the_picture_though_the_first_gives_up()
    {
        string address = server.Address + "a.png";
        Image one = Element<Image>(), two = Element<Image>();
        // Long enough for the cancellation below to come while the shared download is still
        // running.
        server.DelayMilliseconds = 60;
        using var over = new CancellationTokenSource();
        var first = one.LoadImageFromUrlAsync(address, isShowDefaultImage: false, cancellationToken: over.Token);
        var second = two.LoadImageFromUrlAsync(address, isShowDefaultImage: false);
        over.Cancel();
        Assert.NotNull(Wait(second));
        Wait(first);
        // The first load ends without an exception and leaves its own element empty, although the
        // download went on for the second.
        Assert.Null(one.Sprite);
        Assert.Single(server.Asked);
    }

    [Fact]
    public void A_plain_path_of_the_phone_shows_like_an_address()
    {
        // A space and a "#" would need escaping in an address, and "#" would cut the name short
        // there; as a path the name must be taken literally.
        string path = Path.Combine(Folder, "my photo #1.png");
        File.WriteAllBytes(path, server.File);
        Assert.Equal(6, Wait(Element<Image>().LoadImageFromUrlAsync(path, isShowDefaultImage: false)).Width);
    }

    [Fact]
    public void The_last_request_of_an_element_wins()
    {
        var cell = Element<Image>(0, 0);
        server.DelayMilliseconds = 60;
        var slow = cell.LoadImageFromUrlAsync(server.Address + "slow.png", isShowDefaultImage: false);
        // The slow request must have arrived before the delay is set to zero, or it might be
        // answered just as quickly as the fast one.
        Until(() => server.Asked.Count == 1);
        server.DelayMilliseconds = 0;
        var fast = cell.LoadImageFromUrlAsync(server.Address + "fast.png", isShowDefaultImage: false);
        var shown = Wait(fast);
        // Lets the late picture arrive, and one more frame pass, before checking that it has not
        // replaced the newer one.
        Wait(slow);
        Frame();
        Assert.Same(shown, cell.Sprite.Texture);
        // The outdated picture is not kept beside the one shown.
        Assert.Equal(1, Pictures.Count);
        Assert.Equal("/slow.png?type=astc&cropmode=center", server.Asked[0]);
    }

    [Fact]
    public void Failures_leave_the_stand_in_and_damaged_files_heal()
    {
        TestPackage.Open(Folder, new System.Collections.Generic.Dictionary<string, byte[]> { [Pictures.DefaultImagePath] = new Texture2D(3, 3).EncodePng() });
        var element = Element<Image>();
        server.Status = 404;
        Assert.Equal(3, Wait(element.LoadImageFromUrlAsync(server.Address + "a.png")).Width);
        Assert.Contains(Errors, e => e.Contains("Load image failed for url: " + server.Address + "a.png"));
        Assert.Equal(3, Wait(element.LoadImageFromUrlAsync("")).Width);

        // The failure is not remembered: the same address is asked for again and now gives the
        // real picture.
        server.Status = 200;
        Assert.Equal(6, Wait(element.LoadImageFromUrlAsync(server.Address + "a.png")).Width);
        // Without this the next load could share the texture in memory and would not read the
        // damaged file.
        EngineObject.DestroyNow(element.SceneObject);
        string file = Directory.GetFiles(Path.Combine(Runtime.TemporaryFolder, Pictures.WebCacheDir)).Single();
        File.WriteAllBytes(file, [1, 2, 3]);
        Assert.Equal(6, Wait(Element<Image>().LoadImageFromUrlAsync(server.Address + "a.png")).Width);
        // The three are the 404, the good answer and the new download after the damage. The call
        // without an address asks for nothing.
        Assert.Equal(3, server.Asked.Count);
    }

    [Fact]
    public void What_a_server_in_trouble_keeps_back_shows_later_by_itself()
    {
        TestPackage.Open(Folder, new System.Collections.Generic.Dictionary<string, byte[]> { [Pictures.DefaultImagePath] = new Texture2D(3, 3).EncodePng() });
        Image face = Element<Image>(), photo = Element<Image>(), other = Element<Image>();
        server.Status = 500;
        Assert.Equal(3, Wait(face.LoadImageFromUrlAsync(server.Address + "face.png")).Width);
        Wait(other.LoadImageFromUrlAsync(server.Address + "other.png"));
        // Another sprite is set by hand while the picture is still owed; the later retry must not
        // overwrite it.
        var given = other.Sprite = new Sprite(new Texture2D(2, 2));
        photo.ShowFromUrl(server.Address + "photo.png");
        Until(() => Errors.Count == 3);
        // ShowFromUrl keeps the element disabled until it has its picture, where the other two
        // show the default image.
        Assert.False(photo.Enabled);

        server.Status = 200;
        Until(() => face.Sprite.Texture.Width == 6 && photo.Enabled, 2000);
        Assert.Same(given, other.Sprite);
        // Five requests are three failures and two retries, for face and photo. The retries add no
        // error to the first three.
        Assert.Equal((5, 3), (server.Asked.Count, Errors.Count));
    }

    [Fact]
    public void Pictures_of_the_phone_and_of_packages()
    {
        string path = Path.Combine(Folder, "my photo.png");
        File.WriteAllBytes(path, server.File);
        var element = Element<Image>();
        Assert.Equal(6, Wait(element.LoadImageFromPathAsync("file://" + path, isShowDefaultImage: false)).Width);

        const string Asset = "Assets/a.png";
        TestPackage.Open(Folder, new System.Collections.Generic.Dictionary<string, byte[]> { [Asset] = new Texture2D(5, 5).EncodePng() });
        // The same element now loads from the package, and the count of 1 below shows that its
        // earlier picture was released.
        Assert.Equal(5, Wait(element.LoadImageFromPathAsync(Asset, isShowDefaultImage: false)).Width);
        Assert.Equal(1, Pictures.Count);
    }

    [Fact]
    public void A_load_can_be_taken_back()
    {
        server.DelayMilliseconds = 100;
        using var stop = new CancellationTokenSource();
        var load = Element<Image>().LoadImageFromUrlAsync(server.Address + "a.png", isShowDefaultImage: false, cancellationToken: stop.Token);
        stop.Cancel();
        // A cancelled load gives null, not an exception, and neither a picture nor an error
        // remains.
        Assert.Null(Wait(load));
        Assert.Equal((0, 0), (Pictures.Count, Errors.Count));
    }

    [Fact]
    public void What_still_loads_says_nothing_in_the_next_run()
    {
        (server.Status, server.DelayMilliseconds) = (404, 60);
        var load = Element<Image>().LoadImageFromUrlAsync(server.Address + "a.png", isShowDefaultImage: false);
        // The request has to be under way before Clear ends the run, so that its 404 arrives in
        // the next one, where it must not be reported.
        Until(() => server.Asked.Count == 1);
        Clear();
        MainThread.Adopt();
        Wait(load);
        Assert.Empty(Errors);
    }
}
