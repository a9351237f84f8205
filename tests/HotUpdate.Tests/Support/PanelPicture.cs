using System;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>
/// Compares the open panels with a kept picture, without the scene behind them, which moves.
/// With KIVORO_PICTURES set they are kept there whole.
/// </summary>
static class PanelPicture
{
    const uint Behind = 0xFFE0E9F5;

    public static void Check(string name)
    {
        var scenes = Scene.FindAll<Camera>().Where(c => c.Enabled && c != UIManager.Instance.UICanvas.Camera).ToList();
        scenes.ForEach(static c => c.Enabled = false);
        var under = new Texture2D(1, 1);
        under.SetPixels([Behind]);
        under.Apply();
        byte[] picture = Drawing.TakePicture(under, null).EncodePng();
        scenes.ForEach(static c => c.Enabled = true);
        EngineObject.DestroyNow(under);
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, name + ".png"), picture);
        else
            Kept.KeptPicture.Check(picture, name);
    }
}
