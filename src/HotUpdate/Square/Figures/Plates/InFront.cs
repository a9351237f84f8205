/*
 * Makes a plate's graphics, hidden ones included, draw over whatever is nearer, by giving them
 * materials whose depth test always passes. LabelPart graphics are left as they are.
 */
using System.Runtime.CompilerServices;

/// <summary>A name can be read whoever stands before it.</summary>
static class InFront
{
    /// <summary>
    /// One copy per source material, shared by plates and held weakly.
    /// </summary>
    static readonly ConditionalWeakTable<Material, Material> copies = [];

    public static void Put(SceneObject plate)
    {
        foreach (var graphic in plate.GetAllInChildren<Graphic>(true))
            if (graphic is not LabelPart)
                graphic.Material = copies.GetValue(graphic.Material == null ? Graphic.DefaultMaterial : graphic.Material, Copy);
    }

    static Material Copy(Material from)
    {
        var copy = new Material(from);
        copy.SetInt("_ZTest", (int)CompareFunction.Always);
        return copy;
    }
}
