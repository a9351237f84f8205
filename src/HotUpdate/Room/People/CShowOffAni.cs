/*
 * Plays a post on an avatar as one sequence, once its photo, clothes and voice are ready.
 * SetShowOffData stores the post and asks for the photo, PlayShowOff builds a new ShowOffSequence,
 * and PlayAni preloads and starts it. The steps in between end in callbacks, so the sequence in
 * _showOffSequenceDatas1 serves as a token: a callback that holds an older one does nothing.
 * m_loadOk tells that the preloading is done, which poking and a late photo depend on.
 */
using System;
using System.Collections;
using System.Linq;

/// <summary>Acts out somebody's post in a room: a movement before, one that goes on, their voice, and a photo if they hold one.</summary>
public class CShowOffAni(string uid) : CAbsRoomAnim(uid)
{
    const string Default = "Default", Entrance = "230922153626010100000110";
    const float EntranceSeconds = 1.5f, VoiceWait = 6;
    const double PokeRest = 5;
    const int MostChecks = 20, PhotoScene = 104;

    AIMatchResult_Action m_actionMsg;
    ShowOffSequence _showOffSequenceDatas1;
    PhotoParams m_photoParams;
    Routine m_cor;
    Lifetime photoAsked;
    string m_strAudioUrl = "", m_propAssetId = "";
    bool m_needBone, m_loadOk, m_isRealPlayAudio, m_isloadPhoto, isDestroyed;
    /// <summary>
    /// Starts one rest below zero so that a poke at time 0 passes: 0 - (-5) is 5, which is not less
    /// than PokeRest.
    /// </summary>
    double lastPokeTIme = -PokeRest;

    /// <summary>It was begun since the post was set.</summary>
    public bool isRun { get; private set; }

    /// <summary>When the post was written.</summary>
    public long create_time { get; private set; }

    CM_AvatarSequenceSkillPlayController Player => _avatarView?.avatar?.RequireCom<CM_AvatarSequenceSkillPlayController>();

    /// <summary>
    /// Both movements are needed to play, while HasShowOffAni is content with one of them.
    /// </summary>
    public override bool IsRefresh() => m_actionMsg is { preceding_id.Length: > 0, resident_id.Length: > 0 };
    public bool HasShowOffAni() => m_actionMsg is { preceding_id.Length: > 0 } or { resident_id.Length: > 0 };
    public string GetAvatarId() => _avatar?.UID;

    /// <param name="enters">The avatar comes in first.</param>
    public void SetShowOffData(AIMatchResult_Action action, string audioUrl, bool enters, string propAssetId, long createTime, PhotoParams photo)
    {
        (m_actionMsg, m_strAudioUrl, m_needBone, m_propAssetId, create_time, m_photoParams) = (action, audioUrl ?? "", enters, propAssetId ?? "", createTime, photo);
        // With isRun down, PlayShowOff2 doesn't carry the wish for a voice over from the post
        // before.
        isRun = m_isloadPhoto = false;
        photoAsked?.End();
        if (m_propAssetId != "" && photo != null)
            RealSetPhoto(photo);
    }

    void RealSetPhoto(PhotoParams photo)
    {
        // Raised before the request: if the answer came at once, raising it afterwards would undo
        // the answer and hold PlayShowOff back.
        m_isloadPhoto = true;
        var net = NetManager.Instance.RoomNet;
        net.GetPropsContent(net.Visit.Instead(ref photoAsked), new() { spaceId = photo.showoffId, propsList = [photo.ObjectId], scene_type = PhotoScene }, answer =>
        {
            // An answer without content gives an empty string, and the wait ends all the same.
            photo.UserContentImage = answer.Value?.ContentList?.FirstOrDefault()?.Content ?? "";
            m_isloadPhoto = false;
            // They may act already.
            if (m_loadOk)
                ShowOffAnimHelper.SetPhotoPropTexture(_avatarView.avatar, photo);
        });
    }

    /// <summary>The next time, when its photo is still on the way.</summary>
    /// <param name="finish">When the voice has ended.</param>
    public void PlayShowOff(bool isPlayAudio, Action finish = null, bool loop = false)
    {
        if (!IsRefresh())
            return;
        // While the photo loads, this call plays nothing and its arguments are dropped. The
        // routine merely waits, and ??= keeps it to one however often this is called.
        if (m_isloadPhoto)
            m_cor ??= Game.instance.StartRoutine(DelayedPlayShowOff());
        else
            PlayShowOff2(isPlayAudio, finish, loop);
    }

