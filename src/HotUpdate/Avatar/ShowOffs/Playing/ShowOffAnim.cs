using System;

/// <summary>Plays one post on an avatar, with its photo.</summary>
public class ShowOffAnim(AudioSession session = AudioSession.HomePage)
{
    const float VoiceWait = 6;

    CM_AvatarSequenceSkillPlayController _com;
    string _audioUrl;
    ShowOffSequence _list = new();

    /// <summary>One of the two actions runs in any case.</summary>
    public void PreLoadAndPlay(
        ET_Avatar etAvatar, AIMatchResult_Action action, string audioUrl, bool isPlayAudio, PhotoParams photoParams, Action success, Action failed)
    {
        _audioUrl = audioUrl;
        _list = new();
        if (!string.IsNullOrEmpty(photoParams?.AssetId))
        {
            photoParams.NodeId = ShowOffAnimHelper.GetDefaultNodeId(photoParams.AssetId);
            if (string.IsNullOrEmpty(photoParams.NodeId))
            {
                YLog.Error($" PlayShowOff ShowOffMsg assetId{photoParams.AssetId} GetDefaultNodeId() == null");
                failed?.Invoke();
                return;
            }
        }
        var (min, max) = action.RecordingIntensity;
        var mine = _list = ShowOffAnimHelper.GetPlayShowOffSequence(action.recording_index, action.GetPreAction(), action.GetActionList(photoParams), new()
        {
            audioUrl = audioUrl, isPlayAudio = isPlayAudio, audioSession = AudioSession.ShowOffPost, minDb = min, maxDb = max,
        });
        _com = etAvatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
        _com.PreLoad(_list, audioUrl, _ =>
        {
            // Another post may have been asked for meanwhile.
            if (_list == mine)
                Play(isPlayAudio);
            success?.Invoke();
        }, failed, VoiceWait);
    }

    /// <summary>Nothing of it is heard any more, also when its voice is still on the way.</summary>
    public void Forget()
    {
        if (_com?.showOffSequence == _list)
            _com.StopVoice();
        (_com, _list) = (null, new());
    }

    /// <summary>What was loaded last, from its beginning.</summary>
    public void Replay(bool isPlayAudio) => Play(isPlayAudio);

    void Play(bool isPlayAudio)
    {
        if (_com == null)
            return;
        isPlayAudio &= !string.IsNullOrEmpty(_audioUrl);
        if (_list.GetSequenceSkillData(SequenceSkillType.Voice) is { } voice)
            voice.enablePlay = isPlayAudio;
        _com.Play(_list, _audioUrl, session, isPlayAudio, true, true, ShowOffLoopType.VoiceOneAndLoopPR, true, true, false, true);
    }

    public bool CurrentIsVoiceSequence() => _com != null && _list.GetSequenceSkillData(SequenceSkillType.Voice) is { isActive: true };
}
