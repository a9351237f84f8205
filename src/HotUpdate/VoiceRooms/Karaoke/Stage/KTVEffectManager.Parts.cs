using System.Collections.Generic;
using System.Numerics;

namespace VoiceRooms;

// The disk, the lights and the waves.
public partial class KTVEffectManager
{
    const string name_ring = "guangbo", name_spot = "guangbang", BaseMap = "_BaseMap_ST";
    const float Third = 0.33f;

    readonly record struct EffectInfo_SpotRing(float rate_spot, float rate_ring, Gradient gradient_spot);

    /// <summary>How high the waves go at each heat, how rough they are, and which third of their picture shows.</summary>
    static readonly (float Height, float Noise, float Offset)[] waves = [default, (0.1f, 0.2f, 0), (0.2f, 0.3f, 0.33f), (0.3f, 0.5f, 0.66f)];

    /// <summary>Of the beams at the greatest heat.</summary>
    public Gradient gradient_spot_green = new(Color.Parse("#7CCDB2"), Color.Parse("#FFE08A"), Color.White), gradient_spot_red = new(Color.Parse("#F2776B"), Color.Parse("#FFC94D"), Color.White),
        gradient_spot_blue = new(Color.Parse("#7DB4EA"), Color.Parse("#B79CE8"), Color.White);

    static readonly Color warm = new(1, 0.9925f, 0.95f);
    const float Bright = 1.3f, Plain = 0.8f;

    readonly Dictionary<string, EffectInfo_SpotRing> info_SpotRing = [];

    /// <summary>How strongly they shine when they do.</summary>
    void NoteLightSpots()
    {
        foreach (string effect in new[] { LightSpots, StrongLightSpots })
            foreach (var type in types)
                if (Variant(effect, GetLightSpotBaseName(type)) is { } variant && Particles(variant, name_spot) is { } beams && Particles(variant, name_ring) is { } rings)
                {
                    info_SpotRing[effect + type] = new(beams.Rate, rings.Rate, beams.Colors);
                    beams.Clear();
                    rings.Clear();
                }
    }

    static ParticleSystem Particles(SceneObject variant, string name) => variant.Transform.FindDeep(name).Alive()?.Get<ParticleSystem>();

    void CloseLightSpotBase()
    {
        foreach (string effect in new[] { LightSpots, StrongLightSpots })
            foreach (var type in types)
                if (Variant(effect, GetLightSpotBaseName(type)) is { } variant)
                {
                    variant.Transform.LocalPosition = Vector3.Zero;
                    SetRates(variant, default);
                    variant.SetActive(true);
                }
    }

    void LightUp(string effect)
    {
        if (Variant(effect, GetLightSpotBaseName(CurrentSongType)) is not { } variant)
            return;
        currentLightSpotFx = variant;
        SetRates(variant, info_SpotRing.GetValueOrDefault(effect + CurrentSongType));
    }

    static void SetRates(SceneObject variant, EffectInfo_SpotRing info)
    {
        SetSpotRate(variant, info.rate_spot);
        SetRingRate(variant, info.rate_ring);
    }

    static void SetSpotRate(SceneObject variant, float rate) => SetParticleRate(Particles(variant, name_spot), rate);

    static void SetRingRate(SceneObject variant, float rate) => SetParticleRate(Particles(variant, name_ring), rate);

    void ColourLightSpots(bool isHottest) => SetLightSpotBaseColor(isHottest ? GetLightSpotColor(CurrentSongType) : info_SpotRing.GetValueOrDefault(LightSpots + CurrentSongType).gradient_spot);

    void SetLightSpotBaseColor(Gradient gradient)
    {
        if (Variant(LightSpots, GetLightSpotBaseName(CurrentSongType)) is { } variant)
            SetParticleColor(Particles(variant, name_spot), gradient);
    }

    public Gradient GetLightSpotColor(SongType type) => type switch { SongType.Green => gradient_spot_green, SongType.Red => gradient_spot_red, SongType.Blue => gradient_spot_blue, _ => null };

    /// <param name="pitchLevel">0 when nobody sings, 1 low, 2 in the middle, 3 high.</param>
    public void SetLightSpotSize(int pitchLevel)
    {
        if (currentLightSpotFx == null)
            return;
        var (min, max) = pitchLevel switch { 3 => (0.3f, 0.4f), 1 => (0.1f, 0.2f), _ => (0.2f, 0.3f) };
        SetParticleSize(Particles(currentLightSpotFx, name_spot), min, max);
    }

