/*
 * Drives the home page entry through its life cycle and checks which module it shows, what happens
 * to a newly made avatar, and how a figure is carried from one camera's view to another's. Open
 * builds a page in the home_page state and calls OnEnter before OnResume. The entry keeps a static
 * Instance and a static IsDisabled switch, so a page made in a test affects the others, and the
 * tests end the pages they enter with OnExit.
 */
using System.Numerics;
using HotUpdate.Application.NAModuleManage;
using Kind = ModulesMgr.ModuleType;

namespace HotUpdate.Tests;

/// <summary>The map's tab as a page of its own.</summary>
public sealed class HomePageEntryTests : JoinedPageTest
{
    static HomePageModuleEntry Open()
    {
        var page = new HomePageModuleEntry("HomeTab", Json.Write(new { homePageState = "home_page" }), "1");
        page.OnEnter();
        page.OnResume();
        return page;
    }

    [Fact]
    public void Once_it_is_switched_on_the_avatar_in_the_tab_leads_from_the_square_to_a_post()
    {
        var page = Open();
        page.Push(Kind.MapSquare, null);
        Assert.Null(page.ShownModule);
        HomePageModuleEntry.IsDisabled = false;
        page.OnShowOffClicked(ShowOffInteract.ShowOffContext.TabAvatar, false);
        // Switching on doesn't replay the earlier push: after 30 frames the click has still opened
        // nothing. It takes a fresh push of MapSquare for the same click to lead to ShowOffScene.
        Frame(30);
        Assert.Null(page.ShownModule);
        Assert.False((bool)Call("UnityHomePageService", "showTutorial").SelectToken("$..user_guide_process"));
        page.Push(Kind.MapSquare, null);
        page.OnShowOffClicked(ShowOffInteract.ShowOffContext.TabAvatar, false);
        Until(() => page.ShownModule == Kind.ShowOffScene);
        page.OnPopToHomePage("");
        Assert.Equal(Kind.MapSquare, page.ShownModule);

        // There is one at a time.
        var newer = Open();
        // Opening a second page takes the shown module from the first. The late OnExit of the
        // older page must then leave Instance pointing at the newer one; clearing it regardless
        // would lose the live page.
        Assert.Null(page.ShownModule);
        page.OnExit();
        Assert.Same(newer, HomePageModuleEntry.Instance);
        newer.OnExit();
        Assert.False(Game.NativeMapWorld.IsScenePrefabExist());
    }

    [Fact]
    public void Whoever_was_just_made_stands_in_the_tab()
    {
        HomePageModuleEntry.IsDisabled = false;
        var page = new HomePageModuleEntry("HomeTab", Json.Write(new { homePageState = "register" }), "1");
        var (made, camera) = (GameUtility.CreateMyAvatarWithDefault(Game.SkinToneWorld), new SceneObject("Camera").Add<Camera>());
        page.CreateRoleComplete(made, camera);
        Until(() =>
        {
            // Nothing else in this test advances the map world, so the wait updates it by hand
            // until the avatar is ready.
            Game.NativeMapWorld.DoUpdate(Time.Delta);
            return Game.NativeMapWorld.NativeSceneMgr is NativeMap.NativeMapMgr { IsAvatarReady: true };
        }, 1500);
        // The hand-over puts the creation avatar and its camera out of use, since the tab has its
        // own avatar by now.
        Assert.Equal((HomePageModuleEntry.State.map_tab, false, false), (page.CurrentState, made.SceneObject.ActiveSelf, camera.Enabled));
        page.OnExit();
    }

    [Fact]
    public void Whoever_changes_the_camera_is_seen_at_the_same_place()
    {
        static Camera Looks(float size, Vector3 from)
        {
            var camera = new SceneObject("Camera").Add<Camera>();
            (camera.Orthographic, camera.OrthographicSize, camera.Transform.Position) = (true, size, from);
            return camera;
        }
        Transform one = new SceneObject("One").Transform, other = new SceneObject("Other").Transform, place = new SceneObject("Tab").Transform;
        one.Position = new(1, .5f, 5);
        HomePageModuleEntry.IsDisabled = false;
        // The view grows from size 2 to 4, a factor of 2. The offset (1, .5) from the first camera
        // becomes (2, 1), and added to the second camera at x 10 gives (12, 1); depth stays 5 and
        // the scale becomes 2.
        HomePageModuleEntry.TransAvatarsBetweenCameras(one, Looks(2, default), other, place, Looks(4, new(10, 0, 0)));
        Assert.Equal((new Vector3(12, 1, 5), new Vector3(2)), (other.Position, other.LocalScale));
    }
}
