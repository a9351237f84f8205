/*
 * Puts nudge effects into the scene from fixed prefab paths. A caller picks a send effect by
 * index, or asks for the receive effect; both end in Create, which loads synchronously and hangs
 * the result under the given transform.
 */
using System;
using System.Numerics;

/// <summary>Makes the effects of a nudge.</summary>
public class WhatsUpEffectLoader : Singleton<WhatsUpEffectLoader>
{
    const string Folder = "Assets/LocalShare/ExportBundle/ab_effect/ab_effect_3dui/default/prefab/";

    readonly string[] SendEffectPathList = [Folder + "vfx_UI_xzgm1_001.prefab", Folder + "vfx_UI_xzgm2_001.prefab", Folder + "vfx_UI_xzgm3_001.prefab"];
    readonly string receiveEffectPath = Folder + "vfx_UI_xzgm1v1_001.prefab";

    public int GetSendEffectCount() => SendEffectPathList.Length;

    public SceneObject CreateOneSendEffect(int index, Transform parentTransform)
    {
        // With three paths, 0 to 2 pass and 3 throws; GetSendEffectCount gives callers the limit.
        if (index < 0 || index >= GetSendEffectCount())
            throw new ArgumentException($"Index invalid,index={index} can not be less than -1 || can not be greater than {GetSendEffectCount()}");
        return Create(SendEffectPathList[index], parentTransform);
    }

    public SceneObject CreateOneReceiveEffect(Transform parentTransform) => Create(receiveEffectPath, parentTransform);

    /// <summary>
    /// Null when nothing could be made, so callers have to check.
    /// </summary>
    static SceneObject Create(string path, Transform parent)
    {
        var made = ResourcesMgr.InstantiateSync(path);
        if (made == null)
            return null;
        // The local pose is set after the parent, so whatever pose the prefab was saved with, the
        // effect sits exactly on its parent.
        made.Transform.SetParent(parent, false);
        (made.Transform.LocalPosition, made.Transform.LocalScale, made.Transform.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
        return made;
    }
}
