/*
 * Asks the system anew at each read and keeps nothing. Battery goes through SDL; IsSaved takes the
 * battery saver flag from kernel32 on Windows and the ACPI platform profile on Linux. Other
 * systems count as not saving.
 */
using System;
using System.IO;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Where the machine's power comes from.</summary>
public static class Power
{
    const string Profile = "/sys/firmware/acpi/platform_profile", Saving = "low-power";

    /// <summary>0 to 1; 1 without a battery, or when nobody knows.</summary>
    public static unsafe float Battery
    {
        get
        {
            int seconds, percent;
            // On mains power this is 1 however empty the battery is; SDL gives a percent of -1
            // when it can't tell.
            return SDL_GetPowerInfo(&seconds, &percent) is SDL_PowerState.SDL_POWERSTATE_ON_BATTERY && percent >= 0 ? percent / 100f : 1;
        }
    }

    /// <summary>The person has asked the system to save power.</summary>
    public static bool IsSaved
    {
        get
        {
            try
            {
                if (OperatingSystem.IsWindows())
                    return GetSystemPowerStatus(out var status) && status.SaverIsOn == 1;
                return OperatingSystem.IsLinux() && File.Exists(Profile) && File.ReadAllText(Profile).Trim() == Saving;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The file can still vanish or be refused after the check; that counts as not
                // saving.
                return false;
            }
        }
    }

    /// <summary>
    /// Windows fills this in, so order and sizes must stay: four bytes, then two 32-bit integers.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct PowerStatus
    {
        public byte Line, Battery, Percent, SaverIsOn;
        public int Left, Full;
    }

    [DllImport("kernel32")]
    static extern bool GetSystemPowerStatus(out PowerStatus status);
}
