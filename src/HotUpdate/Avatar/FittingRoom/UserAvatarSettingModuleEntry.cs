using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

public class EnterUserAvatarSettingSceneMsg
{
    /// <summary>The phone app's page that opened the fitting room.</summary>
    public string previousPage;

    /// <summary>The personal space that it was opened from.</summary>
    public string space_id;
}

/// <summary>The fitting room. What was tried on survives while another page is in front.</summary>
public class UserAvatarSettingModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    public EnterUserAvatarSettingSceneMsg _enterParams;
    public DressupSceneModel dressupSceneModel;
    public Dictionary<string, DT_DressUp> dtDressupDict = [];
    public bool isCached;

    /// <summary>For choosing clothes and furniture.</summary>
    public const string Tune = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_music/wardrobe.wav";

    SceneObject stage;
    Lifetime front;

    public override void OnInvisible()
    {
        base.OnInvisible();
        isCached = true;
    }

    public override void OnEnter()
    {
        if (!string.IsNullOrEmpty(JsonParams))
            _enterParams = Json.Read<EnterUserAvatarSettingSceneMsg>(JsonParams);
        Game.DressUpWorld.CloseWorld();
        Open();
    }

    void Open()
    {
        Game.DressUpWorld.OpenWorld();
        stage = Game.DressUpWorld.Stage;
    }

    public override void OnResume()
    {
        isCached = true;
        front?.End();
        (front = new()).Music(Tune);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.fitting_room);
        // Another fitting room in front of this one took the stage along when it closed.
        if (Game.DressUpWorld.IsOpen)
            Game.DressUpWorld.ResumeWorld();
        else
            Open();
    }

    public override void OnPause()
    {
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.fitting_room);
        Game.DressUpWorld.HideWorld();
        front?.End();
    }

    /// <summary>Another fitting room may have the stage by now.</summary>
    public override void OnExit()
    {
        if (stage == Game.DressUpWorld.Stage)
            Game.DressUpWorld.CloseWorld();
    }

    public void CacheData(DressupSceneModel model, Dictionary<string, DT_DressUp> outfits) => (dressupSceneModel, dtDressupDict) = (model, outfits);
}
