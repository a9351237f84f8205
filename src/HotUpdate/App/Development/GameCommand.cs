using System.ComponentModel;
using System.Numerics;

/// <summary>What developers can type.</summary>
public static class GameCommand
{
    [Description("Create a dynamic model")]
    public static void CreateSkinDynamicModel(string resName, Vector3 position) =>
        SkinDynamicModelMgr.Instance.Create(0, resName, position, E_ResLoadType.Async, null);

    /// <summary>Typed by habit only: these models go with their scene.</summary>
    [Description("Kill dynamic models")]
    public static void KillSkinDynamicModel(int id) { }

    [Description("Test command")]
    public static void TestCommand() => Log.Info("this is test command");
}
