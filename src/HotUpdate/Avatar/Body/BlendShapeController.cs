/*
 * Stores the weights of a renderer's switchable shapes and, when the static flag
 * disableBlendShapes changes, sets them to zero or back to the stored values. LateUpdate compares
 * the flag with previousBlendShapeState, which holds the value last applied, and calls
 * BlendShapeSwitch when they differ. Remember and OnDisable write the opposite of the flag into
 * that field, which forces a switch at the next LateUpdate.
 */
using System.Collections.Generic;

/// <summary>Lets the quality settings switch all faces' shapes off and on. Shapes for hats and hidden ears stay.</summary>
public class BlendShapeController : Behaviour
{
    public static bool disableBlendShapes;

    /// <summary>
    /// Matched as parts of a shape's name, case included. ears_LOD1_off does not contain ears_off,
    /// so it needs its own entry.
    /// </summary>
    static readonly string[] kept = ["hat", "ears_off", "ears_LOD1_off", "ears_LOD2_off"];

    static BlendShapeController() => TestReset.Register(static () => disableBlendShapes = false);

    /// <summary>
    /// Once set, the next LateUpdate stores the renderer's current weights anew before it looks at
    /// the flag.
    /// </summary>
    public bool needResetParams;
    [Runtime] bool previousBlendShapeState;
    [Runtime] readonly List<(int Index, float Weight)> blendShapeValues = [];
    [Runtime] SkinnedRenderer skinnedMeshRenderer;

    /// <summary>After the weights were set by somebody: these are the ones to come back to.</summary>
    public static void Remember(SkinnedRenderer renderer)
    {
        var controller = renderer.SceneObject.GetOrAdd<BlendShapeController>();
        controller.GetBlendShapeValues(renderer);
        controller.previousBlendShapeState = !disableBlendShapes;
    }

    void Start()
    {
        skinnedMeshRenderer = Get<SkinnedRenderer>();
        GetBlendShapeValues(skinnedMeshRenderer);
    }

    void LateUpdate()
    {
        if (needResetParams)
        {
            needResetParams = false;
            GetBlendShapeValues(skinnedMeshRenderer);
        }
        if (previousBlendShapeState != disableBlendShapes)
            BlendShapeSwitch();
    }

    void OnDisable()
    {
        if (skinnedMeshRenderer == null || skinnedMeshRenderer.Mesh == null)
            return;
        // The stored weights themselves are left as they are, so LateUpdate can put them back once
        // it runs again.
        foreach (var (index, _) in blendShapeValues)
            skinnedMeshRenderer.SetShapeWeight(index, 0);
        previousBlendShapeState = !disableBlendShapes;
    }

    public void GetBlendShapeValues(SkinnedRenderer renderer)
    {
        // Without a mesh the earlier list is kept, because the check comes before the Clear.
        if (!HasMesh(renderer))
            return;
        blendShapeValues.Clear();
        for (int i = 0; i < renderer.Mesh.ShapeCount; i++)
        {
            string name = renderer.Mesh.ShapeName(i);
            if (!System.Array.Exists(kept, name.Contains))
                blendShapeValues.Add((i, renderer.GetShapeWeight(i)));
        }
    }

    public void BlendShapeSwitch()
    {
        if (!HasMesh(skinnedMeshRenderer) || previousBlendShapeState == disableBlendShapes)
            return;
        foreach (var (index, weight) in blendShapeValues)
            skinnedMeshRenderer.SetShapeWeight(index, disableBlendShapes ? 0 : weight);
        previousBlendShapeState = disableBlendShapes;
    }

    static bool HasMesh(SkinnedRenderer renderer)
    {
        if (renderer != null && renderer.Mesh != null)
            return true;
        Log.Warning("SkinnedMeshRenderer or its mesh is null.");
        return false;
    }
}
