/*
 * Loads animation assets for the avatar, one group per asset id, and reports to those who asked.
 * AddSkillGroup registers a group and starts the load; OnLoaded binds the model, or drops it if
 * nobody wants it any more, and ends the wait. The callbacks are only queued at that point and run
 * when CheckAddSkillGroupCompleteCallBacks is called, so that method has to be called regularly.
 * The remaining methods look up, show, hide or remove groups by asset id.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// Animation assets: loading them, and telling who waits.
public partial class CM_AvatarSkillPlayController
{
    /// <summary>
    /// The first list collects and the second is being worked through; they swap roles, so neither
    /// changes while it is iterated.
    /// </summary>
    List<(int SkinId, Action<SkinDressPartModel> Callback)> addSkillGroupCompleteCallBacks = [], invokeCompleteCallBacks = [];

    /// <summary>
    /// Loads an animation, or shows it again. The callback comes with a later update, with null when it can't be had or was removed meanwhile.
    /// </summary>
    public void AddSkillGroup(string assetId, Action<SkinDressPartModel> onCallBack = null, int skinId = 0, bool showStatic = true)
    {
        if (IsGone)
            return;
        if (data.GetDTSkillAnimGroup(assetId) is { } known)
        {
            // Uses the id under which the group was first loaded, not the skinId argument, because
            // the model is looked up by it later.
            void Tell() => AddSkillGroupCompleteCallBacks(known.skinId, onCallBack);
            if (known.IsLoading)
            {
                known.Await(Tell);
                return;
            }
            if (known._entity != null)
            {
                known.Show();
                Tell();
                return;
            }
            // The group is known but its model has gone. It must be removed before loading afresh,
            // since adding the same key again would throw.
            data.RemoveSkillGraphGroup(assetId);
        }
        if (skinId == 0)
            skinId = SkinIdGenerator.GenId();
        var group = new DT_SkillAnimGroupAvatar(skinId, assetId);
        // Registered before the load starts, so a second request finds the group and waits, and
        // OnLoaded can recognise it.
        data.skillAnimGroup.Add(assetId, group);
        group.BeginLoad(() => AddSkillGroupCompleteCallBacks(skinId, onCallBack));
        SkinEntityMgr.Instance.Create<SkinDressPartModel>(skinId, AssetUtility.LoadAssetItemResourcePath(assetId), PoolType.AnimState, false, E_ResLoadType.Async, model => OnLoaded(group, model, showStatic), true, 0);
    }

    void OnLoaded(DT_SkillAnimGroupAvatar group, SkinDressPartModel model, bool showStatic)
    {
        // Compares the group itself, not just its id. If the asset was removed and requested again
        // during the load, the first model belongs to the old group and is not taken for the new
        // one.
        bool isWanted = !IsGone && data.GetDTSkillAnimGroup(group.assetId) == group;
        if (model == null)
        {
            if (!isWanted)
                return;
            // Whoever asks next tries again.
            data.skillAnimGroup.Remove(group.assetId);
            // Set before EndLoad, so that whoever it wakes can see the failure.
            group.HasFailed = true;
            group.EndLoad();
            return;
        }
        if (!isWanted)
        {
            model.SetDead(0, -1);
            return;
        }
        DoInit();
        // Binding is finished before EndLoad, so those who waited find the timelines ready. The
        // callbacks queued by AddSkillGroup run later still, after the static objects below have
        // been shown or hidden.
        group.Bind();
        data.BindGroupTimeline(group);
        group.EndLoad();
        foreach (string nodeId in NodesOf(group.assetId))
            ShowSkillTimelineStatic(nodeId, showStatic);
    }

    public void AddSkillGroupCompleteCallBacks(int skinId, Action<SkinDressPartModel> callback) => addSkillGroupCompleteCallBacks.Add((skinId, callback));

    public void CheckAddSkillGroupCompleteCallBacks()
    {
        if (addSkillGroupCompleteCallBacks.Count == 0)
            return;
        // What the callbacks add waits for the next time.
        (addSkillGroupCompleteCallBacks, invokeCompleteCallBacks) = (invokeCompleteCallBacks, addSkillGroupCompleteCallBacks);
        // Each call has its own try, so one that throws neither keeps the others from being told
        // nor skips the Clear below.
        foreach (var (id, callback) in invokeCompleteCallBacks)
            try
            {
                // The model is looked up now, not when the callback was queued, so one that has
                // died in between is reported as null.
                callback?.Invoke(SkinEntityMgr.Instance.GetEntity(id) is SkinDressPartModel { State: E_EntityState.Alive } model && model != null ? model : null);
            }
            catch (Exception e)
            {
                Log.Exception(e, "an animation has loaded");
            }
        // This list collects new entries after the next swap; anything left in it would be called
        // again.
        invokeCompleteCallBacks.Clear();
    }

    public void CreateSkillGraphGroup(string assetId, Action<SkillGraphGroup> callBack)
    {
        if (IsGone || string.IsNullOrEmpty(assetId))
            return;
        // A group that is already loaded is handed over at once, within this call; otherwise the
        // callback comes with a later update, and not at all if loading fails.
        if (data.GetDTSkillAnimGroup(assetId) is { IsLoading: false } group)
            callBack?.Invoke(group.skillGraphGroup);
        else
            AddSkillGroup(assetId, model =>
            {
                if (model != null)
                    callBack?.Invoke(data.GetSkillGraphGroup(assetId));
            });
    }

    /// <summary>
    /// An asset without a configuration or graphs gives an empty sequence, so callers can loop
    /// without a check.
    /// </summary>
    static IEnumerable<GraphData> GraphsOf(string assetId) => AssetConfig<AssetConfArtItem>.Get(assetId)?.Graphs ?? [];

    static IEnumerable<string> NodesOf(string assetId) => GraphsOf(assetId).SelectMany(g => g.Nodes).Select(n => n.NodeId);

    public string GetFirstNodeId(string assetID) => GameUtility.GetAssetConfArtFirstNodeId(assetID);

    /// <summary>The animation's loaded model.</summary>
    public SkinEntity GetSkillGraphGroup(string assetId) => data.GetDTSkillAnimGroup(assetId)?._entity;

    public void RemoveSkillGraphGroup(string assetId, bool resetTree = true) => data.RemoveSkillGraphGroup(assetId, resetTree);
    public void RemoveAllSkillGraphGroup(string except = "") => data.RemoveAllSkillGraphGroup(except);
    public void RemoveAllSkillGraphGroup(List<string> exceptList) => data.RemoveAllSkillGraphGroup(exceptList);
    public void HideAllSkillGraphGroup() => data.HideAllSkillGraphGroup();
    public void ShowSkillGraphGroup(string assetId) => data.GetDTSkillAnimGroup(assetId)?.Show();
    public void HideSkillGraphGroup(string assetId) => data.GetDTSkillAnimGroup(assetId)?.Hide();
    public void ReplaceSkillGroup(System.Collections.Generic.OrderedDictionary<string, DT_SkillAnimGroupAbs> group) => data.skillAnimGroup = group;

    /// <summary>
    /// Goes by whether the skill's object is switched on, not by the skill's state, so a paused
    /// animation whose object is active still counts. The timelines must have their skill by then;
    /// a null group gives null.
    /// </summary>
    static SkillTimeline Active(DT_SkillAnimGroupAbs group) =>
        group?.skillGraphGroup.skillGraphs.Values.SelectMany(g => g.skillTimelines.Values).FirstOrDefault(n => n.skill.SceneObject.ActiveSelf);

    public List<string> GetPlayingSkillGraphGroupAssetIDList() => [.. data.skillAnimGroup.Values.Where(g => Active(g) != null).Select(g => g.assetId).Distinct()];

    /// <summary>
    /// An empty string stands for both an unknown asset and one with no active node.
    /// </summary>
    public string GetPlayingSkillGraphGroupNodeId(string assetID) => Active(data.GetDTSkillAnimGroup(assetID))?.nodeId ?? "";
}
