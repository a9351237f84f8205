/*
 * Builds the stage from its prefab and controls its light, air effects, logo and spotlight. Init
 * needs the prefab and all five seats, then creates the camera controller and waits a limited time
 * for the answers' models. Effects load on their own and may arrive late, so the wanted state is
 * kept in mood and showsLogo, and LoadEffect applies it on arrival. Destory can come during any
 * wait, which is why MapObj is checked again after each.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace VoiceRooms;

public class MedMapMgr(MedCore core) : MedBaseMgr(core)
{
    public MedMap CurMap { get; private set; }

    /// <summary>False when there is no stage to be had.</summary>
    /// <param name="limit">Milliseconds for what the stage can do without.</param>
    public Task<bool> Init(int limit)
    {
        // CurMap is set before loading ends, so readers must look at IsLoadFinish to know whether
        // the stage is ready.
        CurMap = new(Core);
        return CurMap.Init(limit);
    }

    public void Destroy() => CurMap?.Destory();
}

/// <summary>The stage: five places, the light of the moment and what flies through the air then, and the show's name between two rounds.</summary>
public class MedMap(MedCore core)
{
    public const int Seats = 5;
    const string m_mapPathName = "Assets/GameRes/Prefab/Scene/Kivshow/MedGame.prefab", Logo = "vfx_logo", LogoBg = "vfx_logo_bg";
    const string LogoStar = "Eff_Ani_game_Mid_kivshow_01_star", LogoGoes = "Eff_Ani_game_Mid_kivshow_01_disappear", LogoBgStar = "Eff_Ani_game_Mid_kivshow_bg02_star";
    const float Fading = 0.4f, Changing = 0.3f, LogoLeaves = 0.5f, UntilButtons = 2, UntilMusic = 3;

    /// <summary>
    /// The values are indexes into lights and airs, so a new mood needs an entry at the same place
    /// in both.
    /// </summary>
    public enum MapType { None, Loss, HePai }

    /// <summary>By mood.</summary>
    static readonly Color[] lights = [Color.Parse("#FFE9D6"), Color.Parse("#8FB4E8"), Color.Parse("#FFB3C9")];
    static readonly string[] airs = ["vfx_stage_normal", "vfx_stage_punish", "vfx_stage_compatible"];

    /// <summary>By their numbers.</summary>
    readonly Dictionary<int, MedMapCom> dictTile = [];

    /// <summary>Those that have loaded; the stage can do without any.</summary>
    readonly Dictionary<string, SceneObject> effects = [];
    SceneObject spotlight;
    Light sun;
    MapType mood;
    /// <summary>
    /// Owns the two waits that ShowBg starts; ending it cancels whichever hasn't fired.
    /// </summary>
    Lifetime reveal;
    /// <summary>
    /// What is wanted of the logo, whether or not it has loaded.
    /// </summary>
    bool showsLogo;

    public SceneObject MapObj { get; private set; }
    public Transform RootLayer { get; private set; }

    /// <summary>The stage's own model.</summary>
    public SceneObject MapRes { get; private set; }

    public MedCamController CamController { get; private set; }
    public bool IsLoadFinish { get; private set; }

    public async Task<bool> Init(int limit)
    {
        MapObj = ResourcesMgr.InstantiateSync(m_mapPathName);
        if (MapObj == null)
            return false;
        MapObj.Name = "MapRoot";
        if (core.MedNode != null)
            Game.MedWorld.SetWorldParent(MapObj);
        RootLayer = MapObj.Transform.Find("rootLayer");
        MedEffectManager.Instance.Stage = MapObj.Transform;
        (spotlight, sun) = (MapObj.Transform.FindDeep("Spotlight")?.SceneObject, MapObj.Transform.FindDeep("Sun")?.Get<Light>());
        // The stage goes on without its model. Load also yields null when the stage was destroyed
        // during the wait, so nothing is hung on a dead parent.
        MapRes = await Load("mod_stage");
        if (MapRes != null)
            MapRes.Transform.SetParent(RootLayer, false);
        // The seats are looked for only now, so that the search also covers the model just
        // attached.
        if (MapObj == null || !InitMapComs())
            return false;
        CamController = new(core, MapObj.Transform);
        await LoadMapRes(limit);
        // False when the stage was destroyed while the numbers were loading.
        return IsLoadFinish = MapObj != null;
    }

    bool InitMapComs()
    {
        // Seats are named point01 to point05 and stored as 1 to 5, while GetTile counts from 0:
        // GetTile(0) gives point01. One missing place makes Init fail.
        for (int id = 1; id <= Seats; id++)
            if (MapObj.Transform.FindDeep("point0" + id) is { } place)
                dictTile[id] = new(id, place.SceneObject);
        return dictTile.Count == Seats;
    }

    async Task LoadMapRes(int limit)
    {
        // The effects are started but not awaited. Only the answers' models are waited for, and
        // running out of time is logged without failing Init.
        foreach (string key in airs.Append(Logo).Append(LogoBg))
            core.Life.Play(() => LoadEffect(key));
        if (!await core.Life.Until(() => core.Answers.IsReady, limit))
            YLog.Error("Some of the quiz's numbers can't be shown");
    }

    /// <summary>Null when there is no such thing, or no stage any more.</summary>
    async Task<SceneObject> Load(string key)
    {
        if (core.DataMgr.GetAssetPathByKey(key) is not { Length: > 0 } path)
        {
            YLog.Med("MedMap assetPath is null or empty, please check the configuration.");
            return null;
        }
        // The stage may be destroyed during this wait. The new object would then belong to nobody,
        // so it is destroyed here.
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
        effects[key] = effect;
        // The mood or the logo may have changed while this loaded, so visibility follows the
        // present state. No animator state is given, so the opening animation isn't forced on a
        // late effect.
        Show(key, key is Logo or LogoBg ? showsLogo : key == airs[(int)mood]);
    }

    /// <param name="state">What its animator begins with, if it has one.</param>
    void Show(string key, bool isShown, string state = null)
    {
        // An effect that hasn't loaded is passed over; LoadEffect makes up for it later.
        if (effects.GetValueOrDefault(key).Alive() is not { } effect)
            return;
        effect.SetActive(isShown);
        if (isShown && state != null)
            effect.GetInChildren<Animator>()?.Play(state, normalizedTime: 0);
    }

    /// <summary>Null for a seat that the stage doesn't have.</summary>
    public MedMapCom GetTile(int seat) => dictTile.GetValueOrDefault(seat + 1);

    /// <summary>
    /// Without a sun nothing changes, not even the mood.
    /// </summary>
    public void SetMapType(MapType type)
    {
        if (sun == null || type == mood)
            return;
        mood = type;
        // The fade starts from the colour of this moment, so a change in the middle of another
        // doesn't jump.
        var (from, to) = (sun.Color, lights[(int)type]);
        Tween.KillAll(sun);
        Tween.Between(0f, 1f, Fading, t => sun.Color = Color.Lerp(from, to, t)).SetTarget(sun);
        // Of two that follow each other at once, the later one holds.
        core.Life.After(Changing, () =>
        {
            // The mood is read when the timer fires. If Loss is followed by HePai within 0.3 s,
            // both callbacks find HePai, and the air of Loss never appears.
            foreach (string key in airs)
                Show(key, key == airs[(int)mood], "star");
        });
    }

    /// <summary>Between two rounds the show's name hangs over the stage. Buttons and music wait until it has come.</summary>
    public void ShowBg()
    {
        showsLogo = true;
        Show(Logo, true, LogoStar);
        Show(LogoBg, true, LogoBgStar);
        core.SoundMgr.PlaySfxByKey("sound_med_loading2");
        // Both waits hang on reveal, so a logo that leaves after one second brings neither the
        // buttons at 2 s nor the music at 3 s.
        var coming = core.Life.Instead(ref reveal);
        coming.After(UntilButtons, static () => Messenger.Broadcast(MsgType.MedShowPerpareGroup));
        coming.After(UntilMusic, () => core.SoundMgr.PlayBgmByKey("sound_med_bgm0"));
    }

    public void LogoDisappear()
    {
        // This cancels the waits and hides both parts. The logo alone is then shown again to play
        // its leaving, and is hidden after half a second unless ShowBg has called it back
        // meanwhile.
        ReconnectSetLogo();
        Show(Logo, true, LogoGoes);
        core.Life.After(LogoLeaves, () => Show(Logo, showsLogo));
    }

    /// <summary>
    /// Clears the logo at once, without its leaving animation.
    /// </summary>
    public void ReconnectSetLogo()
    {
        reveal?.End();
        showsLogo = false;
        Show(Logo, false);
        Show(LogoBg, false);
    }

    public void SetSpotLightPosition(Vector3 place)
    {
        if (spotlight == null)
            return;
        // Moved before it is switched on, so the light never shows at its former place.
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
