using System;
using System.Collections.Generic;

/// <summary>Lists of models with their levels.</summary>
public static class DeviceInfoAndroidParser
{
    public static List<DeviceInfoAndroid> Parse(string json) => Json.Read<List<DeviceInfoAndroid>>(json);
}

public static class DeviceInfoIosParser
{
    public static List<DeviceInfoIos> Parse(string json) => Json.Read<List<DeviceInfoIos>>(json);
}

/// <summary>What a phone's system writes about its processor.</summary>
public static class AndroidCPUParser
{
    const string Hardware = "Hardware";

    public static List<string> SplitByLine(string text) => [.. text.ReplaceLineEndings("\n").Split('\n')];

    /// <returns>The processor's name; empty when there is none.</returns>
    public static string Parse(string text) => SplitByLine(text).Find(static line => line.StartsWith(Hardware, StringComparison.Ordinal)) is { } line ? line[(line.IndexOf(':') + 1)..].Trim() : "";
}
