using System;
using System.Collections.Generic;
using System.Security.Cryptography;

/// <summary>The code modules of "manifest.json". The last one is the main module.</summary>
public class DllManifest
{
    public List<string> HotUpdateDlls;
    public List<string> AOTMetaDlls;
    public string Hash;

    /// <summary>Hash of all modules one after the other, set by the build that they belong to. Without one nothing is loaded.</summary>
    public static string TrustedHash;

    public static bool IsTrusted(ReadOnlySpan<byte> modules) =>
        TrustedHash != null && string.Equals(Convert.ToHexString(SHA256.HashData(modules)), TrustedHash, StringComparison.OrdinalIgnoreCase);
}

public class AppBootstrapDebugConfig
{
    public enum BootstrapMode { DevelopModeEditor, ReallyDevelopModeEditor, DiyDevelopModeEditor }

    public BootstrapMode bootstrapMode;
    public bool useEditorDll;
}
