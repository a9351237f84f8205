namespace HotUpdate.Application.NAModuleManage;

/// <summary>Serves the host's map with what stands on its streets.</summary>
public class NativeMapModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    public override void OnEnter()
    {
        // Another map may still stand there.
        if (Game.NativeMapWorld.IsScenePrefabExist())
            Game.NativeMapWorld.CloseWorld();
        Game.NativeMapWorld.OpenWorld();
    }

    public override void OnResume()
    {
        if (Game.NativeMapWorld.IsScenePrefabExist())
            Game.NativeMapWorld.Show();
        else
            Game.NativeMapWorld.OpenWorld();
    }

    public override void OnPause() => Game.NativeMapWorld.Hide();

    public override void OnExit() => Game.NativeMapWorld.CloseWorld();
}
