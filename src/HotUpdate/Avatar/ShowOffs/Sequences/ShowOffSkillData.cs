/*
 * Carries one skill of a show-off from loading to the end of its time. Init must give it an owner,
 * and completeCallback must be set, before Play. A voice then starts at once, while other types
 * load through CreateSequenceSkillGroup and go on in Start when the timeline is there. DoUpdate
 * asks again while loading, steps the voice and advances invokeTimeData, which calls
 * completeCallback when the seconds are up. End clears that callback, so a late answer finds
 * nothing to do.
 */
using System;
using System.Collections.Generic;

public enum SequenceSkillState { Active, UnActive }

/// <summary>One animation of a show-off. It starts itself, and its phase ends with its time, not with the animation.</summary>
public partial class ShowOffSkillData
{
    const float Blend = 0.2f;

    public string assetId, nodeId;
    public int m_nSeatIndex;

    /// <summary>Seconds; 0 for the animation's own.</summary>
    public float switchTime;
    public int loopCount;
    public SequenceSkillType type;

    /// <summary>Left for right, where the animation has both.</summary>
    public bool isMirror;
    public SequenceSkillState state = SequenceSkillState.Active;

    /// <summary>A voice's <see cref="VoiceIntensity"/>, or the <see cref="PhotoParams"/> of a photo.</summary>
    public object data;
    public int skinId;
    public string layer;
    public ShowOffSequence showOffSequence;

    /// <summary>False: its phase is left out.</summary>
    public bool enablePlay = true;
    public bool isActive;
    public ET_Entity owner;

    /// <summary>Has loaded the animation that both play.</summary>
    public ET_Entity owner1;

    /// <summary>The parts of the body that it moves; without any it doesn't play.</summary>
    public SlotBites slotNewAvatarUseBites;
    /// <summary>
    /// CountSetShowOffSeqMask sets it for the first resident and clears it for the other skills
    /// whose slots it assigns.
    /// </summary>
    public bool m_isMainData;

    public readonly InvokeTimeData invokeTimeData = new();
    /// <summary>
    /// True from the request until Start accepts an answer; further answers are ignored.
    /// </summary>
    bool isLoading;

    public ShowOffSkillData(
        string assetId, string nodeId, SequenceSkillType type, int loopCount = -1, string layer = "Default", object data = null, int nSeatIndex = 0,
        float switchTime = 0, ET_Entity owner1 = null)
    {
        (this.assetId, this.type, this.loopCount, this.layer, this.data, m_nSeatIndex, this.switchTime, this.owner1) =
            (assetId, type, loopCount, layer, data, nSeatIndex, switchTime, owner1);
        // A voice keeps its node as given, since Talk looks up the node to play by loudness.
        this.nodeId = type == SequenceSkillType.Voice ? nodeId : ShowOffUtility.NodeOf(assetId, nodeId);
    }

    /// <summary>What follows when its time is over.</summary>
    public Action completeCallback { get; set; }

    CM_AvatarSkillPlayController Skills => owner.RequireCom<CM_AvatarSkillPlayController>();
    CM_AvatarSequenceSkillPlayController Player => owner.GetCom<CM_AvatarSequenceSkillPlayController>();
    bool IsPhoto => type == SequenceSkillType.Prop || data is PhotoParams;
    /// <summary>
    /// Turns false once the lead is destroyed, and a later Play then loads the animation for its
    /// own avatar.
    /// </summary>
    bool IsBorrowed => owner1 is { data.isDestroy: false };

    public void Init(ET_Entity owner)
    {
        this.owner = owner;
        skinId = SkinIdGenerator.GenId();
    }

    /// <summary>
    /// Leaves completeCallback in place, because Play comes through here and Start needs it.
    /// </summary>
    public void Reset()
    {
        playTime = 0;
        // Marks that no step was made yet; StepVoice turns it into one full interval.
        sinceStep = float.MaxValue;
        curVoiceSkillIndex = -1;
        isLoading = false;
        invokeTimeData.Reset();
    }

    /// <summary>Whatever is still under way changes nothing any more.</summary>
    public void End()
    {
        completeCallback = null;
        isActive = isLoading = false;
        invokeTimeData.Reset();
    }

    public void Play()
    {
        Reset();
        isActive = true;
        if (type == SequenceSkillType.Voice)
            PlayVoiceTimeline();
        else
            PlaySkillTimeline();
    }

    public void DoUpdate(float deltaTime)
    {
        if (!isActive)
            return;
        if (isLoading)
            Ask();
        if (type == SequenceSkillType.Voice)
            StepVoice(deltaTime);
        // Comes last, so the update in which Ask starts an animation already counts towards its
        // time. If a callback above ended the skill, the timer is reset and does nothing.
        invokeTimeData.DoUpdate(deltaTime);
    }

