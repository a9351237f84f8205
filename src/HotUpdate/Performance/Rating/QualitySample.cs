/*
 * Turns the device facts into a level. SampleFromDevice settles computers and Intel graphics
 * first, then multiplies clock by cores and compares the product with limits that depend on
 * memory; where memory or clock is unknown it falls back on what is left. The table lookups find a
 * fixed level for the model instead, and the small samplers at the end give plain numbers from
 * single facts.
 */
using System;

/// <summary>Rates a device by its memory, cores and clock.</summary>
public static class QualitySample
{
    const float TH_LOW_MED_RAM48 = 20.5f, TH_LOW_MED_RAM8P = 16, TH_MED_HIGH = 24, TH_HIGH_SUPER = 26;
    const float TH_LOW_MED_FREQ = 2.6f, TH_MED_HIGH_FREQ = 3, FREQ_HALVE_GATE = 4, FREQ_CLAMP_MAX = 4, FALLBACK_EDGE = 48;
    const int CPU_MIN = 1, CPU_MAX = 8;

    /// <summary>Never none.</summary>
    public static DeviceLevel SampleFromDevice()
    {
        var device = DeviceFacts.Current;
        if (device.IsComputer)
            return DeviceLevel.High;
        if (device.GraphicsVendor == DeviceFacts.Intel)
            return DeviceLevel.Low;
        float memory = ParseRAM(device.Memory), clock = SampleBigCoreFreqGHz();
        // More than eight cores count as eight, so that many small ones can't lift the score
        // without end; a count of 0 becomes 1.
        int cores = Math.Clamp(device.Cores, CPU_MIN, CPU_MAX);
        // Without memory the clock alone decides, and an unknown clock of 0 ends as Low.
        if (memory <= 0)
            return clock <= TH_LOW_MED_FREQ ? DeviceLevel.Low : clock < TH_MED_HIGH_FREQ ? DeviceLevel.Medium : DeviceLevel.High;
        if (memory <= 4)
            return DeviceLevel.Low;
        // With 6 GB and no clock, eight cores give 48 and Medium, six give 36 and Low.
        if (clock <= 0)
            return memory * cores < FALLBACK_EDGE ? DeviceLevel.Low : DeviceLevel.Medium;
        float score = clock * cores;
        // A score of 2.4 × 8 = 19.2 is Low with 6 GB, where the limit is 20.5, but Medium with 8
        // GB, where it is 16.
        if (score <= (memory < 8 ? TH_LOW_MED_RAM48 : TH_LOW_MED_RAM8P))
            return DeviceLevel.Low;
        if (score < TH_MED_HIGH)
            return DeviceLevel.Medium;
        // Less than 8 GB never gets past High: 3.3 × 8 = 26.4 is Super with 12 GB and High with 6.
        return memory < 8 || score < TH_HIGH_SUPER ? DeviceLevel.High : DeviceLevel.Super;
    }

    /// <summary>Gigabytes as they are sold; -1 for none.</summary>
    public static float ParseRAM(int megabytes)
    {
        if (megabytes < 1)
            return -1;
        // Systems report less than is built in: 5900 MB is 5.76 and counts as 6. Sizes between the
        // bands keep one decimal, so 10240 MB stays 10.
        float gb = megabytes / 1024f;
        return gb switch
        {
            >= 15 and < 17.5f => 16,
            >= 11 and < 13.5f => 12,
            >= 7.4f and < 9 => 8,
            >= 5.4f and < 7 => 6,
            >= 3.4f and < 5 => 4,
            _ => MathF.Round(gb * 10, MidpointRounding.ToEven) / 10,
        };
    }

    /// <summary>0 when unknown. Some devices report twice their clock.</summary>
    public static float SampleBigCoreFreqGHz()
    {
        int clock = DeviceFacts.Current.Clock;
        if (clock < 1)
            return 0;
        float g = clock / 1000f;
        // 5600 MHz is halved to 2.8; 9000 gives 4.5 and is cut to 4.
        return Math.Min(g > FREQ_HALVE_GATE ? g / 2 : g, FREQ_CLAMP_MAX);
    }

    /// <summary>The device in a list of models with their levels; null when it isn't there.</summary>
    public static DeviceInfoAndroid CurrentDeviceInfoAndroidFromConfigTable(string json, out string model)
    {
        // The searched text goes back to the caller even when no entry fits.
        model = DeviceFacts.Current.Model;
        return DeviceInfoAndroid.GetCurrenDevice(model, DeviceInfoAndroidParser.Parse(json));
    }

    public static DeviceInfoIos CurrentDeviceInfoIosFromConfigTable(string json, out string model)
    {
        model = DeviceFacts.Current.Model;
        return DeviceInfoIos.GetCurrenDevice(model, DeviceInfoIosParser.Parse(json));
    }

    // Simpler ratings, from 0 up.

    public static int SampleCPUFrequency()
    {
        var device = DeviceFacts.Current;
        float g = device.Clock / 1000f;
        // More memory raises the gate for halving: 4200 MHz stays 4.2 above 7000 MB and rates 4,
        // but becomes 2.1 below and rates 1.
        if (g > (device.Memory > 7000 ? 4.5f : FREQ_HALVE_GATE))
            g /= 2;
        return g switch { < .5f => 0, < TH_LOW_MED_FREQ => 1, < TH_MED_HIGH_FREQ => 2, < 3.15f => 3, _ => 4 };
    }

    public static int SampleXMemory() => DeviceFacts.Current.Memory switch { > 10499 => 4, > 6999 => 3, > 3699 => 2, > 499 => 1, _ => 0 };

    public static int SampleCPUCount() => DeviceFacts.Current.Cores is >= 1 and <= 4 ? 1 : 0;

    /// <summary>The middle of two; nothing known counts as 3.</summary>
    public static DeviceLevel Strategy(int a, int b) => (DeviceLevel)(((a == 0 ? 3 : a) + (b == 0 ? 3 : b)) / 2);
}
