/*
 * Turns device performance settings into model quality, shader globals, camera switches and render
 * scale. ListenToQuality subscribes to the update message and applies the settings once right
 * away; OnUpdateQualityEvent reads them by key, hands them to the setters and broadcasts at the
 * end. _cacheQuality and _cacheLodBias are kept so that ApplyQuality can give them to models made
 * later. On software drawing ChooseDetail adds plainer to that bias and works the change through
 * the outdated queue, a few models a frame.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using Script.Benchmark;

// What the device can bear, turned into settings of models, shaders and cameras.
public partial class SkinEntityMgr
{
    const float DipSeconds = 2;

    PrefabQuality _cacheQuality = PrefabQuality.None;
    int _cacheLodBias;
    float currentRenderScale;

    /// <summary>Pixels: what the file about detail levels calls a phone's height.</summary>
    const float PhoneHeight = 1170;

    const string DetailLevels = "DetailLevels.json";

    /// <summary>About as many as one avatar has. All at once would hold up a picture: each shows a mesh that hasn't been drawn before.</summary>
    const int ModelsAFrame = 8;

    static int avatars, plainer;

    /// <summary>Those that still have the former detail.</summary>
    readonly Queue<SkinEntity> outdated = [];

    /// <summary>
    /// A running sum, so whoever leaves has to be counted with a negative number.
    /// </summary>
    internal static void CountAvatars(int more) => avatars += more;

    /// <summary>Where the processor draws, who stands in a crowd or far away gets along with fewer triangles.</summary>
    void ChooseDetail()
    {
        // 20 waiting models take three frames, as 8, 8 and 4; a destroyed one uses up a turn too.
        // This runs before the return below, so the queue also drains on frames that choose
        // nothing.
        for (int i = 0; i < ModelsAFrame && outdated.TryDequeue(out var entity); i++)
            if (entity != null)
                ApplyQuality(entity);
        if (!Drawing.IsSoftware || Time.Frame % 8 != 0)
            return;
        var detail = LODController.GetInstance().GetCurrentLODSceneBySceneName();
        if (detail == null)
            return;
        // With a limit of 20, 21 avatars give 2, 11 to 20 give 1 and 10 give 0; without enabled
        // limits the crowd counts as 0.
        int crowd = detail.dynamic is { Enabled: true } limits ? avatars > limits.forceUseLOD2OverCountOnLowDevice ? 2 : avatars * 2 > limits.forceUseLOD2OverCountOnLowDevice ? 1 : 0 : 0;
        // The stronger of both reasons wins, cut to what the scene has: crowd 1, unseen 3 and
        // maxLevel 2 give 2.
        int wanted = Math.Min(Math.Max(crowd, CountUnseen(detail.percentNums)), detail.maxLevel);
        if (wanted == plainer)
            return;
        plainer = wanted;
        // Whoever still waits from the former choice is queued again below, and ApplyQuality reads
        // plainer only when its turn comes.
        outdated.Clear();
        foreach (var entity in allEntities.Values)
            outdated.Enqueue(entity);
    }

    /// <summary>How many levels of detail are too fine to be seen.</summary>
    static int CountUnseen(float[] small)
    {
        if (Camera.Main is not { Orthographic: true } camera)
            return 0;
        // Pixels that 1.7 world units take up: at OrthographicSize 4.25 the view is 8.5 units
        // high, so on a screen of 1000 pixels, with the other factors at 1, they cover 200.
        float height = 1.7f / (2 * camera.OrthographicSize) * Screen.Height * Drawing.RenderScale * Drawing.LodBias * Drawing.Savings.Detail;
        int unseen = 0;
        // Levels already dropped need 10 percent more height to come back, which stops flicker at
        // the border. With small[0] at 0.2 the level is dropped below 234 pixels and comes back at
        // 257.4.
        while (unseen < small.Length && height < small[unseen] * PhoneHeight * (unseen < plainer ? 1.1f : 1))
            unseen++;
        return unseen;
    }

    void ListenToQuality()
    {
        // Tests have only what they need.
        if (File.Exists(Path.Combine(Runtime.PackagedFolder, DetailLevels)))
            CoroutineUtility.StartCoroutine(LODController.GetInstance().Init(DetailLevels));
        Messenger.AddListener(MsgType.Performance_NeedUpdateQuality_Event, OnUpdateQualityEvent);
        OnUpdateQualityEvent();
    }

    internal void ApplyQuality(SkinEntity entity) => entity.SetQuality((int)_cacheQuality, _cacheLodBias + plainer);

    void StopListeningToQuality() => Messenger.RemoveListener(MsgType.Performance_NeedUpdateQuality_Event, OnUpdateQualityEvent);

    public void OnUpdateQualityEvent()
    {
        string module = DynamicPerformanceUtility.logicMoudleType.ToString();
        // Of looks under the current module's name and All under "business_", so "shadowSwitch" is
        // asked for as "business_shadowSwitch".
        T Of<T>(string key, T otherwise) => DynamicPerformanceUtility.GetValueByKey(module + key, otherwise);
        T All<T>(string key, T otherwise) => DynamicPerformanceUtility.GetValueByKey("business_" + key, otherwise);

        // None leaves Drawing's quality untouched; other levels count one lower there.
        if (DynamicPerformanceUtility.GetCurrentQualityLevel() is var level and not QualityLevel.None)
            Drawing.SetQuality((int)level - 1);
        bool isLow = Of("_Shader", false), sss = Of("_SSS", true), customBloom = Of("_customBloomSwitch", true), blendShapes = Of("_blendShapeSwitch", true);
        int mesh = Of("_Mesh", 0), diffuse = Of("_TexBias_Diffuse", 0), mso = Of("_TexBias_MSO", 0), normal = Of("_TexBias_Normal", 0);
        bool shadow = All("shadowSwitch", true), post = All("postProcessSwitch", true), tone = All("tonemappingSwitch", true), bloom = All("bloomSwitch", true);
        int shadowResolution = All("shadowResolution", 2048), lights = All("additionalLightCount", 4);
        float renderScale = All("renderScale", 1f);
        YLog.Debug(string.Create(CultureInfo.InvariantCulture, $"""
            OnUpdateQualityEvent:
            Environment:{module}
            LodBias:{mesh}
            IsLowShader:{isLow}
            diffuseBias:{diffuse}
            msoBias:{mso}
            normalBias:{normal}
            sssSwitch:{sss}
            customBloomOn:{customBloom}
            blendShapeOn:{blendShapes}
            shadowOn:{shadow}
            postProcessOn:{post}
            tonemappingOn:{tone}
            bloomOn:{bloom}
            normalMapOff:{All("normalMapSwitch", false)}
            dotLitMsoOff:{All("dotlitMsoOff", false)}
            shadowResolution:{shadowResolution}
            additionalLightCount:{lights}
            renderScale:{renderScale}

            """));
        // Once set it stays set: a later update with isLow false doesn't clear it.
        Drawing.SimpleShading |= isLow;
        SetEntitesQuality((int)(isLow ? PrefabQuality.Low : PrefabQuality.Hight), mesh);
        SetTextureBias(diffuse, mso, normal);
        SetSSS(sss);
        SetRenderEffects(shadow, post, tone, bloom, customBloom, false, shadowResolution, lights, renderScale);
        BlendShapeController.disableBlendShapes = !blendShapes;
        // Goes by the render scale, not by isLow; 0.5 has an exact float value, so the comparison
        // holds.
        SetLowShaderQuality(renderScale == 0.5f);
        SetFurEffect();
        var choice = DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel();
        NativeUtil.LogService("Current User Setting Quality Level:\t" + choice);
        SetWaterEffect(choice, false);
        // Comes last, so that listeners find the new settings already in place.
        Messenger.Broadcast(MsgType.SkinEntity_NeedUpdateQuality_Event, _cacheQuality);
    }

    public void SetEntitesQuality(int quality, int LodBias)
    {
        // Stored before the loop, because ApplyQuality reads both fields. The queue is emptied
        // since the models are brought up to date here in one go.
        _cacheQuality = (PrefabQuality)quality;
        _cacheLodBias = LodBias;
        outdated.Clear();
        foreach (var entity in allEntities.Values)
            if (entity != null)
                ApplyQuality(entity);
    }

    public void SetTextureBias(int diffuseBias, int msoBias, int normalBias) =>
        ShaderGlobals.SetVector(DynamicPerformanceUtility.LODBias, new Vector4(diffuseBias, msoBias, normalBias, normalBias));

    /// <summary>The keyword says the opposite of its value.</summary>
    public void SetSSS(bool sssSwitch)
    {
        ShaderGlobals.SetKeyword("_SSS_OFF", sssSwitch);
        ShaderGlobals.SetFloat("_SkinGlow", sssSwitch ? 1 : 0);
    }

    /// <summary>
    /// Switching shadows off also sets the map size to 0, whatever resolution is asked for.
    /// </summary>
    public void SetRenderEffects(bool shadow, bool postprocess, bool tonemapping, bool bloom, bool customBloom, bool dotLitMsoOff, int shadowResolution, int additionalLightCount, float renderScale)
    {
        CameraCustomData.enableShadows = shadow;
        CameraCustomData.enablePostProcessing = postprocess;
        CameraCustomData.enableTonemapping = tonemapping;
        CameraCustomData.enableBloom = bloom;
        CameraCustomData.enableCustomBloom = customBloom;
        // A machine without a graphics card stays below what is asked for.
        Drawing.ShadowSize = shadow ? Math.Min(shadowResolution, Drawing.MostShadowSize) : 0;
        Drawing.AdditionalLights = additionalLightCount;
        Drawing.RenderScale = renderScale;
    }

    public void SetBlendShapeGlobalControl(bool isOpen) => BlendShapeController.disableBlendShapes = !isOpen;

    public void SetLowShaderQuality(bool isLowShader)
    {
        ShaderGlobals.SetFloat(DynamicPerformanceUtility.LowQuality, isLowShader ? 1 : 0);
        // Only the low case touches ShadowQuality; leaving it doesn't raise the value again.
        if (isLowShader)
            Drawing.ShadowQuality = 0;
    }

    public void SetFurEffect()
    {
        int? layers = DynamicPerformanceUtility.GetCurrentQualityLevel() switch
        {
            QualityLevel.Low => 0,
            QualityLevel.Medium => 5,
            QualityLevel.None or QualityLevel.High => 10,
            QualityLevel.Super => 20,
            _ => null,
        };
        // An unlisted level keeps the former fur settings; Low gives 0 layers, which also switches
        // the effect off.
        if (layers is not { } count)
            return;
        RendererGlobalControllerFeature.enableFurEffect = count > 0;
        RendererGlobalControllerFeature.furLayerCount = count;
    }

    public void SetWaterEffect(UserSettingQualityLevel level, bool isCustomEnable)
    {
        if (SceneObject.Find("[FloatingWorld]") is not { } world || level > UserSettingQualityLevel.Super)
            return;
        if (world.Transform.ChildCount == 0 && !isCustomEnable)
            return;
        // Both keywords are written each time, so a change from Low to Medium clears the first;
        // High leaves neither on.
        ShaderGlobals.SetKeyword(DynamicPerformanceUtility.FloatingWaterVeryLow, level == UserSettingQualityLevel.Low);
        ShaderGlobals.SetKeyword(DynamicPerformanceUtility.FloatingWaterMedium, level == UserSettingQualityLevel.Medium);
        Game.FloatingWorld.SetWaterReflection(level);
    }

    /// <summary>Sharp for two seconds, while a scene comes in.</summary>
    public void ResetRenderScale()
    {
        // The scale to return to is settled now, and the timer applies it after DipSeconds.
        currentRenderScale = DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel() switch
        {
            UserSettingQualityLevel.Low => 0.7f,
            UserSettingQualityLevel.High or UserSettingQualityLevel.Super => 1,
            _ => 0.8f,
        };
        Drawing.RenderScale = 1;
        Timers.After(DipSeconds, SetBackRenderScale);
    }

    public void ResetRenderScaleCancelInvoke()
    {
        // Without the timer the scale stays at 1, and SetBackRenderScale doesn't get to deactivate
        // the background camera.
        Timers.Cancel(SetBackRenderScale);
        Drawing.RenderScale = 1;
    }

    public void SetBackRenderScale()
    {
        Drawing.RenderScale = currentRenderScale;
        SafeFindBgCamera.TryFindAndDeactivate(out _);
    }
}
