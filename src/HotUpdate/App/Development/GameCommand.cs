using System.ComponentModel;
using System.Numerics;

/// <summary>What developers can type, with F4 or in a walk. Features add their own in a part of this class beside their code.</summary>
public static partial class GameCommand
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
