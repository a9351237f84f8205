/*
 * Turns a byte count into a short label by whole division: 1,572,864 bytes give "1 MB", 1,023 give
 * "0 KB".
 */
namespace KivoroGame;

public static class LudoHelper
{
    const int Kilo = 1 << 10, Mega = 1 << 20, Giga = 1 << 30;

    /// <summary>Of a download, in whole units.</summary>
    public static string FormatSize(long size) => size switch
    {
        < Mega => $"{size / Kilo} KB",
        < Giga => $"{size / Mega} MB",
        _ => $"{size / Giga} GB",
    };
}
