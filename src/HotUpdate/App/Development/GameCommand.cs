/// <summary>What developers can type.</summary>
public static class GameCommand
{
    public static void TestCommand() => Log.Info("this is test command");
}
