using System;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>What the 3D part learns about the phone at its start.</summary>
static class DeviceInfo
{
    /// <summary>Pixels of the 3D part's canvas a point; its overlays are laid out by this.</summary>
    const double Density = 750.0 / 375;

    public const string Model = "Desktop";

    public static JObject Describe(Account account) => new()
    {
        ["DeviceInfo"] = new JObject
        {
            ["deviceModel"] = Model,
            ["deviceModelAlias"] = Model,
            ["density"] = Density,
            ["screenWidth"] = PhoneMeasures.Width,
            ["screenHeight"] = PhoneMeasures.Height,
            ["osVersion"] = Environment.OSVersion.VersionString,
            ["processorCount"] = Environment.ProcessorCount,
        },
        ["Global"] = new JObject { ["global"] = new JObject { ["quality_settings"] = new JArray() }, ["language"] = account.Language },
        ["EnvInfo"] = new JObject { ["serverEnv"] = "test" },
    };
}
