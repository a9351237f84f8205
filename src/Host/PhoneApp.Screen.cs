using Host.Pages;
using Host.Shell;
using SkiaSharp;

namespace Host;

public sealed partial class PhoneApp
{
    PhoneScreen screen;

    /// <summary>What a person sees of the phone app.</summary>
    public PhoneScreen Screen => screen ??= new PhoneScreen(Options);

    /// <summary>False while nothing of the 3D picture shows: it needn't be drawn.</summary>
    public bool SceneVisible => Screen.SceneVisible;

    /// <summary>Takes the window's size in pixels. The home page fits any.</summary>
    public void Resize(int width, int height) => Screen.Display.Resize(width, height);

    /// <summary>Brings the layer under the 3D picture up to date; answers the changed part in pixels, empty when nothing changed.</summary>
    public SKRectI PaintUnder(SKSurface surface) => Paint(Screen.Display.Under, surface);

    /// <summary>Brings the layer above the 3D picture up to date; answers the changed part in pixels, empty when nothing changed.</summary>
    public SKRectI PaintOver(SKSurface surface) => Paint(Screen.Display.Over, surface);

    SKRectI Paint(Layer layer, SKSurface surface)
    {
        Screen.Display.Layout();
        return layer.Paint(surface, Screen.Display.PixelsPerPoint, Screen.Display.Pixels);
    }

    /// <summary>Answers true when the phone app takes the touch; everything else is the 3D part's.</summary>
    public bool Touch(Touch touch) => Screen.Display.Touch(touch);

    /// <summary>Turns of the wheel at a place of the window; positive y rolls away from the person.</summary>
    public bool Wheel(float x, float y, float turnsAcross, float turnsDown) => Screen.Display.Wheel(x, y, turnsAcross * 90, turnsDown * 90);

    /// <summary>A pressed or repeated key by its name on the keyboard: "A", "Return", "Backspace", "Left", "Escape".</summary>
    public bool Key(string key, KeyMods mods = KeyMods.None)
    {
        if (key is "Escape" or "AC Back")
        {
            Screen.Back();
            return true;
        }
        // The developers' window lies over the 3D picture: without one there is nothing to see of it.
        if (key == "F4" && Screen.Options.HasWorkshop && !Screen.SceneVisible)
        {
            Screen.Push(Pages.Places.Workshop.Open());
            return true;
        }
        if (key == "PrintScreen") Screen.Tell("UserDidTakeScreenshotNotification", []);
        return Screen.Display.Key(key, mods);
    }

    /// <summary>Text that the keyboard or an input method has decided on.</summary>
    public bool Type(string text)
    {
        if (Screen.Display.Focus is not TextField field) return false;
        field.Insert(text);
        return true;
    }

    /// <summary>Text that an input method is still composing, and its caret.</summary>
    public bool Compose(string text, int caret)
    {
        if (Screen.Display.Focus is not TextField field) return false;
        field.Compose(text, caret);
        return true;
    }

    /// <summary>Whether something is being written: the window program then listens for text, with the input method's window at this place in pixels.</summary>
    public bool Writing(out SKRect caret)
    {
        caret = default;
        if (Screen.Display.Focus is not TextField field) return false;
        var (box, scale) = (field.CaretOnScreen, Screen.Display.PixelsPerPoint);
        caret = new SKRect(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale);
        return true;
    }

    /// <summary>The window lost or got the keyboard, or was put away.</summary>
    public void WindowActive(bool active) => Screen.Tell(active ? "TLApplicationDidBecomeActive" : "TLApplicationWillResignActive");

    public void WindowHidden() => Screen.Tell("TLApplicationDidEnterBackground");

    public void TellDiskFull() => Screen.Toast(Say.Of("phone_disk_full"));

    /// <summary>The place in the window of the topmost visible, enabled element with this name or text.</summary>
    public bool TryFind(string nameOrText, out SKRect inWindow) => Screen.Display.TryFind(nameOrText, out inWindow);

    /// <summary>Whether a finger at this place of the window would touch the phone app rather than the 3D part.</summary>
    public bool Covers(float x, float y) => Screen.Display.Covers(x, y);

    public bool Reveal(string nameOrText) => Screen.Display.Reveal(nameOrText);

    /// <summary>The window as it looks, as a PNG. The 3D picture comes between the layers when there is one.</summary>
    public byte[] Picture(SKImage scene = null)
    {
        var display = Screen.Display;
        var info = new SKImageInfo(display.Pixels.Width, display.Pixels.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var whole = SKSurface.Create(info);
        whole.Canvas.Clear(SKColors.White);
        display.Layout();
        using var plain = SKSurface.Create(info);
        plain.Canvas.Scale(display.PixelsPerPoint);
        display.Under.Root.Draw(plain.Canvas);
        plain.Draw(whole.Canvas, 0, 0, null);
        if (scene != null && SceneVisible) whole.Canvas.DrawImage(scene, SKRect.Create(info.Width, info.Height));
        plain.Canvas.ResetMatrix();
        plain.Canvas.Clear();
        plain.Canvas.Scale(display.PixelsPerPoint);
        display.Over.Root.Draw(plain.Canvas);
        plain.Draw(whole.Canvas, 0, 0, null);
        using var image = whole.Snapshot();
        return image.ToPng();
    }
}
