using System.Threading.Tasks;

namespace VoiceRooms;

public class KTVMapManager(KTVCore core)
{
    KTVMap map;

    /// <summary>Null until all of it is there.</summary>
    public KTVMap CurMap => map is { IsLoadFinish: true } ? map : null;

    /// <summary>False when there is no stage to be had.</summary>
    public async Task<bool> Init()
    {
        map = new(core);
        if (!await map.Init())
            return false;
        core.LoadingMgr.GiveWay();
        return true;
    }

    public void Destroy()
    {
        map?.Destroy();
        map = null;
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

    /// <summary>Piece by piece, so that what turns in the air meanwhile goes on turning.</summary>
    public async Task<bool> Init()
    {
        MapObj = await Take(m_mapPathName);
        if (MapObj == null)
            return false;
        MapObj.Name = "MapRoot";
        MapObj.SetActive(false);
        MapObj.Transform.SetParent(core.World.Root.Transform);
        CamController = new(core, MapObj.Transform);
        EffectManager = new(core, MapObj.Transform);
        await EffectManager.Init();
        BgObj = await Take(m_bgPathName);
        if (core.Life.HasEnded)
            return false;
        if (BgObj != null)
        {
            BgObj.Transform.LocalEuler = new(0, 180, 0);
            BgObj.Transform.SetParent(MapObj.Transform);
            BgObj.SetActive(false);
        }
        MedEffectManager.Instance.Stage = new SceneObject("mapVfxRoot", MapObj.Transform).Transform;
        MapObj.SetActive(true);
        return IsLoadFinish = true;
    }

    /// <summary>Null when there is none, or nobody who wants it any more.</summary>
    async Task<SceneObject> Take(string path)
    {
        var made = await ResourcesMgr.InstantiateUni(path);
        if (!core.Life.HasEnded || made == null)
            return made;
        EngineObject.Destroy(made);
        return null;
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
