using System;

/// <summary>Pictures of what a camera sees right now, without transparency.</summary>
public static partial class ARHelper
{
    // A blurred picture needs no more pixels than this part of its size.
    const int BlurPart = 8;

    static ARHelper() => RenderPass.Add(new DownSampleScreenBlur());

    /// <summary>The second rectangle out of a picture as large as the first.</summary>
    public static Texture2D CaptureCamera(Camera camera, Rect rect, Rect tarRect, Action<Texture2D> callBack = null, bool isBlur = false)
    {
        int part = isBlur ? BlurPart : 1;
        ShaderGlobals.SetFloat(DownSampleScreenBlur.Status, isBlur ? 1 : 0);
        var whole = camera.Capture((int)rect.Width / part, (int)rect.Height / part);
        ShaderGlobals.SetFloat(DownSampleScreenBlur.Status, 0);
        var picture = CameraExtension.Cut(
            whole, (int)tarRect.X / part, (int)tarRect.Y / part, (int)tarRect.Width / part, (int)tarRect.Height / part, opaque: true);
        EngineObject.DestroyNow(whole);
        callBack?.Invoke(picture);
        return picture;
    }
}
