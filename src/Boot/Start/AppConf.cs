using Engine;

namespace AppBoot;

/// <summary>The build's configuration: resource "AppConf".</summary>
public class AppConf
{
    public string AppVersion = "1.0.0";
    public int EditorVerson = 1;
    public bool logEnable;

    /// <summary>The debug console, outside the online environment.</summary>
    public bool viewEnable;

    public bool proflerEnable;

    /// <summary>
    /// Code modules are loaded at run time. Stays off: no build makes them, and without their <see cref="DllManifest.TrustedHash"/> none is loaded.
    /// </summary>
    public bool enableHybridClR;

    public string Commit = "";
    public string HybridCLRTestUrl = "";

    internal static AppConf Load()
    {
        if (BuiltInAssets.Load<TextAsset>("AppConf") is { } asset)
            return Json.Read<AppConf>(asset.Text);
        Log.Warning("the resource AppConf is missing: defaults hold");
        return new AppConf();
    }
}
