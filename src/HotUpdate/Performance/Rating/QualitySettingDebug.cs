namespace Script.Benchmark;

/// <summary>Which models a device of a chosen level would get, whatever this one is.</summary>
public class QualitySettingDebug : SingletonBehaviour<QualitySettingDebug>
{
    public enum QualityLevel { None = -1, C, B, A, S }

    public enum GameQualityLevel { Level1, Level2, Level3, Level4, Level5, Level6 }

    public DeviceLevel DebugLevel = DeviceLevel.High;

    public string GetLevelString() => QualitySettingMgr.LevelText(DebugLevel);

    public ResourcePool.LodLevel GetLevel() => QualitySettingMgr.QualityLevelToLodLevel(DebugLevel) is not ResourcePool.LodLevel.Default and var level ? level : ResourcePool.LodLevel.Level3;
}
