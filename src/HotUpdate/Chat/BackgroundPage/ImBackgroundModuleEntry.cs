/// <summary>
/// Ties the background page to the app's module stack and to its scene. ImBackgroundModuleEntry
/// creates the module on entering, passes resume and pause on to it and disposes it on exit. When
/// the scene has been made, OnSceneMade has the main controller fill it; ImBackgroundWorld.Scene is
/// null before that, so users of it have to check.
/// </summary>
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
    public class ImBackgroundModuleEntry(string sceneName, string jsonParams, string containerId) : SceneModuleEntry(sceneName, jsonParams, containerId)
    {
        ImBackgroundMdu _module;

        protected override SceneWorld World => Game.ImBackgroundWorld;

        public override void OnEnter()
        {
            // The module has to exist before the base enters, because OnSceneMade reaches through
            // it.
            _module = new(JsonParams);
            _module.Init();
            base.OnEnter();
        }

        protected override void OnSceneMade(SceneObject scene) => _module.ImBackgroundCtrlGroup.ImBackgroundMainCtrl.InitScene();

        public override void OnResume()
        {
            base.OnResume();
            _module?.Resume();
        }

        public override void OnPause()
        {
            // The reverse of OnResume: the module pauses while the base is still running, and
            // resumes after it.
            _module?.Pause();
            base.OnPause();
        }

        public override void OnExit()
        {
            base.OnExit();
            _module?.Dispose();
            _module = null;
        }
    }
}
