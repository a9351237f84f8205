namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// A page with a scene in a world that has room for one. Another page of its kind takes the stage over; this one builds its scene anew
/// when it comes back, and never takes away that of the other.
/// </summary>
public abstract class SceneModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    SceneObject _scene;

    protected abstract SceneWorld World { get; }

    protected override string[] Templates => [World.Template];

    /// <summary>Without a scene of its own: before it entered, after it left, or since another page took the stage.</summary>
    public bool HasDestroyed => _scene == null;

    /// <summary>Fills the new scene; called again for each further one.</summary>
    protected abstract void OnSceneMade(SceneObject scene);

    public override void OnEnter() => MakeScene();

    public override void OnResume()
    {
        if (HasDestroyed)
            MakeScene();
        if (!HasDestroyed)
            _scene.SetActive(true);
    }

    public override void OnPause()
    {
        if (!HasDestroyed)
            _scene.SetActive(false);
    }

    public override void OnExit()
    {
        if (!HasDestroyed)
            World.CloseWorld();
        _scene = null;
    }

    void MakeScene()
    {
        _scene = World.CreateScenePrefab();
        if (!HasDestroyed)
            OnSceneMade(_scene);
    }
}
