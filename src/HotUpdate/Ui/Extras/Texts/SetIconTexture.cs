/*
 * Gives the object's renderer its own copy of a material and keeps the pattern on it up to date.
 * OnEnable makes the copy and sets padding colour and tiling once; Update writes pattern, tint
 * and, if wanted, the main texture every frame. A changed tilingOffset therefore shows only after
 * the component is enabled again.
 */
using System.Numerics;

/// <summary>Fills an icon of the scene with a pattern.</summary>
public class SetIconTexture : Behaviour
{
    public Material copyMat;
    public Texture mainTex, patternTexture, patternDefaultTexture;
    public Color patternTint = Color.White;
    public Vector4 tilingOffset = new(1, 1, 0, 0);
    public bool needMainTex;

    Material mat;
    Renderer meshRenderer;

    void Awake() => meshRenderer = Get<Renderer>();

    void OnEnable()
    {
        if (copyMat == null || meshRenderer == null)
            return;
        // OnEnable can run many times, so the copy from the last time goes before a new one is
        // made.
        Destroy(mat);
        mat = new Material(copyMat);
        mat.SetColor("_PaddingColor", Color.Black);
        mat.SetTextureScaleOffset("_PatternTex", tilingOffset);
        meshRenderer.SharedMaterial = mat;
        Update();
    }

    void Update()
    {
        if (mat == null)
            return;
        mat.SetTexture("_PatternTex", patternTexture != null ? patternTexture : patternDefaultTexture);
        mat.SetColor("_PatternTintColor", patternTint);
        if (needMainTex)
            mat.SetTexture("_MainTex", mainTex);
    }

    void OnDestroy() => Destroy(mat);
}
