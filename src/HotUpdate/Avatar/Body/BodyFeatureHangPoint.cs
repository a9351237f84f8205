/*
 * Attaches items to places on a skinned body so that they follow the skin. MappingUVtoPosition
 * comes first: it bakes the mark mesh in its present shape and fills the caller's map from place
 * name to position. HangPointsByMesh looks items up there by the end of their names, puts them in
 * place and replaces their rigid renderers with skinned ones. When the places have moved, the
 * caller refills the map and ResetDiffPos moves the items and renews their bind poses. The
 * HangPoint overloads stand apart and just parent one object to another.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

/// <summary>
/// Hangs small things on the skin. A mark mesh holds a tiny triangle for each place; its mean u, times 100, is the place's name.
/// Places are kept as the triangle's centre and, in w, its first corner's number.
/// </summary>
public interface IBodyFeatureHangPoint : IBodyFeature
{
    void HangPointsByMesh(SkinnedRenderer skinnedMeshRenderer, SceneObject[] items, Transform transform, Dictionary<string, Vector4> mapNameToPos);
    void ResetDiffPos(SkinnedRenderer skinnedMeshRenderer, SceneObject[] items, Dictionary<string, Vector4> mapNameToPos);
    void MappingUVtoPosition(SkinnedRenderer skinnedMeshRenderer, ref Dictionary<string, Vector4> mapNameToPos);
    void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, Vector3 localRotation, Vector3 localScale, bool isClearChildrenInHangPoint);
    void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, bool isClearChildrenInHangPoint);
    void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, Vector3 localRotation, bool isClearChildrenInHangPoint);
    void HangPoint(SceneObject hangPoint, SceneObject obj, bool isClearChildrenInHangPoint);
}

public class BodyFeatureHangPoint : IBodyFeatureHangPoint
{
    /// <summary>
    /// A corner's weight names four bones, so a hung mesh gets four bones and four bind poses.
    /// </summary>
    const int BonesOfAPlace = 4;

    /// <summary>
    /// Place names worked out so far. An item that is renamed later keeps the place of its first
    /// name.
    /// </summary>
    Dictionary<SceneObject, string> mDicMapping_ObjName = [];
    /// <summary>
    /// Scratch mesh that each bake overwrites. It is null after Dispose, which the methods working
    /// with the map take as a sign to do nothing.
    /// </summary>
    Mesh mMeshBase = new();

    public virtual void MappingUVtoPosition(SkinnedRenderer skinnedMeshRenderer, ref Dictionary<string, Vector4> mapNameToPos)
    {
        if (mapNameToPos == null || mMeshBase == null)
            return;
        mapNameToPos.Clear();
        skinnedMeshRenderer.Bake(mMeshBase);
        var (at, uv) = (mMeshBase.Data.Positions, mMeshBase.Data.Uv);
        foreach (var corners in mMeshBase.Data.Submeshes)
            for (int i = 0; i + 2 < corners.Length; i += 3)
            {
                int a = corners[i], b = corners[i + 1], c = corners[i + 2];
                // A mean u of 0.123 gives the key 012. The corner number travels in w as a float,
                // which is exact up to 16,777,216. If two triangles yield the same name, the later
                // one replaces the earlier.
                mapNameToPos[PlaceName((uv[a].X + uv[b].X + uv[c].X) / 3)] = new(BodyUtils.CalculateTriangleCenter(at[a], at[b], at[c]), a);
            }
    }

    /// <summary>
    /// Rounds to two decimals and drops the point, so 0.05 gives 005 and 1.2 gives 120. A half goes
    /// to the even digit: 0.125 becomes 012. The invariant culture guarantees the point that
    /// Replace looks for.
    /// </summary>
    static string PlaceName(float u) => Math.Round((decimal)u, 2, MidpointRounding.ToEven).ToString("0.00", CultureInfo.InvariantCulture).Replace(".", "");

    string PlaceOf(SceneObject item)
    {
        if (!mDicMapping_ObjName.TryGetValue(item, out string place))
        {
            // ring_012_mod becomes ring_012 and then 012. Without an underscore LastIndexOf gives
            // -1, and the whole name is the place.
            string name = item.Name.Replace("_mod", "");
            mDicMapping_ObjName.Add(item, place = name[(name.LastIndexOf('_') + 1)..]);
        }
        return place;
    }

    static void Put(SceneObject item, Vector4 place)
    {
        item.Transform.LocalPosition = place.AsVector3();
        item.Transform.LocalRotation = Quaternion.Identity;
        item.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// The product takes a point from the item's space to the world and on into the bone's space.
    /// It uses the item's present world matrix, so Put has to come first. A missing bone gets an
    /// all-zero matrix.
    /// </summary>
    static Matrix4x4[] BindPoses(SceneObject item, Transform[] bones)
    {
        var poses = new Matrix4x4[BonesOfAPlace];
        for (int i = 0; i < BonesOfAPlace; i++)
            poses[i] = bones[i] == null ? default : item.Transform.LocalToWorld * bones[i].WorldToLocal;
        return poses;
    }

    public virtual void HangPointsByMesh(SkinnedRenderer skinnedMeshRenderer, SceneObject[] items, Transform transform, Dictionary<string, Vector4> mapNameToPos)
    {
        if (mapNameToPos == null || items is not { Length: > 0 } || mMeshBase == null)
            return;
        // Indexed by the corner numbers kept in the map, so the renderer must be the one the map
        // was made from, with its corners in the same order.
        var weights = skinnedMeshRenderer.Mesh.Data.Weights;
        foreach (var item in items)
        {
            if (item == null || !mapNameToPos.TryGetValue(PlaceOf(item), out var place))
                continue;
            Put(item, place);
            var weight = weights[(int)place.W];
            var all = skinnedMeshRenderer.Bones;
            // Picked out before the indices are overwritten. With indices 17, 4, 0, 0 the list
            // holds the body's bones 17, 4, 0 and 0, and the indices then become 0 to 3 to point
            // into this short list. The amounts of weight stay as they were.
            Transform[] bones = [all[weight.Bone0], all[weight.Bone1], all[weight.Bone2], all[weight.Bone3]];
            (weight.Bone0, weight.Bone1, weight.Bone2, weight.Bone3) = (0, 1, 2, 3);
            var poses = BindPoses(item, bones);
            // Renderers whose name ends in LOD2 stay rigid and move just with the item's own
            // transform.
            foreach (var rigid in item.GetAllInChildren<MeshRenderer>())
                if (!rigid.Name.EndsWith("LOD2", StringComparison.Ordinal) && rigid.Mesh != null)
                    Soften(item, rigid, bones, poses, weight);
        }
    }

    /// <summary>Moves with the marked corner from now on, and keeps its shape.</summary>
    static void Soften(SceneObject item, MeshRenderer rigid, Transform[] bones, Matrix4x4[] poses, BoneWeight weight)
    {
        // The materials, the mesh data and the enabled state are read first, because the rigid
        // renderer is destroyed before the skinned one is added to the same object.
        var holder = rigid.SceneObject;
        var materials = BodyUtils.CloneMaterial(rigid.SharedMaterials);
        bool enabled = rigid.Enabled;
        var from = rigid.Mesh.Data;
        var weights = new BoneWeight[from.Positions.Length];
        Array.Fill(weights, weight);
        // The mesh lies in the space of its own object, which may stand off the item.
        var toItem = holder.Transform.LocalToWorld * item.Transform.WorldToLocal;
        EngineObject.DestroyNow(rigid);
        var soft = holder.Add<SkinnedRenderer>();
        soft.Bones = bones;
        soft.RootBone = bones[0];
        soft.SharedMaterials = materials;
        // A new mesh leaves the one the rigid renderer used as it was. Positions and normals go
        // over into the item's space because the bind poses start from there. Normals are brought
        // back to length 1, since the matrix may hold a scale.
        soft.Mesh = new Mesh(new MeshData
        {
            Name = from.Name,
            Positions = Array.ConvertAll(from.Positions, p => Vector3.Transform(p, toItem)),
            Normals = Array.ConvertAll(from.Normals, n => Vector3.Normalize(Vector3.TransformNormal(n, toItem))),
            Uv = from.Uv,
            Uv2 = from.Uv2,
            Colors = from.Colors,
            Submeshes = [.. from.Submeshes],
            Weights = weights,
            BindPoses = poses,
        });
        soft.Enabled = enabled;
        // Hands the replacement to the quality component, as the renderer it stands for no longer
        // exists.
        if (item.Get<QualityComponent>() is { } quality)
            quality.UpdateLodRender(soft);
    }

    /// <summary>
    /// Bones and weights stay those chosen when the item was hung. Only its position and the bind
    /// poses are worked out anew, from the map and the bones' present pose.
    /// </summary>
    public virtual void ResetDiffPos(SkinnedRenderer skinnedMeshRenderer, SceneObject[] items, Dictionary<string, Vector4> mapNameToPos)
    {
        if (mapNameToPos == null || items is not { Length: > 0 } || mMeshBase == null)
            return;
        foreach (var item in items)
        {
            if (item == null || !mapNameToPos.TryGetValue(PlaceOf(item), out var place))
                continue;
            Put(item, place);
            foreach (var renderer in item.GetAllInChildren<SkinnedRenderer>())
            {
                // BindPoses reads four entries, so a shorter list would be read past its end.
                if (renderer.Bones.Length < BonesOfAPlace)
                {
                    Log.Warning("IBodyFeatureHangPoint, renderer.bones.Length < 4, renderer name : " + renderer.Name);
                    continue;
                }
                if (renderer.Mesh == null)
                    continue;
                renderer.Mesh.Data.BindPoses = BindPoses(item, renderer.Bones);
                // The bind poses were replaced inside the mesh's data, so the mesh has to be told.
                renderer.Mesh.Changed();
            }
        }
    }

    public virtual void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, Vector3 localRotation, Vector3 localScale, bool isClearChildrenInHangPoint)
    {
        // Clearing comes before parenting; the other way round obj would be among the children
        // deleted.
        if (isClearChildrenInHangPoint)
            BodyUtils.DeleteChildren(hangPoint.Transform);
        obj.Transform.SetParent(hangPoint.Transform);
        // Local values count from the parent, so they are set after SetParent.
        obj.Transform.LocalPosition = localPosition;
        obj.Transform.LocalEuler = localRotation;
        obj.Transform.LocalScale = localScale;
    }

    public virtual void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, bool isClearChildrenInHangPoint) =>
        HangPoint(hangPoint, obj, localPosition, Vector3.Zero, Vector3.One, isClearChildrenInHangPoint);

    public virtual void HangPoint(SceneObject hangPoint, SceneObject obj, Vector3 localPosition, Vector3 localRotation, bool isClearChildrenInHangPoint) =>
        HangPoint(hangPoint, obj, localPosition, localRotation, Vector3.One, isClearChildrenInHangPoint);

    public virtual void HangPoint(SceneObject hangPoint, SceneObject obj, bool isClearChildrenInHangPoint) =>
        HangPoint(hangPoint, obj, Vector3.Zero, Vector3.Zero, Vector3.One, isClearChildrenInHangPoint);

    /// <summary>
    /// Both fields can go together, because PlaceOf, which needs the name table, is reached only
    /// after a check of mMeshBase. The HangPoint overloads use neither field and work on.
    /// </summary>
    public virtual void Dispose()
    {
        mDicMapping_ObjName = null;
        EngineObject.DestroyNow(mMeshBase);
        mMeshBase = null;
    }
}
