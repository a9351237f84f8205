/*
 * Drives one skill found below a model and ties it to its place in a graph. InitSkill has to
 * succeed first, because playing, pausing and updating use the skill unchecked; Stop and Dispose
 * accept that there is none. BindSkillTimeline and SetSkillUnitParams then prepare the tracks,
 * Play starts or continues the skill, and its end is passed on through the events here. The flags
 * isStop and IsAbort tell how it last ended, until the next Play clears them.
 */
using System;
using System.Collections.Generic;
using Framework;

/// <summary>One node of an animation: its skill, and what follows it.</summary>
public class SkillTimeline
{
    const float FirstStep = .0001f;

    public string name, nodeId, timelineName;

    /// <summary>The node that plays after this one; blank for none.</summary>
    public string nextId;

    /// <summary>Cycles, when whoever plays it doesn't say; below 1 for ever.</summary>
    public int loopCount;
    public SkillGraph SkillGraph;

    /// <summary>Slots of the outfit that it hides.</summary>
    public SlotBites nodeMask;
    public Skill skill;
    public SceneObject staticsObj, handlesObj;
    public SkinPlayerAnimationLayer headSkinAnimLayer, bodySkinAnimLayer;

    /// <summary>It belongs to a thing in a room, not to an avatar.</summary>
    public bool isFurnitureAnim { get; set; }

    public Action<SkillTimeline> OnComplete;
    public Action<int> OnSkillTimelineComplete;
    public readonly SafeEvent<SkillTimeline> _OnInnerComplete = new();

    public bool IsAbort { get; set; }
    public bool isStop { get; private set; }

    /// <summary>It is playing.</summary>
    public bool NodeState => skill.State == SkillState.Playing;

    /// <returns>False when the model has no such skill.</returns>
    public bool InitSkill(Transform timeLinesObj, string name)
    {
        if (timeLinesObj == null)
        {
            YLog.Error("timeLinesObj == null in  AnimGraphTimeline::GetSkill {name}");
            return false;
        }
        if (timeLinesObj.Find(name) is not { } found)
        {
            YLog.Error("trans == null in AnimGraphTimeline::GetSkill " + name);
            return false;
        }
        // If the object has no such component, the field is left null and the caller is told by
        // the result.
        skill = found.Get<Skill>();
        if (skill == null)
            return false;
        // The handlers are looked up when the skill ends, not now. One assigned after InitSkill is
        // therefore still heard, and one that Dispose has dropped is not.
        skill.OnComplete = () =>
        {
            OnComplete?.Invoke(this);
            _OnInnerComplete.Invoke(this);
        };
        skill.OnSkillTimeLineComplete = count => OnSkillTimelineComplete?.Invoke(count);
        return true;
    }

    /// <param name="_loopCount">-1 for the node's own.</param>
    /// <param name="isMainData">The first pose waits for the next update.</param>
    public void Play(bool reset = false, int _loopCount = -1, float blendTime = .5f, float offsetTime = -1, float speed = 1, bool isMuted = false, bool updateAtOnce = true, bool isMirror = false, bool isMainData = false)
    {
        skill.SetMirror(isMirror);
        skill.isMuted = isMuted;
        // A paused skill goes on as it was: blendTime, offsetTime and speed are not used, and its
        // loop count changes only if one is given.
        if (IsPaused())
        {
            if (_loopCount != -1)
                skill.SetLoopCount(_loopCount);
            skill.Play(reset);
        }
        else
        {
            // With a loopCount of 3, Play() passes 3 and an explicit count of 1 passes 1.
            skill.Play(_loopCount == -1 ? loopCount : _loopCount, reset, blendTime, offsetTime, speed);
        }
        // Stop returns early while isStop is set, so without this a replayed skill could not be
        // stopped again.
        IsAbort = isStop = false;
        if (staticsObj != null)
            staticsObj.SetActive(true);
        if (handlesObj != null)
            handlesObj.SetActive(true);
        RefreshClothes();
        // A tiny step applies the first pose at once, so that the model doesn't show its former
        // pose until the next update.
        if (updateAtOnce && !isMainData)
            skill.UpdateSkill(FirstStep);
    }

    void RefreshClothes()
    {
        // Only an avatar wears clothes; for another owner, or none, there is nothing to refresh.
        if (skill.owner is ET_Avatar avatar)
            SkillGraphUtility.RefreshAvatarClothSlotBites(avatar);
    }

