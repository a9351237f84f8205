namespace HotUpdate.Application.NAModuleManage;

public class SoulmateModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    SceneObject _prefabInstance;

    public bool HasDestroyed => _prefabInstance == null;

    public override void OnEnter()
    {
        if (Game.SoulMateWorld.IsScenePrefabExist())
            Game.SoulMateWorld.DestroyScenePrefab();
        _prefabInstance = Game.SoulMateWorld.CreateScenePrefab();
        if (_prefabInstance != null)
            _prefabInstance.GetInChildren<SoulMateMgr>().Init(_needLoadTag);
    }

    public override void OnResume() => Game.SoulMateWorld.ShowScenePrefab();

    public override void OnPause() => Game.SoulMateWorld.HideScenePrefab();

    public override void OnExit()
    {
        Game.SoulMateWorld.CloseWorld();
        _prefabInstance = null;
    }
}
