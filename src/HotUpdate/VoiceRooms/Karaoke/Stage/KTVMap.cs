using System.Numerics;

namespace VoiceRooms;

public class KTVMapManager(KTVCore core)
{
    public KTVMap CurMap { get; private set; }

    /// <summary>False when there is no stage to be had.</summary>
    public bool Init()
    {
        var map = new KTVMap(core);
        if (!map.Init())
            return false;
        CurMap = map;
        core.LoadingMgr.GiveWay();
        return true;
    }

    public void Destroy()
    {
        CurMap?.Destroy();
        CurMap = null;
    }
}

/// <summary>The stage with its light, its camera and all its effects.</summary>
public class KTVMap(KTVCore core)
{
    const string m_mapPathName = "Assets/GameRes/Prefab/Scene/KTV/KTVGame.prefab", m_bgPathName = "Assets/IncludeRes/ExportBundle/sc_ktv/vfx_ktv_bg/prefab/vfx_game_ktv_BG_01.prefab";

    public SceneObject MapObj { get; private set; }

    /// <summary>What stands there while nobody sings.</summary>
    public SceneObject BgObj { get; private set; }

    public KTVCamController CamController { get; private set; }
    public KTVEffectManager EffectManager { get; private set; }
    public bool IsLoadFinish { get; private set; }

    public bool Init()
    {
        MapObj = ResourcesMgr.InstantiateSync(m_mapPathName);
        if (MapObj == null)
            return false;
        MapObj.Name = "MapRoot";
        core.World.SetWorldParent(MapObj);
        MedEffectManager.Instance.Stage = new SceneObject("mapVfxRoot", MapObj.Transform).Transform;
        CamController = new(core, MapObj.Transform);
        EffectManager = new(core, MapObj.Transform);
        BgObj = ResourcesMgr.InstantiateSync(m_bgPathName);
        if (BgObj != null)
        {
            BgObj.Transform.LocalEuler = new(0, 180, 0);
            BgObj.Transform.SetParent(MapObj.Transform);
            BgObj.SetActive(false);
        }
        return IsLoadFinish = true;
    }

    public void ShowBg(bool isShow)
    {
        if (BgObj == null)
            return;
        if (isShow)
        {
            BgObj.SetActive(false);
            BgObj.SetActive(true);
        }
        else if (BgObj.GetInChildren<Animator>() is { } animator && animator != null)
            animator.Play("disappear");
    }

    public void Destroy()
    {
        EffectManager?.Destroy();
        CamController?.Destroy();
        if (MapObj != null)
            EngineObject.Destroy(MapObj);
        IsLoadFinish = false;
    }
}
