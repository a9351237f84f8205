/*
 * Describes drawing quality as plain fields whose initialisers are what a new object starts with.
 * GlobalModel builds its presets on top of them, so changing an initialiser also changes each
 * preset that doesn't set that field.
 */
using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>How well a class of devices, or one device, draws.</summary>
public class DynamicQualitySettings
{
    public string deviceModel;
    public string deviceModelAlias;
    /// <summary>
    /// The presets of GlobalModel use 1 to 4; -1 remains where nobody set a level.
    /// </summary>
    public short pipelineAssetLevel = -1;
    public float renderScale = 0.9f;
    public bool msaa;

    /// <summary>Bones for one corner.</summary>
    public short skinWeights = 2;

    public short textureQuality = 3;
    public float LODBias = 1;
    public bool mainLightCastShadows = true;
    public short additionalLights = 3;
    public bool softShadows = true;
    public int shadowResolution = 1024;
    public bool makeupBatches = true;
    public bool HDR = true;
    public float furMaxOverdraw = 5;
    public bool ARFurEnable;
    public float ARRenderScale = 0.9f;
    public bool bakeMesh;
    public bool selfShadow = true;
    public bool dynamicMeshCombiner;
    public bool ARSSSEnable;
    public float peopleNumberOneScreen = 1;
    public bool staticBatchEnable = true;
    /// <summary>
    /// Null until it is set, unlike the fields above that have a starting value.
    /// </summary>
    public List<SceneLodConfig> sceneLodConfigs;
}

public class SceneLodConfig
{
    public string sceneName;
    public List<LODConfig> lodConfigs;
}

public class LODConfig
{
    public float transitionHeight = 1;
    public float lodLevel;
}
