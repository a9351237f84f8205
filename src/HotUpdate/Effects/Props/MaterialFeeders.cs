using System.Collections.Generic;
using System.Linq;
using System.Numerics;

// Each tells the materials of a model where it is.

public class SetMaterialProperties_FishBowl : Behaviour
{
    [Runtime] List<Material> materials = [];
    public float scale = 3;

    void Start() => materials = [.. GetAllInChildren<Renderer>().SelectMany(r => r.Materials).Where(m => m.Shader.Name == "Dot/FishVertexScale")];

    void Update()
    {
        foreach (var material in materials)
        {
            material.SetFloat("_Scale", scale);
            material.SetVector("_CenterPosition", new(Transform.Position, 0));
        }
    }
}

/// <summary>So that the pattern of wallpaper goes on from wall to wall.</summary>
public class SetWallPaperWorldPos : Behaviour
{
    [Runtime] Material mat;
    public bool isFortyFive;

    void Update()
    {
        if (mat == null && Get<MeshRenderer>() is { } drawn && drawn != null)
            mat = drawn.Materials.LastOrDefault(m => m.Name.Contains(isFortyFive ? "_01" : "_02")) ?? drawn.Materials.LastOrDefault(m => m.Name.Contains("_02"));
        if (mat != null)
            mat.SetVector("_WorldPos", new(Transform.Position, 1 / Transform.WorldScale.X));
    }
}

/// <summary>Keeps a train's shadow within its bounds.</summary>
public class StencilTrainAnim : Behaviour
{
    const string ShadowName = "QV_gr_roof_07_shadow";

    public Vector4 clipParams;
    [Runtime] Transform shadowTransform;
    [Runtime] Material trainMat;

    void OnEnable()
    {
        shadowTransform = Transform.FindDeep(ShadowName);
        trainMat = shadowTransform?.Get<SkinnedRenderer>() is { } drawn && drawn != null ? drawn.SharedMaterial : null;
    }

    void Update()
    {
        var (place, clip) = (Transform.Position, clipParams);
        if (trainMat != null)
            trainMat.SetVector("_ClipShadowPos", new(place.X + clip.X, place.X + clip.Y, place.Z + clip.Z, place.Z + clip.W));
    }
}

/// <summary>For billboards, whose shader draws them before the camera and knows nothing of their scale otherwise.</summary>
public class BillboardScaleCtrl : Behaviour
{
    public SkinnedRenderer skinnedMeshRender;
    public string scaleStr = "_GroupEveryScale";

    [Runtime] Material billboardMat;
    [Runtime] float originalScale = -1;

    void Update()
    {
        if (originalScale <= 0 && skinnedMeshRender != null)
        {
            billboardMat = skinnedMeshRender.Material;
            if (billboardMat != null && billboardMat.Has(scaleStr))
                originalScale = billboardMat.GetFloat(scaleStr);
        }
        if (billboardMat != null && originalScale > 0)
            billboardMat.SetFloat(scaleStr, originalScale * Transform.WorldScale.X);
    }
}

/// <summary>The same for all that share a material: the last one's scale counts.</summary>
public class BillboardNecklace : Behaviour
{
    const string ScaleID = "_LossyScale";

    [Runtime] Material mat;

    void Start() => mat = Get<SkinnedRenderer>() is { } drawn && drawn != null ? drawn.SharedMaterial : null;

    void Update()
    {
        if (mat != null)
            mat.SetFloat(ScaleID, Transform.WorldScale.X);
    }
}
