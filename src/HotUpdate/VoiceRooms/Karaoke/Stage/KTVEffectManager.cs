/*
 * Keeps one instance of each stage effect in a dictionary and shows or hides the variants inside
 * it by song type, intonation and heat. Init builds the effects one after another and hides them;
 * later calls fetch them through GetEffect, which loads what is not there yet. SwitchSongType has
 * to come before the levels, because intonation and heat light nothing while the type is None.
 * Stars are shared between heat and spotlight, so each side asks about the other before it puts
 * them out. GameEnd closes the effects and resets the levels for the next song, and Destroy ends
 * the delayed work before it removes the objects.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace VoiceRooms;

/// <summary>
/// All that shines and moves around the singer. Each effect has a variant for slow, middling and fast songs; how well somebody sings, how much
/// the room likes it and how the music sounds decide which of them show.
/// </summary>
public partial class KTVEffectManager
{
    public enum SongType { None, Green, Red, Blue }

    public enum Intonation { None, Low, Mid, High }

    const string Folder = "Assets/IncludeRes/ExportBundle/sc_ktv/", CenterDisk = "vfx_ktv_centerdisk", SoundWave = "vfx_ktv_soundwave", GradientBG = "vfx_ktv_gradientbg", BottomDisk = "vfx_ktv_bottomdisk",
        Spotlight = "vfx_ktv_spotlight", ShadowShape = "vfx_ktv_shadowshape", Radar = "vfx_ktv_radar", LightSpots = "vfx_ktv_lightspotbase", StrongLightSpots = "vfx_ktv_lightspotbase_plus", Star = "vfx_ktv_star", Up = "vfx_ktv_up";
    /// <summary>
    /// Fading and Changing are seconds. Unseen is a height, used to place an effect out of sight.
    /// </summary>
    const float DiskHeight = 0.04f, Larger = 1.05f, Unseen = 99, Fading = 0.2f, Changing = 0.5f;
    const int Hottest = 3;

    /// <summary>For effects that the server doesn't list.</summary>
    static readonly Dictionary<string, string> effectNamePaths = new()
    {
        [CenterDisk] = Folder + "vfx_ktv_centerdisk/prefab/vfx_ktv_centerdisk.prefab",
        [SoundWave] = Folder + "vfx_ktv_soundwave/prefab/vfx_ktv_soundwave.prefab",
        [GradientBG] = Folder + "vfx_ktv_bg/prefab/vfx_ktv_gradientbg.prefab",
    };

    readonly KTVCore core;
    readonly Lifetime life;
    /// <summary>
    /// A key with a null value means that the effect was tried and is not to be had; a missing key
    /// means that nobody has asked for it yet.
    /// </summary>
    readonly Dictionary<string, SceneObject> effectNGameObjects = [];
    AssetHandleWrapper ahw;
    /// <summary>
    /// The pending hiding of the bottom disk, kept so that a new song can call it off.
    /// </summary>
    Lifetime ending;
    SceneObject currentLightSpotFx, currentSoundWave;

    public SceneObject Root { get; }
    public SongType LastSongType { get; private set; }
    public SongType CurrentSongType { get; private set; }
    public Intonation currentIntonation { get; private set; }
    public int currentHotLevel { get; private set; }
    public bool isSpotlightOpen { get; private set; }

    public KTVEffectManager(KTVCore core, Transform stage) => (this.core, life, Root) = (core, core.Life.Part(), new SceneObject("KTVEffectRoot", stage));

    /// <summary>Reads what it needs beside the frames, and builds one effect in each.</summary>
    public async Task Init()
    {
        // Holds the loaded assets while GetEffect instantiates them synchronously, and gives them
        // back in the finally block even when a load or a wait throws.
        var read = new AssetHandleWrapperPool();
        try
        {
            // GradientBG is not in this list, so it is loaded when OpenGradientBG first asks for
            // it.
            foreach (string effect in new[] { CenterDisk, BottomDisk, Spotlight, ShadowShape, SoundWave, Radar, Star, LightSpots, StrongLightSpots, Up })
            {
                if (PathOf(effect) is { } path)
                    await read.LoadUniAsset<SceneObject>(path);
                await life.Wait(1);
                GetEffect(effect);
            }
        }
        finally
        {
            read.Destroy();
        }
        if (GetEffect(CenterDisk) is { } disk)
        {
            disk.Transform.Position = new(0, DiskHeight, 0);
            disk.SetActive(false);
        }
        CloseSoundWave();
        CloseRadar();
        CloseStar();
        NoteLightSpots();
        CloseLightSpotBase();
        // Plays the effect once at height 99, where it is built and started without being seen.
        PlayPlayerAppearEffect(new(0, Unseen, 0));
        foreach (var effect in effectNGameObjects.Values)
            if (effect != null)
                effect.Transform.LocalScale = new(Larger);
    }

    /// <summary>
    /// The server's path wins, then the table above; null when neither knows the effect.
    /// </summary>
    string PathOf(string effectName) => core.DataMgr.GetAssetPathByKey(effectName) is { Length: > 0 } path ? path : effectNamePaths.GetValueOrDefault(effectName);

    /// <summary>Null when there is none, which is said once.</summary>
    public SceneObject GetEffect(string effectName)
    {
        // A stored null is returned as it is, so a failure is not tried again. A live object is
        // returned too. An object that has since been destroyed equals null without being a null
        // reference, so it falls through and is loaded anew.
        if (effectNGameObjects.TryGetValue(effectName, out var known) && (known is null || known != null))
            return known;
        if (PathOf(effectName) is { } path)
            return effectNGameObjects[effectName] = LoadEffect(effectName, path);
        YLog.Warning($"GetAssetPathByKey: {effectName} 失败");
        return effectNGameObjects[effectName] = null;
    }

    SceneObject LoadEffect(string effectName, string resourcePath)
    {
        var effect = ResourcesMgr.InstantiateSync(resourcePath);
        if (effect == null)
        {
            YLog.Warning($"KTVEffectManager: 特效 {effectName} 加载失败，路径：{resourcePath}");
            return null;
        }
        effect.Transform.SetParent(Root.Transform);
        return effect;
    }

    /// <summary>Of slow, middling and fast songs.</summary>
    static string Number(SongType type) => type switch { SongType.Blue => "01", SongType.Green => "02", SongType.Red => "03", _ => null };

    /// <summary>
    /// None is left out, so the loops over this array never ask for an empty name.
    /// </summary>
    static readonly SongType[] types = [SongType.Blue, SongType.Green, SongType.Red];

    /// <summary>Empty without a song.</summary>
    static string Name(string effect, SongType type) => type == SongType.None ? "" : effect + Number(type);

    /// <summary>
    /// These names must match the children inside the prefabs, since Variant searches for them:
    /// Blue gives "vfx_game_ktv_lightspotbase_01", Red the same with "03".
    /// </summary>
    static string GetLightSpotBaseName(SongType type) => Name("vfx_game_ktv_lightspotbase_", type);
    static string GetRadarName(SongType type) => Name("vfx_game_ktv_Radar_", type);
    static string GetGradientBGName(SongType type) => Name("vfx_ktv_gradientbg_", type);
    static string GetShadowShapeName(SongType type) => Name("vfx_game_ktv_shadowshape_", type);
    static string GetSpotlightName(SongType type) => Name("vfx_game_ktv_spotlight_", type);
    static string GetBottomDiskName(SongType type) => Name("vfx_game_ktv_bottomdisk_", type);
    /// <summary>
    /// Built from the enum member itself, as in "SurroundSoundWave_Blue", so renaming a SongType
    /// member breaks the search for its wave.
    /// </summary>
    static string GetSoundWaveName(SongType type) => type == SongType.None ? "" : "SurroundSoundWave_" + type;

    /// <summary>Null without an effect or a song.</summary>
    SceneObject Variant(string effectName, string name) => name != "" && GetEffect(effectName) is { } effect ? effect.Transform.FindDeep(name).Alive()?.SceneObject : null;

    SceneObject Wave(SongType type) => Variant(SoundWave, GetSoundWaveName(type));

    /// <summary>
    /// Hides all three variants and not just the current one, because the song type may have
    /// changed since one was shown.
    /// </summary>
    void HideAll(string effectName, Func<SongType, string> name)
    {
        foreach (var type in types)
            Variant(effectName, name(type))?.SetActive(false);
    }

    /// <summary>By the song's tempo; what shows already changes with the next word about the singer.</summary>
    public void SwitchSongType(SongType newType)
    {
        if (newType == CurrentSongType)
            return;
        (LastSongType, CurrentSongType) = (CurrentSongType, newType);
        YLog.Debug($"Selected song type: {newType}");
        SwitchCenterDisk(false);
    }

    public void SetIntonation(float intonation)
    {
        const float lv2Unless = 20, lv3Unless = 50;
        var levels = core.DataMgr.EnvironmentInfo?.SongAccuracyLevels;
        // Limits come from the server where it lists them. With the fallbacks 20 and 50, an
        // intonation of 19.9 is Low, 20 is Mid and 50 is High.
        float lv2 = levels?.Find(static l => l.Level == 2)?.MinLimit ?? lv2Unless, lv3 = levels?.Find(static l => l.Level == 3)?.MinLimit ?? lv3Unless;
        var next = intonation >= 0 && intonation < lv2 ? Intonation.Low : intonation < lv3 ? Intonation.Mid : Intonation.High;
        // Scores that move within one level stop here, so the lights are not closed and opened
        // again with each score.
        if (next == currentIntonation)
            return;
        currentIntonation = next;
        ApplyIntonationEffect();
    }

    void ApplyIntonationEffect()
    {
        if (CurrentSongType == SongType.None)
            return;
        // Everything is closed first and then built up for the level: Low leaves it dark, Mid gets
        // the plain light spots, High the strong ones with the frame, and the spotlight as well if
        // a chorus is playing.
        CloseSpotlight();
        CloseLightSpotBase();
        CloseGradientBG();
        if (currentIntonation == Intonation.Low)
            return;
        bool isHigh = currentIntonation == Intonation.High;
        LightUp(isHigh ? StrongLightSpots : LightSpots);
        if (!isHigh)
            return;
        if (core.chorusController.IsPlaying)
            OpenSpotlight();
        OpenGradientBG();
    }

    /// <param name="hotLevel">0 to 3; with the last the stars come.</param>
    public void SetHotLevel(int hotLevel)
    {
        if (hotLevel == currentHotLevel || CurrentSongType == SongType.None)
            return;
        // Both are taken before the field is overwritten, since only crossing the top level
        // matters below. From 1 to 2 just the wave changes; from 2 to 3 stars and shadow shape
        // come, and from 3 to 2 they go.
        bool wasHottest = currentHotLevel == Hottest, isHottest = hotLevel == Hottest;
        currentHotLevel = hotLevel;
        SetWave(hotLevel, Changing);
        if (wasHottest == isHottest)
            return;
        SwitchCenterDisk(isHottest);
        ColourLightSpots(isHottest);
        if (isHottest)
        {
            OpenStar();
            OpenShadowShape();
            return;
        }
        // An open spotlight still needs the stars; UpdateEffectSpotlight puts them out when it
        // closes, unless the heat is at its highest.
        if (!isSpotlightOpen)
            CloseStar();
        CloseShadowShape();
    }

    /// <summary>Opens the platform, and rings that go out from it a second later.</summary>
    public void GameStart() => life.Play(async () =>
    {
        OpenBottomDisk();
        await life.Wait(1000);
        OpenRadar();
    });

    void OpenBottomDisk()
    {
        // Without this, a song that starts within 0.2 seconds of the last one's end would have its
        // new disk hidden by the old delayed call.
        ending?.End();
        HideAll(BottomDisk, GetBottomDiskName);
        Variant(BottomDisk, GetBottomDiskName(CurrentSongType))?.SetActive(true);
        core.SoundMgr.PlaySfxByKey("sound_ktv_cd");
    }

    void CloseBottomDisk()
    {
        // Only a variant that shows plays its vanishing animation; the delayed HideAll then
        // switches it off once the animation has had its 0.2 seconds.
        foreach (var type in types)
            if (Variant(BottomDisk, GetBottomDiskName(type)) is { ActiveSelf: true } disk)
                disk.GetInChildren<Animator>().Alive()?.Play("Eff_Ani_game_kivkara_pan_dissapel");
        life.Instead(ref ending).After(Fading, () => HideAll(BottomDisk, GetBottomDiskName));
    }

    public void GameEnd()
    {
        CloseRadar();
        CloseLightSpotBase();
        CloseSoundWave();
        CloseSpotlight();
        CloseGradientBG();
        CloseStar();
        CloseShadowShape();
        CloseBottomDisk();
        // The next song of this tempo begins in its own colours.
        if (currentHotLevel == Hottest)
            ColourLightSpots(false);
        // At once: the next song may follow on its heels.
        SwitchSongType(SongType.None);
        // The type is None by now, so this records the level and lights nothing. The heat is set
        // through its field because SetHotLevel returns early without a song.
        SetIntonation(0);
        currentHotLevel = 0;
    }

    /// <summary>In a chorus that is sung well.</summary>
    public void UpdateEffectSpotlight()
    {
        bool shines = core.chorusController.IsPlaying && currentIntonation == Intonation.High;
        // Compares with what is open, so that repeated calls in the same situation do nothing.
        if (shines == isSpotlightOpen)
            return;
        if (shines)
        {
            OpenSpotlight();
            OpenStar();
            return;
        }
        CloseSpotlight();
        if (currentHotLevel != Hottest)
            CloseStar();
    }

    public void OpenCenterDisk() => GetEffect(CenterDisk)?.SetActive(true);

    void OpenStar() => GetEffect(Star)?.SetActive(true);

    void CloseStar() => GetEffect(Star)?.SetActive(false);

    void OpenShadowShape() => Variant(ShadowShape, GetShadowShapeName(CurrentSongType))?.SetActive(true);

    void CloseShadowShape() => HideAll(ShadowShape, GetShadowShapeName);

    void CloseGradientBG()
    {
        // HideAll would load the frame through GetEffect just to hide it; the check avoids that
        // for a frame not yet asked for.
        if (effectNGameObjects.ContainsKey(GradientBG))
            HideAll(GradientBG, GetGradientBGName);
    }

    /// <summary>Light along the edges of the screen, under all panels.</summary>
    void OpenGradientBG()
    {
        if (GetEffect(GradientBG) is not { } frame)
            return;
        // Moves the frame from Root to the screen layer once; later calls find the parent already
        // right. SetFirst puts it before its siblings, and false keeps its local placement
        // relative to the new parent.
        if (UIManager.Instance != null && UIManager.Instance.CommonLayer is var layer && layer != null && frame.Transform.Parent != layer)
        {
            frame.Transform.SetParent(layer, false);
            frame.Transform.SetFirst();
        }
        Variant(GradientBG, GetGradientBGName(CurrentSongType))?.SetActive(true);
    }

    void PlayPlayerAppearEffect(Vector3 position)
    {
        if (GetEffect(Up) is not { } effect)
            return;
        // Switched off first, because activating an effect that is already active would not start
        // it again.
        effect.SetActive(false);
        effect.Transform.Position = position;
        effect.SetActive(true);
    }

    public void Destroy()
    {
        // Comes first, so that delayed work such as hiding the bottom disk does not run afterwards
        // and load effects again through GetEffect.
        life.End();
        ahw?.Release();
        // Destroying Root alone is not enough: the gradient frame may have moved to the screen
        // layer and is no longer its child.
        foreach (var effect in effectNGameObjects.Values)
            if (effect != null)
                EngineObject.Destroy(effect);
        effectNGameObjects.Clear();
        EngineObject.Destroy(Root);
    }
}
