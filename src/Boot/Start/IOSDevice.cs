namespace AppBoot.PluginiOS;

/// <summary>Not known on this platform.</summary>
public static class IOSDevice
{
    public static float GetFreeDiskSpaceGb() => -1;
    public static float GetTotalDiskSpaceGb() => -1;
}
