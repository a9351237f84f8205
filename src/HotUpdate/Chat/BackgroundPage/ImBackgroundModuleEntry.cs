public class ImBackgroundWorld : SceneWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/PrivateChat/PrivateChatBGScene.prefab";

    public PrivateChatBGScene Scene => _scenePrefab == null ? null : _scenePrefab.Get<PrivateChatBGScene>();
}

public partial class Game
{
    public static ImBackgroundWorld ImBackgroundWorld => World<ImBackgroundWorld>();
}

namespace HotUpdate.Application.NAModuleManage
{
    public class ImBackgroundModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
    {
        ImBackgroundMdu _module;

        public override void OnEnter()
        {
            Game.ImBackgroundWorld.OpenWorld();
            _module = new(JsonParams);
            _module.Init();
        }

        public override void OnResume() => _module?.Resume();

        public override void OnPause() => _module?.Pause();

        public override void OnExit()
        {
            Game.ImBackgroundWorld.CloseWorld();
            _module?.Dispose();
            _module = null;
        }
    }
}
