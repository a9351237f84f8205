/// <summary>Where the features begin; found and called by name once the program has started.</summary>
public static class GameLoader
{
    public static void Run()
    {
        if (AppBoot.AppBoot.Instance != null)
            AppBoot.AppBoot.Instance.Stopwatch_Mark("GameLoader.Run");
        new SceneObject("[Game]").Add<Game>();
    }
}
