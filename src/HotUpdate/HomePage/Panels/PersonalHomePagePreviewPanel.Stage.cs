/*
 * Builds the 3D stage for the avatar and takes it down again. The work runs in two asynchronous
 * steps: InitIndependent3DManager asks for a box, InitBox takes it over and loads the adapter
 * prefab, and Furnish hangs that prefab in the box and hands its parts to the view manager. The
 * panel can close between the steps, so both callbacks check for that first. _box ties them
 * together: CloseStage clears it, and a prefab that comes late no longer finds its box there and
 * is destroyed.
 */
using System.Numerics;

namespace KivoroFramework;

// The avatar's stage. All of it comes after the panel has opened, and may come after the first post.
public partial class PersonalHomePagePreviewPanel
{
    const string Folder = UITypeConst.Folder + "personalHomePage/";

    readonly HomePageShowOffBubble _homePageShowOffBubble = new();
    Independent3DBox _box;

    void InitIndependent3DManager(PersonalHomePageViewMgr views)
    {
        // The casts below cut fractions off, so a reference width of 1125.5 gives a box 1125 wide.
        var size = UIManager.Instance.CanvasScaler.ReferenceSize;
        // Below the panel, so that it goes along when the panel closes before the stage is there.
        var item = new SceneObject("CoordinateOrigin", Transform);
        var box = Independent3DManager.Instance.Create(
            new PersonalHomePageSceneProvider(), item, viewRef.RawImage, (int)size.X, (int)size.Y, PersonalHomePageConst.InitPosition,
                useRenderTexture: false);
        box.completed += () => InitBox(views, box.Result);
    }

    void InitBox(PersonalHomePageViewMgr views, Independent3DBox box)
    {
        // Without a box nothing is built, and _box stays null, which CloseStage allows for.
        if (box == null)
            return;
        if (this == null || Life.HasEnded)
        {
            // This box came too late for CloseStage, which found _box still null, so it has to be
            // released here or it would outlive the panel.
            box.Release();
            return;
        }
        _box = box;
        box.SceneRoot.Transform.SetParent(Game.HomePageWorld.Root.Transform, keepWorld: false);
        ResourcesMgr.Instantiate(Folder + "PersonalHomePagePropAdapter.prefab", made =>
        {
            if (this == null || Life.HasEnded || _box != box)
                EngineObject.Destroy(made);
            else if (made != null)
                Furnish(views, box, made);
        });
    }

    void Furnish(PersonalHomePageViewMgr views, Independent3DBox box, SceneObject made)
    {
        made.Transform.SetParent(box.Root.Transform, keepWorld: false);
        PersonalHomePageViewMgr.Reset(made.Transform);
        var adapter = made.Get<PersonalHomePagePropAdapter>();
        // The roots are nested: target, then RotateRoot, then OffsetRoot. The touch controller
        // below gets the outer one, so whatever is placed under the inner one turns along with it.
        var rotate = new SceneObject("RotateRoot", adapter.target.Transform);
        var offset = new SceneObject("OffsetRoot", rotate.Transform);
        (views.PersonalHomePagePropAdapter, views.RotateRoot, views.OffsetRoot) = (adapter, rotate, offset);
        InitBg(box);
        box.Camera.SceneObject.GetOrAdd<PersonalHomePageCameraMgr>();
        LoadBubble(box, views);
        views.SetIndependent3DBox(box);
        if (box.TargetImage.SceneObject.Get<Independent3DCameraComponent>() is { } touch)
            touch.SetCameraController(
                new(rotate.Transform, onDoubleClickCallback: OnDoubleClickCallback, onSwipeDownCallback: OnSwipeDownCallback,
                    onSwipeUpCallback: OnSwipeUpCallback), box.Camera);
    }

    void LoadBubble(Independent3DBox box, PersonalHomePageViewMgr views)
    {
        _homePageShowOffBubble.Creat(new()
        {
            Parent = Transform, OwnerId = PersonalHomePageResRetainPlayerMgr.Instance.GetOwnerId(),
            From = HomePageShowOffBubble.FromType.RecommendDetail,
            SortingOrder = 2, AudioSession = AudioSession.HomePage, PlayClick = isPlaying =>
            {
                // Counted just for pages opened as RecommendDetail with a user id; on other pages
                // the call sends nothing.
                PersonalHomePageUIBuryPoint.BuryPointClickShowOffDetails("voice_icon");
                if (isPlaying)
                    views.PauseShowOff();
                else
                    views.ReplayShowOff(false);
            },
        });
        views.SetBubble(_homePageShowOffBubble);
    }

    void CloseStage()
    {
        _homePageShowOffBubble.Destroy();
        _box?.Release();
        _box = null;
    }

    /// <summary>It stays live, so that what hangs in it goes on.</summary>
    void SetActiveCanvas3D(bool b) => viewRef.Canvas3D.Transform.LocalPosition = b ? Vector3.Zero : new(10000);
}
