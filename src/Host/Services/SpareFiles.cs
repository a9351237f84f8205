using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;

namespace Host.Services;

/// <summary>Pictures and sounds that can be fetched or made again. They may fill as much of the disk as the 3D part thinks right for this device.</summary>
static class SpareFiles
{
    public static async Task Trim(IGuest guest, string folder)
    {
        var kilobytes = (await guest.Call("dynamicPerformanceService", "getCurrentDeviceMaxCacheSize")).Get("result", 0L);
        if (kilobytes > 0 && Directory.Exists(folder)) await Task.Run(() => Trim(folder, kilobytes * 1024));
    }

    /// <summary>The oldest go first.</summary>
    internal static void Trim(string folder, long most)
    {
        long left = 0;
        foreach (var file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).OrderByDescending(file => file.LastWriteTimeUtc).ToList())
            try
            {
                left += file.Length;
                if (left > most) file.Delete();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // Somebody uses it, or has deleted it.
            }
    }
}