    /// <summary>The old disk lies under the new one while that grows over it.</summary>
    void SwitchCenterDisk(bool heatMax)
    {
        if (GetEffect(CenterDisk) is not { } disk)
            return;
        int number = CurrentSongType == SongType.None ? 7 : (int)CurrentSongType + (heatMax ? 3 : 0);
        string path = $"{Folder}vfx_ktv_centerdisk/tex/vfx_ktv_centerdisk_0{number}_D.png";
        var before = ahw;
        ahw = ResourcesMgr.LoadAssetSyncByHandle<Texture>(path);
        var now = ahw.GetAssetObject<Texture>();
        if (now == null)
            YLog.Error("KTVEffectManager: 纹理加载失败，路径：" + path);
        var old = Face("03")?.GetTexture("_MainTex");
        Face("bg")?.SetTexture("_MainTex", old);
        Face("01")?.SetTexture("_MainTex", old);
        Face("02")?.SetTexture("_MainTex", now);
        disk.Get<Animator>().Alive()?.Play("change", 0, 0);
        Face("03")?.SetTexture("_MainTex", now);
        // The old picture shows until the new one has grown, or the stage is gone.
        if (before != null)
        {
            var shown = life.Part();
            shown.OnEnd(before.Release);
            shown.After(Changing * 2, shown.End);
        }

        Material Face(string name) => disk.Transform.FindDeep(name).Alive()?.Get<Renderer>().Alive()?.Material;
    }

    Light MainLight => core.MapMgr.CurMap?.MapObj.Alive()?.Transform.FindDeep("mainLight").Alive()?.Get<Light>();

    void OpenSpotlight()
    {
        if (Variant(Spotlight, GetSpotlightName(CurrentSongType)) is not { } variant)
            return;
        variant.SetActive(true);
        variant.GetInChildren<Animator>().Alive()?.Play("start", 0, 0);
        Shine(warm, Bright);
        isSpotlightOpen = true;
    }

    public void CloseSpotlight()
    {
        foreach (var type in types)
            if (Variant(Spotlight, GetSpotlightName(type)) is { ActiveSelf: true } variant)
                variant.GetInChildren<Animator>().Alive()?.Play("disappear", 0);
        Shine(Color.White, Plain);
        isSpotlightOpen = false;
    }

    void Shine(Color color, float intensity)
    {
        var light = MainLight;
        if (light == null)
            return;
        var (fromColor, fromIntensity) = (light.Color, light.Intensity);
        Tween.KillAll(light);
        Tween.Between(0f, 1f, Changing, t => (light.Color, light.Intensity) = (Color.Lerp(fromColor, color, t), float.Lerp(fromIntensity, intensity, t))).SetTarget(light);
    }

    void OpenRadar()
    {
        if (Variant(Radar, GetRadarName(CurrentSongType)) is not { } variant)
            return;
        SetParticleAlpha(variant.GetInChildren<ParticleSystem>(true), 1, 0);
        variant.SetActive(true);
    }

    void CloseRadar()
    {
        foreach (var type in types)
            if (Variant(Radar, GetRadarName(type)) is { ActiveSelf: true } variant)
                SetParticleAlpha(variant.GetInChildren<ParticleSystem>(true), 0, Fading, () => variant.SetActive(false));
    }

    void CloseSoundWave()
    {
        foreach (var type in types)
            if (Wave(type) is { } wave)
            {
                wave.SetActive(true);
                SetSoundWaveAlpha(wave.Get<Renderer>(), 0, 0);
            }
    }

    void SetWave(int level, float duration)
    {
        if (level < 0 || level >= waves.Length || Wave(CurrentSongType) is not { } wave)
            return;
        currentSoundWave = wave;
        SetSoundWaveAlpha(wave.Get<Renderer>(), level == 0 ? 0 : 1, duration);
        if (level == 0)
            return;
        var material = wave.Get<Renderer>().Material;
        var (height, noise, offset) = waves[level];
        To("_WaveHeight_1", v => v with { X = height });
        To("_WaveHeight_2", v => v with { X = height });
        To("_WaveHeight_3", v => v with { X = height });
        To("_NoiseIntensity", v => v with { X = noise });
        To("_SmoothStep", v => v with { X = noise });
        To(BaseMap, v => v with { Y = Third, W = offset });

        void To(string name, System.Func<Vector4, Vector4> change)
        {
            var from = material.GetVector(name);
            var to = change(from);
            Tween.Between(0f, 1f, duration, t => material.SetVector(name, Vector4.Lerp(from, to, t))).SetTarget(wave);
        }
    }

    /// <param name="spectrumData">In decibels; is changed.</param>
    public void SetSoundWaveData(float[] spectrumData)
    {
        const float sampleRate = 48000, lowest = 20, highest = 20000;
        if (currentSoundWave == null || currentSoundWave.Get<SetSoundWave>() is not { } bands || bands == null)
            return;
        for (int i = 0; i < spectrumData.Length; i++)
            spectrumData[i] = global::VoiceRooms.SetSoundWave.ConvertDbToLinear(spectrumData[i]);
        bands.SetSoundWaveData(spectrumData, sampleRate, lowest, highest);
    }
}
