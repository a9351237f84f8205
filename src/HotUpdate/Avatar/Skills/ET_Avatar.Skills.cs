/*
 * Forwards the avatar's animation calls to its CM_AvatarSkillPlayController. Playing by node id
 * and pausing first ask IsDressed and do nothing but log an error while the outfit isn't ready;
 * playing by asset id has no such check and runs DoInit instead. Timelines are addressed by node
 * id, graphs by their own id or that of their asset.
 */
using System.Collections.Generic;

// Its animations, in one call each.
public partial class ET_Avatar
{
    CM_AvatarSkillPlayController Skills => RequireCom<CM_AvatarSkillPlayController>();

    public SkillTimeline PlaySkillTimeline(string assetId, string nodeId, bool reset, int loopCount, float blendTime, float offsetTime, float speed)
    {
        Skills.DoInit();
        Skills.PlaySkillTimeline(assetId, nodeId, reset, loopCount, blendTime, offsetTime, speed);
        // The timeline is looked up by its node id after the play call, whose own result isn't
        // used here.
        return GetSkillTimeline(nodeId);
    }

    public SkillTimeline PlaySkillTimeline(string nodeId, bool stopFirst, bool reset, int loopCount, float blendTime, float offsetTime, float speed, bool isMirror)
    {
        if (!IsDressed())
            return null;
        // Stops this same node and resets its tree before it is played anew; other nodes aren't
        // touched by this call.
        if (stopFirst)
            StopSkillTimeline(nodeId, true);
        return Skills.PlaySkillTimeline(nodeId, reset, loopCount, blendTime, offsetTime, true, speed, isMirror);
    }

    bool IsDressed()
    {
        // The pattern also fails for a null DressUp, so a missing outfit counts as not dressed.
        if (DressUp is { CanMove: true })
            return true;
        YLog.Error("duress not complete,use GetCom<CM_DressUp>().onDressUpComplete callback");
        return false;
    }

    public void PauseSkillTimeline(string nodeId)
    {
        if (IsDressed())
            Skills.PauseSkillTimeline(nodeId);
    }

    public void ResumeSkillTimeline(string nodeId) => Skills.ResumeSkillTimeline(nodeId);
    public void StepUpdateSkillTimeline(string nodeId, float deltaTime, bool reset) => Skills.StepUpdateSkillTimeline(nodeId, deltaTime, reset);
    public SkillTimeline GetSkillTimeline(string nodeId) => Skills.GetSkillTimeline(nodeId);

    /// <param name="nodeId">"0" for the animation's first one.</param>
    public SkillTimeline GetSkillTimeline(string assetid, string nodeId) => GetSkillTimeline(nodeId == "0" ? GameUtility.GetAssetConfArtFirstNodeId(assetid) : nodeId);

    public void StopSkillTimeline(string nodeId, bool resetTree) => Skills.StopSkillTimeline(nodeId, resetTree);
    public void StopAllSkillTimeline(bool resetTree = true, string except = "", bool includeFurniture = true, bool show = false) => Skills.StopAllSkillTimeline(resetTree, except, includeFurniture, show);
    public void RemoveSkillGraphGroup(string assetId) => Skills.RemoveSkillGraphGroup(assetId);
    public void RemoveAllSkillGraphGroup(string except = "") => Skills.RemoveAllSkillGraphGroup(except);
    public void RemoveAllSkillGraphGroup(List<string> exceptList) => Skills.RemoveAllSkillGraphGroup(exceptList);
    public void HideAllSkillGraphGroup() => Skills.HideAllSkillGraphGroup();
    public void RemoveSkillGraph(string graphId) => Skills.RemoveGraph(graphId);
    public void RemoveSkillGraph(SkillGraph graph) => Skills.RemoveGraph(graph);

    void StopAnimations()
    {
        // Uses GetCom with a null check, unlike the Skills property, so an avatar without a player
        // skips this step and still has its sequence stopped.
        GetCom<CM_AvatarSkillPlayController>()?.StopAllSkillTimeline(show: true);
        StopSequenceSkillTimeline();
    }
}
