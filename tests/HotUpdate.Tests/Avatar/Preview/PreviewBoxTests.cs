/*
 * Runs Independent3DManager, which shows a subject through a camera of its own in a RawImage,
 * against small templates registered in the constructor. The first test follows one box from
 * creation through a change of subject to its release. The other two use providers that load a
 * scene: these stack up in SceneAdditiveMgr, where the newest hides the one below. Since such
 * scenes arrive some frames later, the tests wait for the result or deliberately get in before it.
 */
using System.Numerics;

namespace HotUpdate.Tests.Avatar.Preview;

public class PreviewBoxTests : PageTest
{
    const string Box = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonPanel/Independent3D", Shop = "Assets/GameRes/Prefab/Scene/sc_shop_ShopStart";

    readonly RawImage picture;

    public PreviewBoxTests()
    {
        // Each pair is an asset path and the JSON template found there; the box needs a child with
        // a Camera.
        Begin((Box, """{"name":"box","children":[{"name":"eye","components":["Camera"]}]}"""), (Shop, """{"name":"shop"}"""), ("Assets/GameRes/Prefab/Scene/sc_plimmo_Start", """{"name":"pond"}"""));
        picture = new SceneObject("picture", null, ui: true).Add<RawImage>();
        picture.SceneObject.Rect.Size = new Vector2(500, 200);
    }

    [Fact]
    public void A_box_shows_its_subject_until_it_is_released()
    {
        var boxes = Independent3DManager.Instance;
        var first = boxes.Create(new DefaultSceneProvider(), new SceneObject("bear"), picture, 0, 300, Vector3.Zero).Result;
        // The width given as 0 is taken from the picture, 500, while the height of 300 stands
        // although the picture is 200 high.
        Assert.Equal((1, 1f, 500, 300), (first.ID, first.Camera.Depth, first.RT.Width, first.RT.Height));
        Assert.Same(first.RT, picture.Texture);
        // Depth grows with the box number, even for a box that draws without a render texture.
        Assert.Equal(2, boxes.Create(new DefaultSceneProvider(), new SceneObject(), picture, 9, 9, Vector3.Zero, useRenderTexture: false).Result.Camera.Depth);

        var bear = first.Item;
        first.UpdateItem(new FixedItemProvider(new SceneObject("duck")));
        Frame();
        // The variable still holds its reference; it equals null because the replaced subject was
        // destroyed.
        Assert.True(bear == null);
        var root = first.Root;
        first.Release();
        Frame();
        Assert.True(root == null);
        // A released box is forgotten by its number, and asking for it throws rather than
        // returning null.
        Assert.Throws<System.Collections.Generic.KeyNotFoundException>(() => boxes.GetBox(1));
    }

    [Fact]
    public void A_second_scene_hides_the_one_below_while_it_lasts()
    {
        // Waits until the scene is there, so the second call starts with the first scene already
        // shown.
        Independent3DBox Open()
        {
            var wait = Independent3DManager.Instance.Create(new ShopSceneProvider(), new SceneObject(), picture, 9, 9, Vector3.Zero);
            Until(() => wait.IsDone);
            Assert.Empty(Errors);
            return wait.Result;
        }
        var (below, above) = (Open(), Open());
        Assert.False(below.Scene.ActiveSelf);
        above.Release();
        Assert.True(below.Scene.ActiveSelf);
    }

    [Fact]
    public void Scenes_may_go_in_any_order_and_arrive_too_late()
    {
        var boxes = Independent3DManager.Instance;
        // Returns without waiting, so that two loads can overlap and a third can be overtaken.
        CallbackWaitResult<Independent3DBox> Open(IIndependent3DSceneProvider scene, RawImage target) => boxes.Create(scene, new SceneObject(), target, 9, 9, Vector3.Zero);
        var (first, second) = (Open(new ShopSceneProvider(), picture), Open(new ShopSceneProvider(), picture));
        Until(() => first.IsDone && second.IsDone);
        // The lower scene goes first here; the upper one must stay visible and on top of the
        // stack.
        first.Result.Release();
        Assert.True(second.Result.Scene.ActiveSelf);
        Assert.IsType<ShopSceneProvider>(SceneAdditiveMgr.Instance.Peek());

        var closed = new SceneObject("closed", null, ui: true).Add<RawImage>();
        var late = Open(new PlimmoSceneProvider(), closed);
        // DestroyNow removes the target at once, before the pond has had a frame in which to
        // arrive.
        EngineObject.DestroyNow(closed.SceneObject);
        Frame(30);
        // The result stays open for good measure of 30 frames, and the late scene neither hides
        // the shop nor leaves a clone behind.
        Assert.False(late.IsDone);
        Assert.True(second.Result.Scene.ActiveSelf);
        second.Result.Release();
        Assert.Null(SceneAdditiveMgr.Instance.Peek());
        Assert.Null(SceneObject.Find("pond(Clone)"));
        Assert.Empty(Errors);
    }
}
