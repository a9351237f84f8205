/*
 * Lets a camera draw into a texture of the screen's size and gives that texture to the material of
 * a RawImage, while Update passes on the mask's settings each frame. Init must run before
 * SetCamera, which uses the material; Update does nothing until then. The texture belongs to this
 * object, is reused for later cameras and is destroyed with it.
 */
using System.Numerics;

/// <summary>Shows on its image what a camera sees, cut out by a mask with a rim: the shader UI/CameraInMask.</summary>
public class SetUIParam : Behaviour
{
    public float MaskRotation, MaskScale = 1, _OutlineWidth = 0.1f, _OutlineWidth2 = 0.1f;
    public Vector2 MaskOffsetXY;

    RawImage rawImage;
    Material material;
    RenderTexture renderTexture;
    Camera shown;

    public void Init()
    {
        rawImage = Get<RawImage>();
        material = rawImage.Material;
    }

    void Update()
    {
        if (material == null)
            return;
        material.SetFloat("_Width", Screen.Width);
        material.SetFloat("_Height", Screen.Height);
        material.SetFloat("_MaskScale", MaskScale);
        material.SetFloat("_MaskRotation", MaskRotation);
        material.SetFloat("_MaskOffsetX", MaskOffsetXY.X);
        material.SetFloat("_MaskOffsetY", MaskOffsetXY.Y);
        material.SetFloat("_OutlineWidth", _OutlineWidth);
        material.SetFloat("_OutlineWidth2", _OutlineWidth2);
    }

    /// <summary>Null shows nothing.</summary>
    public void SetCamera(Camera camera)
    {
        // Without its picture it would draw over the screen.
        if (shown != null && shown != camera)
            shown.Enabled = false;
        // Remembered so that the next call can switch this camera off.
        shown = camera;
        if (camera == null)
        {
            material.SetTexture("_InputTex", null);
            material.SetFloat("_MaskScale", 0);
            return;
        }
        // The size is compared only when a camera is set, so a changed screen gets a new texture
        // at the next call. The old one is destroyed first, as its reference is overwritten.
        if (renderTexture == null || renderTexture.Width != Screen.Width || renderTexture.Height != Screen.Height)
        {
            Destroy();
            renderTexture = new RenderTexture(Screen.Width, Screen.Height);
        }
        // The target is set before the camera is enabled, so that it doesn't draw to the screen in
        // between.
        camera.Target = renderTexture;
        camera.Enabled = true;
        material.SetTexture("_InputTex", renderTexture);
    }

    public void OnUITransferCloseEnd()
    {
        SetCamera(null);
        rawImage.Hide();
    }

    public void Destroy()
    {
        DestroyNow(renderTexture);
        // Clearing the reference makes the next SetCamera create a new texture.
        renderTexture = null;
    }

    void OnDestroy() => Destroy();
}
