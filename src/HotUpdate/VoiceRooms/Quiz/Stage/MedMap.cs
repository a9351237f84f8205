using System.Collections.Generic;
using System.Linq;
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

/// <summary>The stage: five places, a board for the questions, the light of the moment and what flies through the air then.</summary>
public class MedMap(MedCore core)
{
    public const int Seats = 5;
    const string Template = "Assets/GameRes/Prefab/Scene/Kivshow/MedGame.prefab", Logo = "vfx_logo", LogoBg = "vfx_logo_bg";
    const float Fading = 0.4f, Changing = 0.3f, LogoLeaves = 0.5f;

    public enum MapType { None, Loss, HePai }

    /// <summary>By mood.</summary>
    static readonly Color[] lights = [Color.Parse("#FFE9D6"), Color.Parse("#8FB4E8"), Color.Parse("#FFB3C9")];
    static readonly string[] airs = ["vfx_stage_normal", "vfx_stage_punish", "vfx_stage_compatible"];

    readonly Transform[] spots = new Transform[Seats];

    /// <summary>Those that have loaded; the stage can do without any.</summary>
    readonly Dictionary<string, SceneObject> effects = [];
    SceneObject spotlight, loading;
    Light sun;
    MapType mood;
    bool showsLogo;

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
        if (await Load("mod_stage") is { } model)
            model.Transform.SetParent(RootLayer, false);
        for (int seat = 0; seat < Seats && MapObj != null; seat++)
            spots[seat] = MapObj.Transform.FindDeep("point0" + (seat + 1));
        if (MapObj == null || System.Array.Exists(spots, static s => s == null))
            return false;
        CamController = new(core, MapObj.Transform);
        QuestionUI = MapObj.Transform.Find("QuestionBoardCanvas").Get<MedQuestionUI>();
        await core.Answers.Init();
        foreach (string key in airs.Append(Logo).Append(LogoBg))
            core.Life.Play(() => LoadEffect(key));
        return IsLoadFinish = MapObj != null;
    }

    /// <summary>Null when there is no such thing, or no stage any more.</summary>
    async Task<SceneObject> Load(string key)
    {
        if (core.DataMgr.GetAssetPathByKey(key) is not { Length: > 0 } path)
        {
            YLog.Warning("The quiz's stage has no " + key);
            return null;
        }
        var made = await ResourcesMgr.InstantiateUni(path);
        if (made == null || MapObj != null)
            return made.Alive();
        EngineObject.Destroy(made);
        return null;
    }

    async Task LoadEffect(string key)
    {
        if (await Load(key) is not { } effect)
            return;
        effect.Transform.SetParent(MapObj.Transform, false);
        effect.SetActive(key is Logo or LogoBg ? showsLogo : key == airs[(int)mood]);
        effects[key] = effect;
    }

    SceneObject Effect(string key) => effects.GetValueOrDefault(key).Alive();

    /// <summary>Null for a seat that the stage doesn't have.</summary>
    public Transform GetTile(int seat) => seat is >= 0 and < Seats ? spots[seat] : null;

    public void HideLoading() => loading.Alive()?.SetActive(false);

    public void SetMapType(MapType type)
    {
        if (sun == null || type == mood)
            return;
        mood = type;
        var (from, to) = (sun.Color, lights[(int)type]);
        Tween.KillAll(sun);
        Tween.Between(0f, 1f, Fading, t => sun.Color = Color.Lerp(from, to, t)).SetTarget(sun);
        // Of two that follow each other at once, the later one holds.
        core.Life.After(Changing, () =>
        {
            foreach (string key in airs)
                Effect(key)?.SetActive(key == airs[(int)mood]);
        });
    }

    /// <summary>Between two rounds the show's name hangs over the stage.</summary>
    public void ShowBg()
    {
        showsLogo = true;
        Effect(LogoBg)?.SetActive(true);
        if (Effect(Logo) is not { } logo)
            return;
        logo.SetActive(true);
        logo.GetInChildren<Animator>().Play("Eff_Ani_game_Mid_kivshow_01_star", normalizedTime: 0);
    }

    public void LogoDisappear()
    {
        ReconnectSetLogo();
        if (Effect(Logo) is not { } logo)
            return;
        logo.SetActive(true);
        logo.GetInChildren<Animator>().Play("Eff_Ani_game_Mid_kivshow_01_disappear", normalizedTime: 0);
        core.Life.After(LogoLeaves, () => Effect(Logo)?.SetActive(showsLogo));
    }

    public void ReconnectSetLogo()
    {
        showsLogo = false;
        Effect(Logo)?.SetActive(false);
        Effect(LogoBg)?.SetActive(false);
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
