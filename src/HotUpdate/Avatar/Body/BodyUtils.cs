/*
 * Builds, copies, searches and clears scene objects and their meshes, and does a little arithmetic
 * for ranges and texture coordinates. The helpers share no state, so they can be called in
 * whatever order suits the caller. The two renderer copies run through the same steps: CloneHolder
 * makes an object beside the source and turns the source renderer off, CloneMesh bakes the present
 * shape, and CloneMaterial gives the copy materials of its own.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Small operations on bodies, their meshes and scene objects.</summary>
public static partial class BodyUtils
{
    /// <summary>Ramps a value over game time: tells how much is done, and the value. Ends with (1, to).</summary>
    public static IEnumerator FromToByDuration(float from, float to, float duration, Action<float, float> callback)
    {
        // With a duration of 2 and steps of 0.5 the callback gets 0, 0.25, 0.5, 0.75 and 1, then
        // the closing call. Real steps seldom land on the end exactly, so that last call is what
        // guarantees the final value. A duration of zero or less goes straight to it without
        // waiting a frame.
        if (duration > 0)
            for (float elapsed = 0; elapsed <= duration; elapsed += Time.SmoothDelta)
            {
                float part = elapsed / duration;
                callback(part, from + part * (to - from));
                yield return null;
            }
        callback(1, to);
    }

    /// <summary>Of a rectangle measured from the upper left corner: what places a picture into it.</summary>
    public static (Vector2 Scale, Vector2 Offset) startEndUVConvertToScaleOffset(Vector2 startUV, Vector2 endUV)
    {
        // The corners (0.25, 0) and (0.75, 0.5) give scale (2, 2) and offset (-0.5, -1). Texture v
        // runs upwards, so this rectangle covers v from 0.5 to 1, and 0.5 * 2 - 1 = 0 while 1 * 2
        // - 1 = 1. The corners must differ on both axes, or the scale becomes infinite.
        var scale = Vector2.One / (endUV - startUV);
        return (scale, new(-startUV.X * scale.X, (endUV.Y - 1) * scale.Y));
    }

    public static Vector3 CalculateTriangleCenter(Vector3 a, Vector3 b, Vector3 c) => (a + b + c) / 3;

    public static SceneObject CreateGameObject(string name, Transform parent, SceneObject source, Vector3 localPosition, Quaternion localRotation, Vector3 localScale)
    {
        var made = source == null ? new SceneObject() : EngineObject.Instantiate(source);
        if (!string.IsNullOrEmpty(name))
            made.Name = name;
        if (parent != null)
            made.Transform.SetParent(parent, false);
        // Set after the parent, so that the values count relative to it.
        made.Transform.LocalPosition = localPosition;
        made.Transform.LocalRotation = localRotation;
        made.Transform.LocalScale = localScale;
        return made;
    }

    public static SceneObject CreateGameObject(string name, Transform parent = null, SceneObject source = null) =>
        CreateGameObject(name, parent, source, Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// The copy can be recoloured without touching the source. Null entries stay null to keep the
    /// slots in order; the array itself must not be null, as ConvertAll throws then.
    /// </summary>
    public static Material[] CloneMaterial(Material[] materials) => Array.ConvertAll(materials, m => m == null ? null : new Material(m));

    /// <summary>Its present shape.</summary>
    public static Mesh CloneMesh(SkinnedRenderer renderer)
    {
        if (renderer == null)
            return null;
        var mesh = new Mesh();
        renderer.Bake(mesh);
        return mesh;
    }

    /// <summary>A copy in its present shape, in place of the source, which is switched off.</summary>
    public static SkinnedRenderer CloneSkinMeshRenderer(SkinnedRenderer source)
    {
        if (source == null)
            return null;
        var copy = CloneHolder(source).Add<SkinnedRenderer>();
        copy.Bones = source.Bones;
        copy.RootBone = source.RootBone;
        copy.SharedMaterials = CloneMaterial(source.SharedMaterials);
        var mesh = CloneMesh(source);
        var from = source.Mesh.Data;
        // The baked vertices already stand in the present pose, so the source's own bind poses
        // would bend them a second time. These go from the copy's space through the world into
        // each bone's space as it is now, which leaves the mesh unchanged until a bone moves. A
        // null bone still gets an entry, so that the poses stay in step with Bones.
        mesh.Data.BindPoses = Array.ConvertAll(source.Bones, b => b == null ? default : copy.Transform.LocalToWorld * b.WorldToLocal);
        // The weights can be taken over because the copy uses the same bones in the same order.
        mesh.Data.Weights = from.Weights;
        mesh.Changed();
        copy.Mesh = mesh;
        return copy;
    }

    public static T CloneSkinMeshRenderer<T>(SkinnedRenderer source) where T : Renderer
    {
        if (source == null)
            return null;
        if (typeof(T) == typeof(SkinnedRenderer))
            return CloneSkinMeshRenderer(source) as T;
        // Decided before CloneHolder runs, so that a type that can't be made doesn't leave the
        // source switched off.
        if (typeof(T) != typeof(MeshRenderer))
            return null;
        // This copy has no bones: it stays frozen in the shape the source had at the call.
        var copy = CloneHolder(source).Add<MeshRenderer>();
        copy.Mesh = CloneMesh(source);
        copy.SharedMaterials = CloneMaterial(source.SharedMaterials);
        return copy as T;
    }

    static SceneObject CloneHolder(SkinnedRenderer source)
    {
        // The object is switched on and only its renderer off, so an inactive source becomes
        // active here, and whatever else hangs on it keeps working.
        source.SceneObject.SetActive(true);
        source.Enabled = false;
        var t = source.Transform;
        return CreateGameObject(source.Name + " (clone mesh)", t.Parent, null, t.LocalPosition, t.LocalRotation, t.LocalScale);
    }

    public static T[] ConvertRenderer<T>(Renderer[] renderers) where T : Renderer => Array.ConvertAll(renderers, r => (T)r);

    public static void DeleteChildren(Transform transform)
    {
        // Counts on Destroy leaving the children in place until the loop is over. If they went at
        // once, as with DestroyNow, the indices would shift and every second child would be
        // missed.
        for (int i = 0; i < transform.ChildCount; i++)
            EngineObject.Destroy(transform.GetChild(i).SceneObject);
    }

    public static bool DeleteMono<T>(SceneObject o) where T : Component
    {
        var old = o.Get<T>();
        EngineObject.DestroyNow(old);
        // The pattern looks at the reference alone and ignores an overloaded comparison, so a
        // component that was just destroyed still counts as found.
        return old is not null;
    }

    public static T GetOrAddMono<T>(SceneObject o, bool isDeleteOld = false) where T : Component
    {
        // The old component has to be gone at once, or GetOrAdd would find it and hand it back.
        if (isDeleteOld)
            DeleteMono<T>(o);
        return o.GetOrAdd<T>();
    }

    public static Transform FindBone(SkinnedRenderer renderer, string name) => Array.Find(renderer.Bones, b => b != null && b.Name == name);

    /// <summary>
    /// Looks only among bones that renderers are bound to, so a transform no mesh uses is not
    /// found. The first renderer with a match decides.
    /// </summary>
    public static Transform FindBone(SceneObject o, string name)
    {
        foreach (var renderer in o.GetAllInChildren<SkinnedRenderer>())
            if (FindBone(renderer, name) is { } bone)
                return bone;
        return null;
    }

    /// <summary>
    /// Disposes the items that can be disposed and empties the list in place, so whoever else holds
    /// the same list sees it empty too. A null list is accepted.
    /// </summary>
    public static void GC<T>(ref List<T> list)
    {
        foreach (var item in list ?? [])
            (item as IDisposable)?.Dispose();
        list?.Clear();
    }

    /// <summary>
    /// Only the values are disposed; keys are just dropped.
    /// </summary>
    public static void GC<TKey, TValue>(ref Dictionary<TKey, TValue> table)
    {
        foreach (var item in table?.Values ?? new([]))
            (item as IDisposable)?.Dispose();
        table?.Clear();
    }

    /// <summary>
    /// Clears the caller's variable in either case. Without isUnloadAsset the object itself lives
    /// on, and other references to it stay usable.
    /// </summary>
    public static void GC<T>(ref T o, bool isUnloadAsset) where T : EngineObject
    {
        if (isUnloadAsset)
            EngineObject.DestroyNow(o);
        o = null;
    }

    public static string Tip<T>(string text) => typeof(T).FullName + "::" + text;

    /// <summary>From one range to another; doesn't clamp.</summary>
    public static float ClampValue(float O_max, float O_min, float N_max, float N_min, float O_value) => (N_max - N_min) / (O_max - O_min) * (O_value - O_min) + N_min;

    public static SceneObject CreateTestSphere(Vector3 localPosition, float scale, Color color, Transform parent, string name)
    {
        var made = CreateGameObject(string.IsNullOrEmpty(name) ? "Sphere" : name, parent, null, localPosition, Quaternion.Identity, new(scale));
        var renderer = made.Add<MeshRenderer>();
        renderer.Mesh = Primitives.Sphere();
        renderer.SharedMaterial = new Material(Shader.Find("Lit"));
        renderer.Material.SetColor("_BaseColor", color);
        return made;
    }

    public static void SaveAssetInEditor(Mesh mesh, string path) { }
}
