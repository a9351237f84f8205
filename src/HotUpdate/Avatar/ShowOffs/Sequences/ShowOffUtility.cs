/*
 * Picks out and compares the skills of show-off sequences, turns a voice's loudness into an
 * animation and its speed, and starts, stops or re-layers what an avatar plays. Timelines are
 * played and stopped through the owner's CM_AvatarSkillPlayController, which each method asks for
 * anew. For a talking animation, CalSkillNodeIndex and CalVoicePlaySpeed give values that fit the
 * nodeIndex and speed of PlayShowOffVoiceRecord.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Framework;

/// <summary>What show-offs and those who build them share.</summary>
public static partial class ShowOffUtility
{
    /// <summary>
    /// The second number is added to normal speed at volume 1, so playback there runs at 2.5, not
    /// 1.5.
    /// </summary>
    public static readonly float animationSwitchVolume = 0.3f, animationMaxSpeed = 1.5f;

    const float Blend = 0.2f;

    /// <summary>
    /// Gives the first match, and null both for a null list and for no match.
    /// </summary>
    public static ShowOffSkillData GetSequenceSkillData(List<ShowOffSkillData> list, SequenceSkillType type) => list?.Find(s => s.type == type);

    public static List<ShowOffSkillData> GetResidentList(List<ShowOffSkillData> list) =>
        [.. list.Where(s => s.type is SequenceSkillType.Resident or SequenceSkillType.Prop)];

    /// <summary>
    /// A resident skill counts in either case; a prop counts only while isPropMaskCheck is false.
    /// </summary>
    public static bool IsResidentMaskSequence(ShowOffSkillData skill, bool isPropMaskCheck) =>
        skill.type == SequenceSkillType.Resident || skill.type == SequenceSkillType.Prop && !isPropMaskCheck;

    /// <summary>
    /// Order matters. The counts are compared first because Zip stops at the shorter list and would
    /// let a mere beginning pass as equal.
    /// </summary>
    public static bool CheckSameSequence(List<ShowOffSkillData> list1, List<ShowOffSkillData> list2) =>
        list1.Count == list2.Count && list1.Zip(list2).All(p => p.First.type == p.Second.type && IsSame(p.First, p.Second));

    /// <summary>
    /// Two nulls are the same, and so are null and a skill whose two ids are both null.
    /// </summary>
    internal static bool IsSame(ShowOffSkillData a, ShowOffSkillData b) => a?.assetId == b?.assetId && a?.nodeId == b?.nodeId;

    /// <summary>The first node for "0" or none.</summary>
    internal static string NodeOf(string assetId, string nodeId) =>
        string.IsNullOrEmpty(nodeId) || nodeId == "0" ? GameUtility.GetAssetConfArtFirstNodeId(assetId) : nodeId;

    /// <summary>
    /// Depends on the order of the skills. String hashes may differ from one run to the next, so
    /// keep this id in memory only.
    /// </summary>
    public static int GeneratePreLoadHandleID(ShowOffSequence sequence, string audioUrl) =>
        (string.Concat(sequence.GetSkillDataList().Select(s => s.assetId)) + audioUrl).GetHashCode();

    public static int CalSkillNodeIndex(float volume) => volume >= animationSwitchVolume ? 1 : 0;

    /// <summary>
    /// Up to 0.3 the speed stays 1. At 0.65, half of the remaining range, it is 1 + 1.5 * 0.35 /
    /// 0.7 = 1.75.
    /// </summary>
    public static float CalVoicePlaySpeed(float volume) =>
        1 + animationMaxSpeed * MathF.Max(volume - animationSwitchVolume, 0) / (1 - animationSwitchVolume);

    /// <summary>Some avatars wait for their show-off at no size.</summary>
    internal static void Show(ET_Entity owner)
    {
        if (owner is ET_Avatar)
            owner.Transform.LocalScale = System.Numerics.Vector3.One;
    }

    public static void CloseAllResident(ShowOffSequence sequence, ET_Entity owner)
    {
        var skills = owner.RequireCom<CM_AvatarSkillPlayController>();
        foreach (var resident in sequence.GetResidentList())
        {
            skills.StopSkillTimeline(resident.nodeId, false);
            resident.End();
        }
    }

    public static void RemoveSkinAnimationTreeLayer(ET_Entity owner, AnimationLayerType layer, bool atOnce)
    {
        // The dress-up, the body, its layer player or the layer itself may be missing; then
        // nothing happens.
        var body = owner.GetCom<CM_DressUp>()?.data.bodyTM;
        var player = body == null ? null : body.Get<SkinPlayerAnimationLayer>();
        if (player != null)
            player.GetSkinAnimationBlendTree((int)layer)?.RemoveFromLayer(atOnce);
    }

    public static void SetSequenceLayer(int skinId, string layer)
    {
        var model = SkinEntityMgr.Instance.GetEntity(skinId);
        if (model != null)
            SetSequenceLayer(model.SceneObject, layer);
    }

    public static void SetSequenceLayer(SceneObject sceneObject, string layer)
    {
        if (sceneObject != null)
            Utility.SetLayer(sceneObject, layer, true);
    }

    public static void CreateDefaultSkillGroup(ET_Entity owner, string assetId, string nodeId, Action<SkillTimeline, int> callback)
    {
        var skills = owner.RequireCom<CM_AvatarSkillPlayController>();
        skills.AddSkillGroup(assetId, model =>
        {
            // The owner may be gone by the time the model arrives. The callback is then never
            // called, so nobody should wait for it.
            if (!owner.data.isDestroy && model != null)
                callback(skills.FindSkillTimeByEqumented(nodeId), model.ID);
        });
    }

    /// <summary>One of the two ways in which an animation talks.</summary>
    public static void PlayShowOffVoiceRecord(bool isNew, ET_Entity owner, string assetId, int nodeIndex, float speed)
    {
        string node = GameUtility.GetAssetConfArtNodeIdFromIndex(assetId, nodeIndex);
        // Leaves before anything is stopped, so what is playing goes on.
        if (string.IsNullOrEmpty(node))
        {
            YLog.Error($"node id:{node} is empty in PlayVoiceTimeline");
            return;
        }
        var skills = owner.RequireCom<CM_AvatarSkillPlayController>();
        // The others are stopped only for a new voice whose node isn't playing yet; the same node
        // again doesn't cut itself off.
        if (isNew && !skills.HasPlayingSkillTimeline(node))
            skills.StopAllSkillTimeline(false, includeFurniture: false);
        // The quiet animation, index 0, ignores the speed it is given.
        skills.PlaySkillTimeline(node, loopCount: 0, blendTime: Blend, checkDressComplete: false, speed: nodeIndex == 0 ? 1 : speed);
    }
}
