/// <summary>A world whose scene comes from one template. A template that is missing leaves the world without a scene; nothing else fails.</summary>
public abstract class SceneWorld : LogicWorld
{
    protected SceneObject _scenePrefab;
    SceneObject _leaving;

    protected abstract string ScenePath { get; }

    public string Template => ScenePath;

    /// <summary>Others find the scene by it; null keeps the template's name.</summary>
    protected virtual string SceneName => null;

    public override void OpenWorld() => CreateScenePrefab();

    public override void CloseWorld()
    {
        DestroyScenePrefab();
        base.CloseWorld();
    }

    /// <summary>Takes the place of the one before, which is gone for good when the new one wakes.</summary>
    public virtual SceneObject CreateScenePrefab()
    {
        DestroyScenePrefab();
        EngineObject.DestroyNow(_leaving);
        _leaving = null;
        return _scenePrefab = Load(ScenePath, SceneName);
    }

    public void DestroyScenePrefab()
    {
        if (_scenePrefab == null)
            return;
        _leaving = _scenePrefab;
        EngineObject.Destroy(_leaving);
        _scenePrefab = null;
    }

    public bool IsScenePrefabExist() => _scenePrefab != null;

    public void ShowScenePrefab() => SetShown(true);

    public void HideScenePrefab() => SetShown(false);

    protected void SetShown(bool shown)
    {
        if (_scenePrefab != null)
            _scenePrefab.SetActive(shown);
    }

    protected SceneObject Load(string path, string name = null)
    {
        var made = ResourcesMgr.InstantiateSync(path);
        if (made == null)
            return null;
        if (name != null)
            made.Name = name;
        SetWorldParent(made);
        return made;
    }
}
