/*
 * Asks InnerSnapshotMgr for pictures of a small scene and checks the answers, their order and what
 * is left behind. Ask queues a request from the main camera and notes the outcome in told as the
 * file name followed by the end of the server path, or "none" without an answer. The component
 * Updates runs AppEntry every frame, which moves the requests along, while a fake host answers the
 * uploads. One test passes its own camera position instead and reads the saved pixels.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests.Snapshots;

/// <summary>Pictures of the open scene: a red ball before a camera.</summary>
public class InSceneSnapshotTests : FeatureTest, IClassFixture<HiddenWindow>
{
    sealed class Updates : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }

    readonly Camera main;
    readonly List<string> told = [];

    public InSceneSnapshotTests()
    {
        MainThread.Adopt();
        new SceneObject("updates").Add<Updates>();
        // Two units to each side of the centre are visible, with the ball in the middle.
        main = new SceneObject("main") { Tag = "MainCamera" }.Add<Camera>();
        (main.Orthographic, main.OrthographicSize, main.Transform.Position) = (true, 2, new(0, 0, -5));
        // A child that belongs to the camera, so a test can tell it from leftovers.
        new SceneObject("lamp", main.Transform);
        new SceneObject("ball").Add<PlainShape>();
        // The first picture prepares all drawing, for which a busy computer needs its time.
        Drawing.DrawFrame();
        Drawing.Finish();
        InnerSnapshotMgr.Instance.Init();
        // The address ends in the upload's type, which lets told show that an answer came through
        // the host.
        Host.On("ImageService/uploadImage", p => Boot.Tests.FakeHost.Success(new { url = $"http://x/{p["type"]}", remoteUrl = "far" }));
    }

    static ImageRequest Wish(string name, int size = 64) => new() { Width = size, Height = size, IsTransparent = true, isNeedCutting = false, SaveImgName = name };

    void Ask(string name, InnerSnapshotMgr.SnapshotType type = InnerSnapshotMgr.SnapshotType.ARTakePhoto, int size = 64) =>
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(type, Wish(name, size), answer => told.Add($"{name} {answer?.ServerImagePath.Split('/')[^1] ?? "none"}"));

    [Fact]
    public void They_are_taken_one_after_the_other_and_one_without_a_room_holds_up_nobody()
    {
        // Both failures are expected: d.png has size 0, and b.png asks for a room that is not
        // there.
        Expect("InvalidOperationException: InnerSnapshotTask : no picture of 0 x 0");
        Expect("InvalidOperationException: RoomSaveSetCameraParamsTask : there is no");
        Ask("a.png");
        Ask("b.png", InnerSnapshotMgr.SnapshotType.RoomSave);
        Ask("c.png", InnerSnapshotMgr.SnapshotType.HomePagePhoto);
        Ask("d.png", size: 0);
        int shown = 0;
        Messenger.AddListener<bool>(MsgType.POIContentActive, _ => shown++);
        Until(() => told.Count == 4);
        // The newest request is answered first. HomePagePhoto carries the host's address, ending
        // in "null", while ARTakePhoto ends in its own file name.
        Assert.Equal(["d.png none", "c.png null", "b.png none", "a.png a.png"], told);
        Frame(2);
        // The message comes once per request, failed ones included, and the main camera is the
        // only one left.
        Assert.Equal((4, 1), (shown, Camera.All.Count));
        Assert.Equal(1, main.Transform.ChildCount);
    }

    [Fact]
    public void An_upload_with_an_unreadable_answer_holds_up_nobody()
    {
        Host.On("ImageService/uploadImage", Boot.Tests.FakeHost.Success("done"));
        Ask("a.png");
        Ask("b.png", InnerSnapshotMgr.SnapshotType.HomePagePhoto);
        Until(() => told.Count == 2);
        // The text "done" holds no address, so b.png gets an answer with an empty path, and a.png
        // still has its turn.
        Assert.Equal(["b.png ", "a.png a.png"], told);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_picture_shows_the_scene_from_where_it_was_asked_though_the_page_closes_behind_it(bool closes)
    {
        Messenger.AddListener<Camera, bool>(MsgType.RoomUpdateBubbleCustomCamera, (camera, _) =>
        {
            // A message without a camera is taken as the moment to destroy the snapshot camera, as
            // a closing page would.
            if (closes && camera == null)
                EngineObject.DestroyNow(SceneObject.Find("InnerSnapshotCamera"));
        });
        ImageResponse answer = null;
        // The camera stands one unit to the left, so the ball appears right of the centre.
        InnerSnapshotMgr.Instance.Snapshot(InnerSnapshotMgr.SnapshotType.HomePagePhoto, new() { Position = new(-1, 0, -5), OrthographicSize = 2 }, Wish("side.png"), a => answer = a);
        Until(() => answer != null);
        Assert.Equal("http://x/null", answer.ServerImagePath);
        var picture = TextureFile.Decode(File.ReadAllBytes(answer.LocalImagePath));
        bool IsThere(int x, int y) => picture.Pixels[y * 64 + x] >> 24 > 200;
        // Four units across 64 pixels are 16 per unit, so the ball's centre is at 32 + 16 = 48.
        // Column 16 must be empty and column 48 covered, hence "01".
        Assert.Equal("01", string.Concat(new[] { 16, 48 }.Select(x => IsThere(x, 32) ? '1' : '0')));
    }
}
