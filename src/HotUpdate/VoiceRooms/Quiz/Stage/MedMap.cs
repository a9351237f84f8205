using System.Numerics;
using System.Threading.Tasks;

namespace VoiceRooms;

public class MedMapMgr(MedCore core)
{
    public MedMap CurMap { get; private set; }

    /// <summary>False when there is no stage to be had.</summary>
    public Task<bool> Init()
    {
        CurMap = new(core);
        return CurMap.Init();
    }

    public void Destroy() => CurMap?.Destory();
}

/// <summary>The stage: five places, a board for the questions, and the light of the moment.</summary>
public class MedMap(MedCore core)
{
    public const int Seats = 5;
    const string Template = "Assets/GameRes/Prefab/Scene/Kivshow/MedGame.prefab";
    const float Fading = 0.4f;

    public enum MapType { None, Loss, HePai }

    static readonly Color[] moods = [Color.Parse("#FFE9D6"), Color.Parse("#8FB4E8"), Color.Parse("#FFB3C9")];

    readonly Transform[] spots = new Transform[Seats];
    SceneObject spotlight, loading;
    Light sun;

    public SceneObject MapObj { get; private set; }
    public Transform RootLayer { get; private set; }
    public MedCamController CamController { get; private set; }
    public MedQuestionUI QuestionUI { get; private set; }
    public bool IsLoadFinish { get; private set; }

    public async Task<bool> Init()
    {
        MapObj = ResourcesMgr.InstantiateSync(Template);
        if (MapObj == null)
            return false;
        MapObj.Name = "MapRoot";
        if (core.MedNode != null)
            Game.MedWorld.SetWorldParent(MapObj);
        RootLayer = MapObj.Transform.Find("rootLayer");
        MedEffectManager.Instance.Stage = MapObj.Transform;
        (loading, spotlight, sun) = (MapObj.Transform.FindDeep("Loading")?.SceneObject, MapObj.Transform.FindDeep("Spotlight")?.SceneObject, MapObj.Transform.FindDeep("Sun")?.Get<Light>());
        if (core.DataMgr.GetAssetPathByKey("mod_stage") is { Length: > 0 } path && await ResourcesMgr.InstantiateUni(path) is { } model && model != null)
        {
            if (MapObj == null)
            {
                EngineObject.Destroy(model);
                return false;
            }
            model.Transform.SetParent(RootLayer, false);
        }
        for (int seat = 0; seat < Seats; seat++)
            spots[seat] = MapObj.Transform.FindDeep("point0" + (seat + 1));
        if (MapObj == null || System.Array.Exists(spots, static s => s == null))
            return false;
        CamController = new(core, MapObj.Transform);
        QuestionUI = MapObj.Transform.Find("QuestionBoardCanvas").Get<MedQuestionUI>();
        return IsLoadFinish = true;
    }

    /// <summary>Null for a seat that the stage doesn't have.</summary>
    public Transform GetTile(int seat) => seat is >= 0 and < Seats ? spots[seat] : null;

    public void HideLoading() => loading.Alive()?.SetActive(false);

    public void SetMapType(MapType type)
    {
        if (sun == null || (int)type >= moods.Length)
            return;
        var (from, to) = (sun.Color, moods[(int)type]);
        Tween.KillAll(sun);
        Tween.Between(0f, 1f, Fading, t => sun.Color = Color.Lerp(from, to, t)).SetTarget(sun);
    }

    public void SetSpotLightPosition(Vector3 place)
    {
        if (spotlight == null)
            return;
        spotlight.Transform.Position = place;
        spotlight.SetActive(true);
    }

    public void HideSpotLight() => spotlight.Alive()?.SetActive(false);

    public void Destory()
    {
        if (MapObj != null)
            EngineObject.Destroy(MapObj);
        IsLoadFinish = false;
    }
}
