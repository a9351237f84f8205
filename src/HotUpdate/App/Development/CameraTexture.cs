/*
 * Shows the picture of a device camera over the whole screen, with a menu to change its size and
 * rate. Start opens the largest size found and builds the menu, whose rows lead back to Open,
 * directly or through Slower and Scale. Open is the one place that starts a camera, and it keeps
 * curCam and resolution so that the next change can start the same one again. Update turns the
 * picture as the camera reports and writes the current values into the top row.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A page for development: what a camera of the device sees, at any of its sizes.</summary>
public class CameraTexture : Behaviour
{
    const int RateStep = 10, FastRate = 60;

    public bool frontFacing;
    public float textureScale = 1;
    public int textureFrameRate = 30;

    RawImage background;
    Texture defaultBackground;
    Label about;
    DeviceCamera curCam;
    (int Width, int Height) resolution;

    /// <summary>
    /// Gathered anew at each reading. Cameras that list no sizes are left out, so that Start finds
    /// a size whenever it finds a camera.
    /// </summary>
    List<DeviceCamera> Devices => [.. DeviceCamera.All.Where(d => d.IsFrontFacing == frontFacing && d.Resolutions.Count > 0)];

    void Awake() => background = Get<RawImage>();

    void Start()
    {
        defaultBackground = background.Texture;
        // With no fitting camera there is no menu either, and curCam stays null, which makes
        // Update do nothing.
        if (Devices is not [var first, ..])
            return;
        // The largest picture of all.
        var (camera, size) = Devices.SelectMany(d => d.Resolutions, (d, r) => (d, r)).MaxBy(c => c.r.Width * c.r.Height);
        Open(camera, size);
        BuildMenu();
    }

    void Open(DeviceCamera camera, (int Width, int Height) size)
    {
        // The old camera stops before the new one starts, as both may be the same device. At the
        // first call there is none.
        curCam?.Stop();
        (curCam, resolution) = (camera, size);
        // It lies on its side.
        background.Texture = camera.Start((int)(textureScale * size.Height), (int)(textureScale * size.Width), textureFrameRate);
        Fit();
    }

    /// <summary>Fills the screen, whatever is cut off.</summary>
    void Fit()
    {
        float width = background.Texture.Width, height = background.Texture.Height;
        // The picture's width is measured against the screen's height, as it lies on its side. On
        // a screen of 1080 x 2160 a texture of 1280 x 720 has 2 >= 1.78, so it grows by 2160 /
        // 1280 to 2160 x 1215, and turned upright its 1215 covers the 1080.
        float scale = (float)Screen.Height / Screen.Width >= width / height ? Screen.Height / width : Screen.Width / height;
        background.Rect.SizeDelta = new Vector2(width, height) * scale;
    }

    void Update()
    {
        if (curCam == null)
            return;
        // Asked again in each frame, so a change of mirroring or angle in the camera is followed.
        background.Transform.LocalScale = new(1, curCam.IsMirrored ? -1 : 1, 1);
        background.Transform.LocalEuler = new(0, 0, -curCam.RotationAngle);
        if (about != null)
            about.Text = $"{curCam.Kind}, {resolution.Width} x {resolution.Height}, x{textureScale}, {textureFrameRate} a second";
    }

    public void Slower()
    {
        // Starting from 30 the presses give 20, 10, 60, 50 and so on, so the rate never reaches 0.
        textureFrameRate = textureFrameRate <= RateStep ? FastRate : textureFrameRate - RateStep;
        Open(curCam, resolution);
    }

    public void Scale(float scale)
    {
        textureScale = scale;
        Open(curCam, resolution);
    }

    void BuildMenu()
    {
        var menu = new SceneObject("Menu", Transform.Parent, ui: true).Add<VerticalLayout>();
        (menu.Spacing, menu.Alignment) = (8, ChildAlignment.LowerLeft);
        ((RectTransform)menu.Transform).Stretch(24, 24, 24, 24);
        about = Row(menu, "", null);
        Row(menu, "FPS -10", Slower);
        // Halves what is set now, so two presses give a quarter; "full size" sets 1 whatever came
        // before.
        Row(menu, "half size", () => Scale(textureScale / 2));
        Row(menu, "full size", () => Scale(1));
        foreach (var camera in Devices)
            foreach (var size in camera.Resolutions)
                Row(menu, $"{camera.Kind} {size.Width} x {size.Height}", () => Open(camera, size));
    }

    /// <summary>
    /// Without a press the row is plain text and gets no button.
    /// </summary>
    static Label Row(VerticalLayout menu, string text, Action press)
    {
        var label = new SceneObject(text, menu.Transform, ui: true).Add<Label>();
        (label.Text, label.FontSize, label.Color, label.Wrap) = (text, 30, new(0, 0.7f, 0.2f), false);
        label.Rect.SizeDelta = new(600, 44);
        if (press != null)
            label.SceneObject.Add<Button>().OnClick.Add(press);
        return label;
    }

    void OnDestroy()
    {
        curCam?.Stop();
        if (background != null)
            background.Texture = defaultBackground;
    }
}
