/// <summary>What a template tells of its blurred picture.</summary>
public class SetRenderingFeatures : Behaviour
{
    public enum CatpureStatus { DontDraw, DrawOnce, DestroyRT }

    public RawImage BlurImage;
    public float ScreenBlurStatus;
    public Texture _Texture2D;
    public Material _Material;
}
