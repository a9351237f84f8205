namespace Script.Benchmark;

/// <summary>Which models a device of a chosen level would get, whatever this one is.</summary>
public class QualitySettingDebug : SingletonBehaviour<QualitySettingDebug>
{
    public DeviceLevel DebugLevel = DeviceLevel.High;

    public ResourcePool.LodLevel GetLevel() => QualitySettingMgr.QualityLevelToLodLevel(DebugLevel) is not ResourcePool.LodLevel.Default and var level ? level : ResourcePool.LodLevel.Level3;
}
