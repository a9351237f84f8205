namespace KivoroFramework;

/// <summary>Makes a picture too soft to tell who it is.</summary>
public class BlurHeadShotTex : Behaviour
{
    public int blurIterations = 3;
    public float blurSize = 2;
    public Material blurMaterial;

    /// <summary>A picture of the same size, which belongs to whoever asked. Null without a material.</summary>
    public RenderTexture ApplyBlur(Texture source)
    {
        if (blurMaterial == null)
        {
            YLog.Error("Blur Material is not initialized!");
            return null;
        }
        var material = new Material(blurMaterial);
        material.SetFloat("_BlurSize", blurSize);
        var (made, between) = (new RenderTexture(source.Width, source.Height), RenderTexture.Borrow(source.Width, source.Height));
        Drawing.Blit(source, made);
        for (int i = 0; i < blurIterations; i++)
        {
            Drawing.Blit(made, between, material);
            Drawing.Blit(between, made, material);
        }
        between.Return();
        return made;
    }
}
