/*
 * Sends the writer's words to the server and turns its answer into the post in `curInfo`.
 * StartToCallServerToShow sets `curInfo`, moves to Matching and opens the loading show;
 * AIMatchSucces takes an answer in that state, fills in text, voice and actions, and builds the
 * avatar. SequenceOf then reads `curInfo` to make what the avatar plays.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

// From the words to the server's proposal.
public partial class ShowOffMainPanel
{
    void StartToCallServerToShow(ShowOffInfos info)
    {
        ShowOffWorld.IncrementDailyCount();
        if (_etIdlePlayerParent != null)
            _etIdlePlayerParent.SceneObject.SetActive(false);
        _showOffType = info.showOffType;
        if (_showOffType == 1)
            ReleaseAudioRecordingBusinessTrack();
        else
            ClickKeyBoardNextBtnBusinessTrack();
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.Matching);
        info.audioId = GetTimbreId(_showOffType == 0);
        info.privacy_status = _curPrivacySettingId;
        curInfo = info;
        // The voices kept here, by timbre id, belong to the post before.
        curCacheUrl.Clear();
        Net.ShowOff_AI_Match(info, ShowOffWorld.selfFlag);
        OpenLoaidng3DShow();
    }

    void AIMatchSucces(AIMatchResult result)
    {
        // An answer that comes after Matching was left is dropped, or it would overwrite a post
        // that has moved on.
        if (result == null || _curWorkFlowState != ShowOffWorkFlowState.Matching)
            return;
        _lastSelectid = curInfo.audioId;
        curInfo.showoffTxt = curInfo.showoffTxt_cur = result.voice_text;
        curInfo.audio_cdn_change = string.IsNullOrEmpty(result.voice_uri_new) ? result.voice_uri : result.voice_uri_new;
        var action = result.action;
        curInfo.action_resident_id = action.resident_id;
        curInfo.action_preceding_id = action.preceding_id;
        curInfo.action_preceding_node_id = action.PrecedingNodeId;
        curInfo.action_resident_node_id = action.ResidentNodeId;
        curInfo.preceding_action = action.GetPreAction();
        // An activity with its own action replaces the server's poses with this single one; the
        // preceding action stays the server's.
        curInfo.action_list = _curSelectActivityInfo?.activityContent?.activityActionId is { Length: > 0 } own
            ? [new(own, "0", SequenceSkillType.Resident)]
            : action.GetActionList(null);
        curInfo.text_language = result.text_language;
        curInfo.voice_emotion_color = action.voice_emotion_color;
        curInfo.action_text = result.action_text;
        // The default timbre is cached with the plain voice, another one with the new voice. An
        // empty address is not cached.
        string voice = curInfo.audioId == _defaultVideoTimbreId ? result.voice_uri : result.voice_uri_new;
        if (!string.IsNullOrEmpty(voice))
            curCacheUrl[curInfo.audioId] = voice;
        _propPanel.ResetBanSelectPropAssetid(curInfo);
        // If the avatar can't be built, the proposal is given up instead of leaving the page
        // waiting.
        try
        {
            InitTheAvatar();
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(AIMatchSucces));
            LoseProposal();
        }
    }

    /// <summary>
    /// Without movements it takes Proposed. A loudest value of 0 or less is replaced by 1.
    /// </summary>
    ShowOffSequence SequenceOf(bool isPlayAudio, Movements movements = null) => ShowOffAnimHelper.GetPlayShowOffSequence(
        curInfo.recording_index, (movements ?? Proposed).Action, (movements ?? Proposed).Poses, new()
        {
            audioUrl = curInfo.audio_cdn_change,
            isPlayAudio = isPlayAudio,
            audioSession = AudioSession.ShowOffPost,
            minDb = curInfo.recording_min_intensity,
            maxDb = curInfo.recording_max_intensity > 0 ? curInfo.recording_max_intensity : 1,
        });
}
