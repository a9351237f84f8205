using System;
using System.Collections.Generic;
using System.Linq;
using Framework;

/// <summary>
/// Acts out a post on its avatar: an entry, the voice with gestures, then the pose of the post for as long as it is shown,
/// with an action over it.
/// </summary>
public partial class CM_AvatarSequenceSkillPlayController : CM_Component
{
    public const string NotZeroAssertId = "22092821120901010000015", NotZeroNodeId = "6060300210";
    const float VoiceWait = 6;

    public ShowOffLoopType showOffLoopType;
    public ShowOffMaskType showOffMaskType;
    public bool isPropMaskCheck;

    /// <summary>Null while nothing is played.</summary>
    public List<ShowOffSkillData> skillDataList = [];

    /// <summary>The last one, also after it has ended.</summary>
    public ShowOffSequence showOffSequence;
    public readonly ShowOffProp showOffProp = new();

    public Action OnEnterStartCallback, OnEnterFinishCallback, OnPrecedingStartCallback, OnPrecedingFinishCallback, OnResidentFinishCallback,
        OnResidentCreateCallback, OnPropCreateCallback, OnVoiceStartCallback, OnVoiceFinishCallback, OnPokeStartCallback, OnPokeFinishCallback;

    public Action<float> OnVoiceIntensityCallback;

    public readonly ShowOffMuteCtrl showOffMuteCtrl = new();
    public readonly Dictionary<int, ShowOffHandle> showOffHandleDict = [];

    /// <summary>Counts starts and ends. What belongs to an earlier one is forgotten.</summary>
    int run;

    /// <summary>Counts how often it was told to end, rather than to begin with something else.</summary>
    int ends;

    CM_AvatarSkillPlayController Skills => owner.RequireCom<CM_AvatarSkillPlayController>();
    CM_MouthVoice Mouth => owner.GetCom<CM_MouthVoice>();
    ShowOffSkillData First(SequenceSkillType type) => ShowOffUtility.GetSequenceSkillData(skillDataList, type);

    public ShowOffSkillData residentMaskSkillData => showOffSequence?.residentMaskData;
    public static ShowOffSkillData GetResidentMaskSkillData(ShowOffSequence sequence) => sequence.ProcessShowOffMask();
    public List<ShowOffSkillData> GetSkillDataList() => skillDataList;
    public bool CheckIsSameSequence(List<ShowOffSkillData> list) => skillDataList != null && ShowOffUtility.CheckSameSequence(skillDataList, list);
    public int GetSequenceSkillIndex(SequenceSkillType type) => skillDataList?.FindIndex(s => s.type == type) ?? -1;
    public ShowOffSkillData GetSequenceSkillData(int skinId) => skillDataList?.Find(s => s.skinId == skinId);

    public List<string> GetCurPlayAnims() => owner == null || skillDataList == null ? null :
    [
        .. skillDataList.Where(s => s.state == SequenceSkillState.Active && Skills.HasPlayingSkillTimeline(s.nodeId)).Select(s => s.assetId),
    ];

    public void SetShowOffLayer(string layer)
    {
        foreach (var skill in skillDataList ?? [])
            skill.layer = layer;
        ShowOffUtility.SetSequenceLayer(owner.SceneObject, layer);
    }

    /// <summary>Brings animations and voice before they are needed.</summary>
    public void PreLoad(ShowOffSequence sequence, string audioUrl, Action<ShowOffHandle> success, Action failed, float waitAudioTime)
    {
        if (owner.data.isDestroy)
            return;
        int id = ShowOffUtility.GeneratePreLoadHandleID(sequence, audioUrl);
        if (showOffHandleDict.TryGetValue(id, out var known))
        {
            known.Sequences.Add(sequence);
            known.BringVoiceBack();
            known.AddSuccessCallback(success);
            known.AddFailedCallback(failed);
            return;
        }
        var handle = new ShowOffHandle();
        handle.Init(id, sequence, audioUrl, waitAudioTime);
        showOffHandleDict.Add(id, handle);
        if (!handle.PreLoad(success, failed))
            Forget(handle);
    }

