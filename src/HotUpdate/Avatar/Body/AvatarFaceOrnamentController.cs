/*
 * Hangs ornaments on a face mesh at positions worked out from the mesh. Init takes the mesh and
 * the hang point feature, SetFaceOrnaments hangs new ornaments, and RemapUV moves the remembered
 * ones after the face has changed; all three refresh mapNameToPos from the mesh first. Without a
 * successful Init ornaments are only remembered, not placed.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Keeps small things on the face where they belong when it changes its shape.</summary>
public class AvatarFaceOrnamentController : Behaviour
{
    IBodyFeatureHangPoint featureHangPoint;
    SkinnedRenderer mRootSkinnedMeshRenderer;
    Transform mRootTransform;
    SceneObject[] items;
    Dictionary<string, Vector4> mapNameToPos;

    public void Init(SkinnedRenderer markPoint, BodyController bodyController)
    {
        if (markPoint == null || bodyController == null)
        {
            YLog.Error($"AvatarFaceOrnamentController Init error. markPoint:{markPoint} bodyController:{bodyController}");
            return;
        }
        mRootSkinnedMeshRenderer = markPoint;
        mRootTransform = markPoint.Transform;
        featureHangPoint = bodyController.GetFeature<BodyFeatureHangPoint>();
        // Release drops the map, so an Init after it needs a new one. Otherwise the old one is
        // emptied and reused.
        mapNameToPos ??= [];
        mapNameToPos.Clear();
        featureHangPoint?.MappingUVtoPosition(markPoint, ref mapNameToPos);
    }

    /// <summary>
    /// The list itself must not be null; an empty one hangs nothing and keeps what is worn.
    /// </summary>
    public void SetFaceOrnaments(List<SceneObject> ornaments)
    {
        // Those worn already stay where they are.
        items = [.. (items ?? []).Where(i => i != null && !ornaments.Contains(i)), .. ornaments];
        if (featureHangPoint == null || mRootSkinnedMeshRenderer == null)
            return;
        featureHangPoint.MappingUVtoPosition(mRootSkinnedMeshRenderer, ref mapNameToPos);
        // Only the given ornaments are hung. With A and B worn, a call with B and C remembers A, B
        // and C but hangs just B and C.
        featureHangPoint.HangPointsByMesh(mRootSkinnedMeshRenderer, [.. ornaments], mRootTransform, mapNameToPos);
    }

    public void RemapUV()
    {
        if (items is not { Length: > 0 } || featureHangPoint == null || mRootSkinnedMeshRenderer == null)
            return;
        featureHangPoint.MappingUVtoPosition(mRootSkinnedMeshRenderer, ref mapNameToPos);
        featureHangPoint.ResetDiffPos(mRootSkinnedMeshRenderer, items, mapNameToPos);
    }

    public void Release()
    {
        // Disposes the feature that the body controller handed out. Afterwards RemapUV returns
        // early until Init has run again and ornaments are set.
        featureHangPoint?.Dispose();
        featureHangPoint = null;
        mRootSkinnedMeshRenderer = null;
        mRootTransform = null;
        items = null;
        mapNameToPos = null;
    }
}
