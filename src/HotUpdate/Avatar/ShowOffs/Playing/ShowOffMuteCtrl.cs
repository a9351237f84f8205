/// <summary>
/// Mutes or unmutes the enter, preceding and resident animations of an avatar when its session's
/// mute state changes. Init must come first; SetMuteCheck then takes over the current state without
/// applying it, and CheckMute compares and applies later changes.
/// </summary>
public interface IMuteCheck
{
    bool GetAudioClipIsMute(AudioSession audioSession);
}

/// <summary>By what the phone app says of the session.</summary>
public class ShowOffAvatarAudioMuteCheck : IMuteCheck
{
    public bool GetAudioClipIsMute(AudioSession audioSession) => !ShowOffAudioManager.Instance.GetWorldMuteFlag(audioSession);
}

/// <summary>Silences a show-off's animations when its session is muted.</summary>
public class ShowOffMuteCtrl
{
    IMuteCheck _iMuteCheck;
    bool _isMute;
    ET_Entity _owner;

    public void Init(ET_Entity owner) => _owner = owner;

    public void SetMuteCheck(IMuteCheck check)
    {
        _iMuteCheck = check;
        _isMute = GetMute();
    }

    /// <summary>
    /// Without a check or a CM_MouthVoice the last known state is returned, so CheckMute sees no
    /// change.
    /// </summary>
    public bool GetMute() =>
        _iMuteCheck == null || _owner?.GetCom<CM_MouthVoice>() is not { } mouth ? _isMute : _iMuteCheck.GetAudioClipIsMute(mouth.audioSession);

    public void CheckMute()
    {
        // While the avatar is still being dressed _isMute stays as it was, so a later call still
        // finds the difference and applies it.
        if (_iMuteCheck == null || _owner?.GetCom<CM_DressUp>() is not { isDressUpComplete: true } || GetMute() == _isMute)
            return;
        _isMute = !_isMute;
        OnMuteChange();
    }

    public void OnMuteChange()
    {
        if (_owner.GetCom<CM_AvatarSequenceSkillPlayController>() is not { } player)
            return;
        foreach (var type in new[] { SequenceSkillType.Enter, SequenceSkillType.Preceding, SequenceSkillType.Resident })
            if (ShowOffUtility.GetSequenceSkillData(player.GetSkillDataList(), type) is { } skill
                && _owner.RequireCom<CM_AvatarSkillPlayController>().FindSkillTimeByEqumented(skill.nodeId) is { skill: not null } node)
                node.skill.isMuted = _isMute;
    }
}