    void Forget(ShowOffHandle handle)
    {
        if (showOffHandleDict.GetValueOrDefault(handle.handleID) == handle)
            showOffHandleDict.Remove(handle.handleID);
        handle.Release();
    }

    void CheckPreloadComplete()
    {
        if (showOffHandleDict.Count == 0)
            return;
        foreach (var handle in showOffHandleDict.Values.ToArray())
        {
            bool hasFailed = handle.IsFailed();
            handle.DoUpdate(Time.Delta);
            if (hasFailed)
                Forget(handle);
        }
    }

    public void PlayWithUrl(
        ShowOffSequence sequence, string audioUrl, bool isPlayAudio, AudioSession audioSession, bool clear = true, bool loop = true, bool zeroScale = true)
    {
        clear |= skillDataList != null && CheckIsSameSequence(sequence.GetSkillDataList()) && First(SequenceSkillType.Voice) is { enablePlay: true };
        isPlayAudio &= !string.IsNullOrEmpty(audioUrl);
        if (!string.IsNullOrEmpty(audioUrl) && ShowOffAudioManager.Instance.GetAudioClip(audioUrl).Item1 == null)
            YLog.Warning($"Play Anim Audio Clip:{audioUrl} is Null. need Preload!");
        Play(sequence, audioUrl, audioSession, isPlayAudio, clear, loop, ShowOffLoopType.VoiceOneAndLoopPR, zeroScale, false, false, true);
    }

    public void Play(
        ShowOffSequence sequence, string audioUrl, AudioSession audioSession, bool isPlayAudio, bool clear, bool loop, ShowOffLoopType showOffLoopType,
        bool zeroScale, bool resetRotateUnbind, bool isHideProp, bool isMuted)
    {
        _resetRotateUnbind = resetRotateUnbind;
        if (owner.data.isDestroy)
            return;
        if (owner.GetCom<CM_DressUp>() is not { isDressUpComplete: true })
            YLog.Error($"{owner.data.uid} CM_DressUp is not complete, should not play showoff sequence!!!");
        if (!PreCheckSequenceSkillData(sequence))
            return;

        var prop = sequence.GetSequenceSkillData(SequenceSkillType.Prop);
        bool keepsProp = sequence.GetSequenceSkillData(SequenceSkillType.Voice) is not { enablePlay: true }
            && prop != null && showOffProp.entity != null && showOffProp.assetId == prop.assetId;
        var before = showOffSequence;
        End(clear, !keepsProp, isHideProp);
        ReleaseEnded(before, sequence);

        showOffSequence = sequence;
        (sequence.isLoop, sequence.audioUrl, sequence.isPlayAudio, sequence.audioSession) = (loop, audioUrl, isPlayAudio, audioSession);
        this.showOffLoopType = showOffLoopType;
        foreach (var skill in sequence.GetSkillDataList())
            skill.Init(owner);
        owner.RequireCom<CM_MouthVoice>().audioSession = audioSession;
        owner.GetCom<CM_DressUp>()?.RefreshMouthVoiceLevel();
        Skills.SetMuted(isMuted);
        showOffMuteCtrl.Init(owner);
        showOffMuteCtrl.SetMuteCheck(new ShowOffAvatarAudioMuteCheck());
        Play(sequence);
    }

    void ReleaseEnded(ShowOffSequence before, ShowOffSequence next)
    {
        if (before == null || before == next)
            return;
        foreach (var handle in showOffHandleDict.Values.Where(h => h.IsSuccess()).ToArray())
            if (handle.Sequences.Remove(before) && handle.Sequences.Count == 0)
                Forget(handle);
    }