    IEnumerator DelayedPlayShowOff()
    {
        // Looks once a second, so it gives up after 20 seconds.
        for (int i = 0; i < MostChecks && m_isloadPhoto; i++)
            yield return new WaitSeconds(1);
        if (m_isloadPhoto)
            YLog.Error("DelayedPlayShowOff m_isloadPhoto error");
        // Cleared after a timeout too, so that the next PlayShowOff goes ahead without the photo.
        m_isloadPhoto = false;
        m_cor = null;
    }

    void PlayShowOff2(bool isPlayAudio, Action finish, bool loop)
    {
        if (Player is not { } player)
            return;
        // Whoever wanted the voice still gets it when this comes before it was loaded.
        m_isRealPlayAudio = isPlayAudio || isRun && !m_loadOk && m_isRealPlayAudio;
        (isRun, m_loadOk) = (true, false);
        var sequence = _showOffSequenceDatas1 = new();
        // The entrance is used up by one play, and brings the voice with it even when isPlayAudio
        // is false.
        if (m_needBone)
        {
            sequence.AddSkillData(new(Entrance, "0", SequenceSkillType.Enter, 1, Default, switchTime: EntranceSeconds));
            (m_needBone, m_isRealPlayAudio) = (false, true);
        }
        // A single play with voice stops the voice at its end unless the caller gave its own
        // finish; a loop gets no such default.
        if (isPlayAudio && !loop)
            finish ??= () => StopVoice(false);
        sequence.AddSkillData(new(m_actionMsg.preceding_id, m_actionMsg.PrecedingNodeId, SequenceSkillType.Preceding));
        sequence.AddSkillData(new(m_actionMsg.resident_id, m_actionMsg.ResidentNodeId, SequenceSkillType.Resident));
        if (m_propAssetId != "" && m_photoParams != null)
            ShowOffAnimHelper.AddPropSkillData(sequence, m_photoParams, Default);
        player.OnVoiceFinishCallback = finish;
        _avatarView.avatar.RequireCom<CM_MouthVoice>();
        var skills = _avatarView.avatar.RequireCom<CM_AvatarSkillPlayController>();
        (skills.isUseGraphConflict, skills.isForceLayer) = (false, true);
        if (_avatarView.avatar.GetCom<CM_DressUp>() is not { } dress)
            return;
        // The clothes may still be changing. The sequence is handed along so that PlayAni can tell
        // whether a newer call has replaced it.
        if (dress.isDressUpComplete)
            PlayAni(sequence);
        else
            dress.onDressUpComplete += () => PlayAni(sequence);
    }

    void PlayAni(ShowOffSequence sequence)
    {
        if (isDestroyed || sequence != _showOffSequenceDatas1)
            return;
        var player = Player;
        player.PreLoad(sequence, m_strAudioUrl, _ =>
        {
            // Asked again, because Destroy or another PlayShowOff may have come during the
            // preloading.
            if (isDestroyed || sequence != _showOffSequenceDatas1)
                return;
            _avatarView.avatar.SceneObject.SetActive(true);
            m_loadOk = true;
            player.PlayWithUrl(sequence, m_strAudioUrl, m_isRealPlayAudio, AudioSession.ShowOffPost);
        }, () => player.OnVoiceFinishCallback?.Invoke(), VoiceWait);
    }

    public void PlayPokeAni()
    {
        if (!m_loadOk || Player is not { } player)
            return;
        // The rest counts from the last poke that was played, as a refused one leaves lastPokeTIme
        // alone: after one at 10, 14 is refused and 15 passes.
        if (Time.Now - lastPokeTIme < PokeRest)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        lastPokeTIme = Time.Now;
        player.PlayHandShake();
    }

    /// <param name="reset">It goes on without a voice.</param>
    public void StopVoice(bool reset)
    {
        if (isDestroyed)
            return;
        Player?.StopVoice();
        if (reset)
            PlayShowOff(false);
    }

    public void ClearShowOffAni() => _avatarView?.avatar?.GetCom<CM_AvatarSequenceSkillPlayController>()?.Clear(true, true, true, false);

    public override void Destroy()
    {
        // The routine and the request are ended here; callbacks from dressing and preloading stay
        // attached, and isDestroyed turns them away in PlayAni.
        m_cor?.Stop();
        photoAsked?.End();
        ClearShowOffAni();
        isDestroyed = true;
    }
}
