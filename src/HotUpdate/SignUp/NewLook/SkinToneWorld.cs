/// <summary>Where somebody gets a new look by four questions.</summary>
public class SkinToneWorld : LogicWorld
{
    const string Folder = "Assets/GameRes/Prefab/Scene/SkinTone/", Start = "sc_avatar_SkinToneStart", Light = "sc_avatar_SkinToneLight";

    SceneObject start, light;
    bool _isAvtive;

    public bool IsAvtive() => _isAvtive;

    public override void OpenWorld()
    {
        _isAvtive = true;
        // Both are kept in fields, since CloseWorld has to destroy them.
        start = Load(Start);
        light = Load(Light);
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.SkinToneScene);
    }

    SceneObject Load(string name)
    {
        var made = ResourcesMgr.InstantiateSync(Folder + name + ".prefab");
        // A missing prefab gives null: the world opens without that part.
        if (made == null)
            return null;
        made.Name = name;
        SetWorldParent(made);
        return made;
    }

    public override void CloseWorld()
    {
        // A second call stops here, so panel, avatars and entities are cleared once for each
        // OpenWorld.
        if (!_isAvtive)
            return;
        _isAvtive = false;
        // The panel goes before the avatars: its OnClose still disposes of its person and suits.
        SkinToneUI.CloseMyself();
        MyImageAvatarManager.Instance.DestroyAllAvatar();
        KillAllEntity(true);
        EngineObject.Destroy(start);
        EngineObject.Destroy(light);
        start = light = null;
        base.CloseWorld();
    }
}

public partial class Game
{
    public static SkinToneWorld SkinToneWorld => World<SkinToneWorld>();
}
