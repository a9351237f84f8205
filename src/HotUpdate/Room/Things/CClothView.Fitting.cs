/*
 * Lays the worn thing on its stand, as the last step of ResLoadDone. Fit chooses by the kind of
 * row, and both row-based ways fall back to AutoSet when the row gives no places. SetOtherCloth
 * finds its parts through GetBone, so InitBones has to run before.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

// How what is worn lies on its stand: as its row says, else by its own size.
public partial class CClothView
{
    // Their parts show only here.
    static readonly HashSet<int> withPreview = [2034, 2035];

    void Fit()
    {
        if (_clothingConf != null)
            SetNormalCloth();
        else if (_faceOrnamentConf != null)
            SetOtherCloth();
        else
            AutoSet();
        // After the fitting, as AutoSet may have switched parts off.
        if (_clothingConf is { } conf && withPreview.Contains((int)conf.SlotsId))
            FindPreviewNodesRecursive(Go.Transform);
    }

    public void SetNormalCloth()
    {
        if (_clothingConf?.PrTrans is not { Count: > 0 } places)
        {
            AutoSet();
            return;
        }
        // A material with _Surface is changed only if that is below 1, one without it only if it
        // has _Cull. Cull 0 draws both faces.
        if (_clothingConf.DoubleSide)
            foreach (var material in shownCloth.GetAllInChildren<SkinnedRenderer>().SelectMany(r => r.Materials))
                if (material.Has("_Surface") ? material.GetFloat("_Surface") < 1 : material.Has("_Cull"))
                    material.SetFloat("_Cull", 0);
        var place = shownCloth.Transform;
        Set(place, Of(places[0].Position), Of(places[0].Rotation), Of(places[0].Scale));
        // Else the model's own scale would multiply the row's.
        if (place.ChildCount > 0)
            place.GetChild(0).LocalScale = Vector3.One;
    }

    public void SetOtherCloth()
    {
        var files = (_faceOrnamentConf?.MultiUv ?? []).Where(u => u.UvList is { Count: > 0 }).Select(u => u.UvList[0]).ToArray();
        if (files.Length == 0)
        {
            AutoSet();
            return;
        }
        // For a PrefabName "ear" it tries "ear(Clone)", then "ear_LP(Clone)"; a part not found
        // stays where it is.
        foreach (var file in files)
            if ((GetBone(file.PrefabName + "(Clone)") ?? GetBone(file.PrefabName + "_LP(Clone)")) is { } part)
                Set(part, new(file.Px, file.Py, file.Pz), new(file.Rx, file.Ry, file.Rz), new(file.Sx, file.Sy, file.Sz));
    }

    /// <summary>The first of its parts, with the middle of its foot on the stand.</summary>
    public void AutoSet()
    {
        var renderers = shownCloth.GetAllInChildren<Renderer>().FindAll(r => r.Enabled);
        var shown = renderers.Find(r => r is SkinnedRenderer) ?? renderers.FirstOrDefault();
        if (shown == null)
            return;
        foreach (var renderer in renderers)
            renderer.SceneObject.SetActive(renderer == shown);
        var box = shown.Bounds;
        var place = shownCloth.Transform;
        // Shifts by the gap between place and foot: with the place at height 1 and the foot at 0.7
        // it rises to 1.3, which brings the foot to 1.
        place.Position += place.Position - (box.Center with { Y = box.Min.Y });
    }

    public void FindPreviewNodesRecursive(Transform node)
    {
        if (node.Name.Contains("_preview"))
            node.SceneObject.SetActive(true);
        for (int i = 0; i < node.ChildCount; i++)
            FindPreviewNodesRecursive(node.GetChild(i));
    }

    // No scale at all is none that was given.
    static void Set(Transform part, Vector3 position, Vector3 euler, Vector3 scale) =>
        (part.LocalPosition, part.LocalEuler, part.LocalScale) = (position, euler, scale == default ? Vector3.One : scale);

    /// <summary>
    /// A missing vector becomes zero, and Set turns a zero scale into one.
    /// </summary>
    static Vector3 Of(AssetCfg.Vector3 v) => v == null ? default : new(v.X, v.Y, v.Z);
}
