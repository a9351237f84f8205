namespace AppBoot.AppBootTasks;

/// <summary>What is read here of the host's init data.</summary>
public class UnityInitDataStructure
{
    public class DeviceInfoS
    {
        public float scaleFactor, density;
    }

    public DeviceInfoS DeviceInfo;
}
