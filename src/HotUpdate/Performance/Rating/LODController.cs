using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading;

namespace Script.Benchmark;

/// <summary>From which size on models get along with fewer triangles, as a file says it for some scenes.</summary>
public class LODController
{
    public const string LODSCENENAME_COMMON = "common", LODSCENENAME_DOVSPACE = "dovSpace", LODSCENENAME_USERAVATARSETTINGS = "userAvatarSettings", LODSCENENAME_USERMOMENT = "userMoment";

    static readonly Lock making = new();
    static LODController instance;

    readonly Dictionary<string, LODScene> _lodScenesDic = [];
    LODConfigCache _lodConfigCache;

    static LODController() => TestReset.Register(static () => instance = null);

    public static LODController GetInstance()
    {
        if (instance == null)
            lock (making)
                instance ??= new();
        return instance;
    }

    /// <summary>Reads the file anew.</summary>
    public IEnumerator Init(string fileName)
    {
        YLog.Debug("loadStreamingAsset = " + fileName);
        var reading = File.ReadAllTextAsync(Path.Combine(Runtime.PackagedFolder, fileName));
        while (!reading.IsCompleted)
            yield return null;
        var config = Json.Read<LODConfigList>(reading.Result).list[0];
        GetLODConfigCache().Config = config;
        if (!string.IsNullOrEmpty(config.bias))
            Drawing.LodBias = Number(config.bias);
        foreach (var (name, scene) in new[]
        {
            (LODSCENENAME_COMMON, config.common), (LODSCENENAME_DOVSPACE, config.dovSpace),
            (LODSCENENAME_USERAVATARSETTINGS, config.userAvatarSettings), (LODSCENENAME_USERMOMENT, config.userMoment),
        })
        {
            if (scene != null)
                scene.percentNums = scene.IsNotEmpty() ? System.Array.ConvertAll(scene.percents, Number) : [];
            _lodScenesDic[name] = scene;
        }
        YLog.Debug("Loaded file: " + reading.Result);
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public LODConfigCache GetLODConfigCache() => _lodConfigCache ??= new();

    /// <summary>Null until a file has been read.</summary>
    public LODScene GetCurrentLODSceneBySceneName() => _lodScenesDic.GetValueOrDefault(Scene.Active.Name) ?? GetCurrentLODSceneByGameType();

    public LODScene GetCurrentLODSceneByGameType() => GetLODConfigCache().Config.common;

    public class LODConfigCache
    {
        public LODConfig Config { get; internal set; } = new();
    }
}

public class LODConfigList
{
    public LODConfig[] list;
}

public class LODConfig
{
    public bool enabled = true, renderShadows = true;
    public string globalDisableLevel, bias = "2.0";
    public LODScene common, dovSpace, userMoment, userMomentHistory, userAvatarSettings;
}

public class LODScene
{
    public const int MaxLevelIsLOD0 = 0, MaxLevelIsLOD1 = 1, MaxLevelIsLOD2 = 2;

    /// <summary>Parts of a phone's height, from large to small: below each nobody sees the next level of detail.</summary>
    public string[] percents;
    public float[] percentNums;

    /// <summary>The plainest that is allowed.</summary>
    public int maxLevel = MaxLevelIsLOD0;
    public Dynamic dynamic;

    public bool IsNotEmpty() => percents is { Length: > 0 };
}

/// <summary>What changes with the number of people in the picture.</summary>
public class Dynamic
{
    public bool enabled;

    /// <summary>More than so many are drawn as plainly as can be where the processor draws; more than half of it a little plainer.</summary>
    public int forceUseLOD2OverCountOnLowDevice;
    public int openShadowsMaxCount, currentSpriteCount;

    public bool Enabled => enabled;
}
