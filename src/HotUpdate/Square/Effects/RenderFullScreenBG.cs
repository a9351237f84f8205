/// <summary>A picture behind everything, in the shape of the screen.</summary>
public class RenderFullScreenBG : Behaviour
{
    public Material material;
    public Texture texture2D;

    void Start() => SetTexture(texture2D);

    public void SetTexture(Texture texture)
    {
        if (material == null)
            return;
        material.SetFloat("_AspectRatio", (float)Screen.Width / Screen.Height);
        material.SetTexture("_MainTex", texture);
    }
}
