/// <summary>Start of the crash and analytics service. This build comes without one: nothing leaves the device.</summary>
public class FirebaseMgr : Singleton<FirebaseMgr>
{
    const int Missing = 1;

    /// <summary>0 is available.</summary>
    public int dependencyStatus { get; private set; } = Missing;

    public bool IsFirebaseInited => dependencyStatus == 0;

    public void Init() => YLog.Debug("Crash reports are off in this build");
}