    /// <summary>Whether it can be played: every animation is known and one of them is the base pose.</summary>
    public static bool PreCheckSequenceSkillData(ShowOffSequence sequence)
    {
        if (sequence == null)
        {
            YLog.Error("skillSequence is null in PreCheckSequenceSkillData");
            return false;
        }
        var skills = sequence.GetSkillDataList();
        if (!sequence.isChecked)
        {
            sequence.checkResult = skills.TrueForAll(s => s.type == SequenceSkillType.Voice || GameUtility.GetGraphData(s.assetId, s.nodeId) != null);
            if (sequence.checkResult && sequence.GetSequenceSkillData(SequenceSkillType.Resident) == null)
            {
                YLog.Error("Warning,there is no resident sequence data");
                sequence.checkResult = false;
            }
        }
        if (sequence.checkResult)
            return true;
        for (int i = 0; i < skills.Count; i++)
            YLog.Error($"skillDataList[{i}] assetId:{skills[i].assetId} nodeId:{skills[i].nodeId}");
        YLog.Error("skill sequence checkResult is false!");
        return false;
    }

    /// <summary>One animation, without a voice.</summary>
    public void ARPlay(string assetId, string nodeId, Action callback, bool clear, bool isloop)
    {
        var sequence = new ShowOffSequence { isARPlay = true };
        sequence.AddSkillData(new(assetId, nodeId, SequenceSkillType.Preceding, 0));
        sequence.AddSkillData(new(assetId, nodeId, SequenceSkillType.Resident, 0));
        Play(sequence, "", AudioSession.Test, false, true, isloop, ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, true);
        OnResidentFinishCallback = callback;
    }

    /// <summary>Once more from the voice on.</summary>
    public void RePlay(string audioUrl)
    {
        if (showOffSequence is not { } sequence)
            return;
        string url = audioUrl ?? sequence.audioUrl;
        if (sequence.GetSequenceSkillData(SequenceSkillType.Voice) is { } voice)
            voice.enablePlay = !string.IsNullOrEmpty(url);
        PreLoad(sequence, url, StillWanted(sequence, () => Play(
            sequence, url, sequence.audioSession, !string.IsNullOrEmpty(url), true, true, ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, true)),
            null, VoiceWait);
    }

    /// <summary>What arrives late must not begin again after an end, or take the place of another post.</summary>
    Action<ShowOffHandle> StillWanted(ShowOffSequence sequence, Action play)
    {
        int mine = ends;
        return _ =>
        {
            if (mine == ends && showOffSequence == sequence)
                play();
        };
    }

    public void Clear(bool clearSkill, bool clearProp, bool zeroScale, bool isHideProp)
    {
        ends++;
        End(clearSkill, clearProp, isHideProp);
    }

    void End(bool clearSkill, bool clearProp, bool isHideProp)
    {
        run++;
        BreakPoke();
        foreach (var skill in skillDataList ?? [])
            skill.End();
        skillDataList = null;
        showOffMaskType = ShowOffMaskType.Default;
        UnBindResidentAction();
        if (clearSkill)
        {
            foreach (var layer in Enum.GetValues<AnimationLayerType>())
                ShowOffUtility.RemoveSkinAnimationTreeLayer(owner, layer, true);
            Skills.GiveBack();
            Skills.RemoveAllSkillGraphGroup();
        }
        if (isHideProp)
            Skills.HideAllSkillGraphGroup();
        if (clearProp)
        {
            Skills.RemoveGraphWithAssetId(showOffProp.assetId);
            showOffProp.Clear();
        }
        StopVoice();
    }

    public void StopVoice()
    {
        if (showOffSequence != null)
            showOffSequence.isPlayAudio = false;
        Mouth?.StopMouthAndVoice();
    }

    public override void DoUpdate(float deltaTime)
    {
        CheckPreloadComplete();
        showOffMuteCtrl.CheckMute();
        TellBrokenPokes();
        int now = run;
        for (int i = 0; now == run && i < skillDataList?.Count; i++)
            skillDataList[i].DoUpdate(deltaTime);
        shakeInvokeTimeData.DoUpdate(deltaTime);
        UpdateRootPoke();
    }

    public override void DoRelease()
    {
        Clear(true, true, false, false);
        foreach (var handle in showOffHandleDict.Values)
            handle.Release();
        showOffHandleDict.Clear();
    }
}
