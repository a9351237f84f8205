namespace HotUpdate.Application.NAModuleManage;

/// <summary>Serves the host's map with what stands on its streets.</summary>
public class NativeMapModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    protected virtual MapWorld World => Game.NativeMapWorld;

    public override void OnEnter()
    {
        // Another map may still stand there.
        if (World.IsScenePrefabExist())
            World.CloseWorld();
        World.OpenWorld();
    }

    public override void OnResume()
    {
        if (World.IsScenePrefabExist())
            World.Show();
        else
            World.OpenWorld();
    }

    public override void OnPause() => World.Hide();

    public override void OnExit() => World.CloseWorld();
}

/// <summary>The same with one person's footprints.</summary>
public class ShowOffHistoryMapModuleEntry(string sceneName, string jsonParams, string containerId) : NativeMapModuleEntry(sceneName, jsonParams, containerId)
{
    protected override MapWorld World => Game.ShowOffHistoryMapWorld;
}
