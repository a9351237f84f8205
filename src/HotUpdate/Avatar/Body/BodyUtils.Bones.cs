/*
 * Moves skinned clothes onto an avatar's skeleton by looking up bones by name. This goes in two
 * steps, where SaveBones notes the names and the longer BindBones later turns them into the
 * skeleton's bones, or in one step with the shorter BindBones, which reads the names from the
 * bones in place. For the two steps the target must give the same renderers in the same order both
 * times, since root bones are paired by position.
 */
using System;
using System.Collections.Generic;

// Clothes are made for bones of the same names: here they get the avatar's.
public static partial class BodyUtils
{
    public static void SaveBones(SceneObject target, AvatarModelController skeleton, ref Dictionary<SkinnedRenderer, List<string>> boneMapping, ref List<string> rootBoneMapping)
    {
        var renderers = target.GetAllInChildren<SkinnedRenderer>(true);
        // Tables passed in are added to, not emptied. Names saved twice for one renderer would no
        // longer match its bone count, and BindBones would refuse it.
        boneMapping ??= new(renderers.Count);
        rootBoneMapping ??= new(renderers.Count);
        foreach (var renderer in renderers)
        {
            if (!boneMapping.TryGetValue(renderer, out var names))
                boneMapping.Add(renderer, names = new(renderer.Bones.Length));
            // An empty name keeps the place of a bone that is null or that the skeleton lacks. The
            // mesh's weights refer to bones by index, so the list must stay as long as the array
            // and in its order.
            foreach (var bone in renderer.Bones)
                names.Add(bone != null && skeleton.GetBone(bone.Name) is { } own && own != null ? own.Name : "");
            if (renderer.RootBone != null)
                rootBoneMapping.Add(renderer.RootBone.Name);
        }
    }

    public static void BindBones(SceneObject target, Transform defaultRootBone, AvatarModelController skeleton, Dictionary<SkinnedRenderer, List<string>> boneMapping, List<string> rootBoneMapping)
    {
        var renderers = target.GetAllInChildren<SkinnedRenderer>(true);
        // Root names carry no renderer with them, only a position, so with unequal counts nothing
        // is bound at all. The later checks skip just the one renderer.
        if (rootBoneMapping.Count != renderers.Count)
        {
            YLog.Error("rootBoneMapping count is not equal to skinnedMeshRenderers count");
            return;
        }
        for (int i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (renderer.Bones is not { Length: > 0 })
                YLog.Error("bones is null or bone count =0");
            else if (!boneMapping.TryGetValue(renderer, out var names))
                YLog.Error("can not find renderer in boneMapping");
            else if (names.Count != renderer.Bones.Length)
                YLog.Error("bones count is not equal");
            else
            {
                renderer.Bones = [.. names.ConvertAll(skeleton.GetBone)];
                renderer.RootBone = string.IsNullOrEmpty(rootBoneMapping[i]) ? defaultRootBone : skeleton.GetBone(rootBoneMapping[i]);
            }
        }
    }

    /// <summary>By the names of the bones it has now.</summary>
    public static void BindBones(SceneObject target, Transform defaultRootBone, AvatarModelController skeleton)
    {
        foreach (var renderer in target.GetAllInChildren<SkinnedRenderer>(true))
        {
            if (renderer.Bones is not { Length: > 0 })
                continue;
            // A bone the skeleton doesn't have, such as one that only the garment uses, stays
            // bound as it was. The array keeps its length and order for the sake of the weights'
            // indices.
            renderer.Bones = Array.ConvertAll(renderer.Bones, b => b != null && skeleton.GetBone(b.Name) is { } own && own != null ? own : b);
            renderer.RootBone = renderer.RootBone == null || renderer.RootBone.Name == "" ? defaultRootBone : skeleton.GetBone(renderer.RootBone.Name);
        }
    }
}
