using System;

namespace Engine.Tests;

static class FontFixture
{
    static bool used;

    /// <summary>TEXT_FONTS may name a folder with further fonts.</summary>
    public static void Use()
    {
        MainThread.Adopt();
        if (used)
            return;
        used = true;
        if (Environment.GetEnvironmentVariable("TEXT_FONTS") is { } folder)
            FontFiles.AddFolder(folder);
    }
}
