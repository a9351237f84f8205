/// <summary>Where a preview stands. Each box has one of its own.</summary>
public interface IIndependent3DSceneProvider
{
    CallbackWaitResult<SceneObject> GetScene();

    /// <summary>Null leaves the box at the top of the scene.</summary>
    SceneObject GetSceneRoot();

    /// <summary>
    /// Called when the box is released, and by Create when the picture is gone before the scene
    /// arrives. The empty default suits providers that have nothing to clean up.
    /// </summary>
    void BoxDestory() { }
}

/// <summary>
/// Leaves the scene to whoever passed it in: BoxDestory keeps its empty default, so releasing the
/// box does not destroy it.
/// </summary>
public class FixedSceneProvider(SceneObject scene) : IIndependent3DSceneProvider
{
    public CallbackWaitResult<SceneObject> GetScene()
    {
        var done = new CallbackWaitResult<SceneObject>();
        // Set before it is handed out, so nobody has to wait for a load.
        done.SetResult(scene);
        return done;
    }

    public SceneObject GetSceneRoot() => null;
}

public class DefaultSceneProvider() : FixedSceneProvider(new SceneObject());

/// <summary>Loads a scene that stands over the one before.</summary>
public abstract class LoadingSceneProvider(string path) : IIndependent3DSceneProvider, IOnSceneAdditive
{
    readonly CallbackWaitResult<SceneObject> _callbackWaitResult = new();
    SceneObject _sceneRoot;
    bool _sceneloading;

    public CallbackWaitResult<SceneObject> GetScene()
    {
        // A second call during a load shares the running one instead of loading the scene twice.
        if (_sceneloading)
            return _callbackWaitResult;
        _sceneloading = true;
        EngineObject.Destroy(_sceneRoot);
        ResourcesMgr.Instantiate(path, loaded =>
        {
            SceneAdditiveMgr.Instance.Push(this);
            // Root and flag have to be right before SetResult, because the callback in
            // Independent3DManager.Create asks for GetSceneRoot straight away.
            _sceneRoot = loaded;
            _sceneloading = false;
            _callbackWaitResult.SetResult(loaded);
        });
        return _callbackWaitResult;
    }

    public SceneObject GetSceneRoot() => _sceneRoot;

    public void BoxDestory()
    {
        // Undoes the Push made when the scene was loaded.
        SceneAdditiveMgr.Instance.Remove(this);
        EngineObject.Destroy(_sceneRoot);
        // Show and GetSceneRoot must not hand on a destroyed scene.
        _sceneRoot = null;
    }

    /// <summary>
    /// Another scene opening on top hides this one with its panels; its closing brings them back.
    /// </summary>
    public void OnAdditiveSceneOpen() => Show(false);

    public void OnAdditiveSceneClose() => Show(true);

    /// <summary>Panels that go out of sight together with the scene.</summary>
    protected virtual UIType[] Panels => null;

    void Show(bool shown)
    {
        // Ends the whole method, so a provider that names no panels leaves its scene visible as
        // well.
        if (Panels == null)
            return;
        foreach (var type in Panels)
        {
            var panel = UIManager.Instance.GetUI(type);
            // A panel that the manager does not have is passed over; the others still follow.
            if (panel == null)
                continue;
            if (shown)
                panel.ShowInScreen();
            else
                panel.HideInScreen();
        }
        // The scene may be gone already, while its panels still have to be switched.
        if (_sceneRoot != null)
            _sceneRoot.SetActive(shown);
    }
}

public class BlindBoxSceneProvider() : LoadingSceneProvider("Assets/GameRes/Prefab/Scene/BlindBox/BlindBoxPreview.prefab");

public class PlimmoSceneProvider() : LoadingSceneProvider("Assets/GameRes/Prefab/Scene/sc_plimmo_Start.prefab");

public class PersonalHomePageSceneProvider() : LoadingSceneProvider("Assets/GameRes/Prefab/Scene/sc_homepage_HomePageStart.prefab")
{
    protected override UIType[] Panels => [UIType.PersonalHomePagePreviewPanel];
}

public class ShopSceneProvider() : LoadingSceneProvider("Assets/GameRes/Prefab/Scene/sc_shop_ShopStart.prefab")
{
    protected override UIType[] Panels => [UIType.ShopPreviewPanel, UIType.ItemShopPanel];
}
