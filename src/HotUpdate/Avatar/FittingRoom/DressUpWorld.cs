/// <summary>The fitting room, and the home of avatars that stand for themselves: in previews and pictures.</summary>
public class DressUpWorld : LogicWorld
{
    const string Folder = "Assets/GameRes/Prefab/Scene/DressUp/", Start = "sc_avatar_DressUpStart", Light = "sc_avatar_DressUpLight";

    SceneObject _dressUpStart, _dressUpLight;
    UserAvatarSettingController _userAvatarSettingController;

    public bool IsOpen => _dressUpStart != null || _dressUpLight != null;

    /// <summary>Of the fitting room that is open.</summary>
    public SceneObject Stage => _dressUpStart;

    public override void OpenWorld()
    {
        ResumeWorld();
        _dressUpStart = Load(Start);
        _dressUpLight = Load(Light);
        var stage = SceneObject.Find("DressUpRoot");
        if (stage != null && stage.Get<UserAvatarSettingController>() == null)
            _userAvatarSettingController = stage.Add<UserAvatarSettingController>();
    }

    SceneObject Load(string name)
    {
        var made = ResourcesMgr.InstantiateSync(Folder + name + ".prefab");
        if (made == null)
            return null;
        made.Name = name;
        SetWorldParent(made);
        return made;
    }

    public override void CloseWorld()
    {
        KillAllEntity(true);
        // At once: whatever the stage serves must be free again before the next one opens.
        EngineObject.DestroyNow(_dressUpStart);
        EngineObject.DestroyNow(_dressUpLight);
        _dressUpStart = _dressUpLight = null;
        _userAvatarSettingController = null;
        base.CloseWorld();
    }

    public void HideWorld() => SetActive(false);

    public void ResumeWorld() => SetActive(true);

    void SetActive(bool active)
    {
        if (Root != null)
            Root.SetActive(active);
    }
}

public partial class Game
{
    public static DressUpWorld DressUpWorld => World<DressUpWorld>();
}
