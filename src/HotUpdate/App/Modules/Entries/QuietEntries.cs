/*
 * Gives page entries that build no scene of their own. QuietModuleEntry answers the four page
 * calls with nothing, so a subclass overrides only what it needs, as DefaultFaultModuleEntry and
 * ShownPage do. The DovSpace and group chat entries stand directly on NABaseModuleEntry and write
 * each call to the debug log.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>Serves a page on which the 3D part shows nothing.</summary>
public abstract class QuietModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    public override void OnEnter() { }
    public override void OnResume() { }
    public override void OnPause() { }
    public override void OnExit() { }
}

/// <summary>Before the host has opened any page.</summary>
public class AppBootModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId);

/// <summary>Between pages.</summary>
public class EmptyModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId);

/// <summary>
/// Opened by the host as "DovSpace"; its steps leave only a log line.
/// </summary>
public class DovSpaceModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    public override void OnEnter() => YLog.Debug("DovSpaceModuleEntry OnEnter");
    public override void OnResume() => YLog.Debug("DovSpaceModuleEntry OnResume");
    public override void OnPause() => YLog.Debug("DovSpaceModuleEntry OnPause");
    public override void OnExit() => YLog.Debug("DovSpaceModuleEntry OnExit");
}

public class GroupChatModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    /// <summary>
    /// The colour tag is rich text, for a log view that can draw it.
    /// </summary>
    const string LogTag = "<color=#008800>[GroupChatModuleEntry]</color>";

    public override void OnEnter() => YLog.Debug(LogTag + " OnEnter");
    public override void OnResume() => YLog.Debug(LogTag + " OnResume");
    public override void OnPause() => YLog.Debug(LogTag + " OnPause");
    public override void OnExit() => YLog.Debug(LogTag + " OnExit");

    public override void OnVisible()
    {
        // Logged before the base call, so the line is there even if that call throws.
        YLog.Debug(LogTag + " OnVisible");
        base.OnVisible();
    }

    public override void OnInvisible()
    {
        YLog.Debug(LogTag + " OnInvisible");
        // Keep this call: the override adds a log line to the base's work and doesn't replace it.
        base.OnInvisible();
    }
}
