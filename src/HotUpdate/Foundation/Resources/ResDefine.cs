/// <summary>
/// Gathers the fixed names of resource folders and files and the channel counts for loading and
/// downloading; ResHelper builds its paths from the two folder names. The names are read at run
/// time, but the const counts are compiled into the assemblies that use them, which must be rebuilt
/// after a change.
/// </summary>
public static class ResDefine
{
    public static readonly string ResFolderName = "res";
    public static readonly string ResManifestFileName = "res_manifest";
    public static readonly string RemoteResFolderName = "remote_res";
    public static readonly string ResFileExt = ".png";
    public static readonly string AppSettingsFileName = "app_settings";
    public static readonly string AppConfigPath = "config/app_config.txt";
    public static readonly string VersionConfigPath = "version.txt";
    public static readonly string ResFileListFilePath = "res_list.txt";
    public static readonly string StringTableFileName = "data_table/strings";
    public static readonly string HotfixDllName = "Hotfix.dll";
    public static readonly string HotfixPdbName = "Hotfix.pdb";
    public static readonly string I18nDirName = "i18n";
    public const int LoadResChannelCount = 16;
    public const int DownloadChannelCount = 16;
}
