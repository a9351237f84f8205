/// <summary>
/// Two chat scenes that differ only in their prefab path; opening and closing come from SceneWorld,
/// and Game gives access to both.
/// </summary>
public class PrivateChatWorld : SceneWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/PrivateChat/PrivateChatScene.prefab";
}

public class SoulMateWorld : SceneWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/SoulMate/SoulMateScene.prefab";
}

public partial class Game
{
    public static PrivateChatWorld PrivateChatWorld => World<PrivateChatWorld>();
    public static SoulMateWorld SoulMateWorld => World<SoulMateWorld>();
}
