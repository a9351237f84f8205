using System;

namespace App.Data.Models;

/// <summary>An outfit as other users' records carry it.</summary>
static class PackedOutfit
{
    /// <summary>Null without one; null, and a line in the log, when it can't be read.</summary>
    public static Equipments Read(string packed)
    {
        if (string.IsNullOrEmpty(packed))
            return null;
        string text = null;
        try
        {
            text = CompressUtility.GZipDeCompress(packed);
            return Json.Read<Equipments>(text);
        }
        catch (Exception e)
        {
            YLog.Error($"{e}user_dress:{text}");
            return null;
        }
    }
}
