/*
 * Ties a Workshop to the life of a page: made on enter, shown and hidden on resume and pause,
 * destroyed on exit.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of the benches; {"scene": "sc_test_demo1"} opens that one at once.</summary>
public class WorkshopModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId)
{
    struct Wish
    {
        public string scene;
    }

    Workshop _workshop;
    /// <summary>
    /// Holds the way back while the page is in front; OnPause ends it.
    /// </summary>
    Lifetime _front;

    public override void OnEnter()
    {
        _workshop = Workshop.Open(static () => NAModuleMgr.Instance.PopModule(null));
        // The scene must be the exact name of a bench class. Without one, or with an unknown name,
        // no bench is open and the workshop shows its list.
        if (!string.IsNullOrEmpty(JsonParams) && Json.Read<Wish>(JsonParams).scene is { Length: > 0 } scene)
            _workshop.Start(scene);
    }

    public override void OnResume()
    {
        _workshop.SceneObject.SetActive(true);
        Life.Instead(ref _front).Back(_workshop.Back);
    }

    public override void OnPause()
    {
        _front?.End();
        _workshop.SceneObject.SetActive(false);
    }

    public override void OnExit() => EngineObject.Destroy(_workshop.SceneObject);
}
