using System;

namespace Engine.Tests;

static class Fonts
{
    static bool used;

    /// <summary>TEXT_FONTS may name a folder with further fonts.</summary>
    public static void Use()
    {
        MainThread.Adopt();
        if (!used && Environment.GetEnvironmentVariable("TEXT_FONTS") is { } folder)
            FontFiles.AddFolder(folder);
        used = true;
    }
}
