/*
 * Draws originTex through blurMat into a borrowed target, reads that into outTex and gives it to
 * the image's material.
 */
namespace TA.basic;

/// <summary>Shows a picture blurred.</summary>
public class BlitBlurSprite : Behaviour
{
    public Image img;
    public Texture2D originTex;
    public Material blurMat;

    [Runtime] public Texture2D outTex;

    public void BlurTexture()
    {
        if (originTex == null || blurMat == null)
            return;
        blurMat.SetFloat("_ResolutionWidth", originTex.Width);
        blurMat.SetFloat("_ResolutionHeight", originTex.Height);
        var target = RenderTexture.Borrow(originTex.Width, originTex.Height);
        try
        {
            Drawing.Blit(originTex, target, blurMat);
            // This component owns the result, so the former one goes before the field is
            // overwritten.
            Destroy(outTex);
            outTex = target.Read();
        }
        finally
        {
            // Goes back even when drawing or reading throws.
            target.Return();
        }
        if (img != null)
            img.Material.SetTexture("_photoTex", outTex);
    }

    void OnDestroy() => Destroy(outTex);
}
