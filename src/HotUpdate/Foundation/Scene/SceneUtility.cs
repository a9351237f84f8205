using System.Linq;

public static class SceneUtility
{
    /// <summary>Shows or hides a loaded scene. One that is shown also takes what is created from now on.</summary>
    public static void SetSceneActive(string sceneName, bool active)
    {
        if (Scene.Get(sceneName) is not { } scene)
            return;
        foreach (var root in scene.Roots.ToArray())
            root.SetActive(active);
        if (active)
            scene.Activate();
    }
}