    /// <param name="resetPlayableTree">Takes all clips off the avatar, those of other animations too.</param>
    public void Stop(bool resetPlayableTree = true, bool refreshHideCloth = true, bool resetMask = true)
    {
        // This comes before the isStop check on purpose of order: after Stop(false), a later
        // Stop() still clears the players, though it doesn't stop the skill again.
        if (resetPlayableTree)
        {
            ResetSkinPlayerAnimationLayer<SkillUnitAvatar>();
            ResetSkinPlayerAnimationLayer<SkillUnitScene>();
        }
        if (isStop)
            return;
        isStop = true;
        if (skill == null)
            return;
        skill.Stop(true);
        if (refreshHideCloth && resetMask)
            RefreshClothes();
    }

    public void Abort(bool resetPlayableTree = true)
    {
        // Set before stopping, so that whatever the stop sets off can already tell an abort from a
        // normal end.
        IsAbort = true;
        Stop(resetPlayableTree);
    }

    public void Pause() => skill.Pause();
    public void Resume() => skill.Resume();
    public void UpdateSkill(float deltaTime, bool stepUpdate = false, bool reset = false) => skill.UpdateSkill(deltaTime, stepUpdate, reset);
    public bool IsPaused() => skill.State == SkillState.Paused;
    public float GetDuration() => skill.duration;
    public void SetOwner(IEntity owner) => skill.owner = owner;
    public void SetActive(bool active) => skill.SceneObject.SetActive(active);

    public void ShowStaticsObj(bool flag)
    {
        if (staticsObj != null)
            staticsObj.SetActive(flag);
    }

    public void ShowHandlesObj(bool flag)
    {
        if (handlesObj != null)
            handlesObj.SetActive(flag);
    }

    /// <summary>
    /// Both player fields are overwritten, with null where the track or its model is missing.
    /// </summary>
    public void BindSkillTimeline(Transform bodyTM, Transform headTM) =>
        SkillPlayControllerUtility.BindSkillTimeline(skill, bodyTM, headTM, out headSkinAnimLayer, out bodySkinAnimLayer);

    /// <summary>
    /// Looping follows the node's own loopCount: 0 gives true, 1 or 3 gives false. A count handed
    /// to Play has no part in it.
    /// </summary>
    public void SetSkillUnitParams<T>(BodyMask avatarMask, int layer, BodyMask faceMask = null, bool nullNotPlay = false) where T : SkillUnit =>
        SkillPlayControllerUtility.SetSkillUnitParams<T>(skill, new()
        {
            mask = avatarMask, facemask = faceMask, layer = layer, isLooping = loopCount < 1, nullNotPlay = nullNotPlay,
        });

    public void ResetSkinPlayerAnimationLayer<T>() where T : SkillUnit => SkillPlayControllerUtility.ResetSkinPlayerAnimationLayer<T>(skill);

    /// <summary>
    /// The first match wins, in the order of units and then of tracks; null when there is none.
    /// </summary>
    public T GetSkillTrak<T>() where T : Framework.TimelineTrack
    {
        if (skill == null)
            return null;
        foreach (var unit in skill.GetSkillUnits())
            foreach (var track in unit.GetTracks())
                if (track is T found)
                    return found;
        return null;
    }

    /// <summary>This node and those that follow it, each once.</summary>
    public void GetAllNextNode(List<SkillTimeline> list)
    {
        // The Contains check also ends circles: a, b and back to a adds a and b, then stops. Nodes
        // already in the caller's list end the walk too, so a list that holds this node stays as
        // it is.
        for (var node = this; node != null && !list.Contains(node); node = string.IsNullOrEmpty(node.nextId) ? null : SkillGraph.GetTimeline(node.nextId))
            list.Add(node);
    }

    public void Dispose()
    {
        if (skill != null)
        {
            // Stopping comes before unbinding, while the tracks still know their models. Unlike
            // Stop, this runs even if the node was stopped before, and doesn't clear the players'
            // layers.
            skill.Stop(true);
            RefreshClothes();
            SkillPlayControllerUtility.UnBindSkillTimeline(skill);
        }
        _OnInnerComplete.Clear();
        OnComplete = null;
    }
}
