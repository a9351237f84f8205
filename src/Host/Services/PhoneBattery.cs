using System;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>What the window program knows of the machine's battery.</summary>
public sealed class PhoneBattery
{
    bool isSaved;

    public event Action Changed;

    public int Percent { get; set; } = 100;

    /// <summary>The person wants the machine to save power.</summary>
    public bool IsSaved
    {
        get => isSaved;
        set
        {
            if (value == isSaved) return;
            isSaved = value;
            Changed?.Invoke();
        }
    }

    internal JObject Describe() => new() { ["isLowPowerModeEnabled"] = IsSaved, ["battery_level"] = Percent };
}
