/*
 * Describes the device in one record that the rating code reads through the Current property. The
 * first read asks the system and keeps the answer in a static field; later reads return that
 * record until another is assigned or the test reset clears it.
 */
using System;
using System.IO;
using System.Linq;

/// <summary>What the machine says of itself.</summary>
public record DeviceFacts
{
    /// <summary>Its graphics chips are rated low whatever the rest is.</summary>
    public const int Intel = 0x8086;

    static DeviceFacts current;

    static DeviceFacts() => TestReset.Register(static () => current = null);

    /// <summary>Megabytes; 0 when unknown.</summary>
    public int Memory { get; init; }
    public int Cores { get; init; }

    /// <summary>Megahertz; 0 when unknown.</summary>
    public int Clock { get; init; }
    public int GraphicsVendor { get; init; }
    public string Model { get; init; } = "";

    /// <summary>The ratings are made for phones and say little of a computer.</summary>
    public bool IsComputer { get; init; }

    public static DeviceFacts Current
    {
        // After null is assigned, the next read measures the machine anew.
        get => current ??= Read();
        set => current = value;
    }

    /// <summary>
    /// Shifting by 20 turns bytes into megabytes: 8589934592 becomes 8192.
    /// </summary>
    static DeviceFacts Read() => new()
    {
        Memory = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
        Cores = Environment.ProcessorCount,
        Clock = ReadClock(),
        GraphicsVendor = Drawing.DeviceName.Contains("Intel") ? Intel : 0,
        Model = $"{Environment.OSVersion.Platform} {Drawing.DeviceName}",
        IsComputer = true,
    };

    /// <summary>
    /// The kernel gives its fastest clock in kilohertz, so 2800000 becomes 2800. Without that file
    /// the first "cpu MHz" line counts, cut after its colon and stripped of its fraction.
    /// </summary>
    static int ReadClock()
    {
        const string Fastest = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq", Processors = "/proc/cpuinfo";
        try
        {
            if (File.Exists(Fastest))
                return int.Parse(File.ReadAllText(Fastest)) / 1000;
            string line = File.Exists(Processors) ? File.ReadLines(Processors).FirstOrDefault(l => l.StartsWith("cpu MHz")) : null;
            return line == null ? 0 : (int)float.Parse(line[(line.IndexOf(':') + 1)..], System.Globalization.CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            // A file that can't be read or parsed leaves the clock unknown and the rating goes on
            // without it.
            return 0;
        }
    }
}
