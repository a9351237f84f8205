using System;

// Entry, voice, and then the poses.
public partial class CM_AvatarSequenceSkillPlayController
{
    /// <summary>Nothing happens once the show-off has ended or begun anew.</summary>
    Action While(Action action)
    {
        int mine = run;
        return () =>
        {
            if (mine == run)
                action();
        };
    }

    /// <returns>False when the callback has ended the show-off.</returns>
    bool Tell(Action callback)
    {
        int now = run;
        callback?.Invoke();
        return now == run;
    }

    void Play(ShowOffSequence sequence)
    {
        run++;
        sequence.ProcessShowOffMask();
        ShowOffUtility.CountSetShowOffSeqMask(sequence);
        showOffMaskType = sequence.showOffMaskType;
        isPropMaskCheck = sequence.isPropMaskCheck;
        skillDataList = sequence.GetSkillDataList();

        if (First(SequenceSkillType.Enter) is not { enablePlay: true } enter)
        {
            PlayVoiceSequence();
            return;
        }
        if (!Tell(OnEnterStartCallback))
            return;
        enter.completeCallback = While(() =>
        {
            if (!Tell(OnEnterFinishCallback))
                return;
            enter.isActive = enter.enablePlay = false;
            StopNode(enter);
            PlayVoiceSequence();
        });
        enter.Play();
    }

    void PlayVoiceSequence()
    {
        if (First(SequenceSkillType.Voice) is not { enablePlay: true } voice)
        {
            PlayShowOffSequence();
            return;
        }
        ResetShowOffSequence(true);
        if (showOffLoopType == ShowOffLoopType.VoiceOneAndLoopPR)
            voice.enablePlay = false;
        voice.completeCallback = While(() =>
        {
            voice.isActive = false;
            if (Tell(OnVoiceFinishCallback))
                PlayShowOffSequence();
        });
        voice.Play();
    }

    /// <summary>Ends the voice now.</summary>
    public void SkipVoiceSequence()
    {
        StopVoice();
        if (First(SequenceSkillType.Voice) is not { isActive: true } voice)
            return;
        voice.End();
        StopTalking(voice);
        YLog.DevChannel1("---Skip voice sequence");
        if (Tell(OnVoiceFinishCallback))
            PlayShowOffSequence();
    }

    public void PlayShowOffSequence()
    {
        ResetShowOffSequence(false);
        PlayDefault();
    }

    void PlayDefault()
    {
        var main = residentMaskSkillData;
        PlayResidentSec(main);
        main.completeCallback = While(OnResidentEnd);
        main.Play();
        if (isPropMaskCheck && First(SequenceSkillType.Prop) is { } prop)
        {
            prop.completeCallback = static () => { };
            prop.Play();
        }
        if (First(SequenceSkillType.Preceding) is { } preceding && !ShowOffUtility.IsSame(preceding, main))
            Repeat(preceding, () => OnPrecedingFinishCallback);
    }

    void PlayResidentSec(ShowOffSkillData main)
    {
        foreach (var other in showOffSequence.GetResidentList())
            if (other != main)
                Repeat(other);
    }

    void Repeat(ShowOffSkillData skill, Func<Action> finished = null)
    {
        skill.completeCallback = While(() =>
        {
            if (Tell(finished?.Invoke()))
                skill.Play();
        });
        skill.Play();
    }

    void OnResidentEnd()
    {
        if (!Tell(OnResidentFinishCallback))
            return;
        if (showOffSequence.isLoop)
            residentMaskSkillData.Play();
        else
            OnResidentFinishCallback = null;
    }

    void StopNode(ShowOffSkillData skill, bool showStatic = false, bool resetMask = true) =>
        Skills.StopSkillTimeline(skill.nodeId, false, showStatic, resetMask);

    /// <summary>Its animations leave the list of those that play, or they would hold their layer.</summary>
    void StopTalking(ShowOffSkillData voice)
    {
        foreach (string talking in voice.TalkingAssets)
            if (!string.IsNullOrEmpty(talking) && Skills.data.GetDTSkillAnimGroup(talking) != null)
            {
                Skills.StopAllSkillTimeline(talking, false);
                Skills.RemoveGraphWithAssetId(talking, true, false);
            }
    }

    /// <summary>Stops what doesn't go on in the next phase.</summary>
    void ResetShowOffSequence(bool isVoice)
    {
        bool isAll = showOffMaskType == ShowOffMaskType.Everything, isNone = showOffMaskType == ShowOffMaskType.Nothing;
        var (preceding, resident, voice, prop) =
            (First(SequenceSkillType.Preceding), First(SequenceSkillType.Resident), First(SequenceSkillType.Voice), First(SequenceSkillType.Prop));
        bool speaks = voice is { enablePlay: true };
        if (isAll)
            UnBindResidentAction();
        ShowOffUtility.CloseAllResident(showOffSequence, owner);
        preceding?.End();
        if (voice != null)
        {
            StopTalking(voice);
            voice.End();
        }
        if (preceding != null && !isNone)
            StopNode(preceding);
        if (resident != null && resident == residentMaskSkillData && !isAll && !isVoice && (preceding == null || !isNone))
            StopNode(resident, true, false);
        if (prop == null)
            return;
        prop.End();
        if (speaks)
            StopNode(prop);
    }
}
