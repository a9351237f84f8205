/// <summary>Opened again, it keeps the scene it has.</summary>
public class BuzzWorld : SceneWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/BuzzSituation/sc_buzz_Root.prefab";

    public override void OpenWorld()
    {
        // Opening again must not instantiate a second scene over the one still held.
        if (IsScenePrefabExist())
            return;
        _scenePrefab = ResourcesMgr.InstantiateSync(ScenePath);
        // Checked again because the prefab may not have loaded; only an existing scene is named.
        if (IsScenePrefabExist())
            _scenePrefab.Name = "sc_buzz_Root";
    }
}

public partial class Game
{
    public static BuzzWorld BuzzWorld => World<BuzzWorld>();
}
