/*
 * Ties the matchmaking page to the soul mate world and, once its scene is made, tells SoulMateMgr
 * through _needLoadTag whether to recover.
 */
namespace HotUpdate.Application.NAModuleManage;

public class SoulmateModuleEntry(string sceneName, string jsonParams, string containerId) : SceneModuleEntry(sceneName, jsonParams, containerId)
{
    protected override SceneWorld World => Game.SoulMateWorld;

    protected override void OnSceneMade(SceneObject scene) => scene.GetInChildren<SoulMateMgr>().Init(_needLoadTag);
}