    void PlaySkillTimeline()
    {
        // Set before the request because the answer can come within the call, as it does for a
        // borrowed animation, and Start drops answers while this is false.
        isLoading = true;
        CreateSequenceSkillGroup(Start);
    }

    /// <summary>Two skills of the same animation may load it at once, and only the first is told.</summary>
    void Ask()
    {
        // Borrowing has no event to wait for, so it is tried at each update until the lead has the
        // timeline. A photo prop isn't asked for here, as its own skin event brings the answer.
        if (IsBorrowed)
            CreateSequenceSkillGroup(Start);
        else if (!IsPhoto && Skills.data.GetDTSkillAnimGroup(assetId) is { _entity: not null } group && Skills.FindSkillTimeByEqumented(nodeId) is { } node)
            Start(node, group.skinId);
    }

    /// <summary>Brings the animation and tells its timeline and model.</summary>
    public void CreateSequenceSkillGroup(Action<SkillTimeline, int> callback)
    {
        if (owner.data.isDestroy)
            return;
        if (IsBorrowed)
        {
            Skills.Borrow(owner1.RequireCom<CM_AvatarSkillPlayController>());
            // While the lead hasn't got the timeline nothing is called back, and Ask tries again.
            if (Skills.FindSkillTimeByEqumented(nodeId) is { } node)
                callback(node, 0);
        }
        else if (!IsPhoto)
            ShowOffUtility.CreateDefaultSkillGroup(owner, assetId, nodeId, callback);
        else if (Player.showOffProp.entity == null)
            ShowOffUtility.CreateProp(owner, assetId, nodeId, callback, data, Player.showOffProp);
        else
            ShowOffUtility.FindPropTimeline(Player.showOffProp.entity, nodeId, callback);
    }

    void Start(SkillTimeline node, int model)
    {
        // Drops a second answer, and one that comes after End.
        if (!isLoading || completeCallback == null)
            return;
        isLoading = false;
        ShowOffUtility.Show(owner);
        if (node == null)
        {
            YLog.Error("skillTimeline is null in PlaySkillTimeline!");
            return;
        }
        float seconds = CalSequenceDuration(node);
        // Listeners are told before the animation plays and before its time starts to run.
        switch (type)
        {
            case SequenceSkillType.Prop:
                Player.OnPropCreateCallback?.Invoke();
                break;
            case SequenceSkillType.Resident:
                Player.OnResidentCreateCallback?.Invoke();
                break;
            case SequenceSkillType.Preceding:
                Player.OnPrecedingStartCallback?.Invoke();
                break;
        }
        // The callbacks may have ended the show-off.
        if (completeCallback == null || ShowOffUtility.ProcessSkillLayerAndMask(this, node).IsZero)
            return;
        // A sequence that doesn't loop passes 1. In a looping one, the base pose, the action over
        // it and the prop pass 0, and other types pass their own loopCount.
        Skills.PlaySkillTimeline(nodeId, loopCount: !showOffSequence.isLoop ? 1 : CalIsLoop() ? 0 : loopCount, blendTime: Blend, checkDressComplete: false,
            isMirror: isMirror, isMainData: type == SequenceSkillType.Resident && m_isMainData);
        // The time counts from here, so slow loading doesn't shorten the phase.
        invokeTimeData.Start(seconds, completeCallback);
        Player.BindResidentAction(assetId, type == SequenceSkillType.Prop, m_nSeatIndex, owner1 as ET_Avatar);
        if (layer != "Default" && node.skill != null)
        {
            ShowOffUtility.SetSequenceLayer(model, layer);
            ShowOffUtility.SetSequenceLayer(owner.SceneObject, layer);
        }
    }

    /// <summary>
    /// ProcessSkillLayerAndMask relies on this too: these types may move only their
    /// slotNewAvatarUseBites, so one left without slots isn't played.
    /// </summary>
    public bool CalIsLoop() => type is SequenceSkillType.Preceding or SequenceSkillType.Resident or SequenceSkillType.Prop;

    /// <summary>
    /// Has to be called before Start, which reads the slots through ProcessSkillLayerAndMask.
    /// </summary>
    public void SetNewAvatarUseBites(SlotBites slots, bool isMainData) => (slotNewAvatarUseBites, m_isMainData) = (slots, isMainData);
    public SlotBites GetNewAvatarUseBites() => slotNewAvatarUseBites;

    public string DebugStr() => $"assetId:{assetId} nodeId:{nodeId} switchTime:{switchTime} loopCount:{loopCount} type:{type} \n";
}
