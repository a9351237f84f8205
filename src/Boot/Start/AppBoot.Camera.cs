using Engine;

namespace AppBoot;

public partial class AppBoot
{
    /// <summary>Clears the picture before anything else has a camera.</summary>
    public Camera BgCamera;

    /// <summary>Transparent: the phone app shows through.</summary>
    public void SetBgCameraColor() => SetBgCameraColor(1, 1, 1, 0);

    public void SetBgCameraColor(float r, float g, float b, float a) => BgCamera.Background = new Color(r, g, b, a);
}
